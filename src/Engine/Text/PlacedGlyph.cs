namespace Engine.Text;

/// <summary>A glyph in the row of a text.</summary>
/// <param name="Glyph">What is drawn.</param>
/// <param name="Advance">How far it moves the pen, kerning to the next one included.</param>
/// <param name="Index">The place of its character in the text.</param>
/// <param name="Ink">The number of its colour among those that the text sets by tags; 0 is the text's own.</param>
readonly record struct PlacedGlyph(Glyph Glyph, float Advance, int Index, int Ink);
