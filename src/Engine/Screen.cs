using System.Numerics;

namespace Engine;

/// <summary>
/// The logical screen: what the game takes for the screen. Its size is chosen once, at the start; the window scales the picture
/// into whatever size it has. Where the shapes differ, the world and the grounds of whole screens go on to the edges
/// of the window: see <see cref="UI.Bleed"/>.
/// </summary>
public static class Screen
{
    public static int Width { get; private set; } = 1080;
    public static int Height { get; private set; } = 1920;

    public static Vector2 Size => new(Width, Height);

    /// <summary>Pixels of the window along one of the logical screen. The host keeps it true; text is drawn for it.</summary>
    public static float PixelScale { get; private set; } = 1;

    /// <summary>The whole window in logical pixels; the screen lies in its middle.</summary>
    public static Vector2 Window { get; private set; } = new(1080, 1920);

    /// <summary>Only hosts call this, before the first object is made.</summary>
    public static void Choose(int width, int height)
    {
        Width = width;
        Height = height;
        Window = Size;
    }

    /// <summary>The host draws into so many pixels. Gives the part that is the screen: left, top, width and height, as large as fits.</summary>
    public static (int Left, int Top, int Width, int Height) Fit(int width, int height)
    {
        float scale = MathF.Min(width / (float)Width, height / (float)Height);
        int shownWidth = Math.Max(1, (int)MathF.Round(Width * scale)), shownHeight = Math.Max(1, (int)MathF.Round(Height * scale));
        PixelScale = shownHeight / (float)Height;
        // Where an odd number of pixels is left over, one side has one more, and the other counts as if it had.
        Window = new Vector2(width + (width - shownWidth & 1), height + (height - shownHeight & 1)) * Size / new Vector2(shownWidth, shownHeight);
        return ((width - shownWidth) / 2, (height - shownHeight) / 2, shownWidth, shownHeight);
    }

    internal static void Reset()
    {
        Choose(1080, 1920);
        PixelScale = 1;
    }
}
