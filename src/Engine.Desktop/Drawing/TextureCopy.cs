using Engine.Drawing;
using Microsoft.Xna.Framework;
using Microsoft.Xna.Framework.Graphics;
using Texture = Engine.Drawing.Texture;

namespace Engine.Desktop.Drawing;

/// <summary>
/// What the graphics card holds of a page. It hangs on the page and goes with it. A small window never shows the full size of a
/// page, so the half is enough for it; when the window grows or shrinks, the page is made anew.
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
        IsHalf = page.HasLevels && IsHalfEnough;
        int first = IsHalf ? 1 : 0;
        Texture = new(device, page.Width >> first, page.Height >> first, page.HasLevels, SurfaceFormat.Color);
        byte[][] levels = page.Load();
        for (int i = first; i < Math.Min(levels.Length, first + Texture.LevelCount); i++) Texture.SetData(i - first, null, levels[i], 0, levels[i].Length);
        page.TakeChanges();
    }

    public Texture2D Texture { get; }

    public bool IsHalf { get; }

    /// <summary>How many pages have been unpacked once more, since the window had another size.</summary>
    public static int UnpackedAgain { get; private set; }

    static bool IsHalfEnough => Screen.PixelScale <= HalfIsEnough;

    /// <summary>The copy of a page, brought up to date.</summary>
    public static TextureCopy Of(Texture page, GraphicsDevice device)
    {
        if (page.OnCard is not TextureCopy copy || copy.Texture.GraphicsDevice != device || !copy.Suits(page) && page.IsUnpacked)
        {
            if (page.OnCard != null) UnpackedAgain++;
            page.Release();
            page.OnCard = copy = new(page, device);
        }
        // The window was quicker than the unpacking, and has its old size again.
        else if (copy.Suits(page) && page.Forget()) UnpackedAgain++;
        if (page.TakeChanges() is { Height: > 0 } rows)
        {
            int width = page.Width * 4;
            copy.Texture.SetData(0, new Rectangle(0, rows.Top, page.Width, rows.Height), page.Load()[0], rows.Top * width, rows.Height * width);
        }
        return copy;
    }

    /// <summary>False once the window's size asks for the page in the other size. That has to be unpacked first.</summary>
    public bool Suits(Texture page) => !page.HasLevels || IsHalf == IsHalfEnough;

    public byte[] Read()
    {
        byte[] pixels = new byte[Texture.Width * Texture.Height * 4];
        Texture.GetData(pixels);
        return pixels;
    }

    public void Dispose() => Texture.Dispose();
}
