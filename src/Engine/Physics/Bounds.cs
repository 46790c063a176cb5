using System.Numerics;

namespace Engine.Physics;

/// <summary>An upright rectangle in the world.</summary>
public readonly record struct Bounds(Vector2 Min, Vector2 Max)
{
    public Vector2 Center => (Min + Max) / 2;

    public static Bounds Around(Vector2 center, Vector2 extents) => new(center - extents, center + extents);

    public Bounds Grown(float by) => new(Min - new Vector2(by), Max + new Vector2(by));

    /// <summary>The rectangle together with where it comes by on a way.</summary>
    public Bounds Swept(Vector2 way) => new(Vector2.Min(Min, Min + way), Vector2.Max(Max, Max + way));
}
