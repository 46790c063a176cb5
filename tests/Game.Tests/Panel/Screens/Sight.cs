namespace Game.Tests.Panel;

/// <summary>What a visitor finds when a screen has come in.</summary>
/// <param name="Host">The running game.</param>
/// <param name="Language">The language that the screen speaks.</param>
/// <param name="Screen">The screen's name.</param>
/// <param name="Panels">Its panels.</param>
/// <param name="Complaints">Errors that the game has logged meanwhile, and letters that no font has.</param>
sealed record Sight(HeadlessHost Host, LanguageType Language, string Screen, List<SceneObject> Panels, List<string> Complaints)
{
    /// <summary>One line for each fault: part, text, and what is wrong with it.</summary>
    public IEnumerable<string> Faults => Proofreader.Read(Panels).Concat(Complaints);
}
