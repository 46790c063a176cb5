using Backend.Tests.SignIn;
using Engine;
using Quelto.Norvek;
using Quelto.Norvek.BattlePass;
using Quelto.Norvek.BattlePass.Internal;
using Quelto.Norvek.Storage;
using Quelto.Plimsa.Core.Extensions;
using Quelto.Plimsa.Core.Platform;

namespace Backend.Tests.LiveOps;

/// <summary>The battle pass on a real device, before a backend that answers what the test wants.</summary>
public sealed class BattlePassTests : IDisposable
{
    const string Paid = "battlepass_premium";

    readonly FakeTimeProvider clock = new(Home.Morning);
    readonly Home home;
    readonly ScriptedBattlePass backend = new();
    readonly List<string> heard = [];
    LiveGame game = null!;
    BattlePassService pass = null!;

    public BattlePassTests() => home = new(clock: clock);

    public void Dispose()
    {
        game.Dispose();
        home.Dispose();
    }

    /// <summary>Tests call it themselves: what a game has begun before them would have to end before them.</summary>
    void Start()
    {
        game = new(home, clock);
        game.Await(BattlePassModule.Shutdown()); // The game's own one keeps out of the way.
        game.SignIn();
        pass = new(
            backend, LiveGame.Get<INorvekServer>(), LiveGame.Get<IStorageService>(), backend, LiveGame.Get<ITrustedTimeService>(), null, null, null);
        pass.SetPaymentProvider(backend);
        pass.OnInitialized += () => heard.Add("initialized");
        pass.OnActiveContainerReady += () => heard.Add("ready");
        pass.OnSynced += () => heard.Add("synced");
        pass.OnTrackUnlocked += track => heard.Add("unlocked " + track);
        pass.OnContainersChanged += () => heard.Add("changed");
        pass.OnPendingUnlockDiscarded += unlock => heard.Add($"discarded {unlock.InstanceId}");
    }

    void End()
    {
        game.Await(pass.ShutdownAsync());
        game.Dispose();
    }

    void Restart()
    {
        End();
        Start();
    }

    void Bind(params (string, string?)[] containers) => game.Await(pass.BindContainerIds(containers));

    BattlePassData Sync(string instance = "s1")
    {
        Bind(("pass", instance));
        pass.SetActiveContainerId("pass");
        return game.Await(pass.SyncAsync())!;
    }

    [Fact]
    public void What_was_claimed_stays_claimed()
    {
        Start();
        Bind(("pass", "s1"));
        pass.SetActiveContainerId("pass");
        Assert.False(pass.ClaimReward("free", 1).Success || pass.ClaimAllPendingRewards().Success || pass.CanClaim("pass", "free", 1));
        Assert.Equal(BattlePassClaimInfiniteStatus.NotSynced, pass.ClaimInfiniteReward().Status);

        backend.Answer = ScriptedBattlePass.Season(25);
        Sync();
        Assert.True(pass.CanClaim("pass", "free", 3));
        Assert.Equal(1, pass.ClaimReward("free", 3).ClaimedRewards["keys"]);
        Assert.False(pass.ClaimReward("free", 3).Success || pass.ClaimReward(Paid, 1).Success || pass.ClaimReward("free", 9).Success);
        Assert.True(pass.ClaimInfiniteReward().Success && pass.ClaimInfiniteReward().Success);
        Assert.Equal(BattlePassClaimInfiniteStatus.MaxClaimsReached, pass.ClaimInfiniteReward().Status);
        Assert.Equal([5, 1, 10], new[] { "tokens", "keys", "gems" }.Select(key => pass.CurrentData!.Balance[key]));

        backend.Answer = ScriptedBattlePass.Season(40);
        BattlePassData merged = Sync();
        Assert.Equal("sync s1 [free3] 2", backend.Calls[^1]);
        Assert.Equal((BattlePassMilestoneStatus.Claimed, 2, 40), (merged.Tracks["free"].Milestones[3].Status, merged.InfiniteClaimCount, merged.Balance["tokens"]));
        Assert.Equal(2, game.Logged(LogLevel.Warning).Count(line => line.Contains("Never-revoke")));
        Assert.Equal(2, pass.ClaimAllPendingRewards().ClaimedRewards["keys"]);
        Assert.Equal(["changed", "initialized", "ready", "synced", "synced"], heard);

        game.Await(pass.LastFlushTask);
        Restart();
        Bind(("pass", "s1"));
        Assert.True(pass.Containers["pass"].IsInitialized);
        Assert.False(pass.CanClaim("pass", "free", 3));
    }

    [Fact]
    public void Tokens_are_spent_once_whatever_an_answer_knows_of_it()
    {
        Start();
        backend.Answer = ScriptedBattlePass.Season(20);
        Sync();
        Assert.True(pass.ClaimInfiniteReward().Success);
        backend.Answer = ScriptedBattlePass.Season(20, isPaid: true);
        Assert.True(game.Await(pass.TryUnlockTrackAsync(Paid, "product")).Success);
        Assert.Equal((10, 5), (pass.CurrentData!.Balance["tokens"], pass.CurrentData.Balance["gems"]));
        Assert.True(pass.ClaimInfiniteReward().Success);
        Assert.Equal((0, 10), (pass.CurrentData.Balance["tokens"], pass.CurrentData.Balance["gems"]));
    }

    [Fact]
    public void A_track_is_paid_for_once()
    {
        Start();
        backend.Answer = ScriptedBattlePass.Season(0);
        Sync();
        backend.CurrentState = NetworkState.Disconnected;
        Assert.True(Unlock().OnlineRequired);
        backend.CurrentState = NetworkState.Connected;
        backend.Declines = true;
        Assert.False(Unlock().PaymentSucceeded);
        backend.Declines = false;

        backend.Failure = new IOException("lost");
        Assert.True(Unlock() is { Success: false, PaymentSucceeded: true });
        backend.Failure = null;
        Assert.True(Unlock() is { Success: false, PaymentSucceeded: true }, "The answer still shows a lock.");
        backend.Answer = null;
        Assert.True(Unlock() is { Success: false, PaymentSucceeded: true }, "The answer shows nothing.");
        backend.Answer = ScriptedBattlePass.Season(0, isPaid: true);
        Assert.True(Unlock().Success);
        Assert.True(Unlock().Success);
        Assert.Single(heard, "unlocked " + Paid);
        Assert.Equal(2, backend.Payments);
        Assert.Equal(4, backend.Calls.Count(call => call == "unlock s1 " + Paid));
        Assert.False(pass.CurrentData!.Tracks[Paid].Locked);

        BattlePassUnlockResult Unlock() => game.Await(pass.TryUnlockTrackAsync(Paid, "product"));
    }

    [Fact]
    public void Who_taps_twice_pays_once()
    {
        Start();
        backend.Answer = ScriptedBattlePass.Season(0);
        Sync();
        TaskCompletionSource decided = new();
        backend.Deciding = decided.Task;
        Task<BattlePassUnlockResult>[] taps = [pass.TryUnlockTrackAsync(Paid, "product"), pass.TryUnlockTrackAsync(Paid, "product")];
        backend.Answer = ScriptedBattlePass.Season(0, isPaid: true);
        decided.SetResult();
        Assert.All(taps, tap => Assert.True(game.Await(tap).Success));
        Assert.Single(heard, "unlocked " + Paid);
        Assert.Equal(1, backend.Payments);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_late_answer_takes_nothing_back(bool isUnlockLate)
    {
        Start();
        backend.Answer = ScriptedBattlePass.Season(0);
        Sync();
        backend.Answer = ScriptedBattlePass.Season(0, isPaid: isUnlockLate);
        TaskCompletionSource arrived = new();
        backend.Arriving = arrived.Task;
        int calls = backend.Calls.Count;
        Task late = isUnlockLate ? pass.TryUnlockTrackAsync(Paid, "product") : pass.SyncAsync();
        game.Host.WaitFor(() => backend.Calls.Count > calls);
        backend.Arriving = Task.CompletedTask;
        backend.Answer = ScriptedBattlePass.Season(40, isPaid: true);
        game.Await(isUnlockLate ? pass.SyncAsync() : pass.TryUnlockTrackAsync(Paid, "product"));
        arrived.SetResult();
        game.Await(late);
        Assert.Equal((false, 40), (pass.CurrentData!.Tracks[Paid].Locked, pass.CurrentData.Balance["tokens"]));
    }

    [Fact]
    public void A_payment_is_made_good_after_a_restart()
    {
        PayInVain();
        Restart();
        backend.Answer = ScriptedBattlePass.Season(0, isPaid: true);
        backend.Calls.Clear();
        Assert.False(Sync().Tracks[Paid].Locked);
        Sync();
        Assert.Equal(["unlock s1 " + Paid, "sync s1 [] 0", "sync s1 [] 0"], backend.Calls);
    }

    [Theory]
    [InlineData("pass")]
    [InlineData("another container")]
    public void A_payment_for_a_season_that_is_over_is_reported_until_the_game_makes_up_for_it(string container)
    {
        PayInVain();
        backend.Calls.Clear();
        Bind((container, "s2"));
        pass.SetActiveContainerId(container);
        game.Await(pass.SyncAsync());
        game.Await(pass.SyncAsync());
        Assert.Equal(["sync s2 [] 0", "sync s2 [] 0"], backend.Calls);
        Assert.Single(heard, "discarded s1");

        Restart();
        BattlePassDiscardedUnlock owed = Assert.Single(game.Await(pass.GetDiscardedPaidUnlocksAsync()));
        Assert.Equal("BattlePassDiscardedUnlock(container=pass, track=battlepass_premium, instance=s1)", owed.ToString());
        game.Await(pass.AcknowledgeDiscardedPaidUnlockAsync(owed));
        Restart();
        Assert.Empty(game.Await(pass.GetDiscardedPaidUnlocksAsync()));
    }

    [Fact]
    public void A_journal_that_cannot_be_read_is_not_replaced()
    {
        PayInVain();
        End();
        string file = Path.Combine(home.GameFolder, "CloudStorage", "battlepasspendingunlock".ToSha1() + ".dat");
        using (File.Open(file, FileMode.Open, FileAccess.ReadWrite, FileShare.None))
        {
            Start();
            Assert.ThrowsAny<Exception>(() => Bind(("pass", "s1")));
            Assert.Empty(pass.Containers);
        }
        backend.Answer = ScriptedBattlePass.Season(0, isPaid: true);
        Assert.False(Sync().Tracks[Paid].Locked);
    }

    void PayInVain()
    {
        Start();
        backend.Answer = ScriptedBattlePass.Season(0);
        Sync();
        backend.Failure = new IOException("lost");
        game.Await(pass.TryUnlockTrackAsync(Paid, "product"));
        backend.Failure = null;
    }

    [Fact]
    public void Containers_follow_the_schedule()
    {
        Start();
        backend.Answer = ScriptedBattlePass.Season(25);
        Sync();
        pass.ClaimReward("free", 1);
        heard.Clear();
        Bind(("pass", "s1"));
        Bind(("pass", " "), ("", "s3"), ("pass", "s4"));
        Assert.Empty(heard);
        Assert.Single(game.Logged(LogLevel.Info), line => line.Contains("substituting last recorded 's1'"));

        Bind(("pass", "s1"), ("always", null), ("new", ""));
        Assert.Equal(["pass s1", "always always"], pass.Containers.Select(one => $"{one.Key} {one.Value.BackendInstanceId}"));
        Assert.Equal("pass", pass.ActiveContainerId);
        Assert.Throws<KeyNotFoundException>(() => pass.GetContainer("new"));
        Assert.False(pass.CanClaim("pass", "free", 1));

        IBattlePassContainer last = pass.GetContainer("pass");
        Bind(("pass", "s2"));
        Assert.Null(last.CurrentData);
        Assert.False(pass.HasSyncedOnce("pass"));
        Bind();
        Assert.Equal("", pass.ActiveContainerId);
        Assert.Throws<InvalidOperationException>(() => pass.ClaimReward("free", 1));
    }

    [Fact]
    public void Nothing_of_one_player_reaches_the_next()
    {
        Start();
        backend.Answer = ScriptedBattlePass.Season(25);
        Sync();
        pass.ClaimReward("free", 1);
        IBattlePassContainer last = pass.GetContainer("pass");
        game.SignInAsAnother();
        Assert.False(last.ClaimReward("free", 2).Success);
        Assert.Throws<OperationCanceledException>(() => game.Await(last.SyncAsync(null)));
        backend.Answer = ScriptedBattlePass.Season(0);
        Assert.True(Sync().Tracks["free"].Milestones.Values.All(one => one.Status == BattlePassMilestoneStatus.Unclaimed));
        Assert.Equal("sync s1 [] 0", backend.Calls[^1]);
        Assert.DoesNotContain(game.Troubles, line => line.Contains("invalidated"));
        pass.ClaimReward("free", 3);
        game.Await(pass.LastFlushTask);
        Restart();
        Bind(("pass", "s1"));
        Assert.True(pass.CanClaim("pass", "free", 1));
        Assert.False(pass.CanClaim("pass", "free", 3));
    }
}
