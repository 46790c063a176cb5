namespace FrameWork;

/// <summary>Marks a screen's main button, the yellow one: Enter presses it.</summary>
public sealed class EnterKey : Component
{
    /// <summary>The button costs something, so Enter leaves it alone: players strike Enter to go on, also through what has opened by itself.</summary>
    public bool hasPrice;
}
