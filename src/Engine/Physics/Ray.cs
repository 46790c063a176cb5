/*
 * Measures how far a ray goes before it meets a rounded convex shape. DistanceTo takes the nearest
 * hit on the sides, moved out by the radius, and on the circles around the corners. Direction must
 * have length 1, or be zero, which hits nothing from outside.
 */
using System.Numerics;

namespace Engine.Physics;

/// <summary>A straight line from a point on.</summary>
readonly record struct Ray(Vector2 From, Vector2 Direction)
{
    /// <summary>How far it is to a shape that the start lies outside of; infinite when the ray misses it.</summary>
    public float DistanceTo(in Convex shape)
    {
        float nearest = float.PositiveInfinity;
        for (int i = 0; i < shape.Corners.Length; i++)
        {
            Vector2 corner = shape.Corners[i], normal = shape.Normals[i];
            nearest = MathF.Min(nearest, ToSide(corner + normal * shape.Radius, shape.Corners[(i + 1) % shape.Corners.Length] - corner, normal));
            if (shape.Radius > 0) nearest = MathF.Min(nearest, ToCircle(corner, shape.Radius));
        }
        return nearest;
    }

    float ToSide(Vector2 corner, Vector2 side, Vector2 normal)
    {
        float approach = -Vector2.Dot(Direction, normal);
        float distance = Vector2.Dot(From - corner, normal) / approach;
        // Approach 0 has made the distance infinite or NaN by now; this test drops it.
        if (approach <= 0 || distance < 0 || side == Vector2.Zero) return float.PositiveInfinity;
        float along = Vector2.Dot(From + Direction * distance - corner, side);
        // Along carries the side's length as a factor: 3 along a side of 4 gives 12, within 16.
        return along >= 0 && along <= side.LengthSquared() ? distance : float.PositiveInfinity;
    }

    float ToCircle(Vector2 center, float radius)
    {
        Vector2 back = From - center;
        float along = Vector2.Dot(back, Direction);
        float root = along * along - back.LengthSquared() + radius * radius;
        if (root < 0) return float.PositiveInfinity;
        // The smaller root is the way in: from (-3, 0) along (1, 0) to radius 1 round the origin,
        // 3 - 1 = 2.
        float distance = -along - MathF.Sqrt(root);
        return distance >= 0 ? distance : float.PositiveInfinity;
    }
}
