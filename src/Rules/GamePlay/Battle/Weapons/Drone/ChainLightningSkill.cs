using ConfigData;

namespace GamePlay.Battle;

/// <summary>Sends lightning to several targets, from where it leaps on.</summary>
[Skill("ChainLightningSkill")]
public sealed class ChainLightningSkill : InstantSkill
{
    protected override string Label => "闪电链技能";

    protected override void Launch(Bullet.Data row, UnitState aim) => AddBullet(row, owner.PointAt(Constants.BATTLE_POINT_FIRE_KEY), Vector2.Zero, aim);
}
