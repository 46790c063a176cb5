namespace Engine.Input;

/// <summary>The keys that the game knows.</summary>
public enum Key
{
    None, Left, Right, Up, Down, W, A, S, D, Escape, Enter, Tab, Backspace, Delete, Home, End, Space, Shift, Control, C, V, X, F1, F2, F11,
}
