using System.Numerics;

namespace Engine.Physics;

/// <summary>Areas of polygons, and how to cut one into convex parts.</summary>
static class Polygons
{
    /// <summary>Twice the area; below zero when the corners run clockwise.</summary>
    public static float Area(ReadOnlySpan<Vector2> ring)
    {
        float area = 0;
        Vector2 last = ring[^1];
        foreach (Vector2 corner in ring)
        {
            area += Cross(last, corner);
            last = corner;
        }
        return area;
    }

    /// <summary>The polygon itself where it is convex, else triangles that cover it.</summary>
    public static Vector2[][] Split(Vector2[] polygon)
    {
        List<Vector2> ring = [.. polygon];
        if (Area(polygon) < 0) ring.Reverse();
        if (IsConvex(ring)) return [[.. ring]];
        List<Vector2[]> parts = [];
        while (ring.Count > 3 && FindEar(ring) is >= 0 and int ear)
        {
            parts.Add(Triangle(ring, ear));
            ring.RemoveAt(ear);
        }
        parts.Add([.. ring]);
        return [.. parts];
    }

    static bool IsConvex(List<Vector2> ring)
    {
        for (int i = 0; i < ring.Count; i++)
            if (Area(Triangle(ring, i)) < 0) return false;
        return true;
    }

    /// <summary>A corner that can be cut off; -1 when the sides cross.</summary>
    static int FindEar(List<Vector2> ring)
    {
        for (int i = 0; i < ring.Count; i++)
        {
            Vector2[] triangle = Triangle(ring, i);
            if (Area(triangle) > 0 && !ring.Exists(corner => Holds(triangle, corner))) return i;
        }
        return -1;
    }

    static Vector2[] Triangle(List<Vector2> ring, int tip) => [ring[(tip + ring.Count - 1) % ring.Count], ring[tip], ring[(tip + 1) % ring.Count]];

    static bool Holds(Vector2[] triangle, Vector2 point)
    {
        for (int i = 0; i < 3; i++)
            if (point == triangle[i] || Cross(triangle[(i + 1) % 3] - triangle[i], point - triangle[i]) < 0) return false;
        return true;
    }

    static float Cross(Vector2 a, Vector2 b) => a.X * b.Y - a.Y * b.X;
}
