/*
 * Throws one disc a round at the impact point below or near where the target is in that round, so
 * the discs follow a target who moves.
 */
namespace GamePlay.Battle;

/// <summary>Discs that come down on the target.</summary>
[Skill("Elite6ToPlayerSkill")]
public sealed class Elite6ToPlayerSkill : Elite6Skill<Elite6ToPlayerSkill.ParamData>
{
    protected override string Label => "精英6 飞盘 攻击玩家位置";

    public override void OnTrigger() => OnTrigger(paramData.roundMin, paramData.roundMax);

    public override void AddBullet()
    {
        base.AddBullet();
        if (BulletRow is not { } row || target == null) return;
        Vector2 place = MapObj.FindImpact(target.GetPosition());
        // Only a place left of the owner gives a leftward disc; the same X counts as right.
        AddBullet(row, place, place.X < owner.GetPosition().X ? -Vector2.UnitX : Vector2.UnitX, null);
    }

    public record struct ParamData
    {
        public int roundMin, roundMax;
    }
}
