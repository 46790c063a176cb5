using System.Numerics;

namespace Engine.Physics;

/// <summary>Distances between convex shapes.</summary>
static class Gap
{
    /// <summary>The distance below which the direction from corner to corner is mostly rounding; that of a side serves instead.</summary>
    const float Meeting = 0.0001f;

    /// <summary>
    /// How far two shapes stand apart; below zero, how deep one is in the other. A gap wider than <paramref name="enough"/> may come out
    /// too small, though never below that. The way is the shortest that takes the first shape, moved by a shift, away from the second.
    /// </summary>
    public static float Between(in Convex first, Vector2 shift, in Convex second, float enough, out Vector2 way)
    {
        float radius = first.Radius + second.Radius;
        float gap = Widest(second, first, shift, out way);
        if (gap - radius > enough) return gap - radius;
        float other = Widest(first, second, -shift, out Vector2 back);
        if (other > gap)
        {
            gap = other;
            way = -back;
        }
        if (gap <= Meeting || radius == 0 || gap - radius > enough) return gap - radius;
        return Apart(first, shift, second, out way) - radius;
    }

    /// <summary>How far one shape stands clear of another's sides; the widest gap counts.</summary>
    static float Widest(in Convex sides, in Convex other, Vector2 shift, out Vector2 normal)
    {
        float widest = float.NegativeInfinity;
        normal = default;
        for (int i = 0; i < sides.Normals.Length; i++)
        {
            Vector2 side = sides.Normals[i];
            float nearest = float.PositiveInfinity;
            foreach (Vector2 corner in other.Corners) nearest = MathF.Min(nearest, Vector2.Dot(corner, side));
            nearest += Vector2.Dot(shift - sides.Corners[i], side);
            if (nearest <= widest) continue;
            widest = nearest;
            normal = side;
        }
        return widest;
    }

    /// <summary>The distance between shapes that don't meet, their radius left aside. It always leads from a corner of one to the rim of the other.</summary>
    static float Apart(in Convex first, Vector2 shift, in Convex second, out Vector2 way)
    {
        way = default;
        float least = float.PositiveInfinity;
        foreach (Vector2 corner in first.Corners)
        {
            Vector2 apart = corner + shift - Nearest(second, corner + shift);
            if (apart.LengthSquared() >= least) continue;
            least = apart.LengthSquared();
            way = apart;
        }
        foreach (Vector2 corner in second.Corners)
        {
            Vector2 apart = Nearest(first, corner - shift) + shift - corner;
            if (apart.LengthSquared() >= least) continue;
            least = apart.LengthSquared();
            way = apart;
        }
        float distance = MathF.Sqrt(least);
        way /= distance;
        return distance;
    }

    /// <summary>The point of a shape's rim nearest to a point.</summary>
    static Vector2 Nearest(in Convex shape, Vector2 point)
    {
        Vector2 nearest = default, from = shape.Corners[^1];
        float least = float.PositiveInfinity;
        foreach (Vector2 to in shape.Corners)
        {
            Vector2 side = to - from;
            float length = side.LengthSquared();
            Vector2 on = length == 0 ? to : from + side * Math.Clamp(Vector2.Dot(point - from, side) / length, 0, 1);
            from = to;
            float distance = Vector2.DistanceSquared(on, point);
            if (distance >= least) continue;
            least = distance;
            nearest = on;
        }
        return nearest;
    }
}
