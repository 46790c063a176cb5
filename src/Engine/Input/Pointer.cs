using System.Numerics;

namespace Engine.Input;

/// <summary>A finger on the screen, or the mouse. Positions are logical pixels from the lower left.</summary>
public sealed class Pointer(int id)
{
    /// <summary>0 is the mouse or the first finger.</summary>
    public int Id { get; } = id;
    public Vector2 Position { get; internal set; }
    public bool IsDown { get; internal set; }

    /// <summary>It went down, or up, since the last frame. A quick tap is both in one frame.</summary>
    public bool WentDown { get; internal set; }
    public bool WentUp { get; internal set; }

    internal bool IsGone { get; set; }
}
