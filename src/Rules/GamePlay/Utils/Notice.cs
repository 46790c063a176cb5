namespace GamePlay;

/// <summary>Short words from the rules to the player: why something can't be, or that it is done.</summary>
public static class Notice
{
    public static event Action<string>? Said;

    public static void Say(string text) => Said?.Invoke(text);
}
