namespace GamePlay.Battle;

[Bullet("MachineGunBullet")]
public sealed class MachineGunBullet : BulletState
{
    public override void OnCreate(int index, BulletState? fromBullet)
    {
        base.OnCreate(index, fromBullet);
        FanOut(tweenData.dir, index, 0);
    }

    public override void OnHit(UnitState unit)
    {
        DLog.Log("机枪子弹命中");
        SingleDamage(unit);
    }
}
