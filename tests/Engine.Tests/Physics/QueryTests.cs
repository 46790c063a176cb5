/*
 * Tests what Space.Overlap and Space.Cast find, in which order and at what distance. No test here
 * runs a frame: the queries have to see changes to objects and colliders at once. Overlap refills
 * the shared list found, and Names turns it into one string, so that a comparison covers the order
 * too.
 */
using System.Numerics;
using Engine.Physics;

namespace Engine.Tests.Physics;

public sealed class QueryTests : IDisposable
{
    readonly HeadlessHost host = new();
    readonly List<Collider> found = [];

    public QueryTests() => Layers.Define("Default", "Ground", "Room");

    public void Dispose() => host.Dispose();

    [Fact]
    public void A_query_sees_what_was_set_a_moment_ago()
    {
        SceneObject carrier = new("carrier");
        BoxCollider target = (BoxCollider)Shapes.Make("box 1 1 at 10 0", "target"), bullet = (BoxCollider)Shapes.Make("box 1 1 at 0 0", "bullet");
        // The carrier is still at the origin, so the target stays at 10. Later its move by 5 takes
        // the target to 15, spanning 14.5 to 15.5.
        target.Owner.SetParent(carrier);
        (string Change, Action Act, bool Expected)[] moments =
        [
            ("apart", () => { }, false),
            ("moved", () => bullet.Owner.Position = new(9.5f, 0), true),
            ("the other's parent moved", () => carrier.LocalPosition = new(5, 0), false),
            ("stretched", () => bullet.Owner.LocalScale = new(12, 1), true),
            ("turned", () => bullet.Owner.LocalAngle = 90, false),
            ("turned back, collider off", () => (bullet.Owner.LocalAngle, target.Enabled) = (0, false), false),
            ("on", () => target.Enabled = true, true),
            ("object off", () => carrier.SetActive(false), false),
            ("object on", () => carrier.SetActive(true), true),
            ("smaller", () => bullet.Size = new(0.5f, 1), false),
            ("shifted", () => bullet.Offset = new(0.4f, 0), true),
            ("the asking one off", () => bullet.Enabled = false, false),
            ("on and moved while off", () => { bullet.Owner.Position += new Vector2(0, 3); bullet.Enabled = true; }, false),
        ];
        // The moments build on each other, so their order matters. With a scale of 12, for
        // example, a size of 0.5 makes the bullet reach from 6.5 to 12.5, short of the target; the
        // offset of 0.4 then counts as 4.8 and brings it to 11.3 to 17.3.
        foreach ((string change, Action act, bool expected) in moments)
        {
            act();
            Space.Overlap(bullet, found);
            Assert.True(expected == found.Contains(target), change);
        }
    }

    [Fact]
    public void Results_come_in_the_order_of_making_by_layer_and_kind()
    {
        Collider[] all = [.. Enumerable.Range(0, 6).Select(i => Shapes.Make("circle 1 at 0 0", "c" + i))];
        all[1].Owner.Layer = all[4].Owner.Layer = Layers.Number("Ground");
        all[2].IsTrigger = all[4].IsTrigger = true;
        // Excluded layers must not hide a collider from queries, and switching it off and on must
        // not move it to the end of the order.
        all[0].ExcludedLayers = Layers.All;
        all[0].Enabled = false;
        all[0].Enabled = true;
        // The asking collider c3 is left out of its own result; the queries by point and by bounds
        // have no such exception.
        Space.Overlap(all[3], found, triggers: true);
        Assert.Equal("c0 c1 c2 c4 c5", Names());
        Space.Overlap(all[3], found);
        Assert.Equal("c0 c1 c5", Names());
        // The point is 0.71 from the centre, inside the radius of 1; the next one, at 1.13, is
        // outside.
        Space.Overlap(new Vector2(0.5f, 0.5f), found, Layers.Mask("Ground"), true);
        Assert.Equal("c1 c4", Names());
        Space.Overlap(new Vector2(0.8f, 0.8f), found);
        Assert.Empty(found);
        // The second vector counts to each side: the bounds begin at 2 - 1.1 = 0.9 and so reach
        // into the circles, which end at 1.
        Space.Overlap(Bounds.Around(new(2, 0), new(1.1f, 0.2f)), found, Layers.Mask("Default"));
        Assert.Equal("c0 c3 c5", Names());
    }

    [Theory]
    [InlineData("box 4 1 at 0 0", 0, 5, 0, -1, 4.5f)]
    [InlineData("box 4 1 at 0 0", 0, 0.5f, 0, -1, 0f)]                  // starts on the rim
    [InlineData("box 4 1 at 0 0", 1, 0.2f, 0, -1, 0f)]                  // starts inside
    [InlineData("box 4 1 at 0 0", 2.1f, 5, 0, -1, null)]
    [InlineData("box 4 1 at 0 0", 0, 5, 0, 1, null)]                    // looks away
    [InlineData("box 4 1 at 0 0", 0, 5, 0, -9, 4.5f)]                   // only the direction counts
    [InlineData("box 4 1 at 0 0 angle 90 scale -2 1", 0, 9, 0, -1, 5f)]
    [InlineData("circle 1 at 0 0", 5, 0.6f, -1, 0, 4.2f)]
    [InlineData("circle 1 at 0 0", 5, 1.1f, -1, 0, null)]
    [InlineData("capsule 2 6 at 0 0", 5, 2, -1, 0, 4f)]
    [InlineData("capsule 2 6 at 0 0", 0, 9, 0, -1, 6f)]
    [InlineData("box 1 1 at 0 -101", 0, 0, 0, -1, null)]                // beyond the ray's 100
    public void A_ray_meets_the_rim(string shape, float x, float y, float toX, float toY, float? distance)
    {
        // The distances follow from the shapes: the circle's rim at height 0.6 is at x = 0.8, so a
        // ray from 5 travels 4.2. The box turned by 90 degrees and stretched to 8 has its top at
        // 4, which is 5 below the start.
        Collider collider = Shapes.Make(shape);
        bool isHit = Space.Cast(new(x, y), new(toX, toY), 100, out RayHit hit);
        Assert.Equal(distance != null, isHit);
        // Null stands for a miss, after which the hit is not looked at.
        if (distance is not { } expected) return;
        Assert.Same(collider, hit.Collider);
        Assert.Equal(expected, hit.Distance, 0.001f);
        Assert.Equal(0, Vector2.Distance(new Vector2(x, y) + Vector2.Normalize(new(toX, toY)) * expected, hit.Point), 0.001f);
    }

    [Fact]
    public void A_ray_stops_at_the_nearest_of_its_layers()
    {
        string[] names = ["low", "room", "high"];
        foreach (string name in names)
            Shapes.Make($"box 4 1 at 0 {Array.IndexOf(names, name) * 3}", name).Owner.Layer = Layers.Number(name == "room" ? "Room" : "Ground");
        Assert.True(Space.Cast(new(0, 9), new(0, -1), 100, out RayHit hit, Layers.Mask("Ground")));
        Assert.Equal("high", hit.Collider.Name);
        // From 5 the ray starts below the high box and has to pass through the room to the low
        // one.
        Assert.True(Space.Cast(new(0, 5), new(0, -1), 100, out hit, Layers.Mask("Ground")));
        Assert.Equal("low", hit.Collider.Name);
        // A reach of 1 ends at 8, above the highest top of 6.5.
        Assert.False(Space.Cast(new(0, 9), new(0, -1), 1, out hit));
    }

    string Names() => string.Join(" ", found.Select(collider => collider.Name));
}
