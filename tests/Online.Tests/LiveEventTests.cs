using Backend.Tests.SignIn;
using Engine.Drawing;
using GamePlay.Panel;
using Quelto.Norvek.BattlePass;
using Quelto.Norvek.DailyRewards;
using Quelto.Norvek.LavaQuest;
using Quelto.Norvek.StreakTournament;
using Quelto.Plimsa.Debugger;

namespace Online.Tests;

public sealed class LiveEventTests
{
    static readonly string[] Modules = ["FeatureInstance", "DailyRewards", "Gifts", "BattlePass", "LavaQuest", "StreakTournament"];

    [Fact]
    public void A_player_who_signs_in_finds_the_quest_and_a_race_in_which_everybody_has_a_face()
    {
        using Home home = new();
        using GameRun game = StartPlaying(home);
        Dictionary<string, Sprite> faces = BotPortraitAssigner.Assign(StreakTournamentModule.Api.CurrentData!.Race!.Leaderboard, StreakTournamentModule.Settings.BotPortraits);
        Assert.InRange(faces.Count, 19, 20);
        Assert.InRange(faces.Values.Distinct().Count(), 2, 19);
        Assert.Empty(OnlineGame.Errors(game));
    }

    [Fact]
    public void A_start_writes_no_warning_of_any_live_event()
    {
        using Home home = new();
        using GameRun game = OnlineGame.Start(home);
        WaitForEvents(game);
        // The records that this start has changed go into their files.
        game.Host.Run(3);
        Assert.DoesNotContain(game.Host.Lines, static line => line.Level != LogLevel.Info && Array.Exists(Modules, line.Text.StartsWith));
    }

    [Fact]
    public void A_developer_collects_on_his_page_and_gets_what_it_says()
    {
        using Home home = new();
        using GameRun game = StartPlaying(home);
        Quelto.Plimsa.Debugger.Screen page = OpenPage();
        (int gold, int gems) = (Gold, MoneyManager.Instance.GetMoneyNum(MoneyType.Gem));
        Press("Gifts", "Claim all", "1 given");
        Press("Daily rewards", "Claim the next", "100 × 2");
        Press("Daily rewards", "Claim the next", "nothing to claim");
        Assert.Equal((gold + 400, gems + 50), (Gold, MoneyManager.Instance.GetMoneyNum(MoneyType.Gem)));
        Press("Battle pass", "+ 40 tokens", "40");
        Press("Battle pass", "Claim the next", "free 1: 120 × 2");
        Press("Lava quest", "Start", "Ok");
        Press("Lava quest", "Win a level", "Ok");
        Press("Streak tournament", "Win a battle", "Ok");
        Press("Streak tournament", "Finish the race", "Finished");
        Press("Streak tournament", "Claim for the rank", "Ok, rank ");
        Assert.Empty(OnlineGame.Errors(game));

        void Press(string section, string button, string expected) => Assert.StartsWith(expected, LiveEventTests.Press(game, page, section, button));
    }

    [Fact]
    public void What_is_collected_without_a_network_comes_once_and_the_rest_waits_for_it()
    {
        using Home home = new();
        GameRun.MakePlayer(home.GameFolder, 2);
        int gold;
        using (GameRun game = StartPlaying(home))
        {
            Quelto.Plimsa.Debugger.Screen page = OpenPage();
            Press(game, page, "Battle pass", "+ 40 tokens");
            gold = Gold;
            home.StopServer();
            Press(game, page, "Gifts", "Claim all");
            Press(game, page, "Daily rewards", "Claim the next");
            Assert.Equal(gold, Gold);
            Assert.StartsWith("free 1: 120 × 2", Press(game, page, "Battle pass", "Claim the next"));
            Assert.Equal(gold + 120, Gold);
            game.Host.Pause(true);
        }
        home.StartServer();
        using (GameRun game = StartPlaying(home))
        {
            Quelto.Plimsa.Debugger.Screen page = OpenPage();
            Assert.Equal("nothing to claim", Press(game, page, "Battle pass", "Claim the next"));
            Assert.Equal("1 given", Press(game, page, "Gifts", "Claim all"));
            Assert.Equal("100 × 2", Press(game, page, "Daily rewards", "Claim the next"));
            Assert.Equal(gold + 520, Gold);
        }
    }

    static int Gold => MoneyManager.Instance.GetMoneyNum(MoneyType.Gold);

    static GameRun StartPlaying(Home home)
    {
        GameRun game = OnlineGame.Start(home);
        WaitForEvents(game);
        return game;
    }

    static void WaitForEvents(GameRun game)
    {
        game.WaitForCloud();
        Assert.True(game.WaitFor(static () => DailyRewardsModule.Api.IsInitialized && BattlePassModule.Api.IsInitialized
            && LavaQuestModule.Api.IsInitialized && StreakTournamentModule.Api.IsInitialized), OnlineGame.Errors(game));
    }

    static Quelto.Plimsa.Debugger.Screen OpenPage()
    {
        Quelto.Plimsa.Debugger.Screen page = new(new LiveOpsDebugger());
        page.Prepare();
        return page;
    }

    /// <summary>What the page says when it is done.</summary>
    static string Press(GameRun game, Quelto.Plimsa.Debugger.Screen page, string section, string button)
    {
        ValueRow last = page.Widgets.OfType<ValueRow>().First();
        page.Widgets.OfType<PressButton>().First(one => one.Section?.Label == section && one.Label == button).OnClick();
        Assert.True(game.WaitFor(() => !last.Value.EndsWith('…')));
        Assert.StartsWith(button + ": ", last.Value);
        return last.Value[(button.Length + 2)..];
    }
}
