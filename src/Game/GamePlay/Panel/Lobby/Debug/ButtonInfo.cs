namespace GamePlay.Panel;

/// <summary>A button of the developers' tools.</summary>
/// <param name="btnText">Its label: a text key, or any text.</param>
/// <param name="btnFunc">What it does.</param>
/// <param name="changeTextFunc">Gives the label anew after each press.</param>
public sealed record ButtonInfo(string btnText, Action btnFunc, Func<string>? changeTextFunc = null);
