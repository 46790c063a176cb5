using System.Numerics;

namespace Engine.Drawing;

/// <summary>The ways in which a picture fills a rectangle of an object's own space.</summary>
public static class SpriteDrawing
{
    const int MaxTiles = 4096;

    /// <summary>The part of a picture that is only rounding, and needs no further tile.</summary>
    const float Rounding = 0.001f;

    /// <summary>Stretches the picture.</summary>
    public static void Stretch(this DrawList list, Sprite sprite, in Matrix3x2 toWorld, Vector2 min, Vector2 max, uint color) =>
        list.Quad(sprite.Texture, toWorld, min, max, sprite.UV, color);

    /// <summary>Keeps corners and edges at their size and stretches what lies between.</summary>
    /// <param name="unit">The length of a pixel in the object's space.</param>
    public static void Slice(this DrawList list, Sprite sprite, in Matrix3x2 toWorld, Vector2 min, Vector2 max, float unit, uint color)
    {
        if (sprite.Border == Vector4.Zero)
        {
            list.Stretch(sprite, toWorld, min, max, color);
            return;
        }
        // A rectangle too small for its borders shrinks them.
        Vector4 border = sprite.Border, uv = sprite.UV;
        Vector2 size = (max - min) / unit;
        float shrink = MathF.Min(1, MathF.Min(size.X / MathF.Max(border.X + border.Z, 1), size.Y / MathF.Max(border.Y + border.W, 1)));
        if (shrink <= 0) return;
        Span<Strip> columns = stackalloc Strip[3], rows = stackalloc Strip[3];
        CutSide(columns, min.X, max.X, border.X, border.Z, sprite.Size.X, unit * shrink, uv.X, uv.Z);
        CutSide(rows, min.Y, max.Y, border.W, border.Y, sprite.Size.Y, unit * shrink, uv.W, uv.Y);
        foreach (ref readonly Strip row in rows)
        {
            foreach (ref readonly Strip column in columns)
                if (row.To > row.From && column.To > column.From)
                    list.Quad(sprite.Texture, toWorld, new(column.From, row.From),
                        new(column.To, row.To), new(column.UVFrom, row.UVTo, column.UVTo, row.UVFrom), color);
        }
    }

    /// <summary>Repeats the picture at its own size from the lower left corner on; the last ones are cut.</summary>
    /// <param name="unit">The length of a pixel in the object's space.</param>
    public static void Tile(this DrawList list, Sprite sprite, in Matrix3x2 toWorld, Vector2 min, Vector2 max, float unit, uint color)
    {
        Vector2 tile = sprite.Size * unit, size = max - min;
        int columns = (int)MathF.Ceiling(size.X / tile.X - Rounding), rows = (int)MathF.Ceiling(size.Y / tile.Y - Rounding);
        if ((long)columns * rows > MaxTiles)
        {
            list.Stretch(sprite, toWorld, min, max, color);
            return;
        }
        for (int row = 0; row < rows; row++)
        {
            for (int column = 0; column < columns; column++)
            {
                Vector2 from = min + tile * new Vector2(column, row), to = Vector2.Min(from + tile, max);
                list.Quad(sprite.Texture, toWorld, from, to, Part(sprite.UV, Vector2.Zero, (to - from) / tile), color);
            }
        }
    }

    /// <summary>Shows the picture in the middle, as high as the rectangle, with its mirror images on both sides as far as there is room.</summary>
    public static void Mirror(this DrawList list, Sprite sprite, in Matrix3x2 toWorld, Vector2 min, Vector2 max, uint color)
    {
        float tile = sprite.Size.X * (max.Y - min.Y) / sprite.Size.Y, middle = (min.X + max.X) / 2;
        int beside = (int)MathF.Min(MathF.Ceiling((max.X - middle) / tile - 0.5f - Rounding), MaxTiles);
        for (int i = -beside; i <= beside; i++)
        {
            float left = middle + (i - 0.5f) * tile, right = middle + (i + 0.5f) * tile, from = MathF.Max(left, min.X), to = MathF.Min(right, max.X);
            Vector4 uv = Part(sprite.UV, new((from - left) / tile, 0), new((to - left) / tile, 1));
            if (i % 2 != 0) (uv.X, uv.Z) = (sprite.UV.X + sprite.UV.Z - uv.X, sprite.UV.X + sprite.UV.Z - uv.Z);
            list.Quad(sprite.Texture, toWorld, new(from, min.Y), new(to, max.Y), uv, color);
        }
    }

    /// <summary>Shows only the part between two points of the picture; both run from 0 to 1, from the lower left.</summary>
    public static void Cut(this DrawList list, Sprite sprite, in Matrix3x2 toWorld, Vector2 min, Vector2 max, Vector2 from, Vector2 to, uint color)
    {
        if (from.X >= to.X || from.Y >= to.Y) return;
        list.Quad(sprite.Texture, toWorld, min + (max - min) * from, min + (max - min) * to, Part(sprite.UV, from, to), color);
    }

    /// <summary>Shows the part that the hand of a clock has passed, from the top on.</summary>
    /// <param name="amount">From 0 to 1.</param>
    public static void Sweep(this DrawList list, Sprite sprite, in Matrix3x2 toWorld, Vector2 min, Vector2 max, float amount, bool clockwise, uint color)
    {
        if (amount <= 0) return;
        if (amount >= 1)
        {
            list.Stretch(sprite, toWorld, min, max, color);
            return;
        }
        // Eighths of a turn: within each, the edge of the rectangle is straight.
        int pieces = (int)MathF.Ceiling(amount * 8);
        Span<Vertex> corners = list.Quads(sprite.Texture, pieces);
        Vector2 middle = new(0.5f, 0.5f);
        for (int i = 0; i < pieces; i++)
        {
            Vector2 from = AtHand(i / 8f, clockwise), to = AtHand(MathF.Min((i + 1) / 8f, amount), clockwise);
            corners[i * 4] = corners[i * 4 + 1] = Corner(middle, toWorld);
            corners[i * 4 + 2] = Corner(from, toWorld);
            corners[i * 4 + 3] = Corner(to, toWorld);
        }

        Vertex Corner(Vector2 at, in Matrix3x2 toWorld)
        {
            Vector4 uv = sprite.UV;
            return new(Vector2.Transform(min + (max - min) * at, toWorld), new(uv.X + (uv.Z - uv.X) * at.X, uv.W + (uv.Y - uv.W) * at.Y), color);
        }
    }

    /// <summary>Cuts a side into the two ends that keep their size and what lies between.</summary>
    static void CutSide(Span<Strip> strips, float min, float max, float low, float high, float pixels, float unit, float uvMin, float uvMax)
    {
        float from = min + low * unit, to = max - high * unit, perPixel = (uvMax - uvMin) / pixels;
        // Between two borders with less room than picture its middle shows: squeezed, it would blur.
        float spare = low > 0 && high > 0 ? MathF.Max(0, pixels - low - high - (to - from) / unit) / 2 : 0;
        strips[0] = new(min, from, uvMin, uvMin + low * perPixel);
        strips[1] = new(from, to, uvMin + (low + spare) * perPixel, uvMax - (high + spare) * perPixel);
        strips[2] = new(to, max, uvMax - high * perPixel, uvMax);
    }

    /// <summary>Where the hand of a clock meets the edge of a square from 0 to 1.</summary>
    static Vector2 AtHand(float turn, bool clockwise)
    {
        (float sin, float cos) = MathF.SinCos(turn * MathF.Tau);
        Vector2 hand = new(clockwise ? sin : -sin, cos);
        return new Vector2(0.5f, 0.5f) + hand * (0.5f / MathF.Max(MathF.Abs(hand.X), MathF.Abs(hand.Y)));
    }

    static Vector4 Part(Vector4 uv, Vector2 from, Vector2 to)
    {
        Vector2 span = new(uv.Z - uv.X, uv.W - uv.Y);
        return new(uv.X + from.X * span.X, uv.W - to.Y * span.Y, uv.X + to.X * span.X, uv.W - from.Y * span.Y);
    }

    /// <summary>A part of a rectangle's side, with the part of the texture that lies on it.</summary>
    readonly record struct Strip(float From, float To, float UVFrom, float UVTo);
}
