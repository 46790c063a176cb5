using System.Numerics;
using System.Runtime.InteropServices;

namespace Engine.Drawing;

/// <summary>
/// A corner: where it lies, which texel it shows, and its colour, multiplied by alpha; alpha 0 adds the colour to what lies
/// behind. The list itself fills in the look: the texture's place in the command, and the material.
/// </summary>
[StructLayout(LayoutKind.Sequential)]
public record struct Vertex(Vector2 Position, Vector2 UV, uint Color)
{
    public uint Look { get; internal set; }
}
