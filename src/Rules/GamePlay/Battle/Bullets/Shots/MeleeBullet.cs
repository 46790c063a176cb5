namespace GamePlay.Battle;

/// <summary>A swing: the reach of its caster's arm for a moment.</summary>
[Bullet("MeleeBullet")]
public sealed class MeleeBullet : BulletState
{
    public override void OnCreate(int index, BulletState? fromBullet)
    {
        base.OnCreate(index, fromBullet);
        FaceTo(caster.faceSide == EFaceSide.Right);
    }

    /// <summary>Whoever is held by ice strikes nobody, though his arm is still out.</summary>
    public override bool CanHit(UnitState unit) => caster.controlState.canUseSkill && base.CanHit(unit);

    public override void OnHit(UnitState unit) => SingleDamage(unit);
}
