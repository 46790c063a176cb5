using System.Numerics;
using Engine.Templates;

namespace Engine.Drawing;

/// <summary>A picture bent along a circle round the object. Its round ends, half as long as it is high, keep their shape.</summary>
public sealed class ArcRenderer : Renderer
{
    /// <summary>Pieces between the two ends.</summary>
    const int Pieces = 32;

    [Field] public Sprite? Sprite { get; set; }

    /// <summary>To the middle of the picture, in the object's units.</summary>
    [Field] public float Radius { get; set; } = 1;

    /// <summary>Degrees from the right, counter-clockwise, where the arc begins and how far it goes; below 0 clockwise.</summary>
    [Field] public float From { get; set; }
    [Field] public float Sweep { get; set; } = 180;

    /// <summary>From 0 to 1: the part that shows, from the beginning.</summary>
    [Field] public float FillAmount { get; set; } = 1;

    protected internal override void Draw(DrawList list, float alpha)
    {
        if (Sprite == null || FillAmount <= 0) return;
        uint color = Tint(alpha);
        Matrix3x2 toWorld = Owner.ToWorld;
        Vector4 uv = Sprite.UV;
        float half = Sprite.Size.Y / Sprite.PixelsPerUnit / 2, end = half / Radius;
        float length = MathF.Max(MathF.Abs(Sweep) * (MathF.PI / 180) * FillAmount, 2 * end), cap = Sprite.Size.Y / Sprite.Size.X / 2;
        Span<Vertex> corners = list.Quads(Sprite.Texture, Pieces + 2);
        for (int i = 0; i <= Pieces + 2; i++)
        {
            // How far along the arc and the picture this line lies: the first and the last one at the tips, the others evenly between the round ends.
            float between = (i - 1f) / Pieces, way = end + (length - 2 * end) * between, part = cap + (1 - 2 * cap) * between;
            if (i == 0) (way, part) = (0, 0);
            else if (i == Pieces + 2) (way, part) = (length, 1);
            (float sin, float cos) = MathF.SinCos(From * (MathF.PI / 180) + MathF.CopySign(way, Sweep));
            float u = uv.X + (uv.Z - uv.X) * part;
            Vertex outer = new(Vector2.Transform(new Vector2(cos, sin) * (Radius + half), toWorld), new(u, uv.Y), color);
            Vertex inner = new(Vector2.Transform(new Vector2(cos, sin) * (Radius - half), toWorld), new(u, uv.W), color);
            if (i > 0) (corners[i * 4 - 2], corners[i * 4 - 1]) = (outer, inner);
            if (i < Pieces + 2) (corners[i * 4], corners[i * 4 + 1]) = (inner, outer);
        }
    }
}
