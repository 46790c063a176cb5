namespace Engine.Input;

/// <summary>The keys that the game knows.</summary>
public enum Key
{
    None, Left, Right, Up, Down, W, A, S, D, Escape, Enter, Tab, Backspace, Delete, Home, End, Space, Shift, Control, B, C, H, R, V, X,
    Digit1, Digit2, Digit3, Digit4, Digit5, Digit6, F1, F2, F11,
}
