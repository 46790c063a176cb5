/*
 * Holds a colour with straight alpha, reads it from text and packs it for vertices. Blending and
 * tinting work on the four plain floats, unclamped; only Premultiplied multiplies alpha in and
 * limits the parts to 0 to 1.
 */
using System.Globalization;
using System.Runtime.Intrinsics;

namespace Engine;

/// <summary>Red, green, blue and alpha from 0 to 1; alpha is not multiplied in.</summary>
public readonly record struct Color(float R, float G, float B, float A = 1)
{
    public static readonly Color White = new(1, 1, 1);
    public static readonly Color Black = new(0, 0, 0);
    /// <summary>
    /// White rather than all zeros, so a Lerp to White changes alpha alone, and TryParse can tell
    /// it from default.
    /// </summary>
    public static readonly Color Clear = new(1, 1, 1, 0);

    public Color WithAlpha(float alpha) => this with { A = alpha };

    /// <summary>"#RGB", "#RRGGBB", "#RRGGBBAA", or one of a few names; false when unreadable.</summary>
    public static bool TryParse(ReadOnlySpan<char> text, out Color color)
    {
        color = text switch
        {
            "white" => White,
            "black" => Black,
            "clear" => Clear,
            "red" => new(1, 0, 0),
            "green" => new(0, 1, 0),
            "blue" => new(0, 0, 1),
            "yellow" => new(1, 1, 0),
            _ => default,
        };
        // No name above gives all zeros, so default means that no name matched.
        if (color != default) return true;
        if (!text.StartsWith('#') || !uint.TryParse(text[1..], NumberStyles.AllowHexSpecifier, CultureInfo.InvariantCulture, out uint bits)) return false;
        if (text.Length == 4)
        {
            // Each digit stands for two: "#1AF" is "#11AAFF".
            uint spread = (bits & 0xF00) << 8 | (bits & 0xF0) << 4 | bits & 0xF;
            // "#1AF" spreads to 0x10A0F, times 0x11 is 0x11AAFF, and with full alpha 0x11AAFFFF.
            bits = spread * 0x11 << 8 | 0xFF;
        }
        else if (text.Length == 7) bits = bits << 8 | 0xFF;
        else if (text.Length != 9) return false;
        // By now bits is RRGGBBAA, whichever length came in.
        color = new((bits >> 24) / 255f, (bits >> 16 & 255) / 255f, (bits >> 8 & 255) / 255f, (bits & 255) / 255f);
        return true;
    }

    /// <summary>
    /// A t outside 0 to 1 runs past the ends.
    /// </summary>
    public static Color Lerp(Color from, Color to, float t) =>
        new(from.R + (to.R - from.R) * t, from.G + (to.G - from.G) * t, from.B + (to.B - from.B) * t, from.A + (to.A - from.A) * t);

    public static Color operator *(Color a, Color b) => new(a.R * b.R, a.G * b.G, a.B * b.B, a.A * b.A);

    /// <summary>Four bytes for a vertex, red lowest, colours multiplied by alpha.</summary>
    public uint Premultiplied
    {
        get
        {
            Vector128<float> parts = Vector128.Create(R * A, G * A, B * A, A);
            // Conversion cuts off fractions, so adding 0.5 rounds: 0.5 gives 127.5, then 128.
            Vector128<int> bytes = Vector128.ConvertToInt32(Vector128.Clamp(parts, Vector128<float>.Zero, Vector128<float>.One) * 255 + Vector128.Create(0.5f));
            Vector128<ushort> halves = Vector128.Narrow(bytes.AsUInt32(), bytes.AsUInt32());
            // Only the lowest four bytes count; the rest repeat them. White at alpha 0.5 gives
            // 0x80808080.
            return Vector128.Narrow(halves, halves).AsUInt32().ToScalar();
        }
    }
}
