namespace GamePlay.Battle;

/// <summary>A jet from the caster's muzzle. It goes with him, and ends when he dies.</summary>
public abstract class MuzzleBullet : BulletState
{
    public override void OnCreate(int index, BulletState? fromBullet)
    {
        base.OnCreate(index, fromBullet);
        prefab!.SetParent(caster.GetSpinePoint(Constants.BATTLE_POINT_FIRE_KEY)!, false);
        prefab.LocalPosition = Vector2.Zero;
    }

    /// <summary>His body goes to somebody else soon: the jet must be off it.</summary>
    public override void OnUpdate(float dt)
    {
        if (caster.dead) battleManager.bullets.RemoveBullet(this);
    }

    public override void OnHit(UnitState unit) => SingleDamage(unit);
}
