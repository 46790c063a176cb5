namespace Engine.Paths;

/// <summary>A cell of a road map, counted from its lower left corner.</summary>
public readonly record struct Cell(int X, int Y);

/// <summary>The ways out of a cell.</summary>
[Flags]
public enum Directions { None = 0, Left = 1, Right = 2, Up = 4, Down = 8 }
