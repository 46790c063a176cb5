using System.Numerics;

namespace Engine.Drawing;

/// <summary>The ways in which a picture fills a rectangle of an object's own space.</summary>
public static class SpriteDrawing
{
    const int MaxTiles = 4096;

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
        Vector4 border = sprite.Border * unit;
        Vector2 size = max - min;
        float wide = MathF.Max(border.X + border.Z, 0.0001f), high = MathF.Max(border.Y + border.W, 0.0001f);
        border *= MathF.Max(0, MathF.Min(1, MathF.Min(size.X / wide, size.Y / high)));
        Vector4 inner = sprite.Border / new Vector4(sprite.Size, sprite.Size.X, sprite.Size.Y);
        Vector4 uv = sprite.UV;
        Vector2 span = new(uv.Z - uv.X, uv.W - uv.Y);

        Span<float> x = [min.X, min.X + border.X, max.X - border.Z, max.X], y = [max.Y, max.Y - border.Y, min.Y + border.W, min.Y];
        Span<float> u = [uv.X, uv.X + inner.X * span.X, uv.Z - inner.Z * span.X, uv.Z], v = [uv.Y, uv.Y + inner.Y * span.Y, uv.W - inner.W * span.Y, uv.W];
        for (int row = 0; row < 3; row++)
        {
            if (y[row] <= y[row + 1]) continue;
            for (int column = 0; column < 3; column++)
                if (x[column] < x[column + 1]) list.Quad(sprite.Texture, toWorld, new(x[column], y[row + 1]), new(x[column + 1], y[row]), new(u[column], v[row], u[column + 1], v[row + 1]), color);
        }
    }

    /// <summary>Repeats the picture at its own size from the lower left corner on; the last ones are cut.</summary>
    /// <param name="unit">The length of a pixel in the object's space.</param>
    public static void Tile(this DrawList list, Sprite sprite, in Matrix3x2 toWorld, Vector2 min, Vector2 max, float unit, uint color)
    {
        Vector2 tile = sprite.Size * unit, size = max - min;
        int columns = (int)MathF.Ceiling(size.X / tile.X - 0.001f), rows = (int)MathF.Ceiling(size.Y / tile.Y - 0.001f);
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
}
