/*
 * Supplies an area that may have dents by cutting it into convex parts when the points are set, so
 * that Trace only has to place them.
 */
using System.Numerics;
using Engine.Templates;

namespace Engine.Physics;

/// <summary>An area between straight sides that don't cross; it may have dents.</summary>
public sealed class PolygonCollider : Collider, IChecked
{
    Vector2[] points = [];
    Vector2[][] parts = [];

    [Field] public Vector2[] Points
    {
        get => points;
        set
        {
            points = value;
            // Split works on a copy: writing to an element of the array later doesn't change the
            // parts.
            parts = points.Length < 3 ? [] : Polygons.Split(points);
            Reshape();
        }
    }

    public string? Problem => points.Length < 3 ? "a polygon needs three points or more" : null;

    private protected override void Trace(in Matrix3x2 toWorld, Outline into)
    {
        foreach (Vector2[] part in parts) into.AddRing(part, Offset, toWorld);
    }
}
