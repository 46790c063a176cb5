namespace Quelto.Norvek.BattlePass;

/// <summary>
/// The battle pass: through a season the player gathers tokens, and each milestone that they reach on a track has a reward to claim. One track is free, another
/// opens when he pays. There may be several battle passes, each in a container of its own, which is a place in the backend's schedule. One is active: what
/// names no container is about that one. To be called on the main thread.
/// </summary>
public interface IBattlePassService
{
    IReadOnlyDictionary<string, IBattlePassContainer> Containers { get; }
    IBattlePassContainer GetContainer(string containerId);

    /// <summary>Replaces all containers by these. An instance is a season; without one a container runs under its own id.</summary>
    Task BindContainerIds(IReadOnlyList<(string ContainerId, string? InstanceId)> containerMappings);
    void SetActiveContainerId(string containerId);
    BattlePassData? CurrentData { get; }

    /// <summary>Empty when no battle pass is active.</summary>
    string ActiveContainerId { get; }

    /// <inheritdoc cref="IBattlePassContainer.SyncAsync"/>
    Task<BattlePassData?> SyncAsync(Dictionary<string, int>? balance = null, CancellationToken cancellationToken = default);

    /// <inheritdoc cref="IBattlePassContainer.ClaimReward"/>
    BattlePassClaimResult ClaimReward(string? trackId, int milestoneNum);

    /// <summary>The game has said how players pay for a track.</summary>
    bool HasPaymentProvider { get; }
    void SetPaymentProvider(IBattlePassPaymentProvider provider);

    /// <inheritdoc cref="IBattlePassContainer.TryUnlockTrackAsync"/>
    Task<BattlePassUnlockResult> TryUnlockTrackAsync(string trackId, string productId, CancellationToken cancellationToken = default);

    /// <param name="instanceIds">Null or empty for all.</param>
    /// <param name="cancellationToken">Ends the call.</param>
    Task<Dictionary<string, BattlePassConfig>> GetConfigsAsync(string[]? instanceIds, CancellationToken cancellationToken = default);
    bool IsInitialized { get; }
    bool HasSyncedOnce(string? containerId);

    /// <inheritdoc cref="IBattlePassContainer.CanClaim"/>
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

    /// <summary>The application has made up for that payment.</summary>
    Task AcknowledgeDiscardedPaidUnlockAsync(BattlePassDiscardedUnlock discarded);

    /// <summary>The season is over, and no other one runs: the last chance to claim.</summary>
    event Action<BattlePassData>? OnFinishedBattlePassDetected;

    /// <summary>All milestones whose reward isn't claimed, also when they aren't reached yet or their track is locked.</summary>
    List<(string TrackId, int MilestoneNum, Dictionary<string, int> Rewards)> GetUnclaimedMilestones();

    /// <summary>Tries to claim all of these one after the other, so that <see cref="OnRewardClaimed"/> tells of each.</summary>
    List<BattlePassClaimResult> ClaimAllUnclaimed();

    /// <inheritdoc cref="IBattlePassContainer.ClaimAllPendingRewards"/>
    BattlePassClaimAllPendingResult ClaimAllPendingRewards();

    /// <inheritdoc cref="IBattlePassContainer.ClaimInfiniteReward"/>
    BattlePassInfiniteClaimResult ClaimInfiniteReward();

    /// <summary>Raises <see cref="OnFinishedBattlePassDetected"/>.</summary>
    void NotifyFinishedBattlePassDetected();

    /// <summary>Ends when what has changed is written to this device.</summary>
    Task LastFlushTask { get; }
    Task ShutdownAsync();
}
