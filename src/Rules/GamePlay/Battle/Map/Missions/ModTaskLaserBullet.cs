namespace GamePlay.Battle;

/// <summary>A beam of a mission's scientific device, at any angle: a thin line first, so that one can get out of its way.</summary>
[Bullet("ModTaskLaserBullet")]
public sealed class ModTaskLaserBullet : BulletState
{
    const float Spread = 2;

    readonly Action start, finish, end;

    public ModTaskLaserBullet()
    {
        start = () => collider!.Enabled = true;
        finish = () => collider!.Enabled = false;
        end = () => battleManager.bullets.RemoveBullet(this);
    }

    public override void OnCreate(int index, BulletState? fromBullet)
    {
        base.OnCreate(index, fromBullet);
        collider!.Enabled = false;
        SetPosition(GetPosition() + new Vector2(Dice.Play.Float(-Spread, Spread), Dice.Play.Float(-Spread, Spread)));
        prefab!.LocalAngle = Dice.Play.Float(0, 360);
        AnimEventRelease events = prefab.Get<AnimEventRelease>()!;
        events.SetOnEvent("atk", start);
        events.SetOnEvent("atkFinish", finish);
        events.SetOnEvent("end", end);
    }

    public override void OnHit(UnitState unit) => SingleDamage(unit);
}
