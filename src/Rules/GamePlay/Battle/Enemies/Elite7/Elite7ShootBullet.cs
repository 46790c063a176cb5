namespace GamePlay.Battle;

/// <summary>Flies where its row says and not where its owner aims, and may stand there for a while.</summary>
[Bullet("Elite7ShootBullet")]
public sealed class Elite7ShootBullet : BulletState
{
    public override void OnCreate(int index, BulletState? fromBullet)
    {
        base.OnCreate(index, fromBullet);
        FanOut(Vector2.UnitX, index, Data.IntervalAngleExt);
        // What flies behind him comes from the cannon on his back.
        bool isAhead = tweenData.dir.X > 0 == (caster.faceSide == EFaceSide.Right);
        Vector2 muzzle = caster.PointAt(isAhead ? Constants.BATTLE_POINT_FIRE_KEY : Constants.BATTLE_POINT_FIRE2_KEY);
        SetPosition(target != null && IsBesideBarrel(target, muzzle) ? muzzle with { X = target.GetPosition().X } : muzzle);
    }

    public override void OnHit(UnitState unit)
    {
        DLog.Log("Elite7ShootBullet 射出子弹命中");
        SingleDamage(unit);
    }

    public override void OnDurationFinish()
    {
        base.OnDurationFinish();
        StandStill(Params.Sum<ParamData>(Data.Param).freezePosTime);
    }

    /// <summary>Whether somebody stands beside the barrel, which is so long that it ends behind whom the gunner has right before him.</summary>
    bool IsBesideBarrel(UnitState unit, Vector2 muzzle)
    {
        float own = caster.GetPosition().X, place = unit.GetPosition().X;
        return place > MathF.Min(own, muzzle.X) && place < MathF.Max(own, muzzle.X);
    }

    public record struct ParamData
    {
        /// <summary>Seconds of standing still at the end.</summary>
        public float freezePosTime;
    }
}
