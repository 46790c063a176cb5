using Engine.Desktop.Drawing;
using Engine.Drawing;
using Microsoft.Xna.Framework.Graphics;

namespace Engine.Desktop;

/// <summary>Runs the game as <see cref="HeadlessHost"/> does, and draws its frames for real, without a display, when asked to.</summary>
public sealed class PictureHost : HeadlessHost
{
    readonly DrawList list;
    readonly GraphicsWindow window;
    readonly DrawListRenderer renderer;
    readonly float scale;
    RenderTarget2D? picture;

    /// <param name="dataFolder">Where saves and preferences go, if that matters.</param>
    /// <param name="contentFolder">Where the content packages lie.</param>
    /// <param name="scale">The size of the pictures; 1 is that of the logical screen.</param>
    public PictureHost(string? dataFolder, string contentFolder, float scale = 1) : base(dataFolder, contentFolder)
    {
        this.scale = scale;
        window = GraphicsWindow.Open("", 64, 64, true);
        renderer = new(window.GraphicsDevice);
        list = new(renderer.TexturesAtOnce);
    }

    /// <summary>The size of a picture, in pixels.</summary>
    public (int Width, int Height) PictureSize => WindowSize(scale);

    internal GraphicsDevice GraphicsDevice => window.GraphicsDevice;

    /// <summary>Draws what can be seen now and writes it into a PNG file.</summary>
    public void SavePicture(string file)
    {
        byte[] pixels = Draw();
        Pixels.SavePng(file, picture!.Width, picture.Height, pixels);
    }

    /// <summary>Draws what can be seen now; the pixels are as in a <see cref="Engine.Drawing.Texture"/>.</summary>
    public byte[] Draw()
    {
        (int pictureWidth, int pictureHeight) = PictureSize;
        if (picture?.Width != pictureWidth || picture.Height != pictureHeight)
        {
            picture?.Dispose();
            picture = new(window.GraphicsDevice, pictureWidth, pictureHeight, false, SurfaceFormat.Color, DepthFormat.None, 0, RenderTargetUsage.PreserveContents);
        }
        (int left, int top, int width, int height) = Screen.Fit(pictureWidth, pictureHeight);
        Camera.DrawAll(list);
        renderer.Draw(list, new(left, top, width, height), picture);
        byte[] pixels = new byte[picture.Width * picture.Height * 4];
        picture.GetData(pixels);
        return pixels;
    }

    protected override void OnEnded()
    {
        base.OnEnded();
        renderer.Dispose();
        picture?.Dispose();
        window.Dispose();
    }
}
