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

    /// <summary>What the log calls the locales.</summary>
    static readonly (string locale, string name)[] localeNames =
    [
        ("en_US", "美国"), ("en_GB", "英国"), ("de", "德国"), ("ja", "日本"), ("ko", "韩国"),
        ("zh_CN", "中国"), ("fr", "法国"), ("es", "西班牙"), ("ru", "俄罗斯"), ("pt_BR", "巴西"),
    ];

    const int Samples = 5;

    /// <summary>The names of each locale that was asked for: reading them takes long.</summary>
    static readonly Dictionary<string, Faker> fakers = [];

    public static string RandomName(LanguageType languageType)
    {
        string locale = LocaleMap[languageType];
        Faker faker = FakerOf(locale);
        return GenerateLocalizedGamerTag(faker, locale, FirstNameOf(faker));
    }

    /// <summary>Writes some names of each locale into the log, for whoever wants to judge them. Their names are read while the game goes on.</summary>
    public static async Task Test()
    {
        Log.Info("---------- 生成全球多语言网游化昵称 ----------");
        foreach ((string locale, string name) in localeNames)
        {
            if (!fakers.ContainsKey(locale)) fakers[locale] = await Task.Run(() => Read(locale));
            Log.Info($"\n【{name} ({locale})】");
            Faker faker = FakerOf(locale);
            for (int i = 1; i <= Samples; i++) Log.Info($"  {i}. {GenerateLocalizedGamerTag(faker, locale, FirstNameOf(faker))}");
        }
    }

    /// <summary>A whole name: some Italian ones lack their last letter, and a replacement character stands there.</summary>
    static string FirstNameOf(Faker faker)
    {
        string name = faker.Name.FirstName();
        while (name.Contains('\uFFFD')) name = faker.Name.FirstName();
        return name;
    }

    static Faker FakerOf(string locale)
    {
        if (!fakers.TryGetValue(locale, out Faker? faker)) fakers[locale] = faker = Read(locale);
        return faker;
    }

    /// <summary>Reads the names of a locale, which the library does when it is asked for the first one.</summary>
    static Faker Read(string locale)
    {
        Faker faker = new(locale);
        faker.Name.FirstName();
        return faker;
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
