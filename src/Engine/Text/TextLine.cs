namespace Engine.Text;

/// <summary>A line of a layout. All lengths are parts of the size of the letters.</summary>
/// <param name="First">Its first glyph.</param>
/// <param name="End">The first glyph after it.</param>
/// <param name="Width">The width without the spaces at a break.</param>
/// <param name="IsCut">True when "…" stands for what is missing.</param>
readonly record struct TextLine(int First, int End, float Width, bool IsCut = false);
