/*
 * Supplies a line along the longer side of Size, rounded by half the shorter one.
 */
using System.Numerics;
using Engine.Templates;

namespace Engine.Physics;

/// <summary>A box whose two short sides are half circles.</summary>
public sealed class CapsuleCollider : Collider
{
    Vector2 size = new(1, 2);

    [Field] public Vector2 Size { get => size; set => Change(ref size, value); }

    private protected override void Trace(in Matrix3x2 toWorld, Outline into)
    {
        // Size (1, 2) gives radius 0.5 and end (0, 0.5); equal sides leave a point, so a circle.
        float radius = MathF.Min(size.X, size.Y) / 2;
        Vector2 end = size / 2 - new Vector2(radius);
        into.AddRounded(Offset - end, Offset + end, radius, toWorld);
    }
}
