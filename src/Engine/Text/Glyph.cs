namespace Engine.Text;

/// <summary>A character as one face draws it.</summary>
/// <param name="face">Who draws it.</param>
/// <param name="number">Its number in the face.</param>
/// <param name="character">The character, as a Unicode code point.</param>
/// <param name="advance">How far it moves the pen, as a part of the size.</param>
sealed class Glyph(Face face, ushort number, int character, float advance)
{
    public Face Face { get; } = face;
    public ushort Number { get; } = number;
    public int Character { get; } = character;
    public float Advance { get; } = advance;
}
