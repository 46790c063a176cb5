using System.Numerics;

namespace Engine.Drawing;

/// <summary>A run of quads that one draw call can show, with the textures that they share.</summary>
public readonly record struct DrawCommand(int FirstQuad, int QuadCount, int FirstTexture, int TextureCount, Vector4 Clip, bool HasMaterials);
