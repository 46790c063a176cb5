using System.Numerics;
using Engine.Physics;

namespace Engine.Tests.Paths;

/// <summary>A walker in a small building: road map, floors, doors and bodies have to agree at every frame rate.</summary>
public sealed class WalkTests : IDisposable
{
    readonly HeadlessHost host = new();
    readonly Walker walker;
    readonly Collider door;
    float frame;

    public WalkTests()
    {
        House.Build();
        SceneObject thing = new("walker") { Layer = Layers.Number("Unit"), LocalPosition = new(4, House.Upstairs) };
        thing.Add<Body>().GravityScale = 2;
        BoxCollider box = thing.Add<BoxCollider>();
        box.Size = new(0.9f, 2.8f);
        box.Offset = new(0, 1.4f);
        walker = thing.Add<Walker>();
        door = new SceneObject("door") { Layer = Layers.Number("Door"), LocalPosition = new(21.5f * House.Cell, House.Ground + 2) }.Add<BoxCollider>();
        ((BoxCollider)door).Size = new(0.3f, 4);
    }

    public void Dispose() => host.Dispose();

    [Theory]
    [InlineData(30)]
    [InlineData(60)]
    [InlineData(144)]
    public void A_walker_drops_a_floor_stops_at_a_door_and_climbs_a_ladder(int rate)
    {
        frame = 1f / rate;

        // He steps off the upper floor, lets go, and lands below the opening.
        walker.Stick = Vector2.UnitX;
        host.RunUntil(() => walker.Doing == Walker.Mode.Fall, 3, frame);
        Hold(0, 0, 2);
        IsAt(7.67f, House.Ground, 0.06f);
        Assert.Equal(2, walker.Changes);

        // The closed door stops him, the open one doesn't; behind it the road ends in a wall.
        Hold(1, 0, 3);
        IsAt(13.76f - 0.15f - 0.45f, House.Ground, 0.001f);
        door.Enabled = false;
        Hold(1, 0, 2);
        IsAt(24 * House.Cell - 0.01f, House.Ground, 0.04f);

        // Up the ladder and over its top, which takes one short fall.
        GoTo(16.5f);
        Assert.Equal(2, walker.Changes);
        Hold(0, 1, 4);
        IsAt(16.5f * House.Cell, House.Upstairs, 0.12f);
        Assert.Equal(5, walker.Changes);
        Hold(1, 0.2f, 4);
        IsAt(25 * House.Cell - 0.01f, House.Upstairs, 0.04f);

        // Down through the floor, and off the ladder's foot.
        GoTo(16.5f);
        Hold(0, -1, 4);
        IsAt(16.5f * House.Cell, House.Ground, 0.12f);
        Hold(-1, 0, 6);
        IsAt(House.Cell + 0.01f, House.Ground, 0.04f);
        Assert.Equal(7, walker.Changes);
    }

    void Hold(float x, float y, float seconds)
    {
        walker.Stick = new(x, y);
        host.Run(seconds, frame);
    }

    void GoTo(float cell)
    {
        float goal = cell * House.Cell, side = MathF.Sign(goal - walker.Owner.Position.X);
        walker.Stick = new(side, 0);
        host.RunUntil(() => (walker.Owner.Position.X - goal) * side >= 0, 9, frame);
    }

    void IsAt(float x, float y, float tolerance)
    {
        Assert.Equal(x, walker.Owner.Position.X, tolerance);
        Assert.Equal(y, walker.Owner.Position.Y, 0.0002f);
    }
}
