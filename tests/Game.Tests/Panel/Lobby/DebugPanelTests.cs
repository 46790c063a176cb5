using ConfigData;
using Engine.Input;
using Engine.UI;
using Engine.UI.Controls;
using GamePlay.Battle;
using GamePlay.Panel;

namespace Game.Tests.Panel;

public sealed class DebugPanelTests : PanelWorld
{
    public DebugPanelTests() => Panels.OpenPanelSync<UIDebugPanel>();

    [Theory]
    [InlineData("inputMoneyId", "2", "inputMoneyNum", "300", "btnMoney", null)]
    [InlineData("inputMoneyId", "2", "inputMoneyNum", "", "btnMoney", "")]
    [InlineData("inputMoneyId", "99", "inputMoneyNum", "1", "btnMoney", "不存在这个货币ID")]
    [InlineData("inputStoneId", "1101", "inputStoneNum", "", "btnStone", null)]
    [InlineData("inputStoneId", "1101", "inputStoneNum", "two", "btnStone", "")]
    [InlineData("inputStoneId", "7", "inputStoneNum", "", "btnStone", "不存在的宝石ID[7]")]
    [InlineData("inputChapter", "2", "", "", "btnChapter", null)]
    [InlineData("inputChapter", "77", "", "", "btnChapter", "不存在这个章节")]
    [InlineData("inputDiffIapChapter", "5", "", "", "btnDiffIapChapter", null)]
    [InlineData("inputWeaponMod", "77", "", "", "btnWeaponMod", "不存在这个武器配件")]
    [InlineData("inputEnterChapter", "77", "", "", "btnEnterChapter", "不存在这个章节")]
    public void A_number_is_taken_or_refused(string field, string number, string second, string count, string button, string? refusal)
    {
        (int, int, int, int) Held() =>
            (MoneyManager.Instance.GetMoneyNum(MoneyType.Gold), StoneManager.Instance.GetStoneData(1101)?.count ?? 0,
                ChapterManager.Instance.ChapterId, ChapterManager.Instance.DiffIapChapterId);
        (int, int, int, int) before = Held();
        Field(field).Text = number;
        if (second != "") Field(second).Text = count;
        Press<UIDebugPanel>(button);
        Assert.Equal(refusal != null, before == Held());
        Assert.Equal(string.IsNullOrEmpty(refusal) ? [] : [refusal], Game.Errors);
        Assert.True(Panels.IsPanelOpen<UIMain>());
    }

    [Fact]
    public void A_stone_lies_at_once_in_the_list_behind_the_tools()
    {
        Panels.OpenPanelSync<UIEquip>();
        Assert.True(Part<UIEquip>("go_noStone").IsOn);
        Field("inputStoneId").Text = "1101";
        Press<UIDebugPanel>("btnStone");
        Assert.False(Part<UIEquip>("go_noStone").IsOn);
        Push("GMdesc49");
        Assert.True(Part<UIEquip>("go_noStone").IsOn);
    }

    [Fact]
    public void Tab_changes_the_field_and_enter_presses_its_button()
    {
        Field("inputMoneyId").Text = "2";
        Field("inputMoneyId").Focus();
        Game.Host.Frame();
        Key(Engine.Input.Key.Tab);
        Assert.Same(Field("inputMoneyNum"), InputField.Focused);
        Field("inputMoneyNum").Text = "40";
        Key(Engine.Input.Key.Enter);
        Assert.Equal(40, MoneyManager.Instance.GetMoneyNum(MoneyType.Gold));
    }

    [Theory]
    [InlineData("btnMoneySelect", "inputMoneyId", "2")]
    [InlineData("btnBattleMoneySelect", "inputBattleMoneyId", "1001")]
    public void A_thing_can_be_chosen_from_a_list(string button, string field, string first)
    {
        Press<UIDebugPanel>(button);
        Part<UIDebugPanel>("goMoneyScroll").Get<Engine.UI.Lists.LoopList>()!.ShownCell(0)!.Owner.FindBelow("btnID")!.Get<MButton>()!.Click();
        Assert.Equal((first, false), (Field(field).Text, Part<UIDebugPanel>("goMoneySelect").IsActive));
    }

    [Fact]
    public void Buttons_without_a_battle()
    {
        SurvivorManager.Instance.SurvivorUnlock([11]);
        WeaponManager.Instance.LevelDic[100] = 3;
        EquipManager.Instance.equipPartLvs[EEquipPart.Helmet] = 2;
        PowerManager.Instance.QuickPatrolTimes = 2;
        NumericalManager.Instance.ReCalcSilently();
        foreach (string label in (string[])["GMdesc51", "GMdesc19", "GMdesc47", "GMdesc37", "GMdesc21", "难度详情", "测试TopTip", "GMdesc22", "GMdesc23", "GMdesc25"]) Push(label);
        Assert.Equal((0, 1, 0, 0), (SurvivorManager.Instance.GetSurvivorState(11), WeaponManager.Instance.GetWeaponLevel(100),
            EquipManager.Instance.GetPartLv(EEquipPart.Helmet), PowerManager.Instance.QuickPatrolTimes));
        NumericalManager.Instance.ReCalcSilently();
        Assert.Equal(NumericalManager.Instance.ShowDetail(), TextOf<UIDebugPanel>("txtNumDetail"));
        Assert.True(Part<UIDebugPanel>("goNumDetail").IsActive && Part<UIDebugPanel>("goDiff").IsActive && Panels.IsPanelOpen<UITopTip>());
        Assert.Empty(Game.Errors);

        Push("GMdesc29");
        Assert.Equal(LanguageType.ChineseSimplified, LocalizationManager.CurrentLanguageType);
        Push("GMdesc28");
        Assert.Equal(LanguageType.English, LocalizationManager.CurrentLanguageType);
    }

    [Fact]
    public void Buttons_that_let_something_begin_anew()
    {
        ShelterManager.Instance.ShelterLevel[1] = 2;
        RewardVideoManager.Instance.AnyIAP = true;
        RewardVideoManager.Instance.FirstIAPChapterId = 3;
        int day = RobotDataManager.Instance.PvpDayCount;
        AccountManager.Instance.Score = 100;
        foreach (string label in (string[])["GMdesc48", "GMdesc38", "GMdesc50", "GMdesc52", "GMdesc31", "GMdesc32", "GMdesc36", "重置骰子活动\n(时间不重置)", "重置难度记录", "模拟pvp次数"])
            Push(label);
        Assert.Equal((0, false, -1, day + 33), (ShelterManager.Instance.GetShelterLv(1), RewardVideoManager.Instance.AnyIAP,
            RewardVideoManager.Instance.FirstIAPChapterId, RobotDataManager.Instance.PvpDayCount));
        Assert.Equal((100, 0), (AccountManager.Instance.Score, RobotDataManager.Instance.Score));
        Assert.Equal(100, File.ReadLines(Directory.GetFiles(App.DataFolder, "PvpSim_*.log").Single()).Count(static line => line.Contains("战斗结果")));
        Assert.Empty(Game.Errors);
    }

    [Fact]
    public void The_log_can_be_read_over_the_game()
    {
        Push("GMdesc30");
        Log.Info("a line");
        Game.Host.Frame();
        SceneObject canvas = UIRoot.Instance.transCanvas.Owner;
        Assert.EndsWith("a line", canvas.Find("LogViewer")!.GetBelow<Text>()!.Content);
        Push("GMdesc30");
        Assert.Null(canvas.Find("LogViewer"));
    }

    [Fact]
    public void Play_leads_to_the_test_map()
    {
        Press<UIDebugPanel>("btnEnterChapter");
        Game.WaitFor<UIBattlePanel>();
        Game.Host.Run(1);
        PlayerCharState hero = BattleManager.Instance.units.GetPlayerChar()!;
        Assert.All(ChapterTemplate.Get("Chapter1", 9996)!.DebugLearn, card => Assert.Contains(hero.skills, skill => skill.Data.SkillId == card));

        Press<UIBattlePanel>("btnGm");
        Assert.True(BattleManager.Instance.IsPause);
        int silver = hero.bagState.GetMoneyCount(EBattleMoneyId.Silver);
        Push("GMdesc22");
        Assert.Equal(silver + 50, hero.bagState.GetMoneyCount(EBattleMoneyId.Silver));
        Field("inputBattleMoneyId").Text = "1021";
        Press<UIDebugPanel>("btnBattleMoney");
        Assert.Contains(hero.prefab.Scene!.Roots.Select(static root => root.GetBelow<MapSearchDrop>()), static drop => drop != null);
        Push("GMdesc24");
        Assert.True(Part<UIBattleLearnPanel>("goTop5").IsActive);
        Panels.ClosePanel<UIBattleLearnPanel>();
        Game.Host.Run(0.2);
        Assert.False(BattleManager.Instance.IsPause);

        Panels.OpenPanelSync<UIDebugPanel>();
        Push("GMdesc45");
        Game.WaitFor<UIBattleDebugResultPanel>();
        Assert.Empty(Game.Errors);
    }

    /// <summary>Most developers play without a server. An error would send them after settings that are all there.</summary>
    [Fact]
    public void Asking_about_the_server_without_one_is_no_error()
    {
        SDKManager.CheckSetting();
        SDKManager.TestConnection();
        Game.Host.Run(0.5);
        Assert.Empty(Game.Errors);
    }

    static InputField Field(string key) => Part<UIDebugPanel>(key).Get<InputField>()!;

    /// <summary>Presses the button with a label, which is a text or its key.</summary>
    void Push(string label)
    {
        SceneObject cell = Part<UIDebugPanel>("goBtnRoot").Children.First(cell => cell.IsActive && cell.FindBelow("Text")!.Get<Text>()!.Content == Utils.GetLanguage(label));
        cell.FindBelow("btnItem")!.Get<MButton>()!.Click();
        Game.Host.Run(0.6);
    }

    void Key(Key key)
    {
        Device.KeyDown(key);
        Game.Host.Frame();
        Device.KeyUp(key);
    }
}
