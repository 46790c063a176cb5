using Engine.Drawing;
using Microsoft.Xna.Framework;
using Microsoft.Xna.Framework.Graphics;
using Texture = Engine.Drawing.Texture;

namespace Engine.Desktop.Drawing;

/// <summary>
/// What the graphics card holds of a page. It hangs on the page and goes with it. A small window never shows the full size of a
/// page, so the half is enough for it; when the window grows, the page is made anew.
/// </summary>
sealed class TextureCopy : ITextureCopy
{
    const float HalfIsEnough = 0.5f;

    TextureCopy(Texture page, GraphicsDevice device)
    {
        if (page.IsTarget)
        {
            Texture = new RenderTarget2D(device, page.Width, page.Height, false, SurfaceFormat.Color, DepthFormat.None, 0, RenderTargetUsage.PreserveContents);
            return;
        }
        IsHalf = page.HasLevels && Screen.PixelScale <= HalfIsEnough;
        int first = IsHalf ? 1 : 0;
        Texture = new(device, page.Width >> first, page.Height >> first, page.HasLevels, SurfaceFormat.Color);
        byte[][] levels = page.Load();
        for (int i = first; i < Math.Min(levels.Length, first + Texture.LevelCount); i++) Texture.SetData(i - first, null, levels[i], 0, levels[i].Length);
        page.TakeChanges();
    }

    public Texture2D Texture { get; }

    public bool IsHalf { get; }

    /// <summary>The copy of a page, brought up to date.</summary>
    public static TextureCopy Of(Texture page, GraphicsDevice device)
    {
        if (page.OnCard is not TextureCopy copy || copy.Texture.GraphicsDevice != device || copy.IsHalf && Screen.PixelScale > HalfIsEnough && page.IsUnpacked)
        {
            page.Release();
            page.OnCard = copy = new(page, device);
        }
        if (page.TakeChanges() is { Height: > 0 } rows)
        {
            int width = page.Width * 4;
            copy.Texture.SetData(0, new Rectangle(0, rows.Top, page.Width, rows.Height), page.Load()[0], rows.Top * width, rows.Height * width);
        }
        return copy;
    }

    public byte[] Read()
    {
        byte[] pixels = new byte[Texture.Width * Texture.Height * 4];
        Texture.GetData(pixels);
        return pixels;
    }

    public void Dispose() => Texture.Dispose();
}
