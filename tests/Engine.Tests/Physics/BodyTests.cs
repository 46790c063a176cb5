/*
 * Tests how a body falls, rests, is pushed out of solid shapes and is let through by masks. The
 * constructor makes one dynamic body on the Unit layer; a test then adds floors, walls or doors
 * through Shapes, steps the host frame by frame and compares positions. xUnit makes a new instance
 * for each test case, so host and body start afresh. The box stands on its object's origin, so the
 * positions in the tests are those of the feet.
 */
using System.Numerics;
using Engine.Physics;
using static System.FormattableString;

namespace Engine.Tests.Physics;

public sealed class BodyTests : IDisposable
{
    readonly HeadlessHost host = new();
    readonly Body body;

    public BodyTests()
    {
        // Must come before the first Layers.Number or Layers.Mask that asks for one of these
        // names.
        Layers.Define("Default", "Ground", "Door", "Unit");
        body = new SceneObject("body") { Layer = Layers.Number("Unit"), LocalPosition = new(0, 5) }.Add<Body>();
        BoxCollider box = body.Owner.Add<BoxCollider>();
        box.Size = new(0.9f, 2.8f);
        // Half the height, so the box reaches from 0 to 2.8 above the position and 0.45 to each
        // side.
        box.Offset = new(0, 1.4f);
    }

    public void Dispose() => host.Dispose();

    [Theory]
    [InlineData("box 20 0.64 at 0 -0.32", 0, 0)]
    [InlineData("box 20 0.64 at 0 33.12", 0, 33.44f)]
    [InlineData("box 10 0.32 at 0 -0.32 scale -2 2", 0, 0)]
    [InlineData("box 20 0.64 at 300 -0.32", 300, 0)]
    [InlineData("box 4 4 at 0 -2.828427 angle 45", 0, 0)]                              // balances on the tip of a roof
    public void A_body_comes_to_rest_on_the_floor(string floor, float x, float top)
    {
        // Each floor's highest point is at top: 33.12 + 0.64 / 2 = 33.44, and the turned square's
        // half diagonal is 2.828427.
        Shapes.Make(floor, "floor");
        body.GravityScale = 2;
        body.Owner.LocalPosition = new(x, top + 3);
        // A fall of 3 units at double gravity takes about 0.55 seconds, which leaves time to
        // settle. The frames after it are checked singly, so that a tremble can't hide between
        // them.
        host.Run(2);
        for (int i = 0; i < 30; i++)
        {
            host.Frame();
            Assert.Equal(top, body.Owner.Position.Y, 0.0002f);
            Assert.Equal(x, body.Owner.Position.X, 0.0001f);
        }
        Assert.Equal(Vector2.Zero, body.Velocity);
        List<Collider> touched = [];
        Space.Overlap(body.Get<Collider>()!, touched);
        // A body at rest must still count as touching its floor, and its own collider must not be
        // in the list.
        Assert.Single(touched);
    }

    [Theory]
    [InlineData(0, -0.3f, 0, 0)]             // feet in the floor come up
    [InlineData(0, 0.2f, 0, 0.2f)]           // clear: stays
    [InlineData(9.3f, 0, 9.05f, 0)]          // pushed out of the wall on the side it came from
    [InlineData(10.4f, 0, 10.95f, 0)]        // and on the other side, where that is nearer
    [InlineData(9.1f, -0.2f, 9.05f, 0)]      // out of both
    public void A_body_put_into_something_solid_comes_out_the_shortest_way(float x, float y, float toX, float toY)
    {
        // Two floors meet at x = 0 with their tops at 0, so the first rows stand across the seam.
        // The wall reaches from 9.5 to 10.5; with half a body's width of 0.45 the ways out end at
        // 9.05 and 10.95.
        Shapes.Make("box 5 0.64 at -2.5 -0.32");
        Shapes.Make("box 20 0.64 at 10 -0.32");
        Shapes.Make("box 1 9 at 10 4");
        body.GravityScale = 0;
        host.Frame();
        body.Owner.LocalPosition = new(x, y);
        // One frame of a thousandth of a second has to do, so the way out may not depend on the
        // time that passed.
        host.Frame(0.001f);
        Assert.Equal(0, Vector2.Distance(new(toX, toY), body.Owner.Position), 0.0002f);
    }

    /// <summary>
    /// Each row holds the rule, what sets it up, and whether the door then stops the body. The
    /// actions run inside the test, after the constructor has defined the layers they name. An
    /// exclusion on one side is enough, be it on the collider or on its body.
    /// </summary>
    public static TheoryData<string, Action<Body, Collider>, bool> Masks => new()
    {
        { "nothing excluded", (_, _) => { }, true },
        { "the body's collider excludes the door's layer", (body, _) => body.Owner.Get<Collider>()!.ExcludedLayers = Layers.Mask("Door"), false },
        { "the body does", (body, _) => body.ExcludedLayers = Layers.Mask("Door"), false },
        { "the door excludes the body's layer", (_, door) => door.ExcludedLayers = Layers.Mask("Unit"), false },
        { "other layers are excluded", (body, door) => body.ExcludedLayers = door.ExcludedLayers = Layers.Mask("Default", "Ground"), true },
        { "the door is a trigger", (_, door) => door.IsTrigger = true, false },
        { "the door is off", (_, door) => door.Enabled = false, false },
        { "the body is kinematic", (body, _) => body.Type = BodyType.Kinematic, false },
        { "the door has a kinematic body", (_, door) => door.Owner.Add<Body>().Type = BodyType.Kinematic, true },
        { "the door's body excludes the body's layer",
            (_, door) => (door.Owner.Add<Body>().Type, door.Owner.Get<Body>()!.ExcludedLayers) = (BodyType.Kinematic, Layers.Mask("Unit")), false },
        { "the door is another dynamic body", (_, door) => door.Owner.Add<Body>().GravityScale = 0, false },
        { "the door is part of the body", (body, door) => door.Owner.SetParent(body.Owner), false },
    };

    [Theory, MemberData(nameof(Masks))]
    public void A_door_stops_whom_it_should(string rule, Action<Body, Collider> prepare, bool stops)
    {
        Collider door = Shapes.Make("box 0.3 4 at 3 6", "door");
        door.Owner.Layer = Layers.Number("Door");
        body.GravityScale = 0;
        prepare(body, door);
        // The steps add up to 5 units, so a free body ends beyond the door at 3. A stopped one is
        // held at 2.85 - 0.45 = 2.4 and keeps only its last step of 0.05, which no frame follows.
        for (int i = 0; i < 100; i++)
        {
            host.Frame();
            body.Owner.Position += new Vector2(0.05f, 0);
        }
        Assert.True(stops == body.Owner.Position.X < 3, rule);
    }

    [Fact]
    public void Nobody_is_hurled_through_a_door_and_nobody_trembles_at_it()
    {
        Shapes.Make("box 0.2 4 at 3 6", "door");
        body.GravityScale = 0;
        // At this speed 0.02 seconds cover 3 units, more than the 1.1 of body and door together,
        // so comparing end positions alone could miss the door. It must stop at 2.9 - 0.45 = 2.45.
        body.Velocity = new(150, 0);
        host.Run(0.5);
        Assert.Equal(2.45f, body.Owner.Position.X, 0.001f);

        Watcher watcher = body.Owner.Add<Watcher>();
        // The watcher pushes on into the door in each frame; the body has to be out again before
        // the late callbacks.
        host.Run(1, 1 / 144f);
        Assert.Equal(2.45f, watcher.Farthest, 0.0002f);
    }

    [Fact]
    public void Forces_and_gravity_add_up_and_are_used_up()
    {
        body.GravityScale = 2;
        body.Force = new(20, 0);
        body.Force += new Vector2(5, 0);
        host.Frame(0.04f);
        host.Frame(0.02f);
        Assert.Equal(Vector2.Zero, body.Force);
        // Both forces count, 25 * 0.02 = 0.5. The expected speeds cover 0.02 seconds, though the
        // two frames last 0.06.
        Assert.Equal(0.5f, body.Velocity.X, 0.0001f);
        Assert.Equal(-9.81f * 2 * 0.02f, body.Velocity.Y, 0.0001f);
        body.Type = BodyType.Static;
        Vector2 place = body.Owner.Position;
        host.Run(1);
        Assert.Equal(place, body.Owner.Position);
    }

    [Fact]
    public void A_damped_body_comes_to_rest_by_itself()
    {
        (body.GravityScale, body.Damping, body.Velocity) = (0, 1, new(2, 0));
        host.Run(1);
        // Damping of 1 leaves 1/e of the speed after a second, about 0.74 of 2; the tolerance
        // leaves room for damping in steps.
        Assert.Equal(2 / MathF.E, body.Velocity.X, 0.02f);
    }

    [Fact]
    public void A_crowd_allocates_nothing()
    {
        Shapes.Make("box 100 1 at 0 -0.5");
        for (int i = 0; i < 20; i++) Shapes.Make(Invariant($"box 1 9 at {i * 3 - 30} 1")).IsTrigger = true;
        for (int i = 0; i < 40; i++) Shapes.Make(Invariant($"capsule 1 2 at {i - 40} 1")).Owner.Add<Body>().Owner.Add<Visitor>();
        // Warms up first, so that lists have grown and code is compiled before allocations are
        // counted.
        host.Run(4);
        int reports = Visitor.Reports;
        Assert.Equal(0, Garbage.Of(() => host.Run(1)));
        // Without new reports in the measured second, the zero above would prove little.
        Assert.True(Visitor.Reports > reports);
    }

    sealed class Visitor : Component, ITriggerEnter, ITriggerStay, ITriggerExit
    {
        /// <summary>
        /// Shared by the visitors, and so is the count, which outlives a test: compare it with an
        /// earlier value, not with zero.
        /// </summary>
        static readonly List<Collider> Found = [];

        public static int Reports { get; private set; }

        public void OnTriggerEnter(Collider other) => Reports++;
        public void OnTriggerStay(Collider other) => Reports++;
        public void OnTriggerExit(Collider other) => Reports++;

        protected override void OnFrame()
        {
            Owner.Position += new Vector2(3 * Time.Delta, 0);
            Space.Overlap(Get<Collider>()!, Found, triggers: true);
            Space.Cast(Owner.Position, -Vector2.UnitY, 100, out _);
        }
    }

    /// <summary>Walks right in every frame and notes where the late callbacks, and so the picture, see the body.</summary>
    sealed class Watcher : Component
    {
        public float Farthest { get; private set; }

        protected override void OnFrame() => Owner.Position += new Vector2(3 * Time.Delta, 0);
        protected override void OnLateFrame() => Farthest = MathF.Max(Farthest, Owner.Position.X);
    }
}
