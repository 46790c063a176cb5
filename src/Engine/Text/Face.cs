using SkiaSharp;

namespace Engine.Text;

/// <summary>A font file at work. All lengths are parts of the size of the letters.</summary>
sealed class Face
{
    /// <summary>The size at which shapes are taken before they are scaled: large enough to lose nothing.</summary>
    const float Full = 1024;

    readonly SKFont font;

    public Face(SKTypeface typeface)
    {
        // All letters are bold here: a system's font that has only thin ones gets thicker.
        font = new(typeface, Full) { Hinting = SKFontHinting.None, LinearMetrics = true, Subpixel = true, Embolden = typeface.FontWeight < (int)SKFontStyleWeight.SemiBold };
        Ascent = -font.Metrics.Ascent / Full;
        Descent = font.Metrics.Descent / Full;
    }

    public float Ascent { get; }
    public float Descent { get; }

    public bool Has(int character) => font.GetGlyph(character) != 0;

    /// <summary>The glyph of a character; a box when the face lacks it.</summary>
    public Glyph Glyph(int character)
    {
        ushort number = font.GetGlyph(character);
        float advance = 0;
        font.GetGlyphWidths([number], new Span<float>(ref advance), default);
        return new(this, number, character, advance / Full);
    }

    /// <summary>The outline of a glyph at a size, the pen on the baseline at 0, 0, y downwards. Null for blanks.</summary>
    public SKPath? Path(ushort number, float size)
    {
        SKPath? path = font.GetGlyphPath(number);
        path?.Transform(SKMatrix.CreateScale(size / Full, size / Full));
        return path;
    }
}
