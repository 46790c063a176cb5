/*
 * Draws a picture or plain colour with at most one call on the DrawList. DrawShape reads the
 * rectangle, tint and type anew each time and keeps nothing between calls. It settles the area
 * first, made smaller where PreserveAspect asks for it, and then picks the call by type. Filled
 * goes on to Fill, which works out the visible part.
 */
using System.Numerics;
using Engine.Drawing;
using Engine.Templates;

namespace Engine.UI;

/// <summary>Shows a picture, or plain colour, in the object's rectangle.</summary>
public sealed class Image : Graphic, IPicture
{
    [Field] public Sprite? Sprite { get; set; }
    [Field] public ImageType Type { get; set; }

    /// <summary>From 0 to 1: how much of a Filled image shows.</summary>
    [Field] public float FillAmount { get; set; } = 1;
    [Field] public FillDirection FillDirection { get; set; }

    /// <summary>Keeps the picture's shape inside the rectangle.</summary>
    [Field] public bool PreserveAspect { get; set; }

    /// <summary>Gives the object the picture's own size.</summary>
    public void SetNativeSize()
    {
        if (Sprite != null) Rect.Size = Sprite.Size;
    }

    protected internal override void DrawShape(DrawList list, in Matrix3x2 toWorld, float alpha)
    {
        Vector2 min = Rect.Min, max = Rect.Max;
        // An empty or inverted rectangle draws nothing, so the room divided up below is above zero
        // both ways.
        if (max.X <= min.X || max.Y <= min.Y) return;
        uint color = Tint(alpha);
        // A plain colour that covers the screen covers all of the window.
        if (Sprite == null && Type == ImageType.Simple && list.IsWholeScreen(toWorld, min, max))
        {
            list.Flood(color);
            return;
        }
        Sprite sprite = Sprite ?? Sprite.White;
        if (PreserveAspect && Type is ImageType.Simple or ImageType.Filled)
        {
            // The smaller ratio makes both sides fit: a 50 by 50 picture in a room of 200 by 100
            // gets the factor 2 and becomes 100 by 100. The pivot divides the 100 left over in
            // width, so 0.5 moves min right by 50.
            Vector2 room = max - min, size = sprite.Size * MathF.Min(room.X / sprite.Size.X, room.Y / sprite.Size.Y);
            min += (room - size) * Rect.Pivot;
            max = min + size;
        }
        switch (Type)
        {
            case ImageType.Simple:
                list.Stretch(sprite, toWorld, min, max, color);
                break;
            case ImageType.Sliced:
                list.Slice(sprite, toWorld, min, max, 1, color);
                break;
            case ImageType.Tiled:
                list.Tile(sprite, toWorld, min, max, 1, color);
                break;
            case ImageType.Mirrored:
                list.Mirror(sprite, toWorld, min, max, color);
                break;
            case ImageType.Filled:
                Fill(list, sprite, toWorld, min, max, color);
                break;
        }
    }

    void Fill(DrawList list, Sprite sprite, in Matrix3x2 toWorld, Vector2 min, Vector2 max, uint color)
    {
        // The limit applies only to this drawing; the property keeps the value it was given.
        float amount = Math.Clamp(FillAmount, 0, 1);
        if (FillDirection is FillDirection.Clockwise or FillDirection.CounterClockwise)
        {
            list.Sweep(sprite, toWorld, min, max, amount, FillDirection == FillDirection.Clockwise, color);
            return;
        }
        (Vector2 from, Vector2 to) = FillDirection switch
        {
            FillDirection.Right => (Vector2.Zero, new Vector2(amount, 1)),
            FillDirection.Left => (new(1 - amount, 0), Vector2.One),
            FillDirection.Up => (Vector2.Zero, new(1, amount)),
            _ => (new(0, 1 - amount), Vector2.One),
        };
        // Both corners are fractions counted from the lower left: Left with 0.25 gives 0.75 to 1
        // across, so the picture grows from the right edge.
        list.Cut(sprite, toWorld, min, max, from, to, color);
    }
}
