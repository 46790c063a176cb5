namespace Quelto.Norvek.DailyRewards;

/// <summary>One place where the player collects something each day. Subscribers must not throw, and are lost when it is bound anew.</summary>
public interface IDailyRewardContainer
{
    string ContainerId { get; }

    /// <summary>The container has data, perhaps of the last start.</summary>
    bool IsInitialized { get; }
    DailyRewardData? CurrentData { get; }

    event Action<DailyRewardData>? OnDataUpdated;
    event Action<string?, DailyRewardTrackGoal>? OnGoalBecameClaimable;

    /// <summary>Also for claims that were made on another device, or whose answer was lost.</summary>
    event Action<string?, DailyRewardTrackGoal>? OnGoalClaimed;
    event Action<string?>? OnTrackCompleted;
    event Action<DailyRewardStreakData>? OnStreakStatusChanged;

    /// <summary>What was known before, when the backend can't be reached.</summary>
    Task<DailyRewardData> SyncAsync(CancellationToken cancellationToken = default);
    Task<DailyRewardClaimResult> ClaimAsync(string trackId, int stepNum, CancellationToken cancellationToken = default);
    Task<DailyRewardClaimAllPendingRewardsResult> ClaimAllPendingRewardsAsync(CancellationToken cancellationToken = default);

    /// <summary>Starts a broken streak anew.</summary>
    Task<DailyRewardForfeitResult> ForfeitAsync(CancellationToken cancellationToken = default);

    /// <summary>Goes on with a broken streak.</summary>
    Task<DailyRewardResurrectResult> ResurrectAsync(CancellationToken cancellationToken = default);
    Task<DailyRewardConfig?> GetConfigsAsync(CancellationToken cancellationToken = default);

    /// <summary>Synchronises after each of these.</summary>
    bool AutoSyncAfterAction { get; set; }
}
