using GamePlay.Panel;

namespace Game.Tests.Panel;

public sealed class PassScreenTests() : PanelWorld(2)
{
    const int Free = 4, Scout = 5, Level = 6, Steps = 3;

    static LevelPassManager Passes => LevelPassManager.Instance;

    /// <summary>From the track to the till and back: the window closes, and what he had reached already waits for him.</summary>
    [Fact]
    public void A_pass_is_bought_in_its_window_and_claimed_on_its_track()
    {
        AccountManager.Instance.PlayerLv = Level;
        Game.Host.Run(2);
        Panels.ClosePanel<UILevelUp>();
        Assert.NotNull(Panels.OpenPanelSync<UILevelPass>(1));
        Tap("btnGetAll");
        Assert.Equal((Steps, false), (Passes.PassStatus[Free].Count, Passes.PassStatus.ContainsKey(Scout)));
        Panels.ClosePanel<UICommonReward>();

        Tap("goBtnBuy1");
        Game.WaitFor<UIPassBuy>();
        Press<UIPassBuy>("btnBuy");
        Game.WaitFor<UIStoreBuy>();
        Game.Host.Run(0.5);
        HudWorld.Tap<UIStoreBuy>("btnBuy");
        Game.Host.Run(1);
        Assert.Equal((true, false, false), (PurchaseManager.Instance.CheckPassOpen(Scout), Panels.IsPanelOpen<UIPassBuy>(), Panels.IsPanelOpen<UIWaiting>()));
        Tap("btnGetAll");
        Assert.Equal(Steps, Passes.PassStatus[Scout].Count);
        Assert.Empty(Game.Errors);

        void Tap(string button)
        {
            Part<UILevelPass>("go_part2").FindBelow(button)!.Get<Engine.UI.Controls.Button>()!.Click();
            Game.Host.Run(0.6);
        }
    }

    /// <summary>Trophies that he has lost again, or with the season, still count there: the match screen doesn't tell how far he is.</summary>
    [Fact]
    public void The_pass_of_the_matches_tells_how_many_trophies_were_won_for_it()
    {
        RobotDataManager.Instance.CheckExpect(true);
        RobotDataManager.Instance.CheckExpect(true);
        RobotDataManager.Instance.CheckExpect(false);
        string won = $"Won: {2 * Constants.PVP_WIN_SCORE}";
        Panels.OpenPanelSync<UIActivityFund>(EFunction.PVPFund);
        Assert.Equal(won, Shown(Part<UIActivityFund>("PassPVP"), "txt_time"));
        Panels.OpenPanelSync<UILevelPass>(3);
        Assert.Equal(won, Shown(Part<UILevelPass>("go_part4"), "txtWon"));

        static string? Shown(SceneObject pass, string text) => pass.FindBelow(text) is { IsActive: true } shown ? shown.Get<Engine.UI.Text>()!.Content : null;
    }

    /// <summary>Its steps are only numbered, and whoever comes late or misses a day doesn't reach them all, whatever he has paid.</summary>
    [Fact]
    public void The_pass_of_the_lottery_tells_that_it_takes_days_of_play()
    {
        PetManager.Instance.LotteryPassPoint = 2;
        Panels.OpenPanelSync<UIActivityFund>(EFunction.PetLotteryPass);
        Assert.Equal("Play on 5 days (2/5)", Part<UIActivityFund>("PassPetLottery").FindBelow("txtGoal")!.Get<Engine.UI.Text>()!.Content);
    }

    /// <summary>The dice roll by themselves below it, and a laptop may sleep until the next run has begun.</summary>
    [Fact]
    public void An_open_pass_follows_the_player_and_a_new_run()
    {
        const EFunction fund = EFunction.DiceFund;
        int free = DiceGameManager.LEVEL_PASS_IDS[0];
        Panels.OpenPanelSync<UIActivityFund>(fund);
        Tap();
        Assert.Empty(Passes.PassStatus.GetValueOrDefault(free, []));
        MoneyManager.Instance.AddMoney(MoneyType.Shell, 50, ItemTransactionPlacement.gm);
        Game.Host.Run(1.1);
        Tap();
        Assert.Single(Passes.PassStatus[free]);
        Panels.ClosePanel<UICommonReward>();
        PurchaseManager.Instance.ResetFundData(free);
        MoneyManager.Instance.CostMoney(MoneyType.Shell, 50, ItemTransactionPlacement.gm);
        Tap();
        Assert.Empty(Passes.PassStatus.GetValueOrDefault(free, []));

        void Tap()
        {
            Part<UIActivityFund>("PassDice").FindBelow("content")!.Children.Where(static row => row.IsActive).Select(static row => row.FindBelow("itemFree1"))
                .OfType<SceneObject>().MaxBy(static cell => cell.Position.Y)!.GetBelow<MButton>()!.Click();
            Game.Host.Run(0.6);
            Panels.ClosePanel<UIMoneyInfo>();
        }
    }

    /// <summary>Its window said only what a pass can give, also on the last day of one that begins anew.</summary>
    [Fact]
    public void A_pass_for_sale_tells_what_comes_at_once_and_when_it_ends()
    {
        AccountManager.Instance.PlayerLv = Level;
        Passes.CheckPowerFundReset();
        Panels.OpenPanelSync<UIPassBuy>(Scout);
        Assert.Equal((Steps, false, false), (Reached(), Part<UIPassBuy>("goNothing").IsActive, Part<UIPassBuy>("goTime").IsActive));
        Panels.ClosePanel<UIPassBuy>();
        Panels.OpenPanelSync<UIPassBuy>(LevelPassManager.PowerPasses[1]);
        Assert.Equal((0, true, true), (Reached(), Part<UIPassBuy>("goNothing").IsActive, Part<UIPassBuy>("goTime").IsActive));
        // Where summer time begins meanwhile, an hour is missing.
        Assert.Matches("^Ends in (14d|13d 23h)", TextOf<UIPassBuy>("txtTime"));

        static int Reached() => Part<UIPassBuy>("reached").Children.Count(static cell => cell.IsActive);
    }

    /// <summary>The windows were open when their events ended.</summary>
    [Fact]
    public void Nobody_pays_for_the_pass_of_an_event_that_is_over()
    {
        foreach (int pass in (int[])[DiceGameManager.LEVEL_PASS_IDS[1], PetManager.LEVEL_PASS_IDS[1], 19])
        {
            Panels.OpenPanelSync<UIPassBuy>(pass);
            Press<UIPassBuy>("btnBuy");
            Assert.Equal(Utils.GetLanguage("EventNot"), TextOf<UITip>("text"));
            Assert.False(Panels.IsPanelOpen<UIWaiting>());
            Panels.ClosePanel<UIPassBuy>();
            Panels.ClosePanel<UITip>();
        }
    }

    /// <summary>He would pay for nothing.</summary>
    [Fact]
    public void Nobody_is_sold_the_pass_that_support_has_just_given_him()
    {
        Panels.OpenPanelSync<UIPassBuy>(Scout);
        PurchaseManager.Instance.PassOpened.Add(Scout);
        MessageCenter.Broadcast(MessageConst.CloudDataMerged, MessageCenter.NoArgs);
        Assert.False(Panels.IsPanelOpen<UIPassBuy>());
    }

    [Fact]
    public void The_screen_of_a_festival_bears_its_name()
    {
        Game.Host.SetClock(new(new DateTime(2026, 4, 3, 10, 0, 0)));
        TimeUtils.ResetNetTime();
        FestivalActivityManager.Instance.Init();
        ConfigData.FestivalActivity.Data festival = FestivalActivityManager.Instance.Current!;
        string? usual = festival.Name;
        festival.Name = "seeYou";
        Panels.OpenPanelSync<UIFestivalActivityPanel>();
        festival.Name = usual;
        Assert.Equal(Utils.GetLanguage("seeYou"), TextOf<UIFestivalActivityPanel>("txt_name"));
    }

    [Fact]
    public void Passes_open_whole_while_a_fund_begins_anew()
    {
        AccountManager.Instance.PlayerLv = Level;
        Passes.CheckPowerFundReset();
        ChapterManager.Instance.PowerLv = Steps;
        Game.Host.Run(1);
        Game.Host.SetClock(App.Now.AddDays(Constants.POWER_FUND_RESET_DAY_LENGTH + 1));
        TimeUtils.ResetNetTime();
        Assert.NotNull(Panels.OpenPanelSync<UILevelPass>());
        Assert.Equal(0, ChapterManager.Instance.PowerLv);
        Assert.Empty(Game.Errors);
    }

    [Fact]
    public void The_lobby_tells_what_a_track_that_ended_has_paid()
    {
        FunctionUnlockWrapper.waitShowUnlockList.Clear();
        AccountManager.Instance.PlayerShowLvUp = false;
        Passes.PayLeftovers([Free], Level);
        Panels.GetOpenPanel<UIMain>()!.CheckAutoShow();
        Assert.Equal(Utils.GetLanguage("PassLeftovers"), TextOf<UICommonReward>("txtTitle"));
        Assert.Null(Passes.TakeLeftovers());
    }
}
