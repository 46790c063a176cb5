using ConfigData;

namespace GamePlay.Battle;

/// <summary>Sends out bullets that find their way.</summary>
[Skill("HomingSkill")]
public class HomingSkill : InstantSkill
{
    protected override string Label => "追踪技能";

    /// <summary>Where they start: at the bullet that set the skill off, else at the muzzle.</summary>
    protected virtual Vector2 GetBulletFromPos() => triggerBullet != null ? triggerPlace : owner.PointAt(Constants.BATTLE_POINT_FIRE_KEY);

    protected override void Launch(Bullet.Data row, UnitState aim) => AddBullet(row, GetBulletFromPos(), Vector2.Zero, aim);
}
