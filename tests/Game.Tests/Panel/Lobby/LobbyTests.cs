using ConfigData;
using Engine.UI;
using GamePlay.Panel;

namespace Game.Tests.Panel;

public sealed class LobbyTests : PanelWorld
{
    static ChapterManager Chapters => ChapterManager.Instance;
    static int Power => MoneyManager.Instance.GetMoneyNum(MoneyType.Power);

    /// <summary>0 is the last chapter, -1 the one before.</summary>
    [Theory]
    [InlineData(1, 1, false, true, true, true)]
    [InlineData(1, 2, true, false, false, false)]
    [InlineData(2, 1, false, true, true, false)]
    [InlineData(2, 2, true, true, true, true)]
    [InlineData(2, 3, true, false, false, false)]
    [InlineData(-1, 0, true, false, false, false)] // the last chapter is locked like any other
    [InlineData(0, 0, true, false, true, false)]
    public void A_chapter_shows_whether_it_can_be_played(int current, int viewed, bool left, bool right, bool canPlay, bool hint)
    {
        if (current < 1) (current, viewed) = (Constants.CHAPTER_MAX + current, Constants.CHAPTER_MAX + viewed);
        Chapters.ChapterId = current;
        Chapters.AddChapterExtractionArriveCount(viewed);
        Panels.GetOpenPanel<UIMain>()!.ChapterChange(viewed);
        Assert.Equal((left, right), (Shows("btnLeft"), Shows("btnRight")));
        Assert.Equal((canPlay, canPlay, !canPlay, !canPlay), (Shows("goCanPlay"), Shows("goCostPower"), Shows("goNoPlay"), Shows("txtLockTip")));
        Assert.Equal(hint, Shows("goTips"));

        int power = Power;
        Press<UIMain>("btnPlay");
        Assert.Equal((!canPlay, canPlay ? power - Constants.POWER_BATTLE_COST : power), (Panels.IsPanelOpen<UIMain>(), Power));
        Assert.Empty(Game.Errors);
    }

    [Theory]
    [InlineData("btnLeft", 1)]
    [InlineData("btnRight", 3)]
    public void Each_arrow_leads_to_the_chapter_on_its_side(string arrow, int chapter)
    {
        Chapters.ChapterId = 3;
        Panels.GetOpenPanel<UIMain>()!.ChapterChange(2);
        Press<UIMain>(arrow);
        Assert.Equal(chapter, Chapters.ViewChapter);
    }

    /// <summary>Everybody may be home before an update brings the next chapter: nobody is left to rescue for it.</summary>
    [Fact]
    public void A_chapter_that_came_later_says_that_one_more_win_opens_it()
    {
        Chapters.ChapterId = 6;
        Chapters.AddChapterExtractionArriveCount(6);
        int[] people = ChapterTemplate.Get(ABConfig.chapter.GetChapterName(), 6)!.NormalDiffSurvivors;
        Read(people[..^1], "Rescue 1 more to open chapter 7", "Rescue 1 more in chapter 6");
        Read(people, "Finish chapter 6 once more", "Finish chapter 6 once more");

        void Read(int[] rescued, string hint, string locked)
        {
            SurvivorManager.Instance.SurvivorUnlock([.. rescued]);
            Panels.GetOpenPanel<UIMain>()!.ChapterChange(6);
            Assert.Equal(hint, Part<UIMain>("txtTips").Get<Text>()!.Content);
            Panels.GetOpenPanel<UIMain>()!.ChapterChange(7);
            Assert.Equal(locked, Part<UIMain>("txtLockTip").Get<Text>()!.Content);
        }
    }

    [Fact]
    public void The_last_power_is_enough_for_a_battle_and_less_is_not()
    {
        MoneyManager.Instance.CostMoney(MoneyType.Power, Power - Constants.POWER_BATTLE_COST + 1, ItemTransactionPlacement.gm);
        Press<UIMain>("btnPlay");
        Assert.Equal((true, true, Constants.POWER_BATTLE_COST - 1), (Panels.IsPanelOpen<UIMain>(), Panels.IsPanelOpen<UIPowerExchange>(), Power));
        Panels.ClosePanel<UIPowerExchange>();
        MoneyManager.Instance.AddMoney(MoneyType.Power, 1, ItemTransactionPlacement.gm);
        Press<UIMain>("btnPlay");
        Assert.Equal((false, false, true, 0), (Panels.IsPanelOpen<UIMain>(), Panels.IsPanelOpen<UIBottom>(), Panels.IsPanelOpen<UILoadBattlePanel>(), Power));
    }

    /// <summary>Here for a setting that names a table with something else.</summary>
    [Fact]
    public void A_battle_that_cant_load_gives_its_power_back()
    {
        int power = Power;
        ABConfig.chapter = new() { Open = true, ChapterName = "dif1" };
        Press<UIMain>("btnPlay");
        ABConfig.chapter = new();
        Game.WaitFor<UIMain>();
        Assert.Equal((power, false), (Power, Panels.IsPanelOpen<UILoadBattlePanel>()));
        Press<UIMain>("btnPlay");
        Game.Host.WaitFor(static () => GamePlay.Battle.BattleManager.Instance.inBattle, GameRun.LoadingFrame);
        Assert.Equal(power - Constants.POWER_BATTLE_COST, Power);
    }

    [Fact]
    public void A_match_that_cant_load_gives_its_attempt_back()
    {
        RobotDataManager.Instance.PvpCount = 2;
        GamePlay.Battle.BattleManager.Instance.StartBattle(new() { battleType = EBattleType.PVP, chapterId = 9999 });
        Game.WaitFor(static () => !GamePlay.Battle.BattleManager.Instance.IsStarting);
        Assert.Equal(1, RobotDataManager.Instance.PvpCount);
    }

    [Fact]
    public void The_house_outlives_the_lobby_in_its_pool()
    {
        SceneObject house = Part<UIMain>("goChapterRoot").Children[0];
        for (int i = 0; i < 3; i++)
        {
            Panels.ClosePanel<UIMain>();
            Game.Host.Run(0.1);
            Panels.OpenPanelSync<UIMain>();
        }
        Assert.Same(house, Assert.Single(Part<UIMain>("goChapterRoot").Children));
    }

    [Fact]
    public void Amounts_count_to_the_last_of_many_payments()
    {
        UIItemGroup cells = Part<UIMain>("itemGroupLogic").Get<UIItemGroup>()!;
        string Shown(int cell) => cells.Owner.Children[cell + 1].FindBelow("txtMoney")!.Get<Text>()!.Content;
        for (int i = 0; i < 5; i++) MoneyManager.Instance.AddMoney(MoneyType.Gold, 100, ItemTransactionPlacement.gm);
        Assert.Equal("0", Shown(1));
        Game.Host.Run(0.3);
        Assert.InRange(int.Parse(Shown(1)), 1, 499);
        Game.Host.Run(0.4);
        Assert.Equal("500", Shown(1));

        SceneObject countdown = cells.Owner.Children[3].FindBelow("txtTime")!;
        Assert.False(countdown.IsActive);
        MoneyManager.Instance.CostMoney(MoneyType.Power, 1, ItemTransactionPlacement.gm);
        Game.Host.Run(1);
        int max = PowerManager.Instance.GetPowerAutoMax();
        Assert.Equal((true, $"{max - 1}/{max}"), (countdown.IsActive, Shown(2)));
        Game.Host.Run(Constants.POWER_AUTO_ADD_TIME + 2);
        Assert.Equal((false, $"{max}/{max}"), (countdown.IsActive, Shown(2)));
        Assert.Empty(Game.Errors);
    }

    [Fact]
    public void Money_that_flies_to_the_bar_counts_when_it_arrives()
    {
        Text gold = Part<UIMain>("itemGroupLogic").Get<UIItemGroup>()!.Owner.Children[2].FindBelow("txtMoney")!.Get<Text>()!;
        MoneyManager.Instance.AddMoney(MoneyType.Gold, 300, ItemTransactionPlacement.gm);
        UITop.PlayFlyMoneyAnim((int)MoneyType.Gold);
        Game.Host.Run(1.2);
        Assert.Equal("0", gold.Content);
        Game.Host.Run(0.7);
        Assert.Equal("300", gold.Content);
    }

    [Fact]
    public void Features_appear_as_they_open()
    {
        Assert.False(Shows("btnDailyTask") || Shows("btnModTask") || Shows("btnPatrol"));
        FunctionUnlock.Get(EFunction.DailyTask)!.ParamArgs1 = [1];
        FunctionUnlock.Get(EFunction.ModTask)!.ParamArgs1 = [0];
        FunctionUnlockMgr.Instance.CheckAll(false);
        Assert.True(Shows("btnDailyTask") && Shows("btnSurvivor") && Shows("btnModTask"));
        Assert.EndsWith("/3", Part<UIMain>("btnSurvivor").FindBelow("txtBtn1")!.Get<Text>()!.Content);
        Assert.EndsWith("left", Part<UIMain>("btnModTask").FindBelow("txtBtn1")!.Get<Text>()!.Content);

        // What comes next stands there locked, and says when.
        AccountManager.Instance.PlayerLv = 3;
        AccountManager.Instance.PlayerShowLvUp = false;
        Panels.GetOpenPanel<UIMain>()!.RefreshBtns();
        Assert.True(Part<UIMain>("btnPatrol").FindBelow("go_lock")!.IsActive);
        Press<UIMain>("btnPatrol");
        Assert.Equal(Utils.FormatLanguage("skinUi5", 5), TextOf<UITip>("text"));

        AccountManager.Instance.PlayerLv = FunctionUnlock.Get(EFunction.VersionTips)!.ParamArgs1[0];
        Assert.Equal((true, false), (Shows("btnVersionTips"), Shows("btnSkin")));

        // Outfits have their place in the gear's screen, also when a new one comes.
        AccountManager.Instance.PlayerLv = FunctionUnlock.Get(EFunction.Skin)!.ParamArgs1[0];
        AccountManager.Instance.UnlockSkin(SkinSuit.Keys.Last());
        Assert.False(Shows("btnSkin"));
        Assert.Empty(Game.Errors);
    }

    [Fact]
    public void Every_button_that_shows_leads_somewhere()
    {
        AccountManager.Instance.PlayerLv = 30;
        Chapters.ChapterId = Constants.CHAPTER_MAX;
        FunctionUnlockMgr.Instance.CheckAll(true);
        ActivityManager.Instance.OnPassDays(1); // the weapon supply comes with a new day
        AccountManager.Instance.PlayerShowLvUp = false;
        FunctionUnlockWrapper.waitShowUnlockList.Clear();
        OpenAnew();
        List<MButton> buttons = []; // "btnClick" lies on amounts, which only count
        Panels.GetOpenPanel<UIMain>()!.PanelObj!.GetAllBelow(buttons);
        string[] names = [.. buttons.Where(static button => button.Owner.IsActive && button.Name is not ("btnLeft" or "btnRight" or "btnClick"))
            .Select(static button => button.Name)];
        Assert.Contains("btnWeaponSupply", names);
        foreach (string name in names)
        {
            Press<UIMain>(name);
            Assert.False(Panels.IsForeFrontPanel(typeof(UIMain)), name);
            OpenAnew();
        }
        Assert.Empty(Game.Errors);

        void OpenAnew()
        {
            Panels.CloseAllPanel();
            Panels.OpenPanelSync<UIMain>();
            Panels.OpenPanelSync<UIBottom>();
            Game.Host.Run(0.1);
        }
    }

    [Fact]
    public void A_mission_says_which_weapon_its_mod_is_for()
    {
        ModTaskManager.Instance.ModTaskRemainDic.Clear();
        ModTaskManager.Instance.ModTaskRemainDic[ModTask.Keys.First(static id => WeaponMod.Get(ModTask.Get(id)!.ModId)!.Name == "WeaponMod_7_Name")] = 1;
        Panels.OpenPanelSync<UIModTaskPanel>();
        Assert.Equal("Fire Flask: −20% cooldown", TextOf<UIModTaskPanel>("txtLearn"));
    }

    [Fact]
    public void A_mission_leads_to_the_newest_chapter_in_which_it_comes_up()
    {
        Chapters.ChapterId = 3;
        ModTaskManager.Instance.ModTaskRemainDic[1] = 1;
        Panels.OpenPanelSync<UIModTaskPanel>();
        Press<UIModTaskPanel>("btnToMain");
        Assert.Equal((3, true, false), (Chapters.ViewChapter, Shows("goCanPlay"), Panels.IsPanelOpen<UIModTaskPanel>()));
    }

    [Fact]
    public void Whoever_has_looked_at_a_locked_chapter_comes_back_to_one_that_he_can_play()
    {
        Panels.GetOpenPanel<UIMain>()!.ChapterChange(2);
        Assert.False(Shows("goCanPlay"));
        Panels.ClosePanel<UIMain>();
        Panels.OpenPanelSync<UIMain>();
        Assert.Equal((1, true), (Chapters.ViewChapter, Shows("goCanPlay")));
    }

    [Theory]
    [InlineData(7, "Opens at level 7")]
    [InlineData(99999, "Not open right now")]
    public void A_locked_tab_says_when_it_opens(int level, string answer)
    {
        FunctionUnlock.Get(EFunction.Shelter)!.ParamArgs1 = [level];
        Press<UIBottom>("ButtonTalent");
        Assert.Equal((answer, true), (TextOf<UITip>("text"), Panels.IsPanelOpen<UIMain>()));
    }

    static bool Shows(string part) => Part<UIMain>(part).IsActive;
}
