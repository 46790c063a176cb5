using System.Numerics;

namespace Engine.Skeletons;

/// <summary>Where a bone is in its parent's space: units, degrees counter-clockwise.</summary>
public record struct BonePose(Vector2 Position, float Angle, Vector2 Scale)
{
    public readonly Matrix3x2 ToMatrix()
    {
        if (Angle == 0) return new(Scale.X, 0, 0, Scale.Y, Position.X, Position.Y);
        (float sin, float cos) = MathF.SinCos(Angle * (MathF.PI / 180));
        return new(Scale.X * cos, Scale.X * sin, -Scale.Y * sin, Scale.Y * cos, Position.X, Position.Y);
    }

    /// <summary>Part of the way from one pose to another, turning the shorter way round.</summary>
    public static BonePose Lerp(in BonePose from, in BonePose to, float way) => new(
        Vector2.Lerp(from.Position, to.Position, way),
        from.Angle + MathF.IEEERemainder(to.Angle - from.Angle, 360) * way,
        Vector2.Lerp(from.Scale, to.Scale, way));
}
