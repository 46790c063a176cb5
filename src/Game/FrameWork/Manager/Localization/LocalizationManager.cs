/*
 * Turns a text key into the English text of ConfigData.Language, or hands back the key itself.
 */
namespace FrameWork;

/// <summary>Finds texts in the player's language.</summary>
public static class LocalizationManager
{
    public static LanguageType CurrentLanguageType { get; set; }

    public static string GetTranslation(string key) => GetTranslation(key, CurrentLanguageType);

    /// <summary>
    /// A missing key, another language or a null EN gives the key.
    /// </summary>
    public static string GetTranslation(string key, LanguageType languageType) =>
        ConfigData.Language.Exist(key) && languageType == LanguageType.English ? ConfigData.Language.Get(key)!.EN ?? key : key;
}
