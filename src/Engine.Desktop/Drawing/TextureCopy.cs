using Engine.Drawing;
using Microsoft.Xna.Framework;
using Microsoft.Xna.Framework.Graphics;
using Texture = Engine.Drawing.Texture;

namespace Engine.Desktop.Drawing;

/// <summary>What the graphics card holds of a page. It hangs on the page and goes with it.</summary>
sealed class TextureCopy : ITextureCopy
{
    readonly Texture2D texture;

    TextureCopy(Texture page, GraphicsDevice device)
    {
        if (page.IsTarget)
        {
            texture = new RenderTarget2D(device, page.Width, page.Height, false, SurfaceFormat.Color, DepthFormat.None, 0, RenderTargetUsage.PreserveContents);
            return;
        }
        texture = new(device, page.Width, page.Height, page.HasLevels, SurfaceFormat.Color);
        byte[][] levels = page.Load();
        for (int i = 0; i < Math.Min(levels.Length, texture.LevelCount); i++) texture.SetData(i, null, levels[i], 0, levels[i].Length);
        page.TakeChanges();
    }

    /// <summary>The copy of a page, brought up to date.</summary>
    public static Texture2D Of(Texture page, GraphicsDevice device)
    {
        if (page.OnCard is not TextureCopy copy || copy.texture.GraphicsDevice != device)
        {
            page.Release();
            page.OnCard = copy = new(page, device);
        }
        if (page.TakeChanges() is { Height: > 0 } rows)
        {
            int width = page.Width * 4;
            copy.texture.SetData(0, new Rectangle(0, rows.Top, page.Width, rows.Height), page.Load()[0], rows.Top * width, rows.Height * width);
        }
        return copy.texture;
    }

    public byte[] Read()
    {
        byte[] pixels = new byte[texture.Width * texture.Height * 4];
        texture.GetData(pixels);
        return pixels;
    }

    public void Dispose() => texture.Dispose();
}
