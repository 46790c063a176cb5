namespace FrameWork;

/// <summary>Marks the button that Escape presses: it closes the screen and costs nothing. One whose click is wired to close needs no mark.</summary>
public sealed class EscapeKey : Component;
