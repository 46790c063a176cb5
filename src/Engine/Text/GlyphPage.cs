using System.Numerics;
using System.Runtime.InteropServices;
using Engine.Drawing;
using SkiaSharp;

namespace Engine.Text;

/// <summary>A texture page that fills up with glyphs, row by row. They are drawn straight into its pixels.</summary>
sealed class GlyphPage
{
    const int Side = 2048;

    /// <summary>Clear pixels around each glyph, so that none shows at its neighbour's edge.</summary>
    const int Gap = 1;

    readonly SKPaint paint = new() { Color = SKColors.White, IsAntialias = true, StrokeJoin = SKStrokeJoin.Round };
    readonly List<Shelf> shelves = [];
    readonly Texture texture;
    readonly SKSurface surface;

    public GlyphPage()
    {
        byte[] pixels = GC.AllocateArray<byte>(Side * Side * 4, pinned: true);
        texture = new(Side, Side, pixels) { Name = "Glyphs" };
        surface = SKSurface.Create(new SKImageInfo(Side, Side, SKColorType.Rgba8888, SKAlphaType.Premul), Marshal.UnsafeAddrOfPinnedArrayElement(pixels, 0), Side * 4);
    }

    /// <summary>Draws a shape, with an edge so wide around it; false when the page has no room left.</summary>
    public bool TryDraw(SKPath path, float edge, out GlyphImage image)
    {
        SKRect bounds = path.TightBounds;
        bounds.Inflate(edge, edge);
        SKRectI cell = SKRectI.Ceiling(bounds, true);
        cell.Inflate(Gap, Gap);
        image = default;
        if (!TryPlace(cell.Width, cell.Height, out int x, out int y)) return false;

        paint.Style = edge > 0 ? SKPaintStyle.StrokeAndFill : SKPaintStyle.Fill;
        paint.StrokeWidth = edge * 2;
        surface.Canvas.SetMatrix(SKMatrix.CreateTranslation(x - cell.Left, y - cell.Top));
        surface.Canvas.DrawPath(path, paint);
        texture.Changed(y, cell.Height);
        image = new(texture, new Vector4(x, y, x + cell.Width, y + cell.Height) / Side, new(cell.Left, -cell.Bottom), new(cell.Width, cell.Height));
        return true;
    }

    public void Clear()
    {
        surface.Canvas.Clear();
        shelves.Clear();
        texture.Changed();
    }

    /// <summary>Finds the lowest row that is high enough without wasting much, or opens a new one.</summary>
    bool TryPlace(int width, int height, out int x, out int y)
    {
        int best = -1;
        for (int i = 0; i < shelves.Count; i++)
        {
            Shelf shelf = shelves[i];
            if (shelf.Height >= height && shelf.Height <= height * 5 / 4 && shelf.Used + width <= Side && (best < 0 || shelf.Height < shelves[best].Height))
                best = i;
        }
        if (best < 0)
        {
            int top = shelves.Count == 0 ? 0 : shelves[^1].Top + shelves[^1].Height;
            if (top + height > Side || width > Side)
            {
                x = y = 0;
                return false;
            }
            best = shelves.Count;
            shelves.Add(new(top, height, 0));
        }
        x = shelves[best].Used;
        y = shelves[best].Top;
        shelves[best] = shelves[best] with { Used = x + width };
        return true;
    }

    readonly record struct Shelf(int Top, int Height, int Used);
}
