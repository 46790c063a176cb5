using System.Text;

namespace Engine.Text;

/// <summary>
/// A text as a row of glyphs that can be broken into lines. All lengths are parts of the size of the letters, so that one row
/// serves every size.
/// </summary>
sealed class TextLayout
{
    /// <summary>What adds up to the limit by rounding still fits.</summary>
    const float Tolerance = 0.001f;

    /// <summary>How much of a line its words must fill, or it may end within one where they have no spaces.</summary>
    const float LeastFilled = 0.4f;

    readonly List<PlacedGlyph> glyphs = [];
    readonly List<Ink> inks = [];
    readonly List<TextLine> wholeWords = [];
    bool needsNoSpaces;

    public IReadOnlyList<PlacedGlyph> Glyphs => glyphs;

    /// <summary>The colour that a tag gives; number 0 has none.</summary>
    public Color ColorOf(int ink) => inks[ink - 1].Color;

    public void Read(ReadOnlySpan<char> text, Font font, bool markup)
    {
        glyphs.Clear();
        inks.Clear();
        needsNoSpaces = false;
        int ink = 0;
        for (int i = 0; i < text.Length;)
        {
            if (markup && text[i] == '<' && Tag.TryRead(text[i..], out Tag tag))
            {
                if (tag.Color is { } color)
                {
                    inks.Add(new(color, ink));
                    ink = inks.Count;
                }
                else if (tag.EndsColor && ink > 0) ink = inks[ink - 1].Outer;
                i += tag.Length;
                continue;
            }
            Rune.DecodeFromUtf16(text[i..], out Rune character, out int length);
            Add(font.Find(character.Value), i, ink);
            i += length;
        }
    }

    /// <summary>
    /// Breaks the row into lines of no more than a width; false when a word had to be cut for it. Chinese and Japanese words stay
    /// whole where that takes no further line.
    /// </summary>
    public bool Break(float limit, List<TextLine> into)
    {
        bool isWhole = Break(limit, into, false);
        if (!needsNoSpaces || into.Count < 2) return isWhole;
        Break(limit, wholeWords, true);
        if (wholeWords.Count > into.Count) return isWhole;
        into.Clear();
        into.AddRange(wholeWords);
        return isWhole;
    }

    /// <param name="keepsWords">Where words have no spaces, lines rather end with one of them.</param>
    bool Break(float limit, List<TextLine> into, bool keepsWords)
    {
        into.Clear();
        bool isWhole = true, endsWord = false;
        // A line begins at "first" and can end at "cut", where it is "cutWidth" wide; "inked" is its width without the spaces at the end.
        int first = 0, cut = 0;
        float width = 0, inked = 0, cutWidth = 0;
        for (int i = 0; i < glyphs.Count; i++)
        {
            PlacedGlyph glyph = glyphs[i];
            int character = glyph.Glyph.Character;
            if (character == '\n')
            {
                EndText(first, i, i + 1, width, into);
                first = cut = i + 1;
                width = inked = 0;
                endsWord = false;
                continue;
            }
            if (character != ' ' && i > first && width + glyph.Glyph.Advance > limit + Tolerance)
            {
                if (cut == first)
                {
                    cut = i;
                    cutWidth = width;
                    isWhole = false;
                }
                into.Add(new(first, cut, cutWidth));
                i = cut - 1;
                first = cut;
                width = inked = 0;
                endsWord = false;
                continue;
            }
            if (character != ' ') inked = width + glyph.Glyph.Advance;
            width += glyph.Advance;
            if (i + 1 == glyphs.Count || glyphs[i + 1].Glyph.Character is var next && !LineBreaks.CanBreak(character, next)) continue;
            bool isWord = keepsWords && inked >= limit * LeastFilled && LineBreaks.EndsWord(character, next);
            if (endsWord && !isWord) continue;
            endsWord = isWord;
            cut = i + 1;
            cutWidth = inked;
        }
        EndText(first, glyphs.Count, glyphs.Count, width, into);
        return isWhole;
    }

    /// <summary>
    /// Adds the last line of a paragraph. A word that would stand alone there brings the one before it along, unless that makes the text
    /// wider; where words have no spaces, the only character does so with those before it that a line can begin with.
    /// </summary>
    void EndText(int first, int last, int end, float width, List<TextLine> into)
    {
        if (into.Count > 0 && into[^1] is var above && glyphs[first - 1].Glyph.Character != '\n' && IsAlone(first, last))
        {
            // At least two characters stay in the line above.
            int start = first - 1;
            while (start > above.First + 2 && (!needsNoSpaces || LineBreaks.NeedsNoSpace(glyphs[start].Glyph.Character)) && !CanBegin(start)) start--;
            float joined = WidthOf(start, last);
            if (start > above.First + 1 && CanBegin(start) && joined <= above.Width)
            {
                into[^1] = new(above.First, start, WidthOf(above.First, start));
                (first, width) = (start, joined);
            }
        }
        into.Add(new(first, end, width));
    }

    bool IsAlone(int first, int last)
    {
        if (needsNoSpaces) return first == last - 1;
        for (int i = first + 1; i < last; i++)
            if (CanBegin(i)) return false;
        return first < last;
    }

    /// <summary>Without the spaces at the end.</summary>
    float WidthOf(int first, int end)
    {
        while (end > first && glyphs[end - 1].Glyph.Character == ' ') end--;
        float width = 0;
        for (int i = first; i < end; i++) width += i + 1 < end ? glyphs[i].Advance : glyphs[i].Glyph.Advance;
        return width;
    }

    bool CanBegin(int index) => LineBreaks.CanBreak(glyphs[index - 1].Glyph.Character, glyphs[index].Glyph.Character);

    /// <summary>The start of a line that leaves room for "…" within a width.</summary>
    public TextLine Shorten(TextLine line, float limit, Font font)
    {
        int end = line.First;
        float width = font.Find('…').Advance, inked = width;
        for (int i = line.First; i < line.End && width + glyphs[i].Glyph.Advance <= limit + Tolerance; i++)
        {
            width += glyphs[i].Advance;
            if (glyphs[i].Glyph.Character is ' ' or '\n') continue;
            end = i + 1;
            inked = width;
        }
        return new(line.First, end, inked, true);
    }

    void Add(Glyph glyph, int index, int ink)
    {
        if (glyphs.Count > 0 && glyphs[^1] is var last) glyphs[^1] = last with { Advance = last.Glyph.Advance + Font.KerningOf(last.Glyph, glyph) };
        glyphs.Add(new(glyph, glyph.Advance, index, ink));
        needsNoSpaces |= LineBreaks.NeedsNoSpace(glyph.Character);
    }

    /// <summary>A colour, and the one that returns after it.</summary>
    readonly record struct Ink(Color Color, int Outer);
}
