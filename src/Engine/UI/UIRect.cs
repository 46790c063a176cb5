using System.Numerics;
using Engine.Drawing;

namespace Engine.UI;

/// <summary>
/// The rectangle of an object in a user interface, anchored to its parent's. Anchors and pivot run from 0 to 1, from the
/// lower left; the object's own origin is the pivot. Sizes are canvas units.
/// </summary>
public sealed class UIRect : Component
{
    static readonly Vector2 Middle = new(0.5f, 0.5f);

    Vector2 anchorMin = Middle, anchorMax = Middle, pivot = Middle;
    Vector2 sizeDelta = new(100, 100);
    Vector2 size = new(100, 100);
    Vector4 outset;

    /// <summary>The size has changed: what fills the rectangle must be laid out anew.</summary>
    public event Action? Resized;

    /// <summary>A child came, left, moved in the order, was switched on or off, or wants or has another size.</summary>
    public event Action? ChildrenChange;

    /// <summary>What the object shows wants another size: a text was written, a row has one more cell.</summary>
    public event Action? ContentChange;

    public Vector2 AnchorMin { get => anchorMin; set => SetAnchors(value, anchorMax); }
    public Vector2 AnchorMax { get => anchorMax; set => SetAnchors(anchorMin, value); }

    /// <summary>Changing the pivot keeps <see cref="AnchoredPosition"/>, so that the two can be set in any order.</summary>
    public Vector2 Pivot { get => pivot; set => Reshape(size, value); }

    /// <summary>The pivot's distance from the anchor.</summary>
    public Vector2 AnchoredPosition { get => Owner.LocalPosition - Anchor; set => Owner.LocalPosition = value + Anchor; }

    /// <summary>The size beyond the part of the parent that the anchors span: the size itself where they coincide.</summary>
    public Vector2 SizeDelta
    {
        get => sizeDelta;
        set
        {
            if (sizeDelta == value) return;
            sizeDelta = value;
            Fit();
        }
    }

    public Vector2 Size { get => size; set => SizeDelta += value - size; }

    /// <summary>How far the edges have been moved out from where anchors and size put them: left, bottom, right, top.</summary>
    internal Vector4 Outset
    {
        get => outset;
        set
        {
            if (outset == value) return;
            Vector4 way = value - outset;
            outset = value;
            Vector2 growth = new(way.X + way.Z, way.Y + way.W);
            SizeDelta += growth;
            AnchoredPosition += pivot * growth - new Vector2(way.X, way.Y);
        }
    }

    public float Width { get => size.X; set => Size = size with { X = value }; }
    public float Height { get => size.Y; set => Size = size with { Y = value }; }

    /// <summary>The lower left corner in the object's own space.</summary>
    public Vector2 Min => -pivot * size;
    public Vector2 Max => (Vector2.One - pivot) * size;

    /// <summary>True for a point of the object's own space inside the rectangle.</summary>
    public bool Holds(Vector2 local)
    {
        Vector2 min = Min, max = Max;
        return local.X >= min.X && local.Y >= min.Y && local.X <= max.X && local.Y <= max.Y;
    }

    public void SetAnchors(Vector2 min, Vector2 max)
    {
        if (anchorMin == min && anchorMax == max) return;
        Vector2 position = AnchoredPosition;
        anchorMin = min;
        anchorMax = max;
        Fit();
        AnchoredPosition = position;
    }

    /// <summary>Places the rectangle by its distances from the parent's edges.</summary>
    public void Stretch(float left = 0, float top = 0, float right = 0, float bottom = 0)
    {
        SetAnchors(Vector2.Zero, Vector2.One);
        SizeDelta = new(-left - right, -top - bottom);
        AnchoredPosition = new(left + pivot.X * sizeDelta.X, bottom + pivot.Y * sizeDelta.Y);
    }

    /// <summary>The upright area around the rectangle in the world: left, bottom, right, top.</summary>
    public Vector4 WorldBounds => Area.Around(Min, Max, Owner.ToWorld);

    /// <summary>The upright area around the rectangle in another object's space, with the rectangles of all active children if wanted.</summary>
    public Vector4 BoundsIn(SceneObject space, bool withChildren = false)
    {
        Matrix3x2 there = Matrix3x2.Invert(space.ToWorld, out Matrix3x2 back) ? Owner.ToWorld * back : Owner.ToWorld;
        Vector4 area = Area.Around(Min, Max, there);
        if (!withChildren) return area;
        foreach (SceneObject child in Owner.Children)
        {
            if (!child.IsOn || child.Rect?.BoundsIn(space, true) is not { } inner) continue;
            area = new(MathF.Min(area.X, inner.X), MathF.Min(area.Y, inner.Y), MathF.Max(area.Z, inner.Z), MathF.Max(area.W, inner.W));
        }
        return area;
    }

    /// <summary>A place of the screen, in logical pixels, in the object's own space.</summary>
    public Vector2 FromScreen(Vector2 pixel) => Owner.ToLocal(Canvas.RootOf(Owner)?.Camera?.ScreenToWorld(pixel) ?? pixel);

    /// <summary>Whoever fits this rectangle or places it among others must look at it again.</summary>
    public void ContentChanged()
    {
        ContentChange?.Invoke();
        Owner.Parent?.Rect?.ChildrenChanged();
    }

    internal void ChildrenChanged() => ChildrenChange?.Invoke();

    internal void CopyFrom(UIRect other)
    {
        anchorMin = other.anchorMin;
        anchorMax = other.anchorMax;
        pivot = other.pivot;
        sizeDelta = other.sizeDelta;
        size = other.size;
        outset = other.outset;
    }

    /// <summary>Takes the size that anchors and parent give. Called when the parent changes.</summary>
    internal void Fit() => Reshape(ParentSize * (anchorMax - anchorMin) + sizeDelta, pivot);

    /// <summary>Size and pivot move the point from which the children are measured: they keep their distances from their anchors.</summary>
    void Reshape(Vector2 newSize, Vector2 newPivot)
    {
        if (size == newSize && pivot == newPivot) return;
        (Vector2 Size, Vector2 Pivot) old = (size, pivot);
        Vector2 anchored = AnchoredPosition;
        for (int i = 0; i < Owner.Children.Count; i++)
        {
            if (Owner.Children[i].Rect is not { } child) continue;
            Vector2 position = child.AnchoredPosition;
            (size, pivot) = (newSize, newPivot);
            child.Fit();
            child.AnchoredPosition = position;
            (size, pivot) = old;
        }
        (size, pivot) = (newSize, newPivot);
        AnchoredPosition = anchored;
        Resized?.Invoke();
        Owner.Parent?.Rect?.ChildrenChanged();
    }

    Vector2 ParentSize => Owner.Parent?.Rect?.size ?? Vector2.Zero;

    /// <summary>The anchor's place in the parent's space.</summary>
    Vector2 Anchor => Owner.Parent?.Rect is { } parent
        ? parent.Min + parent.size * (anchorMin + (anchorMax - anchorMin) * pivot)
        : Vector2.Zero;
}
