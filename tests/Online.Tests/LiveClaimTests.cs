using Backend.Tests.SignIn;
using GamePlay.Panel;
using Microsoft.Extensions.Time.Testing;
using Online.Tests.Schedules;

namespace Online.Tests;

/// <summary>Whatever happens to the line or the game while a player collects: he gets each thing once.</summary>
public sealed class LiveClaimTests : IDisposable
{
    static readonly (string Section, string Button)[] Prizes =
    [
        ("Gifts", "Claim all"), ("Daily rewards", "Claim the next"), ("Battle pass", "Claim the next"), ("Lava quest", "Claim"),
        ("Streak tournament", "Claim the next milestone"),
    ];
    static readonly (string Section, string Button)[] Rank = [("Streak tournament", "Claim for the rank")];

    readonly Home home = new();

    public enum Trouble { None, LostAnswers, NoServer, SilentLine }

    public void Dispose() => home.Dispose();

    static void Visit(Home home, string device, Action<LivePage> visit)
    {
        using GameRun game = OnlineGame.Start(home, device);
        visit(new(game));
        game.Close();
    }

    /// <summary>The game is killed so many frames after each tap, and started again with a good line; or it goes on.</summary>
    [Theory]
    [InlineData(Trouble.None, 0)]
    [InlineData(Trouble.None, 60)]
    [InlineData(Trouble.LostAnswers, 0)]
    [InlineData(Trouble.LostAnswers, 60)]
    [InlineData(Trouble.LostAnswers, 60, false)]
    [InlineData(Trouble.NoServer, 60)]
    [InlineData(Trouble.NoServer, 60, false)]
    [InlineData(Trouble.SilentLine, 0)]
    [InlineData(Trouble.SilentLine, 60)]
    [InlineData(Trouble.SilentLine, 60, false)]
    public void Everything_comes_once(Trouble trouble, int frames, bool isKilled = true) => Collect(Prizes, trouble, frames, isKilled, 720, 130, static page =>
    {
        page.Press("Battle pass", "+ 40 tokens");
        page.Press("Lava quest", "Start");
        page.Press("Lava quest", "Win a level", 7);
        page.Press("Streak tournament", "Win a battle", 3);
    });

    /// <summary>The winner's 100 gems.</summary>
    [Theory]
    [InlineData(Trouble.None, 0)]
    [InlineData(Trouble.None, 60)]
    [InlineData(Trouble.LostAnswers, 60)]
    [InlineData(Trouble.LostAnswers, 60, false)]
    [InlineData(Trouble.SilentLine, 60)]
    public void So_does_the_reward_for_the_rank(Trouble trouble, int frames, bool isKilled = true) => Collect(Rank, trouble, frames, isKilled, 0, 100, static page =>
    {
        page.Press("Streak tournament", "Win a battle", 60);
        Assert.Equal("Finished", page.Press("Streak tournament", "Finish the race"));
    });

    [Fact]
    public void What_has_no_answer_yet_comes_on_whichever_device_he_plays_next()
    {
        GameRun.MakePlayer(home.GameFolder, 2);
        (int Gold, int Gems) expected;
        using (GameRun game = OnlineGame.Start(home))
        {
            LivePage page = new(game);
            expected = (LivePage.Purse.Gold + 300, LivePage.Purse.Gems + 50);
            home.Faults.LoseAnswer("ClaimGifts");
            Assert.Equal("0 given, 1 without an answer yet", page.Press("Gifts", "Claim all"));
            game.Close();
        }
        foreach (string device in (string[])[OnlineGame.AddDevice(home), home.GameFolder])
        {
            using GameRun game = OnlineGame.Start(home, device);
            _ = new LivePage(game);
            game.WaitFor(static () => MoneyManager.Instance.OpenClaims.Count == 0);
            Assert.Equal(expected, LivePage.Purse);
            game.Close();
        }
    }

    /// <summary>It is the last day of the week. With the next one the server forgets which steps were taken, and the first one is there anew.</summary>
    [Theory]
    [InlineData(0, 100, 0)]
    [InlineData(3, 200, 0)]
    [InlineData(6, 0, 50)]
    public void A_daily_reward_without_an_answer_is_there_the_next_day(int claimedBefore, int gold, int gems)
    {
        FakeTimeProvider clock = new(DateTimeOffset.UtcNow);
        using Home home = new(clock: clock);
        GameRun.MakePlayer(home.GameFolder, 2);
        (int Gold, int Gems) before;
        string killed;
        using (GameRun game = OnlineGame.Start(home))
        {
            LivePage page = new(game);
            page.Press("Daily rewards", "Next day", 6);
            page.Press("Daily rewards", "Claim the next", claimedBefore);
            before = LivePage.Purse;
            home.Faults.LoseAnswer("DailyRewardClaim");
            page.Press("Daily rewards", "Claim the next");
            Assert.Equal(before, LivePage.Purse);
            killed = LivePage.Kill(home.GameFolder);
        }
        clock.Advance(TimeSpan.FromDays(1));
        using (GameRun game = OnlineGame.Start(home, killed))
        {
            LivePage page = new(game);
            game.WaitFor(static () => MoneyManager.Instance.OpenClaims.Count == 0);
            Assert.Equal((before.Gold + gold, before.Gems + gems), LivePage.Purse);
            Assert.Equal("100 × 2", page.Press("Daily rewards", "Claim the next"));
            Assert.Equal((before.Gold + gold + 100, before.Gems + gems), LivePage.Purse);
        }
    }

    [Fact]
    public void Who_begins_anew_after_a_missed_day_is_paid_again()
    {
        FakeTimeProvider clock = new(DateTimeOffset.UtcNow);
        using Home home = new(clock: clock);
        GameRun.MakePlayer(home.GameFolder, 2);
        int gold = 0;
        Visit(home, home.GameFolder, page =>
        {
            gold = LivePage.Purse.Gold;
            Assert.Equal("100 × 2", page.Press("Daily rewards", "Claim the next"));
            page.Press("Daily rewards", "Next day");
        });
        clock.Advance(TimeSpan.FromDays(3));
        Visit(home, home.GameFolder, page =>
        {
            page.Press("Daily rewards", "Forfeit");
            Assert.Equal("100 × 2", page.Press("Daily rewards", "Claim the next"));
            Assert.Equal(gold + 200, LivePage.Purse.Gold);
            // He had left it when he missed the day, and earns it again.
            for (int round = 0; round < 2; round++)
            {
                Assert.Equal("5 × 5", page.Press("Daily rewards", "Claim the next"));
                Assert.Equal("nothing to claim", page.Press("Daily rewards", "Claim the next"));
                page.Press("Daily rewards", "Next day");
            }
        });
    }

    [Fact]
    public void Whoever_takes_the_last_reward_of_a_week_a_day_late_finds_it_again_in_the_next_one()
    {
        GameRun.MakePlayer(home.GameFolder, 2);
        Visit(home, home.GameFolder, static page =>
        {
            page.Press("Daily rewards", "Next day", 6);
            page.Press("Daily rewards", "Claim the next", 6);
            page.Press("Daily rewards", "Next day");
            Assert.Equal("100 × 2", page.Press("Daily rewards", "Claim the next"));
            string last = page.Press("Daily rewards", "Claim the next");
            Assert.StartsWith("50 × 6", last);
            page.Press("Daily rewards", "Next day", 6);
            page.Press("Daily rewards", "Claim the next", 5);
            int gems = LivePage.Purse.Gems;
            Assert.Equal(last, page.Press("Daily rewards", "Claim the next"));
            Assert.True(LivePage.Purse.Gems >= gems + 50, "It says so, and pays nothing.");
        });
    }

    [Fact]
    public void A_daily_reward_that_two_devices_claim_is_paid_once()
    {
        FakeTimeProvider clock = new(DateTimeOffset.UtcNow);
        using Home home = new(clock: clock);
        GameRun.MakePlayer(home.GameFolder, 2);
        int gold = 0;
        Visit(home, home.GameFolder, page =>
        {
            gold = LivePage.Purse.Gold;
            // Else the other device would begin a new game.
            page.Rest(700);
            home.StopServer();
            page.Press("Daily rewards", "Claim the next");
        });
        home.StartServer();
        clock.Advance(TimeSpan.FromDays(1));
        string other = OnlineGame.AddDevice(home);
        Visit(home, other, page =>
        {
            Assert.Equal("100 × 2", page.Press("Daily rewards", "Claim the next"));
            page.Rest(900);
        });
        foreach (string device in (string[])[home.GameFolder, other])
        {
            Visit(home, device, page =>
            {
                page.Rest(900);
                Assert.Equal(gold + 100, LivePage.Purse.Gold);
            });
        }
    }

    [Fact]
    public void A_new_account_has_daily_rewards_of_its_own()
    {
        GameRun.MakePlayer(home.GameFolder, 2);
        foreach (int gold in (int[])[100, 200])
        {
            using GameRun game = OnlineGame.Start(home);
            if (gold > 100)
            {
                game.WaitFor<UIMessageBox>();
                game.Answer("btn_yes");
            }
            new LivePage(game).Press("Daily rewards", "Claim the next");
            Assert.Equal(gold, LivePage.Purse.Gold);
            game.Close();
            home.LoseServer();
        }
    }

    /// <summary>The next day the server has forgotten his run, for he was on another device first, and may have begun the next one there.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_quest_that_was_won_without_a_network_brings_its_prize_once(bool beginsNext)
    {
        FakeTimeProvider clock = new(DateTimeOffset.UtcNow);
        using Home home = new(clock: clock);
        GameRun.MakePlayer(home.GameFolder, 2);
        int gems = 0;
        Visit(home, home.GameFolder, page =>
        {
            page.Press("Lava quest", "Start");
            // Else the other device would begin a new game.
            page.Rest(700);
            home.StopServer();
            page.Press("Lava quest", "Win a level", 7);
            gems = LivePage.Purse.Gems;
        });
        home.StartServer();
        clock.Advance(TimeSpan.FromDays(1));
        string other = OnlineGame.AddDevice(home);
        Visit(home, other, page =>
        {
            if (beginsNext) Assert.Equal("Ok", page.Press("Lava quest", "Start"));
        });
        Visit(home, home.GameFolder, page =>
        {
            page.Press("Lava quest", "Sync");
            Assert.StartsWith("80 × 6", page.Press("Lava quest", "Claim"));
            Assert.NotEqual("80 × 6", page.Press("Lava quest", "Claim")[..6]);
            Assert.Equal(gems + 80, LivePage.Purse.Gems);
            page.Press("Lava quest", "Sync");
            Assert.Equal(beginsNext ? "RunInProgress" : "Ok", page.Press("Lava quest", "Start"));
            page.Rest(900);
        });
        Visit(home, other, page =>
        {
            page.Rest(900);
            Assert.Equal("NoWonRun", page.Press("Lava quest", "Claim"));
            Assert.Equal(gems + 80, LivePage.Purse.Gems);
        });
    }

    [Fact]
    public void On_a_full_disk_the_server_keeps_it()
    {
        GameRun.MakePlayer(home.GameFolder, 2);
        int gold;
        using (GameRun game = OnlineGame.Start(home))
        {
            LivePage page = new(game);
            gold = LivePage.Purse.Gold;
            string blocked = Path.Combine(LocalSaveService.GetUserDir(GameSaveManager.CurrentUserId), "changes.set.tmp");
            LocalSaveService.Finish();
            Directory.CreateDirectory(blocked);
            Assert.Equal("0 given", page.Press("Gifts", "Claim all"));
            Directory.Delete(blocked);
        }
        using GameRun next = OnlineGame.Start(home, LivePage.Kill(home.GameFolder));
        Assert.Equal("1 given", new LivePage(next).Press("Gifts", "Claim all"));
        Assert.Equal(gold + 300, LivePage.Purse.Gold);
    }

    /// <summary>
    /// One device plays on without a network. The other one claims and buys, but its game makes way: what the server has let go, and what was paid,
    /// would be nobody's. The game that goes on may be killed as soon as it has met the other one.
    /// </summary>
    [Trait("Long", "")]
    [Theory]
    [InlineData(false, false)]
    [InlineData(false, true)]
    [InlineData(true, false)]
    [InlineData(true, true)]
    public void What_was_claimed_or_paid_in_a_game_that_makes_way_comes_to_the_one_that_goes_on(bool isAnswerLost, bool isKilled)
    {
        GameRun.MakePlayer(home.GameFolder, 2);
        (int Gold, int Gems) expected = default;
        Visit(home, home.GameFolder, static _ => { });
        string first = home.GameFolder, second = OnlineGame.AddDevice(home);
        home.StopServer();
        using (GameRun game = OnlineGame.Start(home))
        {
            game.WaitFor<UIMain>();
            for (int i = 0; i < 30; i++) MoneyManager.Instance.AddMoney(2, 1, ItemTransactionPlacement.battle_result);
            expected = (LivePage.Purse.Gold + 400, LivePage.Purse.Gems + 50);
            game.Close();
        }
        home.StartServer();
        Visit(home, second, page =>
        {
            int gems = LivePage.Purse.Gems;
            page.Buy("com.kestrune.gem1");
            Assert.NotEqual(gems, LivePage.Purse.Gems);
            expected.Gems += LivePage.Purse.Gems - gems;
            if (isAnswerLost) home.Faults.LoseAnswer("ClaimGifts");
            if (isAnswerLost) home.Faults.LoseAnswer("DailyRewardClaim");
            Assert.Equal(isAnswerLost ? "0 given, 1 without an answer yet" : "1 given", page.Press("Gifts", "Claim all"));
            page.Press("Daily rewards", "Claim the next");
            page.Rest(60);
        });
        if (isKilled)
        {
            using GameRun game = OnlineGame.Start(home);
            game.WaitForCloud();
            Assert.NotEqual(expected, LivePage.Purse);
            first = LivePage.Kill(first);
        }
        foreach (string device in (string[])[first, second, first])
        {
            Visit(home, device, page =>
            {
                page.WaitFor(() => LivePage.Purse == expected);
                page.Rest(900);
                Assert.Equal(expected, LivePage.Purse);
            });
        }
    }

    /// <summary>His other device has an older program, which gets to know the newest product later.</summary>
    [Trait("Long", "")]
    [Fact]
    public void A_month_of_payments_comes_to_the_game_that_goes_on()
    {
        const string Newest = "com.kestrune.newest";
        int newest = 0, gems = 0;
        GameRun.MakePlayer(home.GameFolder, 2);
        Visit(home.GameFolder, false, static _ => { });
        string second = OnlineGame.AddDevice(home);
        Visit(second, true, _ =>
        {
            for (int day = 0; day < 30; day++) Pay("com.kestrune.gem1", day);
            Pay(Newest, 0);
            gems = LivePage.Purse.Gems;
        });
        home.StopServer();
        using (GameRun game = OnlineGame.Start(home))
        {
            game.WaitFor<UIMain>();
            MessageCenter.Broadcast(MessageConst.BattleGetReward, [1]);
            game.Close();
        }
        home.StartServer();
        newest = 0;
        Visit(home.GameFolder, false, game => game.WaitFor(() => (LivePage.Purse.Gems, newest) == (gems, 0)));
        for (int i = 0; i < 2; i++) Visit(home.GameFolder, true, game => game.WaitFor(() => (LivePage.Purse.Gems, newest) == (gems, 1)));

        static void Pay(string product, int day) => Assert.True(SDKManager.OnPurchaseComplete(new() { ProductId = product, TransactionID = product + day }));

        void Visit(string device, bool isNew, Action<GameRun> visit)
        {
            using GameRun game = OnlineGame.Start(home, device);
            if (isNew) SDKManager.AddPurchaseDelegate((product, _) => product != Newest || newest++ < 0);
            game.WaitForCloud();
            game.Host.Run(20);
            visit(game);
            game.Close();
        }
    }

    void Collect((string Section, string Button)[] claims, Trouble trouble, int frames, bool isKilled, int gold, int gems, Action<LivePage> prepare)
    {
        GameRun.MakePlayer(home.GameFolder, 2);
        string killed;
        (int Gold, int Gems) expected;
        using (Line line = new(home.Address))
        using (GameRun game = OnlineGame.Start(line.Address, home.GameFolder))
        {
            LivePage page = new(game);
            prepare(page);
            expected = (LivePage.Purse.Gold + gold, LivePage.Purse.Gems + gems);
            if (trouble == Trouble.NoServer) home.StopServer();
            if (trouble == Trouble.LostAnswers) LoseAnswers();
            line.IsSilent = trouble == Trouble.SilentLine;
            foreach ((string section, string button) in claims)
            {
                // Whoever gets no answer at once taps again.
                page.Tap(section, button);
                page.Tap(section, button);
                page.Rest(frames);
            }
            killed = LivePage.Kill(home.GameFolder);
            if (trouble == Trouble.NoServer) home.StartServer();
            line.IsSilent = false;
            line.IsCut = true;
            line.IsCut = false;
            if (!isKilled) CollectAgain(game, page);
        }
        if (!isKilled) return;
        using (GameRun game = OnlineGame.Start(home, killed)) CollectAgain(game, new(game));

        void CollectAgain(GameRun game, LivePage page)
        {
            // What is open comes by itself, sooner or later.
            game.WaitFor(static () => MoneyManager.Instance.OpenClaims.Count == 0);
            string[] answers = [.. claims.Concat(claims).Select(one => page.Press(one.Section, one.Button))];
            Assert.Equal(expected, LivePage.Purse);
            // After a second at most the events' own records know of it, too.
            if (frames == 60) Assert.DoesNotContain("The player has it already.", answers);
        }
    }

    void LoseAnswers()
    {
        string[] calls = ["ClaimGifts", "DailyRewardClaim", "BattlePassSync", "LavaQuestSync", "StreakTournamentSync", "StreakTournamentClaimLeaderboardReward"];
        foreach (string call in calls) home.Faults.LoseAnswer(call);
    }
}
