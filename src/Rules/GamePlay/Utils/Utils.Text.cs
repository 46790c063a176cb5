using Engine.UI;

namespace GamePlay;

/// <summary>Texts in the player's language.</summary>
public static partial class Utils
{
    /// <summary>The translation; the key itself when there is none.</summary>
    public static string GetLanguage(string key) => LocalizationManager.GetTranslation(key) ?? "";

    public static string GetLanguageByType(string key, LanguageType languageType) => LocalizationManager.GetTranslation(key, languageType) ?? "";

    public static string FormatLanguage(string key, params object?[] args) => string.Format(LocalizationManager.Numbers, GetLanguage(key), args);

    /// <summary>Lets a text show a translation and follow the language from then on.</summary>
    public static void SetLang(Text target, string key, params string[] args) => target.Get<LocalizedText>()?.SetLang(key, args);

    /// <summary>Lets a text stay as it is set from then on.</summary>
    public static void ClearLang(Text target) => target.Get<LocalizedText>()?.ClearLang();
}
