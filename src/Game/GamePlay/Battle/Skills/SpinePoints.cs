namespace GamePlay.Battle;

static class SpinePoints
{
    /// <summary>Where a named point of a unit is now; the unit's own place when it has no such point.</summary>
    public static Vector2 PointAt(this UnitState unit, string name) => unit.GetSpinePoint(name)?.Position ?? unit.GetPosition();
}
