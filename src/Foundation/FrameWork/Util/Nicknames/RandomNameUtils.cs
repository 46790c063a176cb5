using Bogus;

namespace FrameWork;

/// <summary>Makes up names for opponents that could be players of the same language.</summary>
public static class RandomNameUtils
{
    static readonly Dictionary<LanguageType, string> LocaleMap = new()
    {
        [LanguageType.English] = "en_US",
        [LanguageType.French] = "fr",
        [LanguageType.Japanese] = "ja",
        [LanguageType.ChineseSimplified] = "zh_CN",
        [LanguageType.ChineseTraditional] = "zh_CN",
        [LanguageType.Korean] = "ko",
        [LanguageType.Indonesia] = "id_ID",
        [LanguageType.German] = "de",
        [LanguageType.Spanish] = "es",
        [LanguageType.Italian] = "it",
        [LanguageType.Portuguese] = "pt_BR",
        [LanguageType.Russian] = "ru",
    };

    public static string RandomName(LanguageType languageType)
    {
        string locale = LocaleMap[languageType];
        Faker faker = new(locale);
        return GenerateLocalizedGamerTag(faker, locale, faker.Name.FirstName());
    }

    /// <summary>Adorns a first name with the words of its locale; those without words of their own take the English ones.</summary>
    public static string GenerateLocalizedGamerTag(Faker faker, string locale, string realName)
    {
        string[] prefixes = NicknameWords.Prefixes.GetValueOrDefault(locale) ?? NicknameWords.Prefixes["en_US"];
        string[] suffixes = NicknameWords.Suffixes.GetValueOrDefault(locale) ?? NicknameWords.Suffixes["en_US"];
        bool isPlain = locale.StartsWith("en", StringComparison.Ordinal) || locale is "de" or "pt_BR";
        return Dice.Looks.Int(0, 5) switch
        {
            0 => faker.PickRandom(prefixes) + realName,
            2 => faker.PickRandom(prefixes) + (locale switch { "ja" => "の", "zh_CN" => "_", _ => " " }) + realName,
            3 when isPlain && Dice.Looks.Unit() > 0.5f => $"xX_{faker.PickRandom(prefixes)}_Xx",
            3 when isPlain => realName + Dice.Looks.Int(1, 999),
            3 => realName + Dice.Looks.Int(100, 9999),
            _ => realName + faker.PickRandom(suffixes),
        };
    }
}
