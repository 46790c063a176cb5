/*
 * Supplies a rectangle centred on Offset, traced anew when the outline is next read after a
 * change.
 */
using System.Numerics;
using Engine.Templates;

namespace Engine.Physics;

public sealed class BoxCollider : Collider
{
    Vector2 size = Vector2.One;

    [Field] public Vector2 Size { get => size; set => Change(ref size, value); }

    /// <summary>
    /// The sides are directions, so TransformNormal keeps the object's position out of them.
    /// </summary>
    private protected override void Trace(in Matrix3x2 toWorld, Outline into) => into.AddBox(
        Vector2.Transform(Offset - size / 2, toWorld),
        Vector2.TransformNormal(new(size.X, 0), toWorld),
        Vector2.TransformNormal(new(0, size.Y), toWorld));
}
