namespace GamePlay.Battle;

/// <summary>Leaves off the line and curves in on its target, whom it changes when he falls.</summary>
[Bullet("HomingBullet")]
public class HomingBullet : BulletState
{
    /// <summary>Degrees that a bullet turns in a second far away from its target.</summary>
    const float MIN_ROTATE_SPEED = 90;

    /// <summary>The distance to its target from which on a bullet turns faster.</summary>
    const float MAX_DISTANCE = 2;

    /// <summary>Degrees a second by which a bullet turns faster with each unit that it is nearer.</summary>
    const float ROTATE_OFFSET = 142.10527f;

    /// <summary>The distance to its target within which the bullet can hit.</summary>
    const float ArmDistance = 0.3f;

    /// <summary>
    /// The greatest speed at which these turns lead into any target. A faster bullet turns as much faster, and so flies the same curves.
    /// </summary>
    public const float CalmSpeed = 2.5f;

    /// <summary>Degrees that a bullet turns in a second at this distance from its target.</summary>
    public static float TurnAt(float distance) => MathF.Max(MIN_ROTATE_SPEED, (MAX_DISTANCE - distance) * ROTATE_OFFSET + MIN_ROTATE_SPEED);

    public override void OnCreate(int index, BulletState? fromBullet)
    {
        base.OnCreate(index, fromBullet);
        collider!.Enabled = false;
        float heading = Utils.AngleFromUp(Utils.Direction(target!.PointAt(Constants.BATTLE_POINT_AIM_KEY) - GetPosition())), offset = Dice.Play.Float(15, 60);
        tweenData.curAngle = Dice.Play.Unit() > 0.5f ? heading + offset : heading - offset;
        tweenData.curRotateSpeed = MIN_ROTATE_SPEED;
    }

    public override void OnUpdate(float dt)
    {
        if (target == null || target.dead)
        {
            target = battleManager.units.FindFirstTarget(skill);
            if (target == null)
            {
                TryHit(null);
                battleManager.bullets.RemoveBullet(this);
                return;
            }
        }
        if (Vector2.Distance(GetPosition(), target.PointAt(Constants.BATTLE_POINT_AIM_KEY)) < ArmDistance) collider!.Enabled = true;
    }

    public override void OnHit(UnitState unit) => TryHit(unit);

    protected virtual void TryHit(UnitState? unit)
    {
        BombDamage();
        if (unit != null) SingleDamage(unit);
    }
}
