/*
 * Checks that texts follow the language: on screens that are already open, in the rows of the
 * configuration, and in labels on their first frame. The language is a static setting that
 * outlives a test, so those that switch it go back to English at the end. Most checks gather the
 * offending texts first and assert once, so that a failure names them together.
 */
using System.Text.RegularExpressions;
using ConfigData;
using Engine.UI;
using GamePlay.Panel;

namespace Game.Tests.Panel;

public sealed partial class LanguageTests : PanelWorld
{
    public LanguageTests() : base(3) { }

    /// <summary>The settings open over each of these screens.</summary>
    [Fact]
    public void A_new_language_reaches_the_screens_that_are_open()
    {
        AccountManager.Instance.PlayerLv = 20;
        Game.Host.Run(2);
        List<string> late = [];
        Check<UIShelter>();
        Check<UIDiceGame>();
        for (int tab = 0; tab < 4; tab++) Check<UILevelPass>(tab);
        Check<UISurvivorPanel>();
        Check<UIPatrolPanel>();
        // Opened for the first time it begins a season.
        Check<UIPvp>();
        Check<UIPvpRank>();
        Check<UIPetLottery>();
        Check<UIExchangeStore>(EFunction.DiceShop);
        foreach (EFunction fund in UIActivityFundConfig.All.Keys) Check<UIActivityFund>(fund);
        Check<UIStore>();
        Check<UIEquip>();
        Check<UIEquipPartLevelUp>();
        Check<UIWeapon>();
        Check<UIPet>();
        Check<UIPet>(UIPet.SwitchType.Summon);
        Check<UIPetDetail>(1);
        Check<UISkinSelect>();
        Check<UIChapterChest>();
        Check<UIPack>();
        Check<UIStoreChapterPack>();
        Check<UINoAds>();
        LocalizationManager.SwitchLanguage(LanguageType.English);
        Assert.True(late.Count == 0, string.Join("\n", late));
        Assert.Empty(Game.Errors);

        // The screen is opened in English, switched to German while open and read, then closed,
        // opened afresh in German and read again. What only the first reading has was not
        // translated by the switch, and goes into late with the screen's name.
        void Check<T>(params object[] args) where T : UIPanelBase, new()
        {
            // Each check starts with no other panel open, so nothing from the one before lies over
            // this screen.
            Panels.CloseAllPanel();
            LocalizationManager.SwitchLanguage(LanguageType.English);
            Open();
            LocalizationManager.SwitchLanguage(LanguageType.German);
            HashSet<string> changed = Read();
            Panels.CloseAllPanel();
            Open();
            changed.ExceptWith(Read());
            late.AddRange(changed.Select(static text => $"{typeof(T).Name}: {text}"));

            void Open()
            {
                Panels.OpenPanelSync<T>(args);
                Game.Host.Run(0.2);
            }

            // Some texts count, and change with the next second.
            HashSet<string> Read()
            {
                // Waiting longer than a second gives texts that are rewritten each second time to
                // take on the new language.
                Game.Host.Run(1.2);
                // Each run of digits becomes one 0, so 12:05 and 9:58 both read 0:0 and a running
                // clock is not taken for a late text.
                return [.. TextsOf(Panels.GetOpenPanel<T>()!.PanelObj!).Select(static text => Numbers.Replace(text, "0"))];
            }
        }
    }

    [Fact]
    public void Rows_write_their_numbers_as_the_language_does()
    {
        LocalizationManager.SwitchLanguage(LanguageType.German);
        string[] texts =
        [
            .. Stone.Keys.Select(static id => ExcelUtils.GetFormatDesc(Stone.Get(id)!)),
            .. BattleLearn.Keys.Select(static id => BattleLearn.Get(id)!).Where(static card => card.Desc != null).Select(ExcelUtils.GetDesc),
        ];
        LocalizationManager.SwitchLanguage(LanguageType.English);
        // This makes sure that a fraction occurs at all, without which the check below could pass
        // on rows that have none.
        Assert.Contains(texts, static text => text.Contains("2,5 %"));
        // German writes 2,5 % with a comma and a space, so a point before the 5 or a percent sign
        // right behind it betrays a number written the English way.
        Assert.DoesNotContain(texts, static text => text.Contains(".5") || text.Contains("5%"));
    }

    /// <summary>"+20% critical chance" in one line: in some languages the figure belongs behind it.</summary>
    [Fact]
    public void A_figure_stands_where_the_language_has_it()
    {
        const int CriticalChance = 123, Drone = 403;
        string Line(LanguageType language, int card)
        {
            LocalizationManager.SwitchLanguage(language);
            return ExcelUtils.GetLine(BattleLearn.Get(card)!);
        }

        // In these four languages the figure closes the line, whereas English opens with it.
        Assert.All((LanguageType[])[LanguageType.Japanese, LanguageType.Korean, LanguageType.ChineseSimplified, LanguageType.ChineseTraditional],
            language =>
            {
                Assert.EndsWith("%", Line(language, CriticalChance));
                Assert.EndsWith("1", Line(language, Drone));
            });
        Assert.StartsWith("+", Line(LanguageType.English, CriticalChance));
        LocalizationManager.SwitchLanguage(LanguageType.English);
    }

    /// <summary>"Today 3/3" beside a button told whoever had three tries left that he had used them all.</summary>
    [Fact]
    public void What_is_left_says_so_in_every_language()
    {
        List<string> vague = [];
        foreach (LanguageType language in Enum.GetValues<LanguageType>())
        {
            LocalizationManager.SwitchLanguage(language);
            // The longest run of letters in UIEdit6 is taken as the language's word for what is
            // left. From a text like "Left: 3/3" the pattern would pick "Left", since digits and
            // signs are no letters.
            string left = Words.Matches(Utils.FormatLanguage("UIEdit6", 3, 3)).MaxBy(static word => word.Length)!.Value;
            // The other texts must contain that same word, in upper or lower case, so a
            // translation that uses a synonym is reported too.
            foreach (string key in (string[])["UIBattleResult3", "UIGameResult7", "UIActivityGiftItemScript1", "UICoupon3", "UIPatrol4", "UIPatrol5"])
                if (Utils.FormatLanguage(key, 3, 3) is var text && !text.Contains(left, StringComparison.OrdinalIgnoreCase)) vague.Add($"{language}: {text}");
        }
        LocalizationManager.SwitchLanguage(LanguageType.English);
        Assert.Empty(vague);
    }

    [GeneratedRegex(@"\p{L}+")]
    static partial Regex Words { get; }

    [GeneratedRegex(@"\d+")]
    static partial Regex Numbers { get; }

    /// <summary>
    /// An inactive object is skipped with everything below it, so only texts on active objects are
    /// compared.
    /// </summary>
    static IEnumerable<string> TextsOf(SceneObject thing) =>
        !thing.IsActive ? [] : thing.Children.SelectMany(TextsOf).Concat(thing.Get<Text>() is { } text ? [text.Content] : []);

    /// <summary>Labels that come a frame after their screen flicker at each change of tabs.</summary>
    [Fact]
    public void A_screen_comes_with_its_words()
    {
        Panels.OpenPanel<UIStore>();
        // A single frame is all the screen gets, so a label that is filled in later is still empty
        // here.
        Game.Host.Frame();
        List<LocalizedText> labels = [];
        Panels.GetOpenPanel<UIStore>()!.PanelObj!.GetAllBelow(labels);
        Assert.NotEmpty(labels);
        // Labels without a key have nothing to look up and may be empty. The others are listed by
        // key if their text is missing.
        Assert.Empty(labels.Where(label => !string.IsNullOrEmpty(label.key) && label.Get<Text>()!.Content == "").Select(label => label.key));
    }
}
