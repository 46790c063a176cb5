namespace GamePlay.Battle;

/// <summary>A ship that runs everybody down.</summary>
[Bullet("IceShipBullet")]
public sealed class IceShipBullet : BulletState
{
    public override void OnCreate(int index, BulletState? fromBullet)
    {
        base.OnCreate(index, fromBullet);
        FaceTo(tweenData.dir.X >= 0);
    }

    public override void OnHit(UnitState unit)
    {
        DLog.Log("冰球-幽灵船子弹命中");
        SingleDamage(unit);
    }
}
