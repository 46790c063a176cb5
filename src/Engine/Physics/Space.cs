using System.Numerics;

namespace Engine.Physics;

/// <summary>
/// What is where. Every answer sees positions, scales and switches as they were set a moment ago, and comes in the order in which the
/// colliders came to life. Layer masks name the layers to look at. Shapes that touch overlap.
/// </summary>
public static class Space
{
    /// <summary>The distance within which things touch.</summary>
    public const float Touch = 0.001f;

    static readonly Outline Probe = new();

    /// <summary>All other colliders that overlap this one. The list is emptied first; a collider that is off overlaps nothing.</summary>
    public static void Overlap(Collider collider, List<Collider> into, int layers = Layers.All, bool triggers = false)
    {
        into.Clear();
        if (collider.IsAtWork) Collect(collider.Outline, collider, into, layers, triggers);
    }

    /// <summary>All colliders at a point.</summary>
    public static void Overlap(Vector2 point, List<Collider> into, int layers = Layers.All, bool triggers = false) =>
        Overlap(new Bounds(point, point), into, layers, triggers);

    /// <summary>All colliders that reach into an upright rectangle.</summary>
    public static void Overlap(Bounds bounds, List<Collider> into, int layers = Layers.All, bool triggers = false)
    {
        into.Clear();
        Vector2 size = bounds.Max - bounds.Min;
        Probe.Clear();
        Probe.AddBox(bounds.Min, new(size.X, 0), new(0, size.Y));
        Collect(Probe, null, into, layers, triggers);
    }

    /// <summary>The first collider on a straight way.</summary>
    public static bool Cast(Vector2 from, Vector2 direction, float length, out RayHit hit, int layers = Layers.All, bool triggers = false)
    {
        hit = default;
        Ray ray = new(from, direction == Vector2.Zero ? direction : Vector2.Normalize(direction));
        Probe.Clear();
        Probe.AddBox(from, Vector2.Zero, Vector2.Zero);
        foreach (Collider collider in ColliderTable.Find(new Bounds(from, from).Swept(ray.Direction * length).Grown(Touch)))
        {
            if (!Fits(collider, layers, triggers)) continue;
            float distance = Distance(ray, collider.Outline);
            if (distance > length || hit.Collider != null && (distance, collider.Number).CompareTo((hit.Distance, hit.Collider.Number)) > 0) continue;
            hit = new(collider, from + ray.Direction * distance, distance);
        }
        return hit.Collider != null;
    }

    internal static bool Overlap(Outline first, Outline second) =>
        !first.IsEmpty && !second.IsEmpty && Gap.Between(first.Shape, Vector2.Zero, second.Shape, Touch, out _) <= Touch;

    static void Collect(Outline outline, Collider? self, List<Collider> into, int layers, bool triggers)
    {
        foreach (Collider collider in ColliderTable.Find(outline.Bounds.Grown(Touch)))
        {
            if (collider == self || !Fits(collider, layers, triggers) || !Overlap(outline, collider.Outline)) continue;
            int place = into.Count;
            while (place > 0 && into[place - 1].Number > collider.Number) place--;
            into.Insert(place, collider);
        }
    }

    static bool Fits(Collider collider, int layers, bool triggers) =>
        (triggers || !collider.IsTrigger) && (layers & 1 << collider.Owner.Layer) != 0;

    static float Distance(Ray ray, Outline outline) =>
        outline.IsEmpty ? float.PositiveInfinity : Overlap(Probe, outline) ? 0 : ray.DistanceTo(outline.Shape);
}
