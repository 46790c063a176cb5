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

    public override void OnHit(UnitState unit) => SingleDamage(unit);
}
