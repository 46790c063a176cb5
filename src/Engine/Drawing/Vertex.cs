using System.Numerics;
using System.Runtime.InteropServices;

namespace Engine.Drawing;

/// <summary>A corner of a triangle: where it lies, which texel it shows, and its colour, multiplied by alpha.</summary>
[StructLayout(LayoutKind.Sequential)]
public record struct Vertex(Vector2 Position, Vector2 UV, uint Color);
