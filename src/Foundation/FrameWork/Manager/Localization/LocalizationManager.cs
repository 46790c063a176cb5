using System.Globalization;
using ConfigData;
using Engine.Text;

namespace FrameWork;

/// <summary>Translates text keys into the current language, which the player can change at any time.</summary>
public static class LocalizationManager
{
    const string CurrentLanguageKey = "CurrentLanguage";

    static readonly Dictionary<LanguageType, Dictionary<string, string>> languageDataMap = [];

    static readonly Dictionary<LanguageType, string> CountryCodeDic = new()
    {
        [LanguageType.English] = "en",
        [LanguageType.French] = "fr",
        [LanguageType.Japanese] = "ja",
        [LanguageType.ChineseSimplified] = "zh",
        [LanguageType.ChineseTraditional] = "tw",
        [LanguageType.Korean] = "ko",
        [LanguageType.Indonesia] = "id",
        [LanguageType.German] = "de",
        [LanguageType.Spanish] = "es",
        [LanguageType.Italian] = "it",
        [LanguageType.Portuguese] = "pt",
        [LanguageType.Russian] = "ru",
    };

    /// <summary>Numbers as in 1.000,5.</summary>
    static readonly NumberFormatInfo points = new() { NumberGroupSeparator = ".", NumberDecimalSeparator = "," };

    /// <summary>Numbers as in 1 000,5.</summary>
    static readonly NumberFormatInfo spaces = new() { NumberGroupSeparator = "\u00A0", NumberDecimalSeparator = "," };

    /// <summary>The language that the game speaks. Setting it brings its font to all texts.</summary>
    public static LanguageType CurrentLanguageType
    {
        get;
        set
        {
            field = value;
            Font.Default = FontOf(value);
        }
    }

    /// <summary>How the current language writes numbers. For texts alone: what is stored or read back has no language.</summary>
    public static NumberFormatInfo Numbers => CurrentLanguageType switch
    {
        LanguageType.Indonesia or LanguageType.German or LanguageType.Spanish or LanguageType.Italian or LanguageType.Portuguese => points,
        LanguageType.French or LanguageType.Russian => spaces,
        _ => NumberFormatInfo.InvariantInfo,
    };

    /// <summary>"$2.99" in English, "2,99 $" in German.</summary>
    public static string WriteDollars(decimal dollars)
    {
        string number = dollars.ToString("0.00", Numbers);
        return CurrentLanguageType is LanguageType.French or LanguageType.German or LanguageType.Spanish or LanguageType.Italian or LanguageType.Russian
            ? number + "\u00A0$"
            : "$" + number;
    }

    /// <summary>Takes the language that the player has chosen, else the device's.</summary>
    public static void Init() => CurrentLanguageType = Preferences.Has(CurrentLanguageKey)
        ? (LanguageType)Preferences.GetInt(CurrentLanguageKey)
        : MapSystemLanguageToCustom(App.Language);

    /// <summary>The game's language for a language tag as in "pt-BR"; English for all that the game doesn't speak.</summary>
    public static LanguageType MapSystemLanguageToCustom(string sysLang) => sysLang.Split('-') switch
    {
        ["zh", "Hans" or "CN" or "SG", ..] => LanguageType.ChineseSimplified,
        ["zh", "Hant" or "TW" or "HK" or "MO", ..] => LanguageType.ChineseTraditional,
        // "tw" is a country here, and a language of Ghana there.
        ["zh" or "tw", ..] => LanguageType.English,
        [var code, ..] => CountryCodeDic.FirstOrDefault(language => language.Value == code).Key,
        _ => LanguageType.English,
    };

    public static string GetTranslation(string key) => GetTranslation(key, CurrentLanguageType);

    /// <summary>The text of a key; the key itself when nobody has written one.</summary>
    public static string GetTranslation(string key, LanguageType languageType)
    {
        if (!languageDataMap.TryGetValue(languageType, out Dictionary<string, string>? texts)) languageDataMap[languageType] = texts = [];
        if (texts.TryGetValue(key, out string? text)) return text;
        if (!Language.Exist(key)) return key;
        Language.Data row = Language.Get(key)!;
        string? found = languageType switch
        {
            LanguageType.English => row.EN,
            LanguageType.French => row.FR,
            LanguageType.Japanese => row.JA,
            LanguageType.ChineseSimplified => row.ZH,
            LanguageType.ChineseTraditional => row.TW,
            LanguageType.Korean => row.KO,
            LanguageType.Indonesia => row.ID,
            LanguageType.German => row.DE,
            LanguageType.Spanish => row.ES,
            LanguageType.Italian => row.IT,
            LanguageType.Portuguese => row.PT,
            LanguageType.Russian => row.RU,
            _ => key,
        };
        return texts[key] = found ?? "";
    }

    public static string GetCurCountryCode() => GetCountryCode(CurrentLanguageType);

    public static string GetCountryCode(LanguageType type)
    {
        if (CountryCodeDic.TryGetValue(type, out string? code)) return code;
        DLog.LogError($"GetCountryCode cannot find key[{(int)type}]");
        return CountryCodeDic[LanguageType.English];
    }

    /// <summary>Chinese and Japanese share characters, but each has shapes of its own for them.</summary>
    public static Font FontOf(LanguageType language) => Font.For(language switch
    {
        LanguageType.ChineseSimplified => "zh-CN",
        LanguageType.ChineseTraditional => "zh-TW",
        _ => GetCountryCode(language),
    });

    public static void SwitchLanguage(LanguageType languageType)
    {
        CurrentLanguageType = languageType;
        Preferences.SetInt(CurrentLanguageKey, (int)languageType);
        MessageCenter.Broadcast(MessageConst.ChangeLanguage, MessageCenter.NoArgs);
    }
}
