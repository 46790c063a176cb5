namespace GamePlay.Battle;

/// <summary>A fuse that burns down, and a blast as long as its animation says. On a ladder the stick has nothing to lie on: it hops.</summary>
[Bullet("Boss5BombBullet")]
public sealed class Boss5BombBullet : BulletState
{
    readonly Action start, end;

    public Boss5BombBullet()
    {
        start = () =>
        {
            AudioMgr.Instance.PlaySound3D("skill_bomb_lg", GetPosition());
            collider!.Enabled = true;
        };
        end = () => collider!.Enabled = false;
    }

    public override void OnCreate(int index, BulletState? fromBullet)
    {
        base.OnCreate(index, fromBullet);
        collider!.Enabled = false;
        AnimEventRelease events = prefab!.Get<AnimEventRelease>()!;
        events.SetOnEvent("bombStart", start);
        events.SetOnEvent("bombEnd", end);
        if (MapObj.IsLadder(GetPosition())) animator!.Play("hop");
    }

    public override void OnHit(UnitState unit) => SingleDamage(unit);
}
