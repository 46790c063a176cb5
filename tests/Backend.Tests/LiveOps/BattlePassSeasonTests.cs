using Backend.Tests.SignIn;
using Engine;
using Quelto.Norvek.BattlePass;
using Quelto.Norvek.FeatureInstance;

namespace Backend.Tests.LiveOps;

/// <summary>The battle pass as the game has it, at a real server.</summary>
public sealed class BattlePassSeasonTests : IDisposable, IBattlePassEventTracker, IBattlePassPaymentProvider
{
    const double Day = 86_400;

    readonly FakeTimeProvider clock = new(Home.Morning);
    readonly Home home;
    readonly List<string> heard = [];

    LiveGame game = null!;

    public BattlePassSeasonTests() => home = new(clock: clock);

    public void Dispose()
    {
        game.Dispose();
        home.Dispose();
    }

    /// <summary>Tests call it themselves: what a game has begun before them would have to end before them.</summary>
    void Start() => game = new LiveGame(home, clock).SignIn();

    void Restart()
    {
        game.Await(Pass.LastFlushTask);
        game.Dispose();
        home.StartServer();
        Start();
    }

    static IBattlePassService Pass => BattlePassModule.Api;

    [Fact]
    public void A_season_goes_on_without_a_network_and_its_rewards_come_once()
    {
        Start();
        Assert.Equal(("pass", true), (Pass.ActiveContainerId, Pass.IsInitialized));
        game.Await(Pass.SyncAsync(new() { ["tokens"] = 200 }));
        Assert.Equal(120, Pass.ClaimReward("free", 1).ClaimedRewards["2"]);
        home.StopServer();
        Assert.Equal(140, Pass.ClaimReward("free", 2).ClaimedRewards["2"]);
        Assert.True(Pass.ClaimInfiniteReward().Success);
        Assert.ThrowsAny<Exception>(() => game.Await(Pass.SyncAsync()));
        Restart();
        AssertState();
        // The backend's own word, without what this device remembers.
        game.Await(LiveGame.Get<IBattlePassDebugService>().ClearLocalCacheAsync());
        game.Await(Pass.SyncAsync());
        AssertState();
        Assert.False(Pass.ClaimReward("free", 2).Success);
        Assert.Empty(game.Troubles);

        Pass.OnFinishedBattlePassDetected += _ => heard.Add("finished");
        Assert.True(Pass.Containers["pass"].TryGetSeasonTiming(out FeatureInstanceTiming timing) && !timing.HasEnded);
        game.Await(LiveGame.Get<IFeatureInstanceDebugService>().DebugEndAsync(Pass.Containers["pass"].BackendInstanceId));
        LookAgainAfter(0);
        Assert.Equal(["finished"], heard);
        Assert.True(Pass.ClaimReward("free", 3).Success);
        LookAgainAfter(28 * Day);
        Assert.Equal(20, Pass.CurrentData!.Tracks["free"].Milestones.Values.Count(one => one.Status == BattlePassMilestoneStatus.Unclaimed));
        Assert.Empty(Pass.CurrentData.Balance);

        home.ClosedFeatures.Add("battle_pass");
        LookAgainAfter(0);
        Assert.Empty(Pass.Containers);

        static void AssertState()
        {
            Assert.Equal("2:260 6:10 tokens:140", string.Join(' ', Pass.CurrentData!.Balance.OrderBy(one => one.Key).Select(one => $"{one.Key}:{one.Value}")));
            Assert.Equal(1, Pass.CurrentData.InfiniteClaimCount);
            Assert.False(Pass.CanClaim("pass", "free", 2));
        }

        void LookAgainAfter(double seconds)
        {
            game.Pass(seconds);
            FeatureInstanceModule.Api.InvalidateListCache();
            game.Await(BattlePassModule.InitializeAfterAuthenticationAsync(game.UserId));
        }
    }

    [Fact]
    public void Trackers_hear_of_each_step_once()
    {
        Start();
        LiveGame.Get<IBattlePassTrackerRegistry>().Register(this);
        IBattlePassImpressionApi impressions = LiveGame.Get<IBattlePassImpressionApi>();
        game.Await(Pass.SyncAsync(new() { ["tokens"] = 130 }));
        Pass.ClaimReward("free", 1);
        impressions.TrackBattlePassImpression(" lobby ", "tap");
        impressions.TrackBattlePassImpression("nowhere", "", "");
        Assert.Equal(2, game.Troubles.Length);
        Pass.SetPaymentProvider(this);
        Assert.True(game.Await(Pass.TryUnlockTrackAsync("battlepass_premium", "product")).Success);
        home.StopServer();
        Restart();
        LiveGame.Get<IBattlePassTrackerRegistry>().Register(this);
        game.Await(Pass.SyncAsync(new() { ["tokens"] = 800 }));
        string season = $"pass-{clock.GetUtcNow().ToUnixTimeSeconds() / (28 * 86_400)}";
        Assert.Equal(
        [
            $$"""free 2 last=False payer=False claimed= {{season}} {"tracks":[{{At("free", 2)}}]}""",
            $$"""lobby click False {{season}} [{{At("battlepass_premium", 0)}},{{At("free", 1)}}]""",
            $$"""battlepass_premium 2 last=False payer=True claimed= {{season}} {"tracks":[{{At("battlepass_premium", 2)}},{{At("free", 2)}}]}""",
            $$"""battlepass_premium 19 last=True payer=True claimed= {{season}} {"tracks":[{{At("battlepass_premium", 19)}},{{At("free", 19)}}]}""",
            $$"""free 19 last=True payer=True claimed=0 {{season}} {"tracks":[{{At("battlepass_premium", 19)}},{{At("free", 19)}}]}""",
        ], heard);

        static string At(string track, int step) => $$"""{"track_id":"{{track}}","participation_count":0,"current_step":{{step}}}""";
    }

    void IBattlePassEventTracker.OnBattlePassImpression(IBattlePassImpressionEvent impression) => heard.Add(
        $"{impression.Placement} {impression.ImpressionTriggerType} {impression.IsTrackPayer} {impression.FeatureInstanceId} {impression.Attributes["tracks"]}");

    void IBattlePassEventTracker.OnLiveOpsStepReachedBattlePass(IBattlePassLiveOpsStepReachedBattlePassEvent stepReached)
    {
        IReadOnlyDictionary<string, object> told = stepReached.ToLiveOpsStepReachedParameters();
        heard.Add($"{told["track_id"]} {told["current_step"]} last={told["is_last_step"]} payer={told["is_track_payer"]} " +
            $"claimed={told.GetValueOrDefault("completed_rewards")} {told["feature_instance_id"]} {told["tracks"]}");
    }

    Task<bool> IBattlePassPaymentProvider.ProcessPaymentAsync(string productId, CancellationToken cancellationToken) => Task.FromResult(true);

    [Fact]
    public void Testers_change_the_state_here_and_at_the_backend()
    {
        Start();
        IBattlePassDebugService debug = LiveGame.Get<IBattlePassDebugService>();
        Assert.Equal(80, game.Await(debug.SetTokensAsync(new() { ["tokens"] = 80 }))!.Balance["tokens"]);
        game.Await(debug.SetMilestoneStatusAsync("free", 2, BattlePassMilestoneStatus.Claimed));
        game.Await(debug.UnlockTrackAsync("battlepass_premium"));
        game.Await(debug.SetInfiniteClaimCountAsync(4));
        game.Await(debug.ClearLocalCacheAsync());
        BattlePassData data = game.Await(Pass.SyncAsync())!;
        Assert.Equal((80, 4, false), (data.Balance["tokens"], data.InfiniteClaimCount, data.Tracks["battlepass_premium"].Locked));
        IBattlePassDataInspection inspection = LiveGame.Get<IBattlePassDataInspection>();
        Assert.Equal((1, 2), (inspection.GetNextUnclaimedMilestone("free"), inspection.GetHighestSatisfiedMilestoneByTokens("free", data.Balance)));

        game.Await(debug.ResetAsync());
        Assert.True(Pass.CanClaim("pass", "free", 2));
        home.Faults.Fail("BattlePassSetTrackLockedDebug");
        Assert.False(game.Await(debug.SetTrackLockedAsync("battlepass_premium", false))!.Tracks["battlepass_premium"].Locked);
        Assert.Single(game.Logged(LogLevel.Info), line => line.Contains("Debug SetTrackLocked: server unreachable, local-only"));
        Assert.Contains("pass-", Assert.Single(game.Await(Pass.GetConfigsAsync(null))).Key);
    }
}
