using System.Numerics;

namespace Engine;

/// <summary>A place with its turn and size, in the world or in the parent's space. Angles are degrees, counter-clockwise.</summary>
public readonly record struct Placement(Vector2 Position, float Angle, Vector2 Scale);
