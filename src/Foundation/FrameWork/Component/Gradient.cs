using Engine.Drawing;
using Engine.UI;

namespace FrameWork;

/// <summary>Paints two colours over a graphic, from one edge to the other, in place of its own tint.</summary>
public sealed class Gradient : Component, IMeshEffect
{
    public enum Dir { Horizontal, Vertical }

    public Dir dir = Dir.Vertical;
    public Color color1 = Color.White;
    public Color color2 = Color.White;

    /// <summary>The share of the way to the first colour that is missing at the far edge.</summary>
    public float range;
    public bool isFlip;

    public void Change(Span<Vertex> corners)
    {
        float min = float.MaxValue, max = float.MinValue;
        foreach (ref readonly Vertex corner in corners)
        {
            float at = At(corner);
            min = Math.Min(min, at);
            max = Math.Max(max, at);
        }
        if (max <= min) return;
        foreach (ref Vertex corner in corners)
        {
            float t = (At(corner) - min) / (max - min) * (1 - range);
            corner.Color = Color.Lerp(color2, color1, Math.Clamp(isFlip ? 1 - t : t, 0, 1)).Premultiplied;
        }
    }

    float At(in Vertex corner) => dir == Dir.Horizontal ? corner.Position.X : corner.Position.Y;
}
