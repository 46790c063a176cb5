namespace GamePlay.Battle;

/// <summary>Blows its owner up, at his death.</summary>
[Skill("BomberSkill")]
public sealed class BomberSkill : ParamSkill<BomberSkill.ParamData>
{
    protected override string Label => "自爆技能";

    public override void TriggerRound()
    {
        base.TriggerRound();
        AddBullet();
        RoundEnd();
    }

    public override void AddBullet()
    {
        base.AddBullet();
        foreach (int id in BulletRow?.BombIds ?? []) battleManager.bombs.AddBomb(this, null, id, owner.PointAt(Constants.BATTLE_POINT_MIDDLE_KEY));
    }

    public record struct ParamData
    {
        /// <summary>What its owner has on himself while he sprints.</summary>
        public int addBuffId;
    }
}
