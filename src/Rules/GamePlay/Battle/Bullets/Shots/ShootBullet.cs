namespace GamePlay.Battle;

[Bullet("ShootBullet")]
public sealed class ShootBullet : BulletState
{
    public override void OnCreate(int index, BulletState? fromBullet)
    {
        base.OnCreate(index, fromBullet);
        FanOut(tweenData.dir, index, Data.IntervalAngleExt);
    }

    public override void OnHit(UnitState unit)
    {
        DLog.Log("射出子弹命中");
        SingleDamage(unit);
    }
}
