using System.Numerics;

namespace Engine.Drawing;

/// <summary>How the pixels of a screen lie over the world.</summary>
/// <param name="Corner">A place in the world where four pixels meet.</param>
/// <param name="PerUnit">The pixels along one unit.</param>
public readonly record struct PixelGrid(Vector2 Corner, float PerUnit)
{
    /// <summary>The nearest place where four pixels meet.</summary>
    public Vector2 Snap(Vector2 place)
    {
        Vector2 pixels = (place - Corner) * PerUnit;
        return Corner + new Vector2(MathF.Round(pixels.X), MathF.Round(pixels.Y)) / PerUnit;
    }
}
