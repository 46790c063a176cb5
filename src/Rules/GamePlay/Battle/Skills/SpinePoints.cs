namespace GamePlay.Battle;

static class SpinePoints
{
    /// <summary>Where a named point of a unit is now; the unit's own place when it has no such point.</summary>
    public static Vector2 PointAt(this UnitState unit, string name) => unit.GetSpinePoint(name)?.Position ?? unit.GetPosition();

    /// <summary>Where a unit's shield is, or would be.</summary>
    public static Vector2 ShieldPlace(this UnitState unit) => unit.goShield?.Position ?? unit.PointAt(Constants.BATTLE_POINT_MIDDLE_KEY);
}
