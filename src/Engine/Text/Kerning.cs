/*
 * Gets kerning by measuring: HarfBuzz shapes the pair, then each character alone, and the
 * difference in width is the result. Pairs are kept by code point, so both glyphs must come from
 * the face whose file was given.
 */
using System.Runtime.InteropServices;
using HarfBuzzSharp;
using Buffer = HarfBuzzSharp.Buffer;

namespace Engine.Text;

/// <summary>How much nearer or further than usual the pairs of a face stand, as in "AV". Each pair is looked up once.</summary>
sealed class Kerning
{
    /// <summary>
    /// Ligatures are off, or one glyph in place of two would pass its own width off as kerning.
    /// </summary>
    static readonly Feature[] KerningOnly = [Feature.Parse("kern"), Feature.Parse("-liga"), Feature.Parse("-clig"), Feature.Parse("-calt")];

    readonly Dictionary<(int, int), float> known = [];
    readonly HarfBuzzSharp.Font font;
    readonly Buffer buffer = new();
    readonly int unitsPerEm;

    public Kerning(byte[] file)
    {
        // HarfBuzz reads the array in place, so it stays pinned until the blob's release frees the
        // handle.
        GCHandle pinned = GCHandle.Alloc(file, GCHandleType.Pinned);
        using Blob blob = new(pinned.AddrOfPinnedObject(), file.Length, MemoryMode.ReadOnly, pinned.Free);
        using HarfBuzzSharp.Face face = new(blob, 0);
        unitsPerEm = face.UnitsPerEm;
        font = new(face);
        font.SetScale(unitsPerEm, unitsPerEm);
        font.SetFunctionsOpenType();
    }

    public float Between(Glyph left, Glyph right)
    {
        (int, int) pair = (left.Character, right.Character);
        // Widths of 0.7 and 0.6 alone and 1.25 together give -0.05: the pair moves closer.
        if (!known.TryGetValue(pair, out float distance))
            known[pair] = distance = Advance([left.Character, right.Character]) - Advance([left.Character]) - Advance([right.Character]);
        return distance;
    }

    float Advance(ReadOnlySpan<int> characters)
    {
        buffer.ClearContents();
        buffer.AddUtf32(characters, 0, characters.Length);
        buffer.GuessSegmentProperties();
        font.Shape(buffer, KerningOnly);
        int sum = 0;
        foreach (GlyphPosition position in buffer.GetGlyphPositionSpan()) sum += position.XAdvance;
        return sum / (float)unitsPerEm;
    }
}
