/*
 * Builds the battlefield from a road map, furniture with listeners, walking units and flying
 * bullets. It is used in two ways: Step runs a whole engine frame, in which Walker and Bullet move
 * themselves, while MoveUnit and MoveBullet place them from outside without a frame. Both ways end
 * in Bullet.Move when a bullet looks for hits.
 */
using System.Numerics;
using Engine;
using Engine.Physics;
using Engine.Templates;

namespace Benchmarks.Physics;

/// <summary>The battlefield in the engine. When frames run, units and bullets move by themselves.</summary>
sealed class OurSpace : IBattlefield, IDisposable
{
    readonly HeadlessHost host = new();
    readonly Walker[] units;
    readonly Bullet[] bullets;

    public OurSpace()
    {
        // The layers need their names before anything below asks for a number or a mask.
        Layers.Define("Unit", "Bullet", "Ground", "GroundHole", "Room", "Door", "Area");
        string air = string.Concat(Enumerable.Repeat(new string('.', 20) + "H\n", 10)), floor = new string('=', 94) + "\n";
        // Four floors with ten rows of air between them, so a floor comes every 11 cells, as
        // Battlefield.FloorHeight says.
        string building = floor + string.Concat(Enumerable.Repeat(air + floor, Battlefield.Floors - 1));
        TemplateReader.ReadTemplate($"""<Object><RoadMap cellSize="0.64" floorLayer="Ground" holeLayer="GroundHole">{building}</RoadMap></Object>""",
            "map", new NoAssets()).Instantiate();
        foreach ((Vector2 place, Vector2 size, string layer) in Battlefield.Furniture()) Add<Listener>(layer, place, size, layer == "Area");
        units = [.. Enumerable.Range(0, Battlefield.Units).Select(i => Add<Walker>("Unit", Battlefield.UnitPlace(i, 0), Battlefield.UnitSize, false))];
        foreach (Walker unit in units)
        {
            // Raises the box by 1.4, so that the unit's place is at its feet, as in the other
            // space.
            unit.Get<Collider>()!.Offset = new(0, Battlefield.UnitSize.Y / 2);
            Body body = unit.Owner.Add<Body>();
            body.GravityScale = 2;
            body.ExcludedLayers = Layers.Mask("Room");
        }
        bullets = [.. Enumerable.Range(0, Battlefield.Bullets).Select(i => Add<Bullet>("Bullet", Battlefield.BulletPlace(i, 0), Battlefield.BulletSize, true))];
        // The number picks the bullet's path in OnFrame, so it must be set before the first Step.
        for (int i = 0; i < bullets.Length; i++) bullets[i].Number = i;
    }

    public void Step() => host.Step(1 / 60f);

    public void MoveUnit(int unit, Vector2 place) => units[unit].Owner.Position = place;

    public int MoveBullet(int bullet, Vector2 place, float angle)
    {
        // Turned first, because Move looks for hits at once.
        bullets[bullet].Owner.LocalAngle = angle;
        return bullets[bullet].Move(place);
    }

    public void Dispose() => host.Dispose();

    static T Add<T>(string layer, Vector2 place, Vector2 size, bool isTrigger) where T : Component
    {
        SceneObject thing = new(layer) { Layer = Layers.Number(layer), LocalPosition = place };
        BoxCollider box = thing.Add<BoxCollider>();
        box.Size = size;
        box.IsTrigger = isTrigger;
        return thing.Add<T>();
    }

    sealed class Walker : Component
    {
        float speed = 3;

        protected override void OnFrame()
        {
            // Sets the direction instead of reversing it: a unit still beyond 57 in the next frame
            // keeps going left and does not turn back and forth.
            if (Owner.Position.X is < 3 or > 57) speed = Owner.Position.X < 3 ? 3 : -3;
            Owner.Position += new Vector2(speed * Time.Delta, -0.001f);
        }
    }

    sealed class Bullet : Component
    {
        /// <summary>
        /// Shared by all bullets, so the colliders in it belong to the latest Move; callers get the
        /// count.
        /// </summary>
        static readonly List<Collider> Hits = [];
        Collider? collider;

        public int Number;

        public int Move(Vector2 place)
        {
            Owner.Position = place;
            // Areas are triggers and have to count too, since the other space finds them as well.
            Space.Overlap(collider ??= Get<Collider>()!, Hits, triggers: true);
            return Hits.Count;
        }

        protected override void OnFrame() => Move(Battlefield.BulletPlace(Number, Time.Frame));
    }

    sealed class Listener : Component, ITriggerEnter, ITriggerStay
    {
        int reports;

        public void OnTriggerEnter(Collider other) => reports++;
        public void OnTriggerStay(Collider other) => reports++;
    }
}
