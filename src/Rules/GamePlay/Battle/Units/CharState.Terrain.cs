using Engine.Paths;
using Engine.Physics;

namespace GamePlay.Battle;

// Where a character stands on the map's roads, and where he could go.
public abstract partial class CharState
{
    /// <summary>The depth below the feet at which the cell is looked for on which somebody stands.</summary>
    const float ProbeDepth = 0.02f;

    /// <summary>The height above the floor at which walls are looked for.</summary>
    const float Knee = 0.5f;

    /// <summary>The room that somebody needs before a wall.</summary>
    const float Shoulder = 0.3f;

    /// <summary>The depth down to which it is still the same floor.</summary>
    const float StepDown = 0.5f;

    /// <summary>The distance from a ladder's middle within which somebody stands at its open hatch.</summary>
    const float HatchReach = 0.6f;

    static readonly List<Collider> touched = [];

    public RoadMap roadDirTileMap = null!;

    /// <summary>The ways out of the cell under the feet; null where there is no road.</summary>
    public Directions? GetTileDir() => roadDirTileMap.TileAt(CellUnder(GetPosition()));

    /// <summary>The ways on which the character gets on from here. A ladder's last cell names one more, up into the air.</summary>
    public Directions GetOpenWays()
    {
        Directions ways = GetTileDir() ?? default;
        Cell cell = CellUnder(GetPosition());
        return roadDirTileMap.TileAt(cell with { Y = cell.Y + 1 }) == null ? ways & ~Directions.Up : ways;
    }

    /// <summary>Whether one can walk or climb at a place.</summary>
    bool IsRoad(Vector2 place) => roadDirTileMap.TileAt(CellUnder(place)) != null;

    /// <summary>Where one hangs on a ladder, or stands at its end; null beyond.</summary>
    public Vector2? FindRung(Vector2 place) =>
        IsRoad(place) ? roadDirTileMap.CenterOf(CellUnder(place)) + new Vector2(0, roadDirTileMap.CellSize / 2) : null;

    public bool IsOnLadder() => roadDirTileMap.IsLadder(CellUnder(GetPosition()));

    /// <summary>On a ladder, or still in the floor to which it leads: nobody stays there who could go on.</summary>
    public virtual bool IsClimbing => IsOnLadder() || IsBetweenFloors();

    /// <summary>The character's feet are in a floor through which a ladder leads: beside it there is only air below them.</summary>
    bool IsBetweenFloors()
    {
        Cell cell = CellUnder(GetPosition());
        float top = roadDirTileMap.CenterOf(cell).Y + roadDirTileMap.CellSize / 2;
        return roadDirTileMap.TileAt(cell)?.HasFlag(Directions.Down) == true && GetPosition().Y < top - ProbeDepth;
    }

    /// <summary>Whether a place is at the character's feet or right below them, and a ladder leads there: no floor is between.</summary>
    public bool IsAboveLadder(Vector2 place) => MathF.Abs(place.X - GetPosition().X) < HatchReach &&
        roadDirTileMap.TileAt(CellUnder(GetPosition() with { X = place.X }))?.HasFlag(Directions.Down) == true;

    /// <summary>Neither on a ladder nor in the air.</summary>
    public bool IsOnFloor() => roadDirTileMap.IsFloor(CellUnder(GetPosition()));

    // Nobody is driven over an edge: only heroes drop, and only when they want to.
    public bool CanMoveLeft() => LeadsOn(Directions.Left, EDir.Left);
    public bool CanMoveRight() => LeadsOn(Directions.Right, EDir.Right);

    /// <summary>The cell of the floor below, however far.</summary>
    public (Directions? tile, Cell pos) GetFeetTile()
    {
        if (!MapObj.FindGround(GetPosition(), out Vector2 ground)) return default;
        Cell cell = CellUnder(ground);
        return (roadDirTileMap.TileAt(cell), cell);
    }

    /// <summary>The next cell to the left, or to the right for any other direction.</summary>
    public (Directions? tile, Cell pos) GetDirTile(Cell pos, EDir dir)
    {
        Cell next = pos with { X = pos.X + (dir == EDir.Left ? -1 : 1) };
        return (roadDirTileMap.TileAt(next), next);
    }

    public Vector2 GetTileCenterWorld(Cell tilePos) => roadDirTileMap.CenterOf(tilePos);

    /// <summary>The shut door that the character touches on one side.</summary>
    public MapBlockDoor? GetFaceToTouchDoor(EFaceSide faceSide)
    {
        Space.Overlap(collider!, touched, Layers.Mask(Constants.LAYER_GROUP_BLOCK_TO_ENEMY));
        float own = GetPosition().X;
        foreach (Collider one in touched)
        {
            if (one.Get<MapBlockTag>()?.door is not { } door) continue;
            float place = door.Owner.Position.X;
            if (faceSide == EFaceSide.Right ? place > own : place < own) return door;
        }
        return null;
    }

    bool LeadsOn(Directions way, EDir side)
    {
        (Directions? tile, Cell cell) = GetFeetTile();
        return tile is { } ways && ways.HasFlag(way) && GetDirTile(cell, side).tile != null;
    }

    /// <summary>The floor so far beside somebody; null if it ends before, or a wall or a shut door stands there.</summary>
    public Vector2? FindRoadBeside(Vector2 middle, float way)
    {
        int bars = Layers.Mask(Constants.LAYER_GROUND, Constants.LAYER_BLOCK_TO_PLAYER, Constants.LAYER_BLOCK_TO_ENEMY);
        if (Space.Cast(middle + new Vector2(0, Knee), new(MathF.Sign(way), 0), MathF.Abs(way) + Shoulder, out _, bars)) return null;
        bool hasFloor = MapObj.FindGround(middle + new Vector2(way, 0), out Vector2 ground) && middle.Y - ground.Y < StepDown;
        return hasFloor && IsRoad(ground) ? ground : null;
    }

    /// <summary>The floor so far beside somebody where one can stay with him. An open door ends it, too: it may shut at any time.</summary>
    public Vector2? FindRestBeside(Vector2 middle, float way) =>
        BattleManager.mapObj.HasDoor(middle + new Vector2(0, Knee), way + MathF.Sign(way) * Shoulder) ? null : FindRoadBeside(middle, way);

    /// <summary>Whether a door has shut where the character stands.</summary>
    public bool IsInDoor()
    {
        Space.Overlap(GetPosition() + new Vector2(0, Knee), touched, Layers.Mask(Constants.LAYER_BLOCK_TO_ENEMY));
        return touched.Count > 0;
    }

    Cell CellUnder(Vector2 place) => roadDirTileMap.CellAt(place - new Vector2(0, ProbeDepth));
}
