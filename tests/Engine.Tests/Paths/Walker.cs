/*
 * Moves a walker in one of three modes, chosen anew each frame by OnFrame. Move looks up the tile
 * under the foot and writes the position itself; with no tile there it starts a fall. Fall leaves
 * the motion to the body's force and velocity until a tile is under the feet again. Changes of
 * mode go through Begin, which sets gravity and excluded layers to match.
 */
using System.Numerics;
using Engine.Paths;
using Engine.Physics;

namespace Engine.Tests.Paths;

/// <summary>
/// Walks, climbs and drops over a road map as its stick says: it writes its own position, and leaves only falling and the push out of
/// walls and floors to its body.
/// </summary>
sealed class Walker : Component
{
    const float Speed = 3;

    public enum Mode { Walk, Climb, Fall }

    float pushed, dropped, crouch;

    public Vector2 Stick { get; set; }
    public Mode Doing { get; private set; }

    /// <summary>How often the walker went from one way of moving to another: too often, and its animation would stutter.</summary>
    public int Changes { get; private set; }

    Body Body => Get<Body>()!;
    RoadMap Map => RoadMap.Current!;

    protected override void OnFrame()
    {
        if ((crouch -= Time.Delta) > 0) return;
        if (Doing == Mode.Fall) Fall();
        else if (Stick != Vector2.Zero) Move(Vector2.Normalize(Stick));
    }

    void Move(Vector2 way)
    {
        // Landing sets the walker on a cell's top edge, so the lookup goes slightly lower to fall
        // inside that cell and not on its border.
        Vector2 foot = Owner.Position - new Vector2(0, 0.001f);
        Cell cell = Map.CellAt(foot);
        if (Map.TileAt(cell) is not { } tile)
        {
            BeginFall(MathF.Sign(way.X));
            Owner.Position = foot;
            return;
        }
        // The way has length 1, so 0.42 asks for a stick at least about 25 degrees off the
        // horizontal.
        bool isUp = way.Y > 0.42f && tile.HasFlag(Directions.Up), isDown = way.Y < -0.42f && tile.HasFlag(Directions.Down);
        if (Doing == Mode.Walk && (isUp && Has(cell, 1) || isDown && Has(cell, -1))) Begin(Mode.Climb);
        // On foot a slanted stick still gives full speed, and one straight up or down gives none.
        if (Doing == Mode.Walk) way = new(MathF.Sign(way.X), 0);

        float middle = Map.CenterOf(cell).X, edge = middle + MathF.Sign(way.X) * Map.CellSize / 2, step = Speed * Time.Delta;
        bool isPast = way.X != 0 && MathF.Abs(foot.X + way.X * step - middle) > Map.CellSize / 2;
        if (isPast && !tile.HasFlag(way.X < 0 ? Directions.Left : Directions.Right)) way.X = (edge - foot.X - 0.01f * MathF.Sign(way.X)) / Speed;
        if (Doing == Mode.Climb && (way.Y < 0 && !tile.HasFlag(Directions.Down) || way.Y > 0 && !tile.HasFlag(Directions.Up))) Begin(Mode.Walk);
        Owner.Position = foot + way * step;
    }

    bool Has(Cell cell, int rows) => Map.TileAt(cell with { Y = cell.Y + rows }) != null;

    void BeginFall(int side)
    {
        Begin(Mode.Fall);
        (pushed, dropped) = (20 * side, 0);
    }

    void Fall()
    {
        float frames = Time.Delta * 60;
        // The sideways push fades by 60 a second: from 20 it is gone after a third of a second.
        pushed = MathF.Sign(pushed) * MathF.Max(0, MathF.Abs(pushed) - 60 * Time.Delta);
        Body.Velocity = new(Math.Clamp(Body.Velocity.X, -2, 2), MathF.Max(Body.Velocity.Y, -10));
        dropped += Body.Velocity.Y * Time.Delta;
        // Once 0.3 down, Ground is solid again and can catch the body; until then both layers let
        // it through.
        if (dropped < -0.3f) Exclude("GroundHole");
        Body.Force += new Vector2(pushed, -2) * frames;
        Cell below = Map.CellAt(Owner.Position - new Vector2(0, 0.16f));
        if (Map.TileAt(below) == null) return;
        // A long drop costs 0.2 seconds of standing still; a short one is set straight onto the
        // cell's top.
        if (dropped < -0.3f) crouch = 0.2f;
        else Owner.Position = Owner.Position with { Y = Map.CenterOf(below).Y + Map.CellSize / 2 };
        Begin(Mode.Walk);
    }

    void Begin(Mode mode)
    {
        Doing = mode;
        Changes++;
        Body.GravityScale = mode == Mode.Climb ? 0 : 2;
        Exclude(mode switch { Mode.Walk => [], Mode.Climb => ["GroundHole"], _ => ["Ground", "GroundHole"] });
    }

    void Exclude(params ReadOnlySpan<string> layers) => Get<Collider>()!.ExcludedLayers = Layers.Mask(layers);
}
