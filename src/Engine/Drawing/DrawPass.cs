using System.Numerics;

namespace Engine.Drawing;

/// <summary>What one camera shows.</summary>
/// <param name="Target">The texture that it draws into; null for the screen.</param>
/// <param name="IsFirst">Nothing else has been drawn there in this frame.</param>
/// <param name="ToView">From the world to the view, which runs from -1 to 1, up and to the right.</param>
/// <param name="FirstCommand">The first of its commands.</param>
/// <param name="CommandCount">How many commands it has.</param>
public readonly record struct DrawPass(Texture? Target, bool IsFirst, Matrix3x2 ToView, int FirstCommand, int CommandCount);
