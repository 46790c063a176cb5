using ConfigData;

namespace GamePlay;

/// <summary>Small questions about rows.</summary>
public static class ExcelUtils
{
    const float NoLimit = 2147483648;

    public static string GetLang(string str) => Utils.GetLanguage(str);

    public static string GetLangByType(string str, LanguageType type) => Utils.GetLanguageByType(str, type);

    public static string FormatLang(string str, params object?[] args) => Utils.FormatLanguage(str, args);

    public static string GetDesc(ModTask.Data config) => FormatLang(config.Desc!, config.TaskArgs[0]);

    public static string GetDesc(BattleLearn.Data config) => FormatLang(config.Desc!, Translated(config.DescArgs));

    /// <summary>What a card does, for places with a single line.</summary>
    public static string GetLine(BattleLearn.Data config)
    {
        string[] lines = GetDesc(config).Split('\n');
        // Two lines are a figure and, below it, what it is of, as "+10%" and "reload time": one reads them together.
        if (lines is not [var figure, var thing] || figure.Any(char.IsLetter)) return string.Join(' ', lines);
        return LocalizationManager.CurrentLanguageType switch
        {
            LanguageType.Japanese or LanguageType.ChineseSimplified or LanguageType.ChineseTraditional => thing + figure,
            LanguageType.Korean => $"{thing} {figure}",
            _ => $"{figure} {thing}",
        };
    }

    public static string GetDesc(MoneyConfig.Data config) => FormatLang(config.Desc!, Translated(config.DescArgs));

    /// <summary>What a stone adds, and below it what a rare one teaches the hero as well.</summary>
    public static string GetFormatDesc(Stone.Data config) =>
        FormatLang(config.Desc!, Translated(config.DescArgs)) + (config.ChooseId > 0 ? "\n" + GetLine(BattleLearn.Get(config.ChooseId)!) : "");

    /// <summary>What the look gives to its owner, and below it what it gives to whoever wears it.</summary>
    public static string GetFormatDesc(WeaponSkin.Data config)
    {
        string own = FormatLang(config.StatDesc!, Translated(config.StatDescArgs));
        return string.Join('\n', config.ChooseId.Select(static card => FormatLang("WeaponSkin_Worn", GetLine(BattleLearn.Get(card)!))).Prepend(own));
    }

    public static string GetFormatDesc(SkinStar.Data config) => FormatLang(config.Desc!, Translated(config.DescArgs));

    /// <summary>Whether the player doesn't have this pet yet and can pay for it.</summary>
    public static bool CanActive(Pet.Data petConfig) =>
        !PetManager.Instance.CheckUnlock(petConfig.Id)
        && Array.TrueForAll(Pet.Get(petConfig.Id)!.UnlockMoney, price => MoneyManager.Instance.CheckMoney(price.x, price.y));

    /// <summary>What a pack gives on its first, second or third day.</summary>
    public static CommonRewardData GetCommonRewardData(Gift3D.Data config, int index)
    {
        (int[] money, int[] amounts, int[] equips, int[] stones, int[] counts) = index switch
        {
            1 => (config.MoneyIDs1, config.MoneyNums1, config.EquipIds1, config.StoneIds1, config.StoneNums1),
            2 => (config.MoneyIDs2, config.MoneyNums2, config.EquipIds2, config.StoneIds2, config.StoneNums2),
            3 => (config.MoneyIDs3, config.MoneyNums3, config.EquipIds3, config.StoneIds3, config.StoneNums3),
            _ => ([], [], [], [], []),
        };
        return new()
        {
            moneyList = [.. money.Select((id, i) => new MoneyData(id, amounts[i]))],
            equipList = [.. equips.Select(EquipData.GetEquipByTemplateId)],
            stoneList = [.. stones.Select((id, i) => new StoneData(id, counts[i]))],
        };
    }

    /// <summary>The longest time, in seconds, that a buff may have on such a unit.</summary>
    public static float GetCharacterBuffMaxTime(Character.Data config, int buffId)
    {
        foreach (Int2 limit in config.BuffMaxTime)
            if (limit.x == buffId) return limit.y;
        return NoLimit;
    }

    public static ESeriesType GetSeriesType(ConfigData.Weapon.Data config) => (ESeriesType)Skill.Get(config.WeaponId)!.Series;

    /// <summary>The survivors to rescue in a chapter before the next one opens.</summary>
    public static int GetUnlockSurvivorNum(ChapterTemplate.Data config) =>
        ABConfig.chapterUnlockSurvivorNum.Open ? config.UnlockSurvivorNum2 : config.UnlockSurvivorNum;

    /// <summary>The battle card that a skin brings at this many stars; 0 when it has none.</summary>
    public static int GetStarLearnId(SkinSuit.Data config, int star) =>
        config.BattleLearnIds.Length == 0 ? 0 : config.BattleLearnIds[Math.Min(star, config.BattleLearnIds.Length - 1)];

    /// <summary>What a row puts into its text: other texts, and figures.</summary>
    public static string[] Translated(string[] args) => [.. args.Select(static arg => Language.Exist(arg) ? GetLang(arg) : Figure(arg))];

    /// <summary>A number as the language writes it: "+2.5%" is "+2,5 %" in German.</summary>
    public static string Figure(string? number) => (number ?? "")
        .Replace(".", LocalizationManager.Numbers.NumberDecimalSeparator, StringComparison.Ordinal)
        .Replace("%", LocalizationManager.CurrentLanguageType is LanguageType.French or LanguageType.German or LanguageType.Spanish ? " %" : "%",
            StringComparison.Ordinal);
}
