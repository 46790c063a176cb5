using System.Diagnostics;
using System.Numerics;
using Engine;
using Engine.Physics;
using Engine.Templates;
using Aether = nkast.Aether.Physics2D;

namespace Benchmarks;

/// <summary>
/// The busiest moment of a battle as far as physics goes: 60 units walking on floors, 200 bullets that fly and look for hits in every
/// frame, on a map with rooms, doors and trigger areas. The bullets' part of it is done again with Aether.Physics2D.
/// </summary>
public static class PhysicsBenchmark
{
    const int Units = 60, Bullets = 200, Frames = 600;
    const float Cell = 0.64f, FloorHeight = 11 * Cell;
    static readonly Vector2 UnitSize = new(0.9f, 2.8f), BulletSize = new(0.5f, 0.2f);

    /// <summary>Lines of "name value unit". A ratio below 1 means that ours is faster.</summary>
    public static IEnumerable<string> Run()
    {
        (double frame, long bytes) = MeasureFrames();
        yield return Line("physics.frame_ms", frame, "ms");
        yield return Line("physics.alloc_bytes", bytes, "bytes");
        // In turns, so that whatever else the machine does hits both; the best round of each counts.
        double ours = double.MaxValue, theirs = double.MaxValue;
        using OurSpace space = new();
        AetherSpace aether = new();
        for (int round = 0; round < 12; round++)
        {
            (double Microseconds, int Hits) own = MeasureHits(space), rival = MeasureHits(aether);
            // The rival gives every shape a skin, so it finds a few more.
            if (Math.Abs(own.Hits - rival.Hits) > own.Hits / 20) throw new InvalidOperationException($"Not the same work: {own.Hits} hits here, {rival.Hits} there.");
            ours = Math.Min(ours, own.Microseconds);
            theirs = Math.Min(theirs, rival.Microseconds);
        }
        yield return Line("physics.overlaps_us", ours, "us");
        yield return Line("physics.aether_overlaps_us", theirs, "us");
        yield return Line("physics.aether_ratio", ours / theirs, "x");
    }

    static string Line(string name, double value, string unit) => FormattableString.Invariant($"{name} {value:0.###} {unit}");

    static (double Milliseconds, long Bytes) MeasureFrames()
    {
        using HeadlessHost host = new();
        OurSpace.Build();
        host.Run(3);
        long bytes = GC.GetAllocatedBytesForCurrentThread(), start = Stopwatch.GetTimestamp();
        for (int i = 0; i < Frames; i++) host.Step(1 / 60f);
        double milliseconds = Stopwatch.GetElapsedTime(start).TotalMilliseconds;
        return (milliseconds / Frames, (GC.GetAllocatedBytesForCurrentThread() - bytes) / Frames);
    }

    /// <summary>Microseconds for a frame's moves and hit tests, and the hits of all frames.</summary>
    static (double Microseconds, int Hits) MeasureHits(ISpace space)
    {
        int hits = 0;
        long start = Stopwatch.GetTimestamp();
        for (int frame = 0; frame < 100; frame++)
        {
            for (int i = 0; i < Units; i++) space.MoveUnit(i, UnitPlace(i, frame));
            for (int i = 0; i < Bullets; i++) hits += space.MoveBullet(i, BulletPlace(i, frame), i * 29 % 360);
        }
        return (Stopwatch.GetElapsedTime(start).TotalMicroseconds / 100, hits);
    }

    static Vector2 UnitPlace(int unit, int frame) => new(3 + unit * 7 % 54 + MathF.Sin(frame * 0.05f + unit), (1 + unit % 4 * 11) * Cell);

    static Vector2 BulletPlace(int bullet, int frame) => new(2 + (bullet * 13 + frame * 0.3f) % 56, 1 + bullet % 4 * FloorHeight + bullet % 7 * 0.5f);

    /// <summary>What stands still: rooms, doors and trigger areas (the floors come from the road map).</summary>
    static IEnumerable<(Vector2 Place, Vector2 Size, string Layer, bool IsTrigger)> Furniture()
    {
        for (int i = 0; i < 24; i++)
        {
            Vector2 corner = new(5 + i / 4 * 10, i % 4 * FloorHeight + Cell);
            yield return (corner + new Vector2(0, 3.2f), new(9.8f, 6.2f), "Room", false);
            yield return (corner + new Vector2(4.9f, 2), new(0.3f, 4), "Door", false);
            yield return (corner + new Vector2(-2, 1), new(2, 2), "Area", true);
            yield return (corner + new Vector2(2, 1), new(2, 2), "Area", true);
        }
    }

    interface ISpace
    {
        void MoveUnit(int unit, Vector2 place);
        /// <summary>The number of its hits.</summary>
        int MoveBullet(int bullet, Vector2 place, float angle);
    }

    /// <summary>The engine's own; the units and bullets made here also move by themselves when frames run.</summary>
    sealed class OurSpace : ISpace, IDisposable
    {
        readonly HeadlessHost host = new();
        readonly List<Walker> units;
        readonly List<Bullet> bullets;

        public OurSpace() => (units, bullets) = Build();

        public static (List<Walker>, List<Bullet>) Build()
        {
            Layers.Define("Default", "Unit", "Bullet", "Ground", "GroundHole", "Room", "Door", "Area");
            string air = string.Concat(Enumerable.Repeat(new string('.', 20) + "H\n", 10)), floor = new string('=', 94) + "\n";
            new SceneObject("map") { LocalPosition = default }.SetActive(true);
            TemplateReader.ReadTemplate(
                $"""<Object><RoadMap cellSize="0.64" floorLayer="Ground" holeLayer="GroundHole">{floor}{air}{floor}{air}{floor}{air}{floor}</RoadMap></Object>""", "map", new Source()).Instantiate();
            foreach ((Vector2 place, Vector2 size, string layer, bool isTrigger) in Furniture())
            {
                BoxCollider box = Add<Listener>(layer, place, size).Get<BoxCollider>()!;
                box.IsTrigger = isTrigger;
            }
            List<Walker> units = [.. Enumerable.Range(0, Units).Select(i => Add<Walker>("Unit", UnitPlace(i, 0), UnitSize))];
            foreach (Walker unit in units)
            {
                unit.Get<BoxCollider>()!.Offset = new(0, UnitSize.Y / 2);
                Body body = unit.Owner.Add<Body>();
                body.GravityScale = 2;
                body.ExcludedLayers = Layers.Mask("Room", "Area");
            }
            List<Bullet> bullets = [.. Enumerable.Range(0, Bullets).Select(i => Add<Bullet>("Bullet", BulletPlace(i, 0), BulletSize))];
            for (int i = 0; i < Bullets; i++)
            {
                bullets[i].Number = i;
                bullets[i].Get<BoxCollider>()!.IsTrigger = true;
            }
            return (units, bullets);
        }

        public void MoveUnit(int unit, Vector2 place) => units[unit].Owner.Position = place;

        public int MoveBullet(int bullet, Vector2 place, float angle)
        {
            bullets[bullet].Owner.Position = place;
            bullets[bullet].Owner.LocalAngle = angle;
            return bullets[bullet].FindHits();
        }

        public void Dispose() => host.Dispose();

        static T Add<T>(string layer, Vector2 place, Vector2 size) where T : Component
        {
            SceneObject thing = new(layer) { Layer = Layers.Number(layer), LocalPosition = place };
            thing.Add<BoxCollider>().Size = size;
            return thing.Add<T>();
        }
    }

    sealed class Walker : Component
    {
        float speed = 3;

        protected override void OnFrame()
        {
            if (Owner.Position.X is < 3 or > 57) speed = Owner.Position.X < 3 ? 3 : -3;
            Owner.Position += new Vector2(speed * Time.Delta, -0.001f);
        }
    }

    sealed class Bullet : Component
    {
        static readonly List<Collider> Hits = [];
        BoxCollider? collider;

        public int Number;

        public int FindHits()
        {
            Space.Overlap(collider ??= Get<BoxCollider>()!, Hits, triggers: true);
            return Hits.Count;
        }

        protected override void OnFrame()
        {
            Owner.Position = BulletPlace(Number, Time.Frame);
            FindHits();
        }
    }

    sealed class Listener : Component, ITriggerEnter, ITriggerStay
    {
        int visits;

        public void OnTriggerEnter(Collider other) => visits++;
        public void OnTriggerStay(Collider other) => visits++;
    }

    sealed class Source : ITemplateSource
    {
        public Template? FindTemplate(string path) => null;
        public EngineObject? FindAsset(string path, Type type) => null;
        public void Report(TemplateProblem problem) => throw new InvalidOperationException(problem.ToString());
    }

    /// <summary>The rival: the same boxes as fixtures of a world that is never stepped.</summary>
    sealed class AetherSpace : ISpace
    {
        readonly Aether.Dynamics.World world = new();
        readonly Aether.Dynamics.Body[] units, bullets;
        readonly List<Aether.Dynamics.Fixture> hits = [];
        readonly Aether.Dynamics.QueryReportFixtureDelegate report;
        Aether.Dynamics.Fixture asking = null!;
        Aether.Common.Transform own;

        public AetherSpace()
        {
            report = Report;
            for (int floor = 0; floor < 4; floor++) Add(new(30, floor * FloorHeight + Cell / 2), new(60, Cell), default);
            foreach ((Vector2 place, Vector2 size, _, _) in Furniture()) Add(place, size, default);
            units = [.. Enumerable.Range(0, Units).Select(i => Add(UnitPlace(i, 0), UnitSize, new(0, UnitSize.Y / 2)))];
            bullets = [.. Enumerable.Range(0, Bullets).Select(i => Add(BulletPlace(i, 0), BulletSize, default))];
        }

        public void MoveUnit(int unit, Vector2 place) => Move(units[unit], place, 0);

        public int MoveBullet(int bullet, Vector2 place, float angle)
        {
            Move(bullets[bullet], place, angle * MathF.PI / 180);
            asking = bullets[bullet].FixtureList[0];
            asking.Body.GetTransform(out own);
            asking.Shape.ComputeAABB(out Aether.Collision.AABB bounds, ref own, 0);
            hits.Clear();
            world.QueryAABB(report, ref bounds);
            return hits.Count;
        }

        static void Move(Aether.Dynamics.Body body, Vector2 place, float angle)
        {
            Aether.Common.Vector2 to = new(place.X, place.Y);
            body.SetTransformIgnoreContacts(ref to, angle);
        }

        bool Report(Aether.Dynamics.Fixture other)
        {
            if (other == asking) return true;
            other.Body.GetTransform(out Aether.Common.Transform its);
            if (Aether.Collision.Collision.TestOverlap(asking.Shape, 0, other.Shape, 0, ref own, ref its)) hits.Add(other);
            return true;
        }

        Aether.Dynamics.Body Add(Vector2 place, Vector2 size, Vector2 offset)
        {
            Aether.Dynamics.Body body = world.CreateBody(new(place.X, place.Y));
            body.CreateRectangle(size.X, size.Y, 1, new(offset.X, offset.Y)).IsSensor = true;
            return body;
        }
    }
}
