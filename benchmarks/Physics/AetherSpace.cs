/*
 * Keeps floors, furniture, units and bullets as sensor rectangles and counts what a bullet
 * overlaps. MoveBullet places the bullet, asks the world for fixtures near its bounds, and Report
 * tests each of these exactly. The bullet's fixture and transform and the list of hits pass
 * between the two in fields, so one query must end before the next begins.
 */
using nkast.Aether.Physics2D.Collision;
using nkast.Aether.Physics2D.Common;
using nkast.Aether.Physics2D.Dynamics;
using Vector2 = System.Numerics.Vector2;

namespace Benchmarks.Physics;

/// <summary>The battlefield as fixtures of an Aether.Physics2D world, which is never stepped.</summary>
sealed class AetherSpace : IBattlefield
{
    readonly World world = new();
    readonly Body[] units, bullets;
    readonly List<Fixture> hits = [];
    /// <summary>
    /// Made once, so that a query does not allocate a new delegate.
    /// </summary>
    readonly QueryReportFixtureDelegate report;
    Fixture asking = null!;
    Transform place;

    public AetherSpace()
    {
        report = Report;
        for (int i = 0; i < Battlefield.Floors; i++)
            Add(new(Battlefield.Width / 2, i * Battlefield.FloorHeight + Battlefield.Cell / 2), new(Battlefield.Width, Battlefield.Cell), 0);
        foreach ((Vector2 place, Vector2 size, _) in Battlefield.Furniture()) Add(place, size, 0);
        // The rectangle is raised by half its height, so a unit's place is at its feet.
        units = [.. Enumerable.Range(0, Battlefield.Units).Select(i => Add(Battlefield.UnitPlace(i, 0), Battlefield.UnitSize, Battlefield.UnitSize.Y / 2))];
        bullets = [.. Enumerable.Range(0, Battlefield.Bullets).Select(i => Add(Battlefield.BulletPlace(i, 0), Battlefield.BulletSize, 0))];
    }

    public void MoveUnit(int unit, Vector2 place) => Move(units[unit], place, 0);

    public int MoveBullet(int bullet, Vector2 place, float angle)
    {
        // The angle comes in degrees, and the world wants radians.
        Move(bullets[bullet], place, angle * MathF.PI / 180);
        asking = bullets[bullet].FixtureList[0];
        asking.Body.GetTransform(out this.place);
        asking.Shape.ComputeAABB(out AABB bounds, ref this.place, 0);
        hits.Clear();
        world.QueryAABB(report, ref bounds);
        return hits.Count;
    }

    bool Report(Fixture other)
    {
        // The bullet lies within its own bounds and must not count itself. True lets the query go
        // on.
        if (other == asking) return true;
        other.Body.GetTransform(out Transform its);
        // Bounds can touch where the turned shapes do not, so the shapes themselves decide.
        if (Collision.TestOverlap(asking.Shape, 0, other.Shape, 0, ref place, ref its)) hits.Add(other);
        return true;
    }

    static void Move(Body body, Vector2 place, float angle)
    {
        nkast.Aether.Physics2D.Common.Vector2 to = new(place.X, place.Y);
        body.SetTransformIgnoreContacts(ref to, angle);
    }

    Body Add(Vector2 place, Vector2 size, float height)
    {
        Body body = world.CreateBody(new(place.X, place.Y));
        body.CreateRectangle(size.X, size.Y, 1, new(0, height)).IsSensor = true;
        return body;
    }
}
