namespace Quelto.Norvek;

/// <summary>
/// An impression tells analytics that a live event was shown to the player: where in the game, and whether he opened it himself. Here the game's words for
/// both get the form that analytics know.
/// </summary>
public static class ImpressionSanitizer
{
    const string Automatic = "automatic", Click = "click";

    public static string SanitizePlacement(string? placement) => string.IsNullOrWhiteSpace(placement) ? "main_menu" : placement.Trim();

    /// <param name="onInvalid">Hears of a word that nobody knows.</param>
    public static string SanitizeImpressionTriggerType(string? impressionTriggerType, Action<string>? onInvalid = null)
    {
        if (string.IsNullOrWhiteSpace(impressionTriggerType)) return Click;
        string trimmed = impressionTriggerType.Trim();
        if (trimmed is Automatic or Click) return trimmed;
        onInvalid?.Invoke($"impressionTriggerType '{trimmed}' is not a QAN enum value (automatic, click); coercing to 'click'.");
        return Click;
    }
}
