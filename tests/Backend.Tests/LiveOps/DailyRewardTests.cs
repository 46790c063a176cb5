using Backend.Tests.SignIn;
using Grpc.Core;
using Quelto.Norvek.DailyRewards;

namespace Backend.Tests.LiveOps;

/// <summary>The daily rewards between game and server.</summary>
public sealed class DailyRewardTests : IDisposable
{
    const int Day = 86_400;

    readonly FakeTimeProvider clock = new(Home.Morning);
    readonly Home home;

    public DailyRewardTests() => home = new(clock: clock);

    public void Dispose() => home.Dispose();

    static IDailyRewardsService Service => DailyRewardsModule.Api;
    static IDailyRewardContainer Container => Service.GetContainer("daily");

    /// <summary>How each step of the week stands, as a letter.</summary>
    static string Week => string.Concat(Service.CurrentData!.Tracks.Single().Steps.Select(static goal => goal.Status.ToString()[0]));

    [Fact]
    public void A_player_collects_day_after_day_and_goes_on_after_the_week()
    {
        using LiveGame game = new LiveGame(home, clock).SignIn();
        Assert.Equal("UNNNNNN", Week);
        Assert.Equal(100, Service.CurrentData!.Tracks[0].Steps[0].Rewards["2"]);
        Assert.True(game.Await(Service.ClaimAsync("week", 1)).Success);
        Assert.False(game.Await(Service.ClaimAsync("week", 1)).Success);
        Assert.Equal("CNNNNNN", Week);

        List<string> events = [];
        Container.OnGoalBecameClaimable += (_, goal) => events.Add("reached " + goal.StepNum);
        Container.OnGoalClaimed += (_, goal) => events.Add("claimed " + goal.StepNum);
        Container.OnTrackCompleted += track => events.Add("completed " + track);
        for (int day = 2; day <= 7; day++)
        {
            game.Pass(Day);
            game.Await(Service.SyncAllAsync());
        }
        Assert.Equal((7, "CUUUUUU"), (Service.CurrentData!.Streak!.StreakLength, Week));
        DailyRewardClaimAllPendingRewardsResult all = game.Await(Service.ClaimAllPendingRewardsAsync(null));
        Assert.Equal((200, 5, 80, 3, 1), (all.Rewards["2"], all.Rewards["5"], all.Rewards["6"], all.Rewards["1001"], all.Rewards["2002"]));
        Assert.Equal(["reached 2", "reached 3", "reached 4", "reached 5", "reached 6", "reached 7",
            "claimed 2", "claimed 3", "claimed 4", "claimed 5", "claimed 6", "claimed 7", "completed week"], events);
        Assert.Empty(game.Await(Service.ClaimAllPendingRewardsAsync("daily")).Rewards);
        game.Pass(Day);
        game.Await(Service.SyncAllAsync());
        Assert.Equal((8, "UNNNNNN", 2), (Service.CurrentData!.Streak!.StreakLength, Week, Service.CurrentData.Tracks[0].ParticipationCount));
        Assert.Empty(game.Troubles);
    }

    [Fact]
    public void A_new_day_counts_while_the_game_stays_open()
    {
        using Player player = new(home, clock: clock);
        player.SignIn();
        Service.EnablePeriodicSync(300);
        clock.Advance(TimeSpan.FromDays(1));
        player.WaitFor(static () => Service.CurrentData!.Streak!.StreakLength == 2);
    }

    [Theory]
    [InlineData(true, 2, 3)]
    [InlineData(false, 1, 2)]
    public void A_missed_day_stops_the_streak_until_the_player_decides(bool goesOn, int expectedLength, int expectedTomorrow)
    {
        using LiveGame game = new LiveGame(home, clock).SignIn();
        game.Pass(Day);
        game.Await(Service.SyncAllAsync());
        List<DailyRewardStreakStatus> changes = [];
        Container.OnStreakStatusChanged += streak => changes.Add(streak.Status);
        Assert.False(game.Await(Service.ForfeitAsync(null)).Success);
        game.Pass(3 * Day);
        game.Await(Service.SyncAllAsync());
        Assert.Equal((DailyRewardStreakStatus.Stopped, "UUNNNNN"), (Service.CurrentData!.Streak!.Status, Week));
        Assert.True(goesOn ? game.Await(Service.ResurrectAsync(null)).Success : game.Await(Service.ForfeitAsync(null)).Success);
        Assert.Equal(expectedLength, Service.CurrentData!.Streak!.StreakLength);
        Assert.Equal([DailyRewardStreakStatus.Stopped, DailyRewardStreakStatus.Running], changes);
        game.Pass(Day);
        game.Await(Service.SyncAllAsync());
        Assert.Equal(expectedTomorrow, Service.CurrentData!.Streak!.StreakLength);
        Assert.True(Service.CurrentData.Tracks[0].Steps[0].Status == DailyRewardTrackGoalStatus.Unclaimed, "What was earned is gone.");
    }

    /// <summary>The server has granted it, but nobody heard: after the next start the player is told, once.</summary>
    [Fact]
    public void A_claim_whose_answer_is_lost_is_told_at_the_next_start()
    {
        using (LiveGame game = new LiveGame(home, clock).SignIn())
        {
            home.Faults.LoseAnswer("DailyRewardClaim");
            Assert.Equal(StatusCode.Unavailable, Assert.Throws<RpcException>(() => game.Await(Service.ClaimAsync("week", 1))).StatusCode);
            Assert.Equal("UNNNNNN", Week);
        }
        List<int> claimed = [];
        home.Faults.Fail("DailyRewardSync");
        using (LiveGame game = new LiveGame(home, clock).SignIn())
        {
            Assert.Equal("UNNNNNN", Week);
            Container.OnGoalClaimed += (_, goal) => claimed.Add(goal.StepNum);
            game.Await(Service.SyncAllAsync());
            game.Await(Service.SyncAllAsync());
            Assert.Equal([1], claimed);
            game.Settle();
        }
        using (LiveGame game = new LiveGame(home, clock).SignIn())
        {
            Container.OnGoalClaimed += (_, goal) => claimed.Add(goal.StepNum);
            game.Await(Service.SyncAllAsync());
            Assert.Equal([1], claimed);
        }
    }

    /// <summary>A synchronisation is answered before the player claims, and the answer arrives after that; or one fails while his claim is answered.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_late_answer_takes_no_reward_back(bool isClaimLate)
    {
        using LiveGame game = new LiveGame(home, clock).SignIn();
        int claimed = 0;
        Container.OnGoalClaimed += (_, _) => claimed++;
        using ManualResetEventSlim isAnswered = new(), arrives = new();
        home.Answering = call =>
        {
            if (!call.Contains(isClaimLate ? "/DailyRewardClaim:" : "/DailyRewardSync:", StringComparison.Ordinal)) return;
            isAnswered.Set();
            arrives.Wait();
        };
        Task late = isClaimLate ? Service.ClaimAsync("week", 1) : Service.SyncAllAsync();
        game.Host.WaitFor(() => isAnswered.IsSet, 0.001f);
        if (isClaimLate) home.Faults.Fail("DailyRewardSync", 2);
        game.Await(isClaimLate ? Service.SyncAllAsync() : Service.ClaimAsync("week", 1));
        arrives.Set();
        game.Await(late);
        Assert.Equal("CNNNNNN", Week);
        home.Faults.Clear();
        game.Await(Service.SyncAllAsync());
        Assert.Equal(1, claimed);
    }

    [Fact]
    public void Without_a_network_the_last_known_state_stays_and_claims_wait()
    {
        using LiveGame game = new LiveGame(home, clock).SignIn();
        home.StopServer();
        game.Await(Service.SyncAllAsync());
        Assert.Equal("UNNNNNN", Week);
        Assert.Throws<RpcException>(() => game.Await(Service.ClaimAsync("week", 1)));
        home.StartServer();
        game.WaitForServer();
        Assert.True(game.Await(Service.ClaimAsync("week", 1)).Success);
    }

    [Fact]
    public void Another_player_gets_nothing_of_the_one_before()
    {
        using (LiveGame game = new LiveGame(home, clock).SignIn())
        {
            game.Await(Service.ClaimAsync("week", 1));
            game.Pass(Day);
            home.Faults.LoseAnswer("DailyRewardClaim");
            game.Await(Service.SyncAllAsync());
            Assert.Throws<RpcException>(() => game.Await(Service.ClaimAsync("week", 2)));
            IDailyRewardContainer old = Container;
            game.SignInAsAnother();
            Assert.NotSame(old, Container);
            Assert.Equal("UNNNNNN", Week);
            Assert.True(game.Await(Service.ClaimAsync("week", 1)).Success);
            game.Settle();
        }
        using (LiveGame game = new LiveGame(home, clock))
        {
            home.Faults.Fail("DailyRewardSync");
            game.SignIn();
            Assert.Equal("CNNNNNN", Week);
        }
    }

    [Fact]
    public void An_event_that_is_over_leaves_nothing_behind()
    {
        using (LiveGame game = new LiveGame(home, clock).SignIn()) Assert.True(Service.IsInitialized);
        home.ClosedFeatures.Add("daily_rewards");
        using (LiveGame game = new LiveGame(home, clock).SignIn())
        {
            Assert.Empty(Service.Containers);
            Assert.Throws<InvalidOperationException>(() => Service.CurrentData);
        }
        home.ClosedFeatures.Clear();
        home.Faults.Fail("DailyRewardSync", 9);
        using (LiveGame game = new LiveGame(home, clock).SignIn()) Assert.False(Service.IsInitialized);
    }

    [Fact]
    public void Testers_move_a_track_and_break_a_streak()
    {
        using LiveGame game = new LiveGame(home, clock).SignIn();
        IDailyRewardsDebugService debug = LiveGame.Get<IDailyRewardsDebugService>();
        game.Await(debug.SetCurrentStepAsync("week", 3, null));
        Assert.Equal("UUUNNNN", Week);
        Assert.Throws<ArgumentOutOfRangeException>(() => game.Await(debug.SetCurrentStepAsync("week", 3, null)));
        game.Await(debug.ForceCompleteTrackAsync("week", "daily"));
        Assert.Equal("UUUUUUU", Week);
        Assert.Throws<InvalidOperationException>(() => game.Await(debug.ForceCompleteTrackAsync("week", null)));
        game.Await(debug.SetStreakStatusAsync("daily", DailyRewardStreakStatus.Stopped));
        Assert.Equal(DailyRewardStreakStatus.Stopped, Service.CurrentData!.Streak!.Status);
        game.Await(debug.ResetContainerAsync("daily"));
        Assert.Equal("UNNNNNN", Week);
        game.Await(debug.ClearLocalCacheIncludingPendingClaimsAsync("daily"));
        Assert.Throws<InvalidOperationException>(() => game.Await(Service.ClaimAllPendingRewardsAsync(null)));
    }

    [Theory]
    [InlineData(-3600, Day, 3599, false)]
    [InlineData(-3600, Day, 3600, true)]
    [InlineData(0, Day, Day - 1, false)]
    [InlineData(0, Day, Day, true)]
    [InlineData(90_000, Day, 82_799, false)]
    [InlineData(90_000, Day, 82_800, true)]
    [InlineData(-3600, 0, 9999, false)]
    [InlineData(-3600, Day, 0, false)]
    public void A_new_day_begins_when_the_last_one_has_run_out(int endDelta, int cycle, long elapsed, bool expected)
    {
        using LiveGame game = new(home, clock);
        CycleTiming timing = new() { EndDeltaSeconds = endDelta };
        Assert.Equal(expected, Service.IsNewDay(timing, cycle, elapsed));
        Assert.Equal(expected, Service.IsNewDay(timing, cycle, DateTime.UnixEpoch, DateTime.UnixEpoch.AddSeconds(elapsed + 0.5)));
    }
}
