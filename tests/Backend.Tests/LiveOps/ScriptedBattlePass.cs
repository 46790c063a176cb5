/*
 * Stands in for the battle pass server, the shop and the network state, so that a test steers all
 * of them from one object. A test sets the answer or the failure first, then runs the code under
 * test, then reads the recorded calls and the payment count. Two tasks hold back the player's
 * decision and the server's answer until the test completes them, which lets it act in between.
 */
using Quelto.Norvek;
using Quelto.Norvek.BattlePass;
using Quelto.Plimsa.Core.Platform;

namespace Backend.Tests.LiveOps;

/// <summary>A backend that answers what a test wants, and a store that always sells.</summary>
sealed class ScriptedBattlePass : NorvekClientBase, IBattlePassClient, IBattlePassPaymentProvider, IConnectivityService
{
    /// <summary>All that was asked for, in order.</summary>
    public List<string> Calls { get; } = [];
    public BattlePassData? Answer { get; set; }
    /// <summary>
    /// When set, it wins over Answer: the task of a sync or an unlock then ends with this
    /// exception.
    /// </summary>
    public Exception? Failure { get; set; }
    public bool Declines { get; set; }
    /// <summary>
    /// Counts attempts, so a declined or still undecided payment is in it too.
    /// </summary>
    public int Payments { get; private set; }

    /// <summary>The player decides on a payment when this ends.</summary>
    public Task Deciding { get; set; } = Task.CompletedTask;

    /// <summary>What is answered arrives when this ends.</summary>
    public Task Arriving { get; set; } = Task.CompletedTask;

    public event Action<NetworkState>? OnConnectivityChanged
    {
        add { }
        remove { }
    }

    public NetworkState CurrentState { get; set; } = NetworkState.Connected;

    /// <summary>A season with a free and a paid track of three milestones, for 10, 20 and 30 tokens, each of which gives a key.</summary>
    public static BattlePassData Season(int tokens, bool isPaid = false) => new()
    {
        Balance = { ["tokens"] = tokens },
        Tracks = { ["free"] = Track(), ["battlepass_premium"] = Track(!isPaid) },
        InfiniteReward = new() { Enabled = true, Requirements = { ["tokens"] = 10 }, Rewards = { ["gems"] = 5 }, MaxClaims = 2 },
    };

    /// <summary>
    /// Builds new objects at each call, so that a change to the free track leaves the paid one
    /// alone.
    /// </summary>
    static BattlePassTrackData Track(bool isLocked = false)
    {
        BattlePassTrackData track = new() { Locked = isLocked };
        for (int number = 1; number <= 3; number++)
            track.Milestones[number] = new() { Requirements = { ["tokens"] = 10 * number }, Rewards = { ["keys"] = 1 } };
        return track;
    }

    public Task<Dictionary<string, BattlePassConfig>> GetConfigsAsync(string[]? instanceIds, CancellationToken cancellationToken = default) =>
        Task.FromResult(new Dictionary<string, BattlePassConfig>());

    public async Task<BattlePassData?> SyncAsync(
        string? instanceId, Dictionary<string, int>? balance, IReadOnlyList<BattlePassClaimedMilestoneRef>? claimedMilestones, int infiniteClaimCount,
        CancellationToken cancellationToken = default)
    {
        // Claims are written as track and number, so milestone 1 of the free track gives "free1".
        // The list must not be null.
        string claims = string.Join(' ', claimedMilestones!.Select(claim => claim.TrackId + claim.MilestoneNum));
        // The call is noted and its answer fixed before the wait. A test that changes Answer or
        // Failure while Arriving is open changes later calls, not this one.
        Task<BattlePassData?> answer = Reply($"sync {instanceId} [{claims}] {infiniteClaimCount}");
        await Arriving;
        return await answer;
    }

    public async Task<BattlePassData?> UnlockTrackAsync(string? instanceId, string? trackId, CancellationToken cancellationToken = default)
    {
        Task<BattlePassData?> answer = Reply($"unlock {instanceId} {trackId}");
        await Arriving;
        return await answer;
    }

    public async Task<bool> ProcessPaymentAsync(string productId, CancellationToken cancellationToken)
    {
        Payments++;
        await Deciding;
        return !Declines;
    }

    public void StartMonitoring() { }
    public void StopMonitoring() { }

    Task<BattlePassData?> Reply(string call)
    {
        Calls.Add(call);
        // A failure travels in the task and is not thrown here, so the caller meets it after
        // Arriving has ended.
        return Failure == null ? Task.FromResult(Answer) : Task.FromException<BattlePassData?>(Failure);
    }
}
