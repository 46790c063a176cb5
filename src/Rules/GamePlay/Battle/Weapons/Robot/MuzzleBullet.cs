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

    public override void OnUpdate(float dt)
    {
        if (caster.dead) battleManager.bullets.RemoveBullet(this);
    }

    /// <summary>Lets the jet fade where it is: its caster's body may go to somebody else soon, and the jet must be off it.</summary>
    public override void OnRemove()
    {
        if (prefab.Exists())
        {
            // Its angle is one of a mirrored muzzle when he looks right.
            Vector2 up = Vector2.TransformNormal(Vector2.UnitY, prefab.ToWorld);
            prefab.SetParent(BattleRoot.GetLayer(BattleRoot.BehindHero));
            prefab.LocalAngle = Utils.AngleFromUp(up);
        }
        base.OnRemove();
    }

    public override void OnHit(UnitState unit) => SingleDamage(unit);
}
