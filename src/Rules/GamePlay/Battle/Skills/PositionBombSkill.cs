/*
 * Starts each bullet at its target's own position, so no direction is needed; InstantSkill then
 * ends the round.
 */
using ConfigData;

namespace GamePlay.Battle;

/// <summary>Strikes its targets where they stand.</summary>
[Skill("PositionBombSkill")]
public sealed class PositionBombSkill : InstantSkill
{
    protected override string Label => "位置爆炸技能";

    protected override void Launch(Bullet.Data row, UnitState aim) => AddBullet(row, aim.GetPosition(), Vector2.Zero, aim);
}
