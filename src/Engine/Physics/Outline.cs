using System.Numerics;

namespace Engine.Physics;

/// <summary>A convex shape: corners counter-clockwise, the outward normal of the side after each, and a radius that rounds it.</summary>
readonly ref struct Convex(ReadOnlySpan<Vector2> corners, ReadOnlySpan<Vector2> normals, float radius)
{
    public readonly ReadOnlySpan<Vector2> Corners = corners, Normals = normals;
    public readonly float Radius = radius;
}

/// <summary>
/// What a collider covers in the world. A capsule is a rounded line, a circle a rounded point; both are kept as boxes without width, so that
/// every shape has corners and sides and none needs a case of its own.
/// </summary>
sealed class Outline
{
    Vector2[] corners = new Vector2[4], normals = new Vector2[4];
    float radius;
    int count;

    /// <summary>Nothing can meet it.</summary>
    public bool IsEmpty => count == 0;

    public Bounds Bounds { get; private set; }

    public Convex Shape => new(new(corners, 0, count), new(normals, 0, count), radius);

    public void Clear()
    {
        count = 0;
        radius = 0;
        Bounds = new(new(float.PositiveInfinity), new(float.NegativeInfinity));
    }

    /// <summary>A box that spans two sides from a corner. Either side may be zero.</summary>
    public void AddBox(Vector2 corner, Vector2 right, Vector2 up)
    {
        if (right.X * up.Y < right.Y * up.X) (right, up) = (up, right);
        Vector2 down = right != Vector2.Zero ? Outward(right) : up != Vector2.Zero ? -Vector2.Normalize(up) : -Vector2.UnitY;
        Vector2 aside = up != Vector2.Zero ? Outward(up) : new(-down.Y, down.X);
        Add(corner, down);
        Add(corner + right, aside);
        Add(corner + right + up, -down);
        Add(corner + up, -aside);
    }

    /// <summary>A convex ring of an object's own space, its corners counter-clockwise there.</summary>
    void AddRing(ReadOnlySpan<Vector2> ring, in Matrix3x2 toWorld)
    {
        bool isMirrored = toWorld.GetDeterminant() < 0;
        Vector2 corner = Vector2.Transform(ring[0], toWorld);
        for (int i = 1; i <= ring.Length; i++)
        {
            Vector2 next = Vector2.Transform(ring[isMirrored ? ring.Length - i : i % ring.Length], toWorld);
            if (Vector2.DistanceSquared(corner, next) < 1e-12f) continue;
            Add(corner, Outward(next - corner));
            corner = next;
        }
    }

    /// <summary>A line of an object's own space, or a point, with everything around it up to a radius.</summary>
    public void AddRounded(Vector2 from, Vector2 to, float around, in Matrix3x2 toWorld)
    {
        Vector2 right = Vector2.TransformNormal(Vector2.UnitX, toWorld), up = Vector2.TransformNormal(Vector2.UnitY, toWorld);
        float width = right.LengthSquared(), tolerance = width * 1e-4f;
        if (MathF.Abs(width - up.LengthSquared()) <= tolerance && MathF.Abs(Vector2.Dot(right, up)) <= tolerance)
        {
            radius = around * MathF.Sqrt(width);
            AddBox(Vector2.Transform(from, toWorld), Vector2.TransformNormal(to - from, toWorld), Vector2.Zero);
            return;
        }
        // Stretched, a circle is no circle any more: a ring of 32 sides goes round it and touches it in the middle of each.
        Span<Vector2> ring = stackalloc Vector2[32];
        Vector2 along = from == to ? Vector2.UnitX : Vector2.Normalize(to - from), across = new(along.Y, -along.X);
        for (int i = 0; i < 16; i++)
        {
            (float sin, float cos) = MathF.SinCos((i + 0.5f) * MathF.PI / 16);
            Vector2 spoke = (across * cos + along * sin) * (around / MathF.Cos(MathF.PI / 32));
            ring[i] = to + spoke;
            ring[i + 16] = from - spoke;
        }
        AddRing(ring, toWorld);
    }

    static Vector2 Outward(Vector2 side) => Vector2.Normalize(new(side.Y, -side.X));

    void Add(Vector2 corner, Vector2 normal)
    {
        if (count == corners.Length)
        {
            Array.Resize(ref corners, count * 2);
            Array.Resize(ref normals, count * 2);
        }
        corners[count] = corner;
        normals[count++] = normal;
        Vector2 round = new(radius);
        Bounds = new(Vector2.Min(Bounds.Min, corner - round), Vector2.Max(Bounds.Max, corner + round));
    }
}
