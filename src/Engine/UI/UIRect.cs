using System.Numerics;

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

    /// <summary>The size has changed: what fills the rectangle must be laid out anew.</summary>
    public event Action? Resized;

    /// <summary>A child came, left, moved in the order, or was switched on or off.</summary>
    public event Action? ChildrenChange;

    public Vector2 AnchorMin { get => anchorMin; set => SetAnchors(value, anchorMax); }
    public Vector2 AnchorMax { get => anchorMax; set => SetAnchors(anchorMin, value); }

    /// <summary>Changing the pivot leaves the rectangle where it is.</summary>
    public Vector2 Pivot
    {
        get => pivot;
        set
        {
            if (pivot == value) return;
            Vector2 shift = (value - pivot) * size;
            pivot = value;
            Owner.LocalPosition += Vector2.Transform(shift, Matrix3x2.CreateScale(Owner.LocalScale) * Matrix3x2.CreateRotation(Owner.LocalAngle * MathF.PI / 180));
            Resized?.Invoke();
        }
    }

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

    internal void ChildrenChanged() => ChildrenChange?.Invoke();

    internal void CopyFrom(UIRect other)
    {
        anchorMin = other.anchorMin;
        anchorMax = other.anchorMax;
        pivot = other.pivot;
        sizeDelta = other.sizeDelta;
        size = other.size;
    }

    /// <summary>Takes the size that anchors and parent give. Called when the parent changes.</summary>
    internal void Fit()
    {
        Vector2 fitted = ParentSize * (anchorMax - anchorMin) + sizeDelta;
        if (fitted == size) return;
        ReadOnlySpan<SceneObject> children = System.Runtime.InteropServices.CollectionsMarshal.AsSpan((List<SceneObject>)Owner.Children);
        Vector2 old = size;
        foreach (SceneObject child in children)
        {
            if (child.Rect is not { } rect) continue;
            Vector2 position = rect.AnchoredPosition;
            size = fitted;
            rect.Fit();
            rect.AnchoredPosition = position;
            size = old;
        }
        size = fitted;
        Resized?.Invoke();
    }

    Vector2 ParentSize => Owner.Parent?.Rect?.size ?? Vector2.Zero;

    /// <summary>The anchor's place in the parent's space.</summary>
    Vector2 Anchor => Owner.Parent?.Rect is { } parent
        ? parent.Min + parent.size * (anchorMin + (anchorMax - anchorMin) * pivot)
        : Vector2.Zero;
}
