using System.Numerics;

namespace Engine.Drawing;

/// <summary>Upright rectangles as four numbers: left, bottom, right, top.</summary>
public static class Area
{
    public static readonly Vector4 Everything = new(float.MinValue, float.MinValue, float.MaxValue, float.MaxValue);

    /// <summary>What lies in both.</summary>
    public static Vector4 Both(Vector4 a, Vector4 b) => new(MathF.Max(a.X, b.X), MathF.Max(a.Y, b.Y), MathF.Min(a.Z, b.Z), MathF.Min(a.W, b.W));

    /// <summary>The area around both; an empty one adds nothing.</summary>
    public static Vector4 Around(Vector4 a, Vector4 b) =>
        IsEmpty(a) ? b : IsEmpty(b) ? a : new(MathF.Min(a.X, b.X), MathF.Min(a.Y, b.Y), MathF.Max(a.Z, b.Z), MathF.Max(a.W, b.W));

    public static Vector4 At(Vector2 middle, Vector2 size) => new(middle - size / 2, middle.X + size.X / 2, middle.Y + size.Y / 2);

    public static bool IsEmpty(Vector4 area) => area.Z <= area.X || area.W <= area.Y;

    /// <summary>Whether they overlap. A common edge is no overlap.</summary>
    public static bool Meet(Vector4 a, Vector4 b) => a.X < b.Z && b.X < a.Z && a.Y < b.W && b.Y < a.W;

    public static bool Holds(Vector4 area, Vector2 place) => place.X >= area.X && place.Y >= area.Y && place.X <= area.Z && place.Y <= area.W;

    /// <summary>The area around a rectangle of another space, which may be turned.</summary>
    public static Vector4 Around(Vector2 min, Vector2 max, in Matrix3x2 toWorld)
    {
        Vector2 middle = Vector2.Transform((min + max) / 2, toWorld), half = (max - min) / 2;
        float wide = MathF.Abs(half.X * toWorld.M11) + MathF.Abs(half.Y * toWorld.M21), high = MathF.Abs(half.X * toWorld.M12) + MathF.Abs(half.Y * toWorld.M22);
        return new(middle.X - wide, middle.Y - high, middle.X + wide, middle.Y + high);
    }
}
