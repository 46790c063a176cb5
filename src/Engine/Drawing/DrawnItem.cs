using System.Numerics;

namespace Engine.Drawing;

/// <summary>A visible renderer with what holds for it where it stands: its layer, the alpha left to it, its clip rectangle.</summary>
public readonly record struct DrawnItem(Renderer Renderer, int Layer, float Alpha, Vector4 Clip);
