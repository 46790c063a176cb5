using System.Numerics;
using Engine.Physics;
using Engine.Templates;

namespace Engine.Paths;

/// <summary>
/// Where one can walk and climb, drawn in the text of its element; <see cref="RoadGrid"/> lists the characters. The floor's colliders are
/// made from the same drawing, so that nobody can stand where there is no road. The object's place is the lower left corner.
/// </summary>
public sealed class RoadMap : Component, IChecked
{
    const Directions Sideways = Directions.Left | Directions.Right;

    string drawing = "";
    RoadGrid grid = new("");
    PathFinder? finder;

    /// <summary>Width and height of a cell.</summary>
    public float CellSize = 1;

    /// <summary>The layer of the floors' colliders.</summary>
    public string FloorLayer = "";

    /// <summary>The layer of the pieces of floor through which ladders lead.</summary>
    public string HoleLayer = "";

    /// <summary>The map at work, on which <see cref="PathSeeker"/>s find their way.</summary>
    public static RoadMap? Current { get; private set; }

    [Content, Field]
    public string Drawing
    {
        get => drawing;
        set
        {
            drawing = value;
            grid = new(value);
            finder = null;
        }
    }

    PathFinder Finder => finder ??= new(grid);

    public string? Problem
    {
        get
        {
            if (grid.FindProblem() is { } problem) return problem;
            if (CellSize <= 0) return "a cell needs a size";
            return Layers.Number(FloorLayer) < 0 || Layers.Number(HoleLayer) < 0 ? $"there is no layer '{FloorLayer}' or '{HoleLayer}'" : null;
        }
    }

    public Cell CellAt(Vector2 point)
    {
        Vector2 local = Owner.ToLocal(point) / CellSize;
        return new((int)MathF.Floor(local.X), (int)MathF.Floor(local.Y));
    }

    public Vector2 CenterOf(Cell cell) => Owner.FromLocal(new Vector2(cell.X + 0.5f, cell.Y + 0.5f) * CellSize);

    /// <summary>The ways out of a cell; null where there is no road. Whoever stands somewhere has his feet on the upper edge of his cell.</summary>
    public Directions? TileAt(Cell cell) => grid.Tile(cell.X, cell.Y);

    /// <summary>One can walk there.</summary>
    public bool IsFloor(Cell cell) => (TileAt(cell) & Sideways) is not (null or 0);

    /// <summary>One can only climb there.</summary>
    public bool IsLadder(Cell cell) => (TileAt(cell) & Sideways) == 0;

    /// <summary>
    /// The way between two points, each taken to the nearest road: a point for every cell, from the start to the goal, at the height of
    /// the feet. Ways lead through doors, but never down a drop. The list is left empty when there is none.
    /// </summary>
    /// <param name="from">The start.</param>
    /// <param name="to">The goal.</param>
    /// <param name="into">Takes the way.</param>
    /// <param name="endsAtBars">Where the only way is barred it ends before the bar, and doesn't lead through.</param>
    /// <returns>Whether it leads to the goal.</returns>
    public bool FindPath(Vector2 from, Vector2 to, List<Vector2> into, bool endsAtBars = false)
    {
        into.Clear();
        bool isWhole = Finder.Find(Owner.ToLocal(from) / CellSize, Owner.ToLocal(to) / CellSize, into, endsAtBars);
        for (int i = 0; i < into.Count; i++) into[i] = Owner.FromLocal(into[i] * CellSize);
        return isWhole;
    }

    /// <summary>Bars the road at a place, or clears it: ways then lead past there, if there is another one at all.</summary>
    public void Bar(Vector2 place, bool isBarred) => Finder.Bar(Owner.ToLocal(place) / CellSize, isBarred);

    protected override void OnCreated()
    {
        SceneObject floor = new("Floor", Owner) { Layer = Layers.Number(FloorLayer) }, holes = new("Holes", Owner) { Layer = Layers.Number(HoleLayer) };
        foreach ((Cell corner, int width, int height, bool isHole) in FloorPlan.Boxes(grid))
        {
            BoxCollider box = (isHole ? holes : floor).Add<BoxCollider>();
            box.Size = new Vector2(width, height) * CellSize;
            box.Offset = new Vector2(corner.X + width / 2f, corner.Y + height / 2f) * CellSize;
        }
    }

    protected override void OnEnabled() => Current = this;

    protected override void OnDisabled()
    {
        if (Current == this) Current = null;
    }
}
