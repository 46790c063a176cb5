namespace FrameWork;

/// <summary>Marks a screen's main button, the yellow one: Enter presses it.</summary>
public sealed class EnterKey : Component;
