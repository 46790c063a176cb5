using System.Numerics;
using Engine.Drawing;
using Engine.Templates;

namespace Engine.Skeletons;

/// <summary>
/// An edge round a skeleton, to stand before it in the tree: the skeleton's own pictures once more, moved a little to each side. Its
/// material should leave nothing of them but the shape.
/// </summary>
public sealed class SkeletonRim : Renderer
{
    static readonly Vector2[] Sides = [.. Enumerable.Range(0, 8).Select(static i => new Vector2(MathF.Cos(i * MathF.PI / 4), MathF.Sin(i * MathF.PI / 4)))];

    [Field] public SkeletonRenderer? Skeleton { get; set; }

    /// <summary>In units of the world.</summary>
    [Field] public float Width { get; set; } = 5.5f / Sprite.PixelsPerUnit;

    protected internal override void Draw(DrawList list, float alpha)
    {
        if (Skeleton == null) return;
        uint color = Tint(alpha);
        foreach (Vector2 side in Sides) Skeleton.Draw(list, side * Width, color);
    }
}
