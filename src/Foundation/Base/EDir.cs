namespace Base;

/// <summary>A direction on the road map.</summary>
public enum EDir { Left, Right, Up, Down }
