namespace Game.Tests.Panel;

/// <summary>What a visitor finds when a screen has come in.</summary>
/// <param name="Host">The running game.</param>
/// <param name="Language">The language that the screen speaks.</param>
/// <param name="Screen">The screen's name.</param>
/// <param name="Panels">Its panels.</param>
/// <param name="Again">Closes the screen and opens it anew; gives its panels.</param>
sealed record Sight(HeadlessHost Host, LanguageType Language, string Screen, List<SceneObject> Panels, Func<List<SceneObject>> Again)
{
    /// <summary>One line for each fault: part, text, and what is wrong with it.</summary>
    public IEnumerable<string> Faults => [.. Proofreader.Read(Panels), .. Complaints];

    /// <summary>Errors that the game has logged meanwhile, and letters that no font has.</summary>
    IEnumerable<string> Complaints =>
        Host.Lines.Where(static line => line.Level == LogLevel.Error || line.Text.StartsWith("No font", StringComparison.Ordinal)).Select(static line => line.Text);
}
