using Quelto.Norvek.FeatureInstance;

namespace Quelto.Norvek.BattlePass;

/// <summary>One battle pass. Claims work at once, also without a network, and are reported at the next synchronisation.</summary>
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

    /// <param name="balance">The player's present amounts; null leaves the backend's.</param>
    /// <param name="cancellationToken">Ends the call.</param>
    Task<BattlePassData?> SyncAsync(Dictionary<string, int>? balance, CancellationToken cancellationToken = default);

    /// <summary>Claims a reward without asking whether the player has reached the milestone.</summary>
    BattlePassClaimResult ClaimReward(string? trackId, int milestoneNum);
    bool CanClaim(string? trackId, int milestoneNum);
    Task<BattlePassUnlockResult> TryUnlockTrackAsync(string trackId, string productId, CancellationToken cancellationToken = default);
    Task<Dictionary<string, BattlePassConfig>> GetConfigsAsync(CancellationToken cancellationToken = default);
    bool TryGetSeasonTiming(out FeatureInstanceTiming timing);
    BattlePassClaimAllPendingResult ClaimAllPendingRewards();
    BattlePassInfiniteClaimResult ClaimInfiniteReward();
}

/// <summary>How the application lets a player pay for a track.</summary>
public interface IBattlePassPaymentProvider
{
    /// <summary>True when the player was charged.</summary>
    Task<bool> ProcessPaymentAsync(string productId, CancellationToken cancellationToken);
}
