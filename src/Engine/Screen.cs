using System.Numerics;

namespace Engine;

/// <summary>
/// The logical screen: what the game takes for the screen. Its size is chosen once, at the start; the window scales the picture
/// into whatever size it has and adds bars where the shapes differ.
/// </summary>
public static class Screen
{
    public static int Width { get; private set; } = 1080;
    public static int Height { get; private set; } = 1920;

    public static Vector2 Size => new(Width, Height);

    /// <summary>Pixels of the window along one of the logical screen. The host keeps it true; text is drawn for it.</summary>
    public static float PixelScale { get; set; } = 1;

    /// <summary>Only hosts call this, before the first object is made.</summary>
    public static void Choose(int width, int height)
    {
        Width = width;
        Height = height;
    }

    internal static void Reset()
    {
        Choose(1080, 1920);
        PixelScale = 1;
    }
}
