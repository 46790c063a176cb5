using System.Globalization;
using System.Text;
using SkiaSharp;

namespace Engine.Text;

/// <summary>
/// The engine's typeface, and for what it lacks the system's fonts. The language settles how characters look that several
/// languages share and write differently, as Chinese and Japanese do.
/// </summary>
public sealed class Font : EngineObject
{
    /// <summary>The width of a space, a little more than the typeface's own: outlines take up a part of it.</summary>
    const float Space = 0.27f;

    static readonly Dictionary<string, Font> ByLanguage = [];
    static readonly Face Main;
    static readonly Kerning Pairs;

    readonly Dictionary<int, Glyph> glyphs = [];
    readonly List<Face> systemFaces = [];

    static Font()
    {
        using Stream resource = typeof(Font).Assembly.GetManifestResourceStream("Inter-Bold.ttf")!;
        byte[] file = new byte[resource.Length];
        resource.ReadExactly(file);
        Main = new(SKTypeface.FromData(SKData.CreateCopy(file)));
        Pairs = new(file);
    }

    Font(string language)
    {
        Name = "Inter " + language;
        Language = language;
    }

    /// <summary>The font of the player's language. When it changes, all texts without a font of their own do, too.</summary>
    public static Font Default { get; set; } = For("en");

    /// <summary>A language tag like "ja", "zh-CN" or "zh-TW".</summary>
    public string Language { get; }

    /// <summary>From the top of a line to its baseline, as a part of the size, whatever fonts its letters come from.</summary>
    internal static float Ascent => Main.Ascent;

    internal static float LineHeight => Main.Ascent + Main.Descent;

    public static Font For(string language)
    {
        if (!ByLanguage.TryGetValue(language, out Font? font)) ByLanguage[language] = font = new(language);
        return font;
    }

    internal static float KerningOf(Glyph left, Glyph right) => left.Face == Main && right.Face == Main ? Pairs.Between(left, right) : 0;

    internal Glyph Find(int character)
    {
        if (!glyphs.TryGetValue(character, out Glyph? glyph)) glyphs[character] = glyph = Make(character);
        return glyph;
    }

    Glyph Make(int character)
    {
        if (character is ' ' or '\u00A0') return new(Main, Main.Glyph(character).Number, character, Space);
        if (Rune.GetUnicodeCategory(new(character)) is UnicodeCategory.Control or UnicodeCategory.Format)
            return new(Main, Main.Glyph(' ').Number, character, 0);
        if (Main.Has(character)) return Main.Glyph(character);
        if (SystemFaceWith(character) is { } face) return face.Glyph(character);
        Log.Warning($"No font of this system has the character '{new Rune(character)}' (U+{character:X4}): a box stands in its place.");
        return Main.Glyph(character);
    }

    /// <summary>One of the faces already in use if it can: asking the system takes long.</summary>
    Face? SystemFaceWith(int character)
    {
        foreach (Face face in systemFaces)
            if (face.Has(character)) return face;
        if (SKFontManager.Default.MatchCharacter(null, SKFontStyle.Bold, [Language], character) is not { } typeface) return null;
        Face found = new(typeface);
        if (!found.Has(character)) return null;
        systemFaces.Add(found);
        return found;
    }
}
