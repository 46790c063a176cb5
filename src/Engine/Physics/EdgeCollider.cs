/*
 * Supplies a chain of lines, each a box without width; the chain isn't closed from the last point
 * to the first.
 */
using System.Numerics;
using Engine.Templates;

namespace Engine.Physics;

/// <summary>A line from point to point, without an inside.</summary>
public sealed class EdgeCollider : Collider, IChecked
{
    Vector2[] points = [];

    [Field] public Vector2[] Points
    {
        get => points;
        set
        {
            points = value;
            Reshape();
        }
    }

    public string? Problem => points.Length < 2 ? "an edge needs two points or more" : null;

    private protected override void Trace(in Matrix3x2 toWorld, Outline into)
    {
        // Each line starts at the point before, so fewer than two points add nothing and the
        // outline stays empty.
        for (int i = 1; i < points.Length; i++)
            into.AddBox(Vector2.Transform(Offset + points[i - 1], toWorld), Vector2.TransformNormal(points[i] - points[i - 1], toWorld), Vector2.Zero);
    }
}
