using System.Numerics;
using Engine.Templates;

namespace Engine.Drawing;

public enum SpriteMode { Simple, Sliced, Tiled }

/// <summary>Shows a picture in the world: 64 of its pixels make one unit.</summary>
public sealed class SpriteRenderer : Renderer, IPicture
{
    const float Unit = 1 / Sprite.PixelsPerUnit;

    [Field] public Sprite? Sprite { get; set; }

    /// <summary>How the picture fills its <see cref="Size"/>.</summary>
    [Field] public SpriteMode Mode { get; set; }

    /// <summary>In units of the object's space; null for the picture's own size.</summary>
    [Field] public Vector2? Size { get; set; }

    [Field] public bool FlipX { get; set; }
    [Field] public bool FlipY { get; set; }

    /// <summary>From 0 to 1: the part of a simple picture that shows, from the left. A material's "_FillAmount" counts too.</summary>
    [Field] public float FillAmount { get; set; } = 1;

    /// <summary>Left, bottom, right, top of what the picture covers in the world.</summary>
    public Vector4 WorldBounds
    {
        get
        {
            (Vector2 min, Vector2 max) = Corners;
            return Area.Around(min, max, ToWorld);
        }
    }

    /// <summary>What all pictures that show in an object's tree cover together; empty when there is none.</summary>
    public static Vector4 BoundsOf(SceneObject root)
    {
        if (!root.IsOn) return default;
        Vector4 area = root.Get<SpriteRenderer>() is { Enabled: true } picture ? picture.WorldBounds : default;
        for (int i = 0; i < root.Children.Count; i++) area = Area.Around(area, BoundsOf(root.Children[i]));
        return area;
    }

    (Vector2 Min, Vector2 Max) Corners
    {
        get
        {
            if (Sprite == null) return default;
            Vector2 size = Size ?? Sprite.Size * Unit, min = -Sprite.Pivot * size;
            return (min, min + size);
        }
    }

    Matrix3x2 ToWorld => FlipX || FlipY ? Matrix3x2.CreateScale(FlipX ? -1 : 1, FlipY ? -1 : 1) * Owner.ToWorld : Owner.ToWorld;

    protected internal override void Draw(DrawList list, float alpha)
    {
        if (Sprite == null) return;
        (Vector2 min, Vector2 max) = Corners;
        Matrix3x2 toWorld = ToWorld;
        uint color = Tint(alpha);
        float fill = FillAmount * (Material?.FillAmount ?? 1);
        if (Mode == SpriteMode.Sliced) list.Slice(Sprite, toWorld, min, max, Unit, color);
        else if (Mode == SpriteMode.Tiled) list.Tile(Sprite, toWorld, min, max, Unit, color);
        else if (fill < 1) list.Cut(Sprite, toWorld, min, max, Vector2.Zero, new(fill, 1), color);
        else list.Stretch(Sprite, toWorld, min, max, color);
    }
}
