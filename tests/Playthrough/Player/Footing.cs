using System.Numerics;
using Engine;
using Engine.Physics;
using GamePlay.Battle;

namespace Playthrough;

/// <summary>Whether one can stand at a place.</summary>
static class Footing
{
    /// <summary>Loot lies no higher than this above the floor.</summary>
    const float Lying = 0.3f;

    /// <summary>A knock-back may carry somebody so far past the end of a road.</summary>
    const float Overstep = 0.2f;

    static readonly List<Collider> touched = [];

    /// <summary>What is wrong with where somebody is; null when all is well.</summary>
    public static string? FindTrouble(CharState one)
    {
        Vector2 feet = one.GetPosition(), middle = one.GetFixedPosition();
        if (!MapObj.Instance.IsInMap(feet)) return "is out of the map";
        if (IsFlying(one)) return null;
        if (IsInside(middle, Constants.LAYER_GROUND)) return "stands in a wall";
        if (one is not SurvivorState && IsInside(middle, one is PlayerCharState ? Constants.LAYER_BLOCK_TO_PLAYER : Constants.LAYER_BLOCK_TO_ENEMY) && !one.IsOnLadder())
            return "stands in a shut door";
        if (one is PlayerCharState && one.CharRigidbody2D.Velocity.Y < -0.5f) return null;
        Vector2 sole = feet - new Vector2(0, 0.02f), step = new(Overstep, 0);
        if (IsRoad(sole) || IsRoad(sole - step) || IsRoad(sole + step)) return null;
        return MapObj.FindGround(middle, out _) ? "stands on nothing" : "is below the lowest floor";
    }

    /// <summary>The same for loot that can be taken.</summary>
    public static string? FindTrouble(MapSearchDrop drop)
    {
        Vector2 place = drop.Owner.Position, above = place + new Vector2(0, Lying);
        if (!MapObj.Instance.IsInMap(place)) return "is out of the map";
        if (IsInside(above, Constants.LAYER_GROUND)) return "lies in a wall";
        return MapObj.FindGround(above, out Vector2 ground) && above.Y - ground.Y <= 2 * Lying ? null : "hangs in the air";
    }

    static bool IsRoad(Vector2 place) => MapObj.Instance.roadDirTileMap is var roads && roads.TileAt(roads.CellAt(place)) != null;

    public static bool IsFlying(CharState one) => one is BatCharState or Boss4CharState;

    public static bool IsInside(Vector2 point, string layer)
    {
        Space.Overlap(point, touched, Layers.Mask(layer));
        return touched.Count > 0;
    }
}
