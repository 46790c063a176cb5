using System.Numerics;

namespace Engine.Text;

/// <summary>Where a caret stands: its lower end, in the text's own space, and how high it is.</summary>
public readonly record struct Caret(Vector2 Position, float Height);
