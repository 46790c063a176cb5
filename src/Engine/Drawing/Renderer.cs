using Engine.Templates;

namespace Engine.Drawing;

/// <summary>
/// A component that shows something. Cameras ask the visible ones, back to front, to add their quads; what has the same order
/// number follows the order in the tree.
/// </summary>
public abstract class Renderer : Component, IFade
{
    [Field] public virtual Color Color { get; set; } = Color.White;

    public float Alpha { get => Color.A; set => Color = Color.WithAlpha(value); }

    [Field] public virtual Material? Material { get; set; }

    /// <summary>Light: the colours are added to what lies behind.</summary>
    [Field] public bool Additive { get; set; }

    /// <summary>Higher numbers are drawn later, within the nearest sorting group or canvas.</summary>
    [Field] public int Order { get; set; }

    /// <summary>Adds quads in world space.</summary>
    /// <param name="list">Where they go; material and clip rectangle are already set.</param>
    /// <param name="alpha">What groups above leave of this object's own alpha.</param>
    protected internal abstract void Draw(DrawList list, float alpha);

    /// <summary>The colour for the corners: this renderer's own, with its material's, faded and perhaps as light.</summary>
    protected uint Tint(float alpha) => Tint(Color, alpha);

    protected uint Tint(Color color, float alpha)
    {
        if (Material != null) color *= Material.Color;
        uint tint = color.WithAlpha(color.A * alpha).Premultiplied;
        return Additive ? tint & 0x00FFFFFF : tint;
    }
}
