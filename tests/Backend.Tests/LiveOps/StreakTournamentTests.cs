/*
 * Plays the tournament through its public interface against a server in a Home, with one fake
 * clock for server and game. Each LiveGame is one run of the game, and a second one on the same
 * home shows what has outlasted the first. Time moves when a test passes it, and a sync is then
 * needed before the device sees what the server made of it. Calls that reach the server are waited
 * for with Await, so each check sees a finished answer.
 */
using Backend.Tests.SignIn;
using Quelto.Norvek.StreakTournament;

namespace Backend.Tests.LiveOps;

/// <summary>The tournament against a real server.</summary>
public sealed class StreakTournamentTests : IDisposable
{
    /// <summary>
    /// Three days in seconds, the length of one cycle.
    /// </summary>
    const int Cycle = 3 * 86_400;

    readonly FakeTimeProvider clock = new(Home.Morning);
    readonly Home home;

    public StreakTournamentTests() => home = new(clock: clock);

    public void Dispose() => home.Dispose();

    static IStreakTournamentService Api => StreakTournamentModule.Api;
    /// <summary>
    /// Looks the race up at each use, because an answer may replace the data. It fails when there
    /// is no race, so tests that expect none look at CurrentData.
    /// </summary>
    static StreakTournamentRaceData Race => Api.CurrentData!.Race!;

    [Fact]
    public void A_race_that_went_on_without_a_network_brings_its_reward_once()
    {
        int cycle;
        using (LiveGame game = new LiveGame(home, clock).SignIn())
        {
            cycle = Race.CycleId;
            Assert.Equal((20, 1), (Race.Leaderboard.Count, Api.CurrentData!.CycleParticipationCount));
            // From here the win, the boss and the claim are settled on the device alone, and the
            // results are there at once.
            home.StopServer();
            Api.RecordStreakWin();
            Assert.Equal(200, Api.RecordProgressItem("boss", 1).EarnedScore);
            Assert.Equal(200, Api.ClaimPersonalMilestone(1).Rewards["2"]);
            // Lets the attempt to send come to its end before the game closes, even though no
            // server answers.
            game.Await(Api.LastFlushTask);
        }
        home.StartServer();
        using (LiveGame game = new LiveGame(home, clock).SignIn())
        {
            // The new run has points, streak step and claim again. The next check finds the same
            // 200 points in the leaderboard.
            Assert.Equal((200, 1, 1), (Race.Progress, Race.CurrentMultiplierStep, Race.LastClaimedMilestoneNum));
            Assert.Equal(200, Race.Leaderboard.Find(player => player.Id == game.UserId)!.Points);
            // These points do not last: after the end of the race the server's result below still
            // says 200.
            Api.AddProgress(50_000);
            Assert.Equal(StreakTournamentClaimLeaderboardRewardStatus.NotFinished, game.Await(Api.ClaimLeaderboardRewardAsync(cycle)).Status);

            // After two cycles the device learns of a newer one and drops its race. The sync then
            // brings back the old race, finished with 200 points, because its reward is still
            // open.
            game.Pass(2 * Cycle);
            game.Await(Api.GetCurrentCycleAsync());
            Assert.Null(Api.CurrentData!.Race);
            game.Await(Api.SyncAllAsync());
            Assert.True(Api.GetContainer("tournament").CanClaimLeaderboard);
            Assert.Equal((cycle, 200), (Race.CycleId, Race.Progress));
            Assert.Equal(StreakTournamentClaimLeaderboardRewardStatus.Ok, game.Await(Api.ClaimLeaderboardRewardAsync(cycle)).Status);
            // The claim leads straight to the cycle that runs now, two further on. The player took
            // part in two races, so the skipped cycle is not counted.
            Assert.Equal((cycle + 2, 0, 2), (Race.CycleId, Race.Progress, Api.CurrentData.CycleParticipationCount));
            // The same claim again is measured against the new race and refused, so the reward
            // comes once.
            Assert.Equal(StreakTournamentClaimLeaderboardRewardStatus.NotFinished, game.Await(Api.ClaimLeaderboardRewardAsync(cycle)).Status);
            Assert.Empty(game.Troubles);
        }
    }

    [Fact]
    public void A_player_finds_nothing_of_the_last_one_on_his_device()
    {
        using (LiveGame game = new LiveGame(home, clock).SignIn())
        {
            // Belongs to the first player. The second must start at 0 and stand in the leaderboard
            // under his own id.
            Api.AddProgress(500);
            game.SignInAsAnother();
            Assert.Equal(0, Race.Progress);
            Assert.Contains(Race.Leaderboard, player => player.Id == game.UserId);
            Api.AddProgress(70);
            game.Await(Api.LastFlushTask);
            Assert.DoesNotContain(game.Troubles, static line => line.StartsWith("StreakTournament"));
        }
        // A new run finds the 70 points of the player who was last signed in, neither 500 nor 570.
        using (new LiveGame(home, clock).SignIn()) Assert.Equal(70, Race.Progress);
    }

    [Fact]
    public void Bots_gain_points_as_time_goes_by_and_are_the_same_for_whoever_asks()
    {
        using LiveGame game = new LiveGame(home, clock).SignIn();
        game.Await(Api.SyncAllAsync());
        Dictionary<string, (string? Name, long Points)> before = Bots();
        // The clock has not moved between the two syncs, so names and points must be equal.
        game.Await(Api.SyncAllAsync());
        Assert.Equal(before, Bots());
        game.Pass(Cycle);
        game.Await(Api.SyncAllAsync());
        // Bots are matched by id: after a whole cycle each one has kept its name and gained
        // points.
        Assert.All(Bots(), bot => Assert.True(bot.Value.Name == before[bot.Key].Name && bot.Value.Points > before[bot.Key].Points));
        Assert.All(Bots().Values, bot => Assert.InRange(bot.Points, 300, 5700));
        Assert.Equal(Enumerable.Range(1, 20), Race.Leaderboard.Select(player => player.PositionInRanking));

        // Reads the race anew at each call and leaves out the player, whose points do not grow
        // with time.
        Dictionary<string, (string? Name, long Points)> Bots() =>
            Race.Leaderboard.Where(player => player.Id != game.UserId).ToDictionary(player => player.Id!, player => (player.DisplayName, player.Points));
    }

    [Fact]
    public void Testers_put_the_race_into_any_state()
    {
        using LiveGame game = new LiveGame(home, clock).SignIn();
        IStreakTournamentDebugService debug = LiveGame.Get<IStreakTournamentDebugService>();
        int cycle = Race.CycleId;
        Assert.Equal(40, game.Await(debug.SetProgressAsync("tournament", 40))!.Race!.Progress);
        Assert.Equal(2, game.Await(debug.SetMultiplierStepAsync("tournament", 2))!.Race!.CurrentMultiplierStep);
        Assert.Equal(3, game.Await(debug.SetMilestoneClaimedAsync("tournament", 3, true))!.Race!.LastClaimedMilestoneNum);
        Assert.Equal(9000, game.Await(debug.SetBotScoresAsync("tournament", new Dictionary<string, int> { ["bot-4"] = 9000 }))!.Race!.Leaderboard[0].Points);
        Assert.Equal(StreakTournamentRaceStatus.Finished, game.Await(debug.ForceFinishAsync("tournament"))!.Status);
        Assert.Equal(StreakTournamentClaimLeaderboardRewardStatus.Ok, game.Await(Api.ClaimLeaderboardRewardAsync(cycle)).Status);
        // The clock stands still, yet the race after a forced end is already that of the next
        // cycle.
        Assert.Equal((cycle + 1, 0), (Race.CycleId, Race.Progress));
        // A reset leaves no race on the device. The next sync starts over with the first cycle
        // number and a participation count of 1.
        Assert.Null(game.Await(debug.ResetAsync("tournament")));
        Assert.False(Api.IsInitialized);
        game.Await(Api.SyncAllAsync());
        Assert.Equal((cycle, 1), (Race.CycleId, Api.CurrentData!.CycleParticipationCount));
    }

    [Fact]
    public void After_a_race_that_testers_have_ended_the_next_one_begins_at_once()
    {
        using LiveGame game = new LiveGame(home, clock).SignIn();
        // Several rounds show that forced ends do not add up. If each next race waited for its
        // regular start, it would lie further ahead every time and its bots would stay at 0.
        for (int races = 0; races < 3; races++)
        {
            game.Await(LiveGame.Get<IStreakTournamentDebugService>().ForceFinishAsync("tournament"));
            game.Await(Api.ClaimLeaderboardRewardAsync(Race.CycleId));
            Assert.Equal(0, BestBot());
            // The delta is negative while the end lies ahead, so the race ends after at least a
            // second and at most one cycle.
            Assert.InRange(Api.CurrentData!.CurrentCycleInfo!.Timing!.EndDeltaSeconds, -Cycle, -1);
            game.Pass(3600);
            game.Await(Api.SyncAllAsync());
            Assert.InRange(BestBot(), 1, 1000);
        }

        long BestBot() => Race.Leaderboard.Where(player => player.Id != game.UserId).Max(static player => player.Points);
    }

    [Fact]
    public void Analytics_hear_that_the_tournament_was_shown()
    {
        using LiveGame game = new LiveGame(home, clock).SignIn();
        // Serves as a listener here; its own container plays no part. It is registered before the
        // points are added, so that it also hears of the step they reach.
        StreakTournamentWorld tracker = new();
        LiveGame.Get<IStreakTournamentTrackerRegistry>().Register(tracker);
        Api.AddProgress(150);
        LiveGame.Get<IStreakTournamentImpressionApi>().TrackStreakTournamentImpression(" shop ", "click");
        string track = """[{"track_id":"milestone","participation_count":1,"current_step":1,"completed_rewards":0,"track_length":5}]""";
        // The spaces around "shop" are gone. The check stops after the fixed values and leaves the
        // rest of the text open.
        Assert.StartsWith($"streak_tournament, click, shop, tournament, {track}, 150, 1, 0, ", Assert.Single(tracker.Told));
        // An impression does not set LastEvent, so this one comes from the step that 150 points
        // reached, the first of five.
        Assert.Equal("false", tracker.LastEvent!.Attributes["is_last_step"]);
    }
}
