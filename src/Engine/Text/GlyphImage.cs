using System.Numerics;
using Engine.Drawing;

namespace Engine.Text;

/// <summary>A glyph on a texture page.</summary>
/// <param name="Page">The page; null for blanks.</param>
/// <param name="UV">Left, top, right and bottom on the page, from 0 to 1.</param>
/// <param name="Min">From the pen on the baseline to the lower left corner, in pixels.</param>
/// <param name="Size">In pixels.</param>
readonly record struct GlyphImage(Texture? Page, Vector4 UV, Vector2 Min, Vector2 Size);
