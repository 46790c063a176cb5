namespace GamePlay.Battle;

/// <summary>Cuts through the whole screen, thrown back by its edges.</summary>
[Bullet("ScreenReboundBullet")]
public sealed class ScreenReboundBullet : BulletState
{
    /// <summary>Seconds of its flight that a bullet has behind it when it appears.</summary>
    const float FirstStep = 0.02f;

    public override void OnCreate(int index, BulletState? fromBullet)
    {
        base.OnCreate(index, fromBullet);
        tweenData.screenLast = CameraFollow2D.WorldToView(GetPosition()) * Screen.Size;
        tweenData.screenCur = tweenData.screenLast + tweenData.dir * (RealSpeed * FirstStep / UIRoot.WorldScale);
    }

    public override void OnFrameHitStart() => TryAddTrap();
    public override void OnHit(UnitState unit) => SingleDamage(unit);
}
