/*
 * Supplies a circle as a rounded line of no length, which AddRounded turns into a ring under
 * uneven scale.
 */
using System.Numerics;
using Engine.Templates;

namespace Engine.Physics;

public sealed class CircleCollider : Collider
{
    float radius = 0.5f;

    [Field] public float Radius { get => radius; set => Change(ref radius, value); }

    private protected override void Trace(in Matrix3x2 toWorld, Outline into) => into.AddRounded(Offset, Offset, radius, toWorld);
}
