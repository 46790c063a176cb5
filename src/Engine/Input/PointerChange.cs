using System.Numerics;

namespace Engine.Input;

public enum PointerAction { Move, Down, Up, Gone }

/// <summary>One thing that a pointer did. Positions are logical pixels from the lower left.</summary>
public readonly record struct PointerChange(int Id, PointerAction Action, Vector2 Position);
