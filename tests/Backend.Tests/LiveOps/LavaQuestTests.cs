/*
 * Plays the quest through LavaQuestModule.Api as a game would, with a Home as its server and a
 * LiveGame as one start of the player's game. The runner makes a new instance of the class for
 * each test case, so each case has its own Home and a clock that begins at Home.Morning. Within a
 * test both outlive the LiveGames, which is how a restart of the game is played. What the player
 * does is decided on the device first, and the tests await a flush or a synchronisation before
 * they look at what the server made of it.
 */
using Backend.Tests.SignIn;
using Quelto.Norvek;
using Quelto.Norvek.FeatureInstance;
using Quelto.Norvek.LavaQuest;
using Quelto.Norvek.LavaQuest.Internal;
using Quelto.Norvek.Storage;
using Quelto.Norvek.StreakTournament;
using Schedule = Norvek.Protobuf.FeatureInstanceService.FeatureInstanceServiceClient;

namespace Backend.Tests.LiveOps;

/// <summary>The quest against a real server.</summary>
public sealed class LavaQuestTests : IDisposable
{
    /// <summary>
    /// In seconds, the unit that Pass and DurationSecs take.
    /// </summary>
    const int Day = 86_400;

    readonly FakeTimeProvider clock = new(Home.Morning);
    readonly Home home;

    /// <summary>
    /// Server and tests share the one clock, so that Pass moves the server's time as well as the
    /// player's.
    /// </summary>
    public LavaQuestTests() => home = new(clock: clock);

    public void Dispose() => home.Dispose();

    [Fact]
    public void A_run_that_was_won_without_a_network_brings_its_prize_once()
    {
        // This game ends with its block, before the second one signs in, so the wins made here
        // have to outlast a restart.
        using (LiveGame game = new LiveGame(home, clock).SignIn())
        {
            Assert.Equal(LavaQuestStartStatus.Ok, game.Await(LavaQuestModule.Api.StartAsync()).Status);
            Assert.Equal((7, 100), (LavaQuestModule.Api.CurrentData!.Info!.TotalLevels, LavaQuestModule.Api.CurrentData.Run!.CurrentSurvivors));
            home.StopServer();
            // Wins levels 1 to 6 of the seven while the server is stopped. The seventh is left for
            // after the restart, where it has to complete the quest.
            for (int level = 1; level < 7; level++) Assert.Equal(LavaQuestLevelWinStatus.Ok, LavaQuestModule.Api.LevelWin().Status);
            // LevelWin answers at once and leaves the flush running, so it is waited for here,
            // before the end of the block disposes the game.
            game.Await(LavaQuestModule.Api.LastFlushTask);
        }
        home.StartServer();
        using (LiveGame game = new LiveGame(home, clock).SignIn())
        {
            // Six wins were made without the server, so step 6 shows that neither the restart nor
            // the sign-in threw any of them away.
            Assert.Equal(6, LavaQuestModule.Api.CurrentData!.Run!.CurrentStep);
            Assert.Equal(LavaQuestLevelWinStatus.QuestComplete, LavaQuestModule.Api.LevelWin().Status);
            // A won run keeps its prize beyond its day, whereas an unfinished one is gone by then,
            // as A_run_that_is_not_won_ends_with_its_day shows.
            game.Pass(Day);
            game.Await(LavaQuestModule.Api.SyncAllAsync());
            LavaQuestClaimResult claimed = LavaQuestModule.Api.Claim();
            Assert.Equal((80, 1), (claimed.Rewards["6"], claimed.Rewards["2002"]));
            game.Await(LavaQuestModule.Api.SyncAllAsync());
            // The server has heard of the claim by now, and its answer must not bring the won run
            // back.
            Assert.Equal(LavaQuestClaimStatus.NoWonRun, LavaQuestModule.Api.Claim().Status);
            // The claimed run doesn't block the next one: the new start succeeds and raises
            // StartedCount from 1 to 2.
            Assert.Equal((LavaQuestStartStatus.Ok, 2), (game.Await(LavaQuestModule.Api.StartAsync()).Status, LavaQuestModule.Api.CurrentData.StartedCount));
            Assert.Empty(game.Troubles);
        }
    }

    [Fact]
    public void After_a_defeat_server_and_device_wait_equally_long()
    {
        using LiveGame game = new LiveGame(home, clock).SignIn();
        game.Await(LavaQuestModule.Api.StartAsync());
        LavaQuestModule.Api.LevelWin();
        LavaQuestModule.Api.LevelLose();
        // Kept from before the synchronisation, to show below that the server's answer leaves the
        // device's number of survivors as it was.
        int survivors = LavaQuestModule.Api.CurrentData!.Run!.CurrentSurvivors;
        game.Pass(600);
        game.Await(LavaQuestModule.Api.SyncAllAsync());
        ILavaQuestContainer quest = LavaQuestModule.Api.GetContainer("quest");
        Assert.Equal((survivors, LavaQuestRunState.Lost), (quest.CurrentData!.Run!.CurrentSurvivors, quest.CurrentData.Run.State));
        // The cooldown is 1800 seconds and 600 of them passed before the server heard of the
        // defeat, which leaves 1200. If the wait were counted from the report, about 1800 would be
        // left here.
        Assert.InRange(quest.TimeUntilNextStartEligible.TotalSeconds, 1190, 1201);
        Assert.Equal(LavaQuestStartStatus.Cooldown, game.Await(quest.StartAsync()).Status);
        // One second more than the longest wait the range above lets through, 1201, so the
        // cooldown is over wherever in the range it was.
        game.Pass(1202);
        game.Await(quest.SyncAsync());
        Assert.Equal(LavaQuestStartStatus.Ok, game.Await(quest.StartAsync()).Status);
        Assert.Empty(game.Troubles);
    }

    /// <summary>Another device has lost the run, and had it resurrected or not. This one goes on with it, up to some level, and then hears of that.</summary>
    [Theory]
    [InlineData(3, 0, LavaQuestRunState.Lost)]
    [InlineData(7, 0, LavaQuestRunState.Claimed)]
    [InlineData(3, 1, LavaQuestRunState.Active)]
    public void A_run_that_two_devices_play_brings_one_prize(int level, int resurrections, LavaQuestRunState expected)
    {
        using LiveGame game = new LiveGame(home, clock).SignIn();
        game.Await(LavaQuestModule.Api.StartAsync());
        int run = LavaQuestModule.Api.CurrentData!.Run!.RunId, prizes = 0;
        // Goes straight to the server's client and past the module, so this device still takes its
        // run for active until SyncAllAsync below.
        Report(new() { RunId = run, CurrentStep = 2, RunStatus = LavaQuestRunState.Lost });
        if (resurrections > 0)
        {
            Report(new() { RunId = run, CurrentStep = 2, RunStatus = LavaQuestRunState.Active, ResurrectCount = resurrections });
            // Leaves ResurrectCount at its default, like a late report of the first defeat. The
            // case expects Active, so such a report must not end the resurrected run again.
            Report(new() { RunId = run, CurrentStep = 2, RunStatus = LavaQuestRunState.Lost });
        }
        // Up to 7 the run is won and Claim takes the prize before the device hears of the defeat,
        // so the state stays Claimed. Up to 3 there is nothing to claim yet, and the server's word
        // decides between Lost and Active.
        LavaQuestModule.Api.ProgressTo(level);
        Claim();
        game.Await(LavaQuestModule.Api.SyncAllAsync());
        Assert.Equal(expected, LavaQuestModule.Api.CurrentData.Run!.State);
        // Each round waits one second longer than the cooldown of 1800 and then tries for another
        // prize. In the first case the run is lost, so round one wins the prize with a new run and
        // round two must get none. In the second the prize was taken before the loop, and both
        // rounds must fail. In the third round one finishes the resurrected run. The total is 1
        // each time.
        for (int tries = 0; tries < 2; tries++)
        {
            game.Pass(1801);
            game.Await(LavaQuestModule.Api.SyncAllAsync());
            game.Await(LavaQuestModule.Api.StartAsync());
            LavaQuestModule.Api.ProgressTo(7);
            Claim();
        }
        Assert.Equal(1, prizes);

        void Report(LavaQuestLocalRunSnapshot other) =>
            Assert.Equal(LavaQuestSyncStatus.Ok, game.Await(LiveGame.Get<INorvekServer>().GetClient<ILavaQuestClient>().SyncAsync("quest", other)).Status);

        // Counts and doesn't assert, because a claim that finds no won run is an expected outcome
        // in some rounds.
        void Claim() => prizes += LavaQuestModule.Api.Claim().Status == LavaQuestClaimStatus.Ok ? 1 : 0;
    }

    [Fact]
    public void A_player_finds_nothing_of_the_last_one_on_his_device()
    {
        using (LiveGame game = new LiveGame(home, clock).SignIn())
        {
            game.Await(LavaQuestModule.Api.StartAsync());
            LavaQuestModule.Api.ProgressTo(5);
            // Held over the change of player, to show that a container got for the first one can't
            // win levels in the second one's quest.
            ILavaQuestContainer old = LavaQuestModule.Api.GetContainer("quest");
            game.SignInAsAnother();
            Assert.Null(LavaQuestModule.Api.CurrentData!.Run);
            Assert.Equal(LavaQuestLevelWinStatus.NoActiveRun, old.LevelWin().Status);
            game.Await(LavaQuestModule.Api.StartAsync());
            LavaQuestModule.Api.ProgressTo(2);
            game.Await(LavaQuestModule.Api.LastFlushTask);
            Assert.DoesNotContain(game.Troubles, static line => line.StartsWith("LavaQuest"));
        }
        // After a restart the device must bring back the second player's one start and step 2, not
        // the step 5 of the first.
        using (new LiveGame(home, clock).SignIn()) Assert.Equal((1, 2), (LavaQuestModule.Api.CurrentData!.StartedCount, LavaQuestModule.Api.CurrentData.Run!.CurrentStep));
    }

    /// <summary>The device forgets him when he signs out, and only it knew what he had done since his last synchronisation.</summary>
    [Fact]
    public void Whoever_signs_out_goes_on_where_he_was_when_he_comes_back()
    {
        using LiveGame game = new LiveGame(home, clock).SignIn();
        game.Await(LavaQuestModule.Api.StartAsync());
        LavaQuestModule.Api.ProgressTo(5);
        StreakTournamentModule.Api.AddProgress(150);
        // Nothing is synchronised between the progress and this call, so the logout itself has to
        // get both events' progress to the server. The device identity isn't reset, unlike in
        // SignInAsAnother, so the next sign-in is the same player's.
        game.Await(NorvekPackage.ApiService.LogoutAsync(false));
        game.SignIn();
        Assert.Equal((5, 150), (LavaQuestModule.Api.CurrentData!.Run!.CurrentStep, StreakTournamentModule.Api.CurrentData!.Race!.Progress));
    }

    [Fact]
    public void A_run_that_is_not_won_ends_with_its_day()
    {
        using LiveGame game = new LiveGame(home, clock).SignIn();
        int run = Start(game);
        // One level short of the seven, so the run is still open when its day ends.
        LavaQuestModule.Api.ProgressTo(6);
        game.Pass(Day);
        game.Await(LavaQuestModule.Api.SyncAllAsync());
        Assert.Null(LavaQuestModule.Api.CurrentData!.Run);
        Assert.True(Start(game) > run);
    }

    /// <summary>The game would take the prize for one that the player has had.</summary>
    [Fact]
    public void A_restored_server_gives_no_run_the_number_of_another()
    {
        // The player signs in once before the copy is made, so the restored server knows him but
        // not the run he starts afterwards.
        using (new LiveGame(home, clock).SignIn()) { }
        Action restore = home.CopyServer();
        int run;
        using (LiveGame game = new LiveGame(home, clock).SignIn()) run = Start(game);
        restore();
        // Lets the day of the first run end, so that nothing of it stands in the way of a new
        // start.
        clock.Advance(TimeSpan.FromDays(1));
        // The restored server has no record of the first run, and yet the new number must be
        // higher than the one it gave then.
        using (LiveGame game = new LiveGame(home, clock).SignIn()) Assert.True(Start(game) > run);
    }

    [Fact]
    public void Each_container_has_a_quest_of_its_own_which_ends_with_it()
    {
        using LiveGame game = new LiveGame(home, clock).SignIn();
        INorvekServer server = LiveGame.Get<INorvekServer>();
        // Only the server learns of the new container here. The module finds it after the cached
        // list is dropped and the step that follows a sign-in is run again.
        string other = game.Await(new Schedule(server.Channel).FeatureInstanceDebugScheduleContainerAsync(
            new() { FeatureId = "lava_quest", DurationSecs = Day }, server.GetUserMetadata().AsGrpcMetadata()).ResponseAsync).ContainerId;
        FeatureInstanceModule.Api.InvalidateListCache();
        game.Await(LavaQuestModule.InitializeAfterAuthenticationAsync(game.UserId));
        Assert.Equal([other, "quest"], LavaQuestModule.Api.Containers.Keys);
        // With two containers bound, a call without an id has no single target. It throws and
        // names both rather than picking one.
        Assert.Contains($"[{other}, quest]. Use GetContainer", Assert.Throws<InvalidOperationException>(() => LavaQuestModule.Api.LevelWin()).Message);
        game.Await(LavaQuestModule.Api.StartAsync(other));
        Assert.Null(LavaQuestModule.Api.GetContainer("quest").CurrentData!.Run);

        // Null, empty and repeated ids are dropped, which leaves one container, so calls without
        // an id work again. The next line finds no run, because the run was started in the other
        // container.
        game.Await(LavaQuestModule.Api.BindContainerIds([null, "quest", "", "quest"]));
        Assert.Equal(LavaQuestLevelWinStatus.NoActiveRun, LavaQuestModule.Api.LevelWin().Status);
        game.Await(LavaQuestModule.Api.BindContainerIds([other]));
        // A container that is bound anew has no data until it is synchronised. The run started in
        // it earlier then comes back with the server's answer.
        Assert.False(LavaQuestModule.Api.IsInitialized);
        game.Await(LavaQuestModule.Api.SyncAllAsync());
        Assert.True(LavaQuestModule.Api.GetContainer(other).IsRunActive);

        // Takes the quest out of the schedule, so the next run of the step after sign-in must
        // remove the containers and also their stored data.
        home.ClosedFeatures.Add("lava_quest");
        FeatureInstanceModule.Api.InvalidateListCache();
        game.Await(LavaQuestModule.InitializeAfterAuthenticationAsync(game.UserId));
        Assert.Empty(LavaQuestModule.Api.Containers);
        Assert.Empty(game.Await(StorageModule.Api.LoadAsync<LavaQuestDataCache>()).DataByContainerId);
    }

    [Fact]
    public void Testers_put_the_quest_into_any_state()
    {
        using LiveGame game = new LiveGame(home, clock).SignIn();
        ILavaQuestDebugService debug = LiveGame.Get<ILavaQuestDebugService>();
        int run = Start(game);
        // A run is active, so this start is turned down and the run keeps its number. The reset
        // below counts on that when it expects run + 1.
        Assert.Equal(LavaQuestStartStatus.RequiresSync, game.Await(debug.StartAsync("quest")).Status);
        Assert.Equal([8, 4], game.Await(debug.SetSurvivorsAsync("quest", [8, 4]))!.Run!.SurvivorsPerStep);
        Assert.Equal(80, game.Await(debug.SetStateAsync("quest", LavaQuestRunState.Won))!.Run!.EarnedReward["6"]);
        // The second half reads the module and not the answer, to show that a debug call also
        // changes what the game sees.
        Assert.Equal((run + 1, LavaQuestRunState.Active), (game.Await(debug.ResetRunAsync("quest"))!.Run!.RunId, LavaQuestModule.Api.CurrentData!.Run!.State));
        game.Await(debug.SetStateAsync("quest", LavaQuestRunState.Lost));
        Assert.Equal(1800, debug.GetCooldownDebugInfo("quest").CooldownSeconds);
        game.Await(debug.ClearCooldownLocalAsync("quest"));
        // Clearing the cooldown on the device takes the lost run away with it.
        Assert.Null(LavaQuestModule.Api.CurrentData!.Run);
        game.Await(debug.ClearRunAsync("quest"));
        Assert.Equal(LavaQuestStartStatus.Ok, game.Await(debug.ForceStartAsync("quest")).Status);
        Assert.Null(game.Await(debug.ResetAsync("quest"))!.Run);
        Assert.Throws<KeyNotFoundException>(() => game.Await(debug.ResetAsync("unknown")));
    }

    [Fact]
    public void Analytics_hear_that_the_quest_was_shown()
    {
        using LiveGame game = new LiveGame(home, clock).SignIn();
        // Only its tracker side is used here: Told collects what the running game's analytics
        // send. It is registered before the start, which already reports step 0.
        LavaQuestWorld tracker = new();
        LiveGame.Get<ILavaQuestTrackerRegistry>().Register(tracker);
        game.Await(LavaQuestModule.Api.StartAsync());
        // A blank container id falls back to the only one bound, and the placement left out
        // becomes main_menu, as the expected line shows.
        LiveGame.Get<ILavaQuestImpressionApi>().TrackLavaQuestImpression(" ", "automatic");
        // An unknown container doesn't throw. It sends nothing to the tracker and leaves one line
        // in the log.
        LiveGame.Get<ILavaQuestImpressionApi>().TrackLavaQuestImpression("unknown", "shop", "click");
        string track = """[{"track_id":"lava_quest","participation_count":1,"current_step":0}]""";
        Assert.Equal(["step 0 False", $"lava_quest, automatic, main_menu, quest, {track}, quest, 1, Active, 0, 100, 0"], tracker.Told);
        Assert.EndsWith("unknown container 'unknown': Container 'unknown' is not bound. Call BindContainerIds first.", Assert.Single(game.Troubles));
    }

    /// <summary>Gives the run's number.</summary>
    static int Start(LiveGame game)
    {
        // Fails the test at once when no run could start, so the number returned is that of a new
        // run and not of an older one.
        Assert.Equal(LavaQuestStartStatus.Ok, game.Await(LavaQuestModule.Api.StartAsync()).Status);
        return LavaQuestModule.Api.CurrentData!.Run!.RunId;
    }
}
