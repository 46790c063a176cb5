using Engine.Templates;

namespace Engine.Drawing;

/// <summary>
/// A component that shows something. Cameras ask the visible ones, back to front, to add their triangles; objects drawn in the
/// same order number follow the order in the tree.
/// </summary>
public abstract class Renderer : Component
{
    [Field] public virtual Color Color { get; set; } = Color.White;

    [Field] public virtual Material? Material { get; set; }

    /// <summary>Higher numbers are drawn later, within the nearest sorting group or canvas.</summary>
    [Field] public int Order { get; set; }

    /// <summary>Adds triangles in world space.</summary>
    /// <param name="list">Where they go; material and clip rectangle are already set.</param>
    /// <param name="alpha">What groups above leave of this object's own alpha.</param>
    protected internal abstract void Draw(DrawList list, float alpha);
}
