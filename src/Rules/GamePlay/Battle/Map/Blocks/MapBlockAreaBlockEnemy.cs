using Engine.Physics;

namespace GamePlay.Battle;

/// <summary>
/// Keeps foes out of a box: whoever gets in is pushed out to the side. Walkers stop at its edge, who dives in from above glides out, and who only
/// flies past isn't held up.
/// </summary>
public sealed class MapBlockAreaBlockEnemy : BattleBehaviour, ITriggerStay
{
    /// <summary>Units a battle second with which foes are pushed out, faster than any of them runs.</summary>
    const float PushSpeed = 15;

    public BoxCollider mCollider = null!;

    public void OnTriggerStay(Collider other)
    {
        if (!battleManager.inBattle || battleManager.IsPause) return;
        if (!battleManager.units.collider2D2Unit.TryGetValue(other, out UnitState? unit) || unit.camp == (int)Camp.Player) return;
        if (unit is CharState { IsFlying: true, curState: EUnitState.Move }) return;
        if (unit is EnemyCharState enemy) enemy.ShunnedLight = this;
        (Vector2 center, float halfWidth, _) = Utils.GetSizeInfo(mCollider);
        float away = halfWidth + Utils.GetSizeInfo(other).halfWidth;
        Vector2 place = unit.GetPosition();
        float x = place.X < center.X ? center.X - away : center.X + away, push = PushSpeed * battleManager.fixedDeltaTime;
        unit.SetPosition(place with { X = place.X + Math.Clamp(x - other.Offset.X * other.Owner.WorldScale.X - place.X, -push, push) });
    }

    /// <summary>Whether a step to the side would lead somebody into the box, or further in.</summary>
    public bool Bars(Collider body, float step)
    {
        (Vector2 center, float halfWidth, float halfHeight) = Utils.GetSizeInfo(mCollider);
        (Vector2 middle, float width, float height) = Utils.GetSizeInfo(body);
        Vector2 way = center - middle;
        return step * way.X > 0 && MathF.Abs(way.X) - MathF.Abs(step) < halfWidth + width && MathF.Abs(way.Y) < halfHeight + height;
    }
}
