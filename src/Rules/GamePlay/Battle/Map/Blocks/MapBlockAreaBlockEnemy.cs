using Engine.Physics;

namespace GamePlay.Battle;

/// <summary>Keeps foes out of a box: whoever gets in is put beside it.</summary>
public sealed class MapBlockAreaBlockEnemy : BattleBehaviour, ITriggerStay
{
    public BoxCollider mCollider = null!;

    public void OnTriggerStay(Collider other)
    {
        if (!battleManager.inBattle || !battleManager.units.collider2D2Unit.TryGetValue(other, out UnitState? unit) || unit.camp == (int)Camp.Player) return;
        (Vector2 center, float halfWidth, _) = Utils.GetSizeInfo(mCollider);
        float away = halfWidth + Utils.GetSizeInfo(other).halfWidth;
        Vector2 place = unit.GetPosition();
        float x = place.X < center.X ? center.X - away : center.X + away;
        unit.SetPosition(place with { X = x - other.Offset.X * other.Owner.WorldScale.X });
    }
}
