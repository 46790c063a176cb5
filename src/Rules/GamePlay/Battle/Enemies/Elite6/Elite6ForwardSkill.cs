namespace GamePlay.Battle;

/// <summary>Discs that come down ahead, each further than the last.</summary>
[Skill("Elite6ForwardSkill")]
public sealed class Elite6ForwardSkill : Elite6Skill<Elite6ForwardSkill.ParamData>
{
    Vector2 startPos, spacingDir;

    protected override string Label => "精英6 飞盘 攻击身前";

    public override void OnTrigger()
    {
        startPos = owner.GetPosition();
        spacingDir = new(owner.faceSide == EFaceSide.Right ? paramData.spacing : -paramData.spacing, 0);
        OnTrigger(paramData.roundMin, paramData.roundMax);
    }

    public override void AddBullet()
    {
        base.AddBullet();
        if (BulletRow is { } row) AddBullet(row, MapObj.FindImpact(startPos + spacingDir * round), spacingDir, null);
    }

    public record struct ParamData
    {
        public int roundMin, roundMax;

        /// <summary>The distance from one disc to the next.</summary>
        public float spacing;
    }
}
