namespace Game.Tests.Panel;

/// <summary>A screen as players meet it.</summary>
/// <param name="Name">What to call it in a report, or in the name of a picture.</param>
/// <param name="Open">Opens it by the game's own means.</param>
/// <param name="Seconds">How long it takes until everything has come in.</param>
public sealed record ScreenCase(string Name, Action Open, double Seconds = 0.8);
