using Engine.Physics;

namespace GamePlay.Battle;

/// <summary>Keeps foes out of a box: whoever gets in is pushed out to the side. Walkers stop at its edge, and who dives in from above glides out.</summary>
public sealed class MapBlockAreaBlockEnemy : BattleBehaviour, ITriggerStay
{
    /// <summary>Units a second, faster than any foe runs.</summary>
    const float PushSpeed = 15;

    public BoxCollider mCollider = null!;

    public void OnTriggerStay(Collider other)
    {
        if (!battleManager.inBattle || !battleManager.units.collider2D2Unit.TryGetValue(other, out UnitState? unit) || unit.camp == (int)Camp.Player) return;
        (Vector2 center, float halfWidth, _) = Utils.GetSizeInfo(mCollider);
        float away = halfWidth + Utils.GetSizeInfo(other).halfWidth;
        Vector2 place = unit.GetPosition();
        float x = place.X < center.X ? center.X - away : center.X + away, push = PushSpeed * Time.Step;
        unit.SetPosition(place with { X = place.X + Math.Clamp(x - other.Offset.X * other.Owner.WorldScale.X - place.X, -push, push) });
    }
}
