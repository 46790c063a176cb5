using Engine.Input;

namespace Engine.Desktop;

/// <summary>SDL's keys as the engine names them.</summary>
static class KeyTable
{
    /// <param name="place">Where the key lies: W, A, S and D are places, whatever the keyboard's language.</param>
    /// <param name="sign">What stands on it: C, V and X belong to copy and paste.</param>
    public static Key Find(int place, int sign) => sign switch
    {
        'b' => Key.B,
        'c' => Key.C,
        'h' => Key.H,
        'r' => Key.R,
        'v' => Key.V,
        'x' => Key.X,
        _ => place switch
        {
            26 => Key.W,
            4 => Key.A,
            22 => Key.S,
            7 => Key.D,
            // Where the letters are others, their places count.
            5 => Key.B,
            11 => Key.H,
            21 => Key.R,
            25 => Key.V,
            27 => Key.X,
            >= 30 and <= 35 => Key.Digit1 + (place - 30),
            >= 89 and <= 94 => Key.Digit1 + (place - 89),
            80 => Key.Left,
            79 => Key.Right,
            82 => Key.Up,
            81 => Key.Down,
            41 => Key.Escape,
            40 or 88 => Key.Enter,
            43 => Key.Tab,
            42 => Key.Backspace,
            76 => Key.Delete,
            74 => Key.Home,
            77 => Key.End,
            44 => Key.Space,
            225 or 229 => Key.Shift,
            // Command on a Mac does what Control does elsewhere.
            227 or 231 when OperatingSystem.IsMacOS() => Key.Control,
            224 or 228 => Key.Control,
            58 => Key.F1,
            59 => Key.F2,
            68 => Key.F11,
            _ => Key.None,
        },
    };
}
