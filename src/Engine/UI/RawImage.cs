using System.Numerics;
using Engine.Drawing;
using Engine.Templates;

namespace Engine.UI;

/// <summary>Shows a whole texture, or what a camera draws into one, in the object's rectangle.</summary>
public sealed class RawImage : Graphic
{
    const int MostRepeats = 64;

    [Field] public Texture? Texture { get; set; }

    /// <summary>The part that shows: left, bottom, width and height, from 0 to 1. Beyond its edges the texture begins anew.</summary>
    [Field] public Vector4 UVRect { get; set; } = new(0, 0, 1, 1);

    protected internal override void DrawShape(DrawList list, in Matrix3x2 toWorld, float alpha)
    {
        uint color = Tint(alpha);
        Vector2 min = Rect.Min, size = Rect.Size;
        Texture texture = Texture ?? Sprite.White.Texture;
        Vector2 from = new(UVRect.X, UVRect.Y), span = new(UVRect.Z, UVRect.W), to = from + span;
        if (span.X <= 0 || span.Y <= 0 || span.X * span.Y > MostRepeats) return;
        for (float row = MathF.Floor(from.Y); row < to.Y; row++)
        {
            for (float column = MathF.Floor(from.X); column < to.X; column++)
            {
                // The part of the window that this copy of the texture fills.
                Vector2 copy = new(column, row), low = Vector2.Max(from, copy), high = Vector2.Min(to, copy + Vector2.One);
                Vector2 corner = low - copy, end = high - copy;
                list.Quad(texture, toWorld, min + (low - from) / span * size, min + (high - from) / span * size, new(corner.X, 1 - end.Y, end.X, 1 - corner.Y), color);
            }
        }
    }
}
