using System.Numerics;
using Engine;
using Engine.Paths;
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

    /// <summary>Feet may be so far above or below the floor.</summary>
    const float Sole = 0.12f;

    static readonly List<Collider> touched = [];

    static RoadMap Roads => MapObj.Instance.roadDirTileMap;

    public static bool IsInWall(CharState one) => IsInside(one.GetFixedPosition(), Constants.LAYER_GROUND);

    public static bool IsInDoor(CharState one)
    {
        Vector2 place = one.GetFixedPosition();
        bool isBarred = one is not SurvivorState && IsInside(place, Constants.LAYER_BLOCK_TO_ENEMY);
        bool isLocked = one is not (SurvivorState or EnemyCharState) && IsInside(place, Constants.LAYER_BLOCK_TO_PLAYER);
        return (isBarred || isLocked) && !one.IsOnLadder();
    }

    public static bool HasFloor(CharState one)
    {
        Vector2 sole = one.GetPosition() - new Vector2(0, Sole), step = new(Overstep, 0);
        return IsRoad(sole) || IsRoad(sole - step) || IsRoad(sole + step);
    }

    /// <summary>Whoever walks has his feet on the floor, not over or in it.</summary>
    public static bool IsOnTop(CharState one)
    {
        Vector2 feet = one.GetPosition();
        Cell cell = Roads.CellAt(feet - new Vector2(0, Sole));
        return one.IsClimbing || !Roads.IsFloor(cell) || MathF.Abs(Roads.CenterOf(cell).Y + Roads.CellSize / 2 - feet.Y) < Sole;
    }

    /// <summary>What is wrong with where loot lies that can be taken; null when all is well.</summary>
    public static string? FindTrouble(MapSearchDrop drop)
    {
        Vector2 place = drop.Owner.Position, above = place + new Vector2(0, Lying);
        if (!MapObj.Instance.IsInMap(place)) return "is out of the map";
        if (IsInside(above, Constants.LAYER_GROUND)) return "lies in a wall";
        return MapObj.FindGround(above, out Vector2 ground) && above.Y - ground.Y <= 2 * Lying ? null : "hangs in the air";
    }

    static bool IsRoad(Vector2 place) => Roads.TileAt(Roads.CellAt(place)) != null;

    public static bool IsInside(Vector2 point, string layer)
    {
        Space.Overlap(point, touched, Layers.Mask(layer));
        return touched.Count > 0;
    }
}
