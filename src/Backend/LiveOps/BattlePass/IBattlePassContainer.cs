using Quelto.Norvek.FeatureInstance;

namespace Quelto.Norvek.BattlePass;

/// <summary>
/// One battle pass: the player gathers tokens, and each milestone that they reach on a track has a reward to claim. Some tracks open only when he pays.
/// Claims work at once, also without a network, and are reported at the next synchronisation.
/// </summary>
public interface IBattlePassContainer
{
    string ContainerId { get; }

    /// <summary>The season that runs in this container.</summary>
    string BackendInstanceId { get; }
    bool IsInitialized { get; }

    /// <summary>The backend has answered once. Nothing can be claimed before.</summary>
    bool HasSyncedOnce { get; }
    BattlePassData? CurrentData { get; }
    event Action<BattlePassData>? OnDataUpdated;

    /// <summary>Reports what the player has claimed on this device, and gets what he has at the backend.</summary>
    /// <param name="balance">How many tokens and other things the player has now; null leaves the backend's amounts.</param>
    /// <param name="cancellationToken">Ends the call.</param>
    Task<BattlePassData?> SyncAsync(Dictionary<string, int>? balance, CancellationToken cancellationToken = default);

    /// <summary>Claims a reward without asking whether the player has reached the milestone.</summary>
    BattlePassClaimResult ClaimReward(string? trackId, int milestoneNum);

    /// <summary>True when the reward isn't claimed yet and its track is open, whether or not the player has reached the milestone.</summary>
    bool CanClaim(string? trackId, int milestoneNum);

    /// <summary>Lets the player pay for a track, and opens it.</summary>
    Task<BattlePassUnlockResult> TryUnlockTrackAsync(string trackId, string productId, CancellationToken cancellationToken = default);
    Task<Dictionary<string, BattlePassConfig>> GetConfigsAsync(CancellationToken cancellationToken = default);

    /// <summary>Tells when the season began and when it ends; false when the backend hasn't said so.</summary>
    bool TryGetSeasonTiming(out FeatureInstanceTiming timing);

    /// <summary>Claims every reward of all open tracks, those of milestones that the player hasn't reached included.</summary>
    BattlePassClaimAllPendingResult ClaimAllPendingRewards();

    /// <summary>Buys the reward that can be had again and again, for tokens.</summary>
    BattlePassInfiniteClaimResult ClaimInfiniteReward();
}

/// <summary>How the application lets a player pay for a track.</summary>
public interface IBattlePassPaymentProvider
{
    /// <summary>True when the player was charged.</summary>
    Task<bool> ProcessPaymentAsync(string productId, CancellationToken cancellationToken);
}
