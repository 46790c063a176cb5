namespace Quelto.Norvek.BattlePass;

/// <summary>
/// The player's battle passes, one in each container. One of them is active: what names no container is about that one.
/// To be called on the main thread.
/// </summary>
public interface IBattlePassService
{
    IReadOnlyDictionary<string, IBattlePassContainer> Containers { get; }
    IBattlePassContainer GetContainer(string containerId);

    /// <summary>Replaces all containers by these. Without an instance a container runs under its own id.</summary>
    Task BindContainerIds(IReadOnlyList<(string ContainerId, string? InstanceId)> containerMappings);
    void SetActiveContainerId(string containerId);
    BattlePassData? CurrentData { get; }

    /// <summary>Empty without one.</summary>
    string ActiveContainerId { get; }

    /// <inheritdoc cref="IBattlePassContainer.SyncAsync"/>
    Task<BattlePassData?> SyncAsync(Dictionary<string, int>? balance = null, CancellationToken cancellationToken = default);

    /// <inheritdoc cref="IBattlePassContainer.ClaimReward"/>
    BattlePassClaimResult ClaimReward(string? trackId, int milestoneNum);
    bool HasPaymentProvider { get; }
    void SetPaymentProvider(IBattlePassPaymentProvider provider);
    Task<BattlePassUnlockResult> TryUnlockTrackAsync(string trackId, string productId, CancellationToken cancellationToken = default);

    /// <param name="instanceIds">Null or empty for all.</param>
    /// <param name="cancellationToken">Ends the call.</param>
    Task<Dictionary<string, BattlePassConfig>> GetConfigsAsync(string[]? instanceIds, CancellationToken cancellationToken = default);
    bool IsInitialized { get; }
    bool HasSyncedOnce(string? containerId);
    bool CanClaim(string? containerId, string? trackId, int milestoneNum);

    /// <summary>The player's battle pass can be used. Raised once for each binding.</summary>
    event Action? OnInitialized;

    /// <summary>A container has become active and can be used. Raised once for each.</summary>
    event Action? OnActiveContainerReady;
    event Action? OnSynced;
    event Action<string, int, BattlePassClaimResult>? OnRewardClaimed;
    event Action<BattlePassInfiniteClaimResult>? OnInfiniteRewardClaimed;
    event Action<string>? OnTrackUnlocked;

    /// <summary>Another container is active.</summary>
    event Action? OnInstanceBound;

    /// <summary>Containers that somebody holds are dead and have to be asked for anew.</summary>
    event Action? OnContainersChanged;

    /// <summary>The player has paid for a track that he will never get.</summary>
    event Action<BattlePassDiscardedUnlock>? OnPendingUnlockDiscarded;

    /// <summary>All such payments, until the application has made up for them.</summary>
    Task<IReadOnlyList<BattlePassDiscardedUnlock>> GetDiscardedPaidUnlocksAsync();
    Task AcknowledgeDiscardedPaidUnlockAsync(BattlePassDiscardedUnlock discarded);

    /// <summary>The season is over, and no other one runs: the last chance to claim.</summary>
    event Action<BattlePassData>? OnFinishedBattlePassDetected;

    /// <summary>Also those that aren't reached yet, and those of locked tracks.</summary>
    List<(string TrackId, int MilestoneNum, Dictionary<string, int> Rewards)> GetUnclaimedMilestones();
    List<BattlePassClaimResult> ClaimAllUnclaimed();
    BattlePassClaimAllPendingResult ClaimAllPendingRewards();
    BattlePassInfiniteClaimResult ClaimInfiniteReward();
    void NotifyFinishedBattlePassDetected();

    /// <summary>The write of the local state that is under way.</summary>
    Task LastFlushTask { get; }
    Task ShutdownAsync();
}
