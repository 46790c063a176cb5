using System.Runtime.CompilerServices;
using System.Text.Json.Nodes;
using Engine.Input;
using GamePlay.Battle;
using GamePlay.Guide.Base;
using GamePlay.Panel;
using Quelto.Plimsa.Internal;
using Quelto.Plimsa.Internal.Analytics;
using Quelto.Plimsa.Purchases;

namespace Game.Tests.Managers;

/// <summary>Adverts in a running battle.</summary>
public sealed class VideoTests : IDisposable
{
    readonly BattleWorld world = new(adverts: "house");
    int paid;

    public void Dispose() => world.Dispose();

    static RewardVideoManager Videos => RewardVideoManager.Instance;

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void The_battle_stands_still_behind_a_video_which_pays_once_and_not_when_closed_early(bool isWatched)
    {
        SDKManager.ShowRewardVideo(_ => paid++, ERewardVideoType.UnlockDoor);
        SDKManager.ShowRewardVideo(_ => paid++, ERewardVideoType.UnlockDoor);
        WaitFor(UIManager.Instance.IsPanelOpen<UIHouseAd>);
        float time = BattleWorld.Battle.data.totalTime;
        // He may have asked for it with this key, and be impatient.
        Device.KeyDown(Key.Enter);
        world.Host.Run(3);
        Assert.Equal((time, true, 0), (BattleWorld.Battle.data.totalTime, BattleWorld.Battle.IsPause, paid));
        if (!isWatched) HudWorld.Tap<UIHouseAd>("btnClose");
        WaitFor(() => !UIManager.Instance.IsPanelOpen<UIHouseAd>());
        Assert.False(BattleWorld.Battle.IsPause);
        WaitFor(isWatched ? () => paid > 0 : UIManager.Instance.IsPanelOpen<UITip>);
        world.Host.Run(1);
        int expected = isWatched ? 1 : 0;
        Assert.Equal((expected, expected, expected, false), (paid, Videos.TodayRvCount, Videos.TodayRvDoorCount, UIManager.Instance.IsPanelOpen<UIWaiting>()));
        Assert.Empty(world.Errors);
    }

    /// <summary>Most people look at something else meanwhile.</summary>
    [Fact]
    public void Nobody_fights_on_while_he_is_away_when_his_video_ends()
    {
        world.Host.RunUntil(UIManager.Instance.IsPanelOpen<UIBattlePanel>, 10);
        GuideMgr.Instance.ClearCurGuide();
        SDKManager.ShowRewardVideo(_ => paid++, ERewardVideoType.UnlockDoor);
        WaitFor(UIManager.Instance.IsPanelOpen<UIHouseAd>);
        world.Host.Focus(false);
        WaitFor(() => paid == 1);
        world.Host.Run(1);
        Assert.True(UIManager.Instance.IsPanelOpen<UIBattlePausePanel>() && BattleWorld.Battle.IsPause);
        world.Host.Focus(true);
        UIManager.Instance.ClosePanel<UIBattlePausePanel>();
        GoesOn();
    }

    /// <summary>Who presses the window's cross may only want to be rid of it.</summary>
    [Fact]
    public void No_video_hides_what_leaving_the_battle_would_cost()
    {
        world.Host.RunUntil(UIManager.Instance.IsPanelOpen<UIBattlePanel>, 10);
        GuideMgr.Instance.ClearCurGuide();
        SDKManager.ShowRewardVideo(_ => paid++, ERewardVideoType.UnlockDoor);
        WaitFor(UIManager.Instance.IsPanelOpen<UIHouseAd>);
        world.Host.AskToClose();
        world.Host.Run(1);
        Assert.Equal((true, false, 0), (UIManager.Instance.IsPanelOpen<UIBattleCloseMessage>(), UIManager.Instance.IsPanelOpen<UIHouseAd>(), paid));
    }

    [Fact]
    public void A_video_that_comes_upon_another_advert_fails_and_the_next_one_plays()
    {
        QueltoPlimsa.ShowInterstitial(static _ => { }, false, "");
        WaitFor(UIManager.Instance.IsPanelOpen<UIHouseAd>);
        SDKManager.ShowRewardVideo(_ => paid++, ERewardVideoType.UnlockDoor);
        WaitFor(UIManager.Instance.IsPanelOpen<UITip>);
        WaitFor(() => !UIManager.Instance.IsPanelOpen<UIHouseAd>());
        Assert.Equal(0, paid);
        SDKManager.ShowRewardVideo(_ => paid++, ERewardVideoType.UnlockDoor);
        WaitFor(() => paid == 1);
        world.Host.Run(1); // the next adverts are loading, and the test runner waits for that
        Assert.False(BattleWorld.Battle.IsPause);
        Assert.Empty(world.Errors);
    }

    [Fact]
    public void An_advert_breaks_in_only_where_all_rules_allow_it()
    {
        const InterstitialType Type = InterstitialType.FirstSurvivor;
        ABConfig.interstitial = new() { Chapter = 1, DaySinceInstall = 0 };
        ABConfig.battleInterstitial = new() { InBattleCooldown = 10, FirstSurvivor = true };
        BattleData battle = BattleWorld.Battle.data;
        battle.totalTime = 10.5f;
        Assert.False(SDKManager.CheckSkipInterstitial(Type));
        Assert.True(SDKManager.CheckSkipInterstitial(InterstitialType.FirstOpenCoinDoor));
        Skips(() => Videos.AnyIAP = true, () => Videos.AnyIAP = false);
        Skips(() => battle.totalTime = 10, () => battle.totalTime = 11);
        Skips(() => Videos.BattleInterstitialDic[Type] = 1, Videos.BattleInterstitialDic.Clear);
        Skips(() => ABConfig.interstitial.Chapter = 2, () => ABConfig.interstitial.Chapter = 1);
        Skips(() => ABConfig.interstitial.DaySinceInstall = 1, () => ABConfig.interstitial.DaySinceInstall = 0);
        Skips(() => battle.BattleType = EBattleType.PVP, () => battle.BattleType = EBattleType.PVE);

        // The first of a day is announced; the notice counts as seen however it closes.
        List<InterstitialCallBackStatus> told = [];
        SDKManager.TriggerInterstitial(Type, told.Add);
        world.Host.Run(0.5);
        Assert.Empty(told);
        UIManager.Instance.ClosePanel<UIAdBreak>();
        SDKManager.TriggerInterstitial(Type, told.Add);
        Assert.Equal([InterstitialCallBackStatus.Show], told);
        WaitFor(UIManager.Instance.IsPanelOpen<UIHouseAd>);
        WaitFor(() => Videos.ViewInterstitialCount == 1);
        Assert.Equal(1, Videos.BattleInterstitialDic[Type]);
        // The test runner waits for everything that was begun here and needs frames to come to its end.
        WaitFor(() => !UIManager.Instance.IsPanelOpen<UIHouseAd>());
        world.Host.Run(1);

        void Skips(Action change, Action undo)
        {
            change();
            Assert.True(SDKManager.CheckSkipInterstitial(Type));
            undo();
            Assert.False(SDKManager.CheckSkipInterstitial(Type));
        }
    }

    /// <summary>The day's first advert comes after a picked card, with a notice before it.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_battle_goes_on_after_a_card_a_notice_and_an_advert(bool isShown)
    {
        ABConfig.interstitial = new() { Chapter = 1, DaySinceInstall = 0 };
        ABConfig.battleInterstitial = new() { InBattleCooldown = 0, FirstBattleLearn = true };
        world.Host.RunUntil(UIManager.Instance.IsPanelOpen<UIBattlePanel>, 10);
        UIManager.Instance.OpenPanelSync<UIBattleLearnPanel>(new UIBattleLearnPanel.Data(true, (int)EBattleMoneyId.SkillLearn, false));
        world.Host.Run(3);
        Device.KeyDown(Key.Digit1);
        world.Host.Run(1);
        if (isShown) HudWorld.Tap<UIAdBreak>("btnShow");
        else UIManager.Instance.ClosePanel<UIAdBreak>();
        if (isShown) WaitFor(UIManager.Instance.IsPanelOpen<UIHouseAd>);
        WaitFor(static () => !UIManager.Instance.IsPanelOpen<UIHouseAd>());
        GoesOn();
    }

    /// <summary>The window about used up videos pays for the door, and goes. The one that opens from a notice is closed by the player.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_battle_goes_on_for_who_buys_the_card_against_adverts_in_it(bool isDoor)
    {
        UIManager screens = UIManager.Instance;
        if (isDoor)
        {
            UIBattleUnlockDoorMessage.Open(new() { title = "", content = "", btnNameList = ["btn_no"], btnDesList = [""] });
            screens.OpenPanelSync<UIRvLimit10001>((Action<bool>)(static _ => UIManager.Instance.ClosePanel<UIBattleUnlockDoorMessage>()));
        }
        else
        {
            screens.OpenPanelSync<UIAdBreak>(new UIAdBreak.OpenData(static _ => { }, InterstitialType.FirstSurvivor));
            screens.OpenPanelSync<UINoAdCardPanel>();
        }
        world.Host.Run(0.5);
        Assert.True(BattleWorld.Battle.IsPause);
        Assert.True(SDKManager.OnPurchaseComplete(new() { ProductId = "com.kestrune.noads", TransactionID = "1", ProductType = PurchaseProductType.NonConsumable }));
        world.Host.Run(0.5);
        Assert.Equal((false, !isDoor), (screens.IsPanelOpen<UIAdBreak>() || screens.IsPanelOpen<UIBattleUnlockDoorMessage>(), BattleWorld.Battle.IsPause));
        screens.ClosePanel<UINoAdCardPanel>();
        GoesOn();
    }

    [Fact]
    public void A_battle_is_reported_once_and_only_to_a_log_that_the_player_allows()
    {
        SDKManager.Track("exit");
        Assert.Empty(AnalyticsLog.Lines);
        PrivacyManager.HasAnalyticsConsent = true;
        SDKManager.Track("win");
        string line = Assert.Single(AnalyticsLog.Lines);
        Assert.StartsWith("game_finished ", line);
        JsonObject report = JsonNode.Parse(line["game_finished ".Length..])!.AsObject();
        Assert.Equal(
            ["macro_level", "attempt_count", "max_level", "mode", "game_mode", "nb_upgrades", "resultType", "wave", "is_click_extraction_point", "total_loot_rv",
            "total_loot_free", "user_loot_rv", "user_loot_free", "total_loot_times", "user_loot_times", "unlock_upgrade_weapon", "gold_card", "is_last_wave",
            "unit_skin_name", "weapon_skin_name", "dif_mult", "map_id", "user_lv", "level", "status", "score", "game_duration"],
            report.Select(entry => entry.Key));
        Assert.Equal("True PvE 0_0", $"{report["status"]!.GetValue<bool>()} {report["game_mode"]} {report["gold_card"]}");
        Assert.Contains("Default Skin", report["weapon_skin_name"]!.ToString());
        Assert.Empty(world.Errors);
    }

    [Fact]
    public void A_slow_loading_screen_is_no_late_picture_of_the_battle()
    {
        using GameRun game = new(null, "--chapter", "2");
        (PerformanceMetricsAnalyticsInfo? frames, GameFinishedParameters? battle) = (null, null);
        AnalyticsManager.OnTrackPerformanceMetricsEvent += counted => frames = counted;
        AnalyticsManager.OnGameFinishedEvent += finished => battle = finished;
        game.Host.WaitFor(UIManager.Instance.IsPanelOpen<UIBattlePanel>, GameRun.LoadingFrame);
        game.Host.Run(10);
        SDKManager.Track("exit");
        Assert.Equal(new(0, 0), frames);
        Assert.InRange(battle!.gameDuration, 9_900, 10_100);
    }

    void GoesOn()
    {
        float time = BattleWorld.Battle.data.totalTime;
        world.Host.Run(1);
        Assert.True(BattleWorld.Battle.data.totalTime > time);
        Assert.Empty(world.Errors);
    }

    /// <summary>The ad network has a thread of its own.</summary>
    void WaitFor(Func<bool> condition, [CallerArgumentExpression(nameof(condition))] string what = "") => world.Host.WaitFor(condition, what: what);
}
