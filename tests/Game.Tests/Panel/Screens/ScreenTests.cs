using Engine.Input;
using Engine.Tests.Text;
using GamePlay.Panel;

namespace Game.Tests.Panel;

public sealed class ScreenTests
{
    public static TheoryData<string> Shapes => ["9:16", "9:20", "3:4"];

    [Trait("Long", "")]
    [Theory]
    [MemberData(nameof(Shapes))]
    public void Every_screen_reads_well_in_every_language(string shape)
    {
        // A fault that several screens share is told once.
        Dictionary<(LanguageType, string), string> faults = [];
        LanguageType[] languages = [.. Enum.GetValues<LanguageType>().Where(static language => EastAsia.IsReadable
            || language is not (LanguageType.ChineseSimplified or LanguageType.ChineseTraditional or LanguageType.Japanese or LanguageType.Korean))];
        Tour.OfLobby(shape, languages, Read);
        Tour.OfBattle(shape, languages, Read);
        Assert.True(faults.Count == 0, $"{faults.Count} faults on {shape}:\n{string.Join("\n", faults.Values)}");

        void Read(Sight sight)
        {
            foreach (string fault in sight.Faults.Where(static fault => !EastAsia.Excuses(fault)))
                faults.TryAdd((sight.Language, fault), $"{sight.Language}, {sight.Screen}: {fault}");
        }
    }

    /// <summary>A background, shade or bar from one side of the screen to the other is one from one side of the window to the other.</summary>
    [Fact]
    public void In_a_wide_window_nothing_ends_with_the_screen()
    {
        HashSet<string> faults = [];
        Tour.OfLobby("21:9", [LanguageType.English], Read);
        Tour.OfBattle("21:9", [LanguageType.English], Read);
        Assert.True(faults.Count == 0, string.Join("\n", faults));

        void Read(Sight sight)
        {
            // A film keeps its shape.
            if (!UIManager.Instance.IsPanelOpen<UIHouseAd>()) faults.UnionWith(Proofreader.Read(sight.Panels));
        }
    }

    /// <summary>
    /// Players strike it to go on. What starts a battle, a match or a roll may take what that needs, and a tip lets the key through.
    /// </summary>
    [Fact]
    public void Enter_pays_for_nothing()
    {
        Type[] others = [typeof(UIMain), typeof(UIPvp), typeof(UIDiceGame), typeof(UITip)];
        List<string> paid = [];
        Tour.OfLobby("9:16", [LanguageType.English], sight =>
        {
            if (Array.Exists(others, static other => UIManager.Instance.IsForeFrontPanel(other))) return;
            Dictionary<int, int> owned = new(MoneyManager.Instance.moneys);
            Device.KeyDown(Key.Enter);
            Device.KeyUp(Key.Enter);
            sight.Host.Frame();
            if (owned.Any(static money => MoneyManager.Instance.GetMoneyNum(money.Key) < money.Value)) paid.Add(sight.Screen);
        });
        Assert.Empty(paid);
    }
}
