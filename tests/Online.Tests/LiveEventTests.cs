using Backend.Tests.SignIn;
using Engine.Drawing;
using Engine.UI;
using GamePlay.Panel;
using Microsoft.Extensions.Time.Testing;
using Online.Tests.Schedules;
using Quelto.Norvek.BattlePass;
using Quelto.Norvek.DailyRewards;
using Quelto.Norvek.LavaQuest;
using Quelto.Norvek.StreakTournament;
using Quelto.Plimsa.Core;
using Quelto.Plimsa.Core.Platform;
using Quelto.Plimsa.Debugger;

namespace Online.Tests;

public sealed class LiveEventTests
{
    static readonly string[] Modules = ["FeatureInstance", "DailyRewards", "Gifts", "BattlePass", "LavaQuest", "StreakTournament"];

    [Fact]
    public void A_player_who_signs_in_finds_the_quest_and_a_race_in_which_everybody_has_a_face()
    {
        using Home home = new();
        using GameRun game = OnlineGame.Start(home);
        _ = new LivePage(game);
        Dictionary<string, Sprite> faces = BotPortraitAssigner.Assign(StreakTournamentModule.Api.CurrentData!.Race!.Leaderboard, StreakTournamentModule.Settings.BotPortraits);
        Assert.InRange(faces.Count, 19, 20);
        Assert.InRange(faces.Values.Distinct().Count(), 2, 19);
        game.WaitFor(static () => DailyRewardsModule.Api.IsPeriodicSyncActive);
        Assert.Empty(OnlineGame.Errors(game));
    }

    [Fact]
    public void A_start_writes_no_warning_of_any_live_event()
    {
        using Home home = new();
        using GameRun game = OnlineGame.Start(home);
        _ = new LivePage(game);
        // The records that this start has changed go into their files.
        game.Host.Run(3);
        Assert.DoesNotContain(game.Host.Lines, static line => line.Level != LogLevel.Info && Array.Exists(Modules, line.Text.StartsWith));
    }

    /// <summary>The server doesn't answer at once when he asks for it.</summary>
    [Fact]
    public void Who_never_closes_the_game_comes_into_the_next_season()
    {
        FakeTimeProvider clock = new(DateTimeOffset.UtcNow);
        using Home home = new(clock: clock);
        GameRun.MakePlayer(home.GameFolder, 2);
        using GameRun game = OnlineGame.Start(home);
        _ = new LivePage(game);
        string last = Season();
        clock.Advance(TimeSpan.FromDays(28));
        ((TrustedTimeService)QueltoPlimsaServices.Get<ITrustedTimeService>()).Sync(clock.GetUtcNow().ToUnixTimeSeconds());
        home.Faults.Fail("FeatureInstanceList", 2);
        game.Host.WaitFor(() => Season() != last, 1);

        static string Season() => BattlePassModule.Api.Containers["pass"].BackendInstanceId;
    }

    /// <summary>The game stays open, and nobody signs in again.</summary>
    [Theory]
    [InlineData("FeatureInstanceList", 8)]
    [InlineData("BattlePassSync", 1)]
    [InlineData("LavaQuestSync", 1)]
    [InlineData("StreakTournamentSync", 1)]
    [InlineData("DailyRewardSync", 1)]
    public void An_event_that_had_no_answer_at_the_sign_in_comes_soon(string call, int failures)
    {
        using Home home = new();
        home.Faults.Fail(call, failures);
        using GameRun game = OnlineGame.Start(home);
        game.WaitForCloud();
        game.Host.Run(3);
        Assert.False(AreAllThere());
        double start = App.Uptime;
        game.Host.WaitFor(AreAllThere, 1);
        // The next visit is in five minutes. Each answer takes some more of them on a busy machine, where frames go on meanwhile.
        Assert.InRange(App.Uptime - start, 0, 1800);

        static bool AreAllThere() =>
            DailyRewardsModule.Api.IsInitialized && BattlePassModule.Api.IsInitialized && LavaQuestModule.Api.IsInitialized && StreakTournamentModule.Api.IsInitialized;
    }

    /// <summary>He knows both from his last visit, and comes back when they are over.</summary>
    [Theory]
    [InlineData("LavaQuestSync", "Lava quest", "Run", "Active")]
    [InlineData("StreakTournamentSync", "Streak tournament", "Race", "Running")]
    public void An_old_event_ends_soon_though_it_had_no_answer_at_the_sign_in(string call, string page, string row, string going)
    {
        FakeTimeProvider clock = new(DateTimeOffset.UtcNow);
        using Home home = new(clock: clock);
        GameRun.MakePlayer(home.GameFolder, 2);
        using (GameRun game = OnlineGame.Start(home))
        {
            new LivePage(game).Press("Lava quest", "Start");
            game.Close();
        }
        clock.Advance(TimeSpan.FromDays(4));
        home.Faults.Fail(call, 1);
        using GameRun next = OnlineGame.Start(home);
        LivePage live = new(next);
        Assert.Contains(going, live.Read(page, row));
        next.Host.WaitFor(() => !live.Read(page, row).Contains(going), 1);
    }

    [Fact]
    public void A_paid_track_whose_opening_had_no_answer_is_open_soon()
    {
        using Home home = new();
        using GameRun game = OnlineGame.Start(home);
        LivePage page = new(game);
        home.Faults.LoseAnswer("BattlePassUnlockTrack");
        Assert.Equal("False", page.Press("Battle pass", "Buy the paid track"));
        game.Host.WaitFor(() => !page.Read("Battle pass", "Tracks").Contains("locked"), 1);
    }

    [Fact]
    public void A_race_that_is_over_says_for_how_long()
    {
        FakeTimeProvider clock = new(DateTimeOffset.UtcNow);
        using Home home = new(clock: clock);
        using GameRun game = OnlineGame.Start(home);
        LivePage page = new(game);
        Assert.StartsWith("ends in ", page.Read("Streak tournament", "Cycle"));
        clock.Advance(TimeSpan.FromSeconds(5 * 3600 + 30 - StreakTournamentModule.Api.CurrentData!.CurrentCycleInfo!.Timing!.EndDeltaSeconds));
        page.Press("Streak tournament", "Sync");
        Assert.Equal("over for 0.05:00 (at the last synchronisation)", page.Read("Streak tournament", "Cycle"));
    }

    /// <summary>What he opens the page for may be the very thing that fails.</summary>
    [Fact]
    public void A_developers_page_shows_all_its_rows_while_an_event_has_no_data()
    {
        using Home home = new();
        home.Faults.Fail("LavaQuestSync", 1000);
        using GameRun game = OnlineGame.Start(home);
        game.WaitForCloud();
        game.WaitFor(static () => StreakTournamentModule.Api.IsInitialized);
        UISdkDebug pages = UIManager.Instance.OpenPanelSync<UISdkDebug>()!;
        pages.ShowPage(new(new LiveOpsDebugger()));
        game.Host.Run(1);
        Assert.Equal(("none", "Go"), (TextOf("Pause", "txtValue"), TextOf("Claim for the rank", "txtDes")));
        pages.ShowPage(new(new PageWithFault()));
        game.Host.Run(1);
        Assert.Equal(("not now", "fine"), (TextOf("fault", "txtValue"), TextOf("below", "txtValue")));
        Assert.Empty(OnlineGame.Errors(game));

        string TextOf(string row, string part) => pages.PanelObj!.FindBelow(row)!.FindBelow(part)!.Get<Text>()!.Content;
    }

    [Fact]
    public void A_developer_collects_on_his_page_and_gets_what_it_says()
    {
        using Home home = new();
        using GameRun game = OnlineGame.Start(home);
        LivePage page = new(game);
        (int gold, int gems) = (Gold, Gems);
        Assert.Equal("1 given", page.Press("Gifts", "Claim all"));
        Assert.Equal("100 × 2", page.Press("Daily rewards", "Claim the next"));
        Assert.Equal("nothing to claim", page.Press("Daily rewards", "Claim the next"));
        Assert.Equal((gold + 400, gems + 50), (Gold, Gems));
        page.Press("Battle pass", "+ 40 tokens", 2);
        Assert.Equal("free 1: 120 × 2", page.Press("Battle pass", "Claim the next"));
        page.Press("Battle pass", "Claim the next");
        // The tokens for it would be missing to whoever buys the paid track later.
        Assert.Equal("battlepass_premium 1 comes first", page.Press("Battle pass", "Claim the infinite one"));
        page.Press("Battle pass", "Buy the paid track");
        Assert.Equal("battlepass_premium 1: 3 × 1001", page.Press("Battle pass", "Claim the next"));
        Assert.Equal("Ok", page.Press("Lava quest", "Start"));
        Assert.Equal("Ok", page.Press("Lava quest", "Win a level"));
        Assert.Empty(OnlineGame.Errors(game));
    }

    /// <summary>He has collected on his first device a moment before.</summary>
    [Fact]
    public void On_another_device_nothing_can_be_collected_again()
    {
        using Home home = new();
        GameRun.MakePlayer(home.GameFolder, 2);
        (int, int) purse;
        using (GameRun game = OnlineGame.Start(home))
        {
            LivePage page = new(game);
            page.Press("Battle pass", "+ 40 tokens");
            page.Press("Battle pass", "Claim the next");
            page.Press("Streak tournament", "Win a battle", 3);
            page.Press("Streak tournament", "Claim the next milestone");
            purse = (Gold, Gems);
            game.Close();
        }
        using (GameRun game = OnlineGame.Start(home, OnlineGame.AddDevice(home)))
        {
            LivePage page = new(game);
            Assert.Equal("nothing to claim", page.Press("Battle pass", "Claim the next"));
            Assert.Equal("NotReachable", page.Press("Streak tournament", "Claim the next milestone"));
            Assert.Equal(purse, (Gold, Gems));
        }
    }

    /// <summary>The line takes everything and delivers nothing.</summary>
    [Fact]
    public void What_a_player_does_right_before_he_closes_the_game_is_there_when_he_comes_back()
    {
        using Home home = new();
        GameRun.MakePlayer(home.GameFolder, 2);
        using (Line line = new(home.Address))
        using (GameRun game = OnlineGame.Start(line.Address, home.GameFolder))
        {
            LivePage page = new(game);
            page.Press("Lava quest", "Start");
            line.IsSilent = true;
            for (int level = 0; level < 7; level++) page.Tap("Lava quest", "Win a level");
            page.Tap("Lava quest", "Claim");
            for (int battle = 0; battle < 3; battle++) page.Tap("Streak tournament", "Win a battle");
            game.Close();
        }
        using (GameRun game = OnlineGame.Start(home))
        {
            LivePage page = new(game);
            Assert.Equal("Already", page.Press("Lava quest", "Claim"));
            Assert.Equal("200 × 2", page.Press("Streak tournament", "Claim the next milestone"));
        }
    }

    static int Gold => MoneyManager.Instance.GetMoneyNum(MoneyType.Gold);
    static int Gems => MoneyManager.Instance.GetMoneyNum(MoneyType.Gem);

    sealed class PageWithFault : CustomDebugger
    {
        public override string GetTitle() => "Fault";
        public override int GetOrderIndex() => 9;

        public override void SetupScreen(Quelto.Plimsa.Debugger.Screen screen)
        {
            screen.Label("fault", static () => throw new InvalidOperationException("not now"));
            screen.Label("below", static () => "fine");
        }
    }
}
