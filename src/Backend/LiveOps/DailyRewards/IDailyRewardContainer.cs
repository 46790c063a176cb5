namespace Quelto.Norvek.DailyRewards;

/// <summary>
/// The daily rewards in one container, a place in the backend's schedule. Each day on which the player comes takes him a step on along its tracks, and each
/// step has a reward to claim. When he leaves out a day his streak breaks, and he chooses whether to go on or to start anew. Subscribers must not throw, and
/// are lost when the container is bound anew.
/// </summary>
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

    /// <summary>Asks the backend what the player has now. Without an answer it is what was known before; when nothing was, this fails.</summary>
    Task<DailyRewardData> SyncAsync(CancellationToken cancellationToken = default);
    Task<DailyRewardClaimResult> ClaimAsync(string trackId, int stepNum, CancellationToken cancellationToken = default);
    Task<DailyRewardClaimAllPendingRewardsResult> ClaimAllPendingRewardsAsync(CancellationToken cancellationToken = default);

    /// <summary>Starts a broken streak anew.</summary>
    Task<DailyRewardForfeitResult> ForfeitAsync(CancellationToken cancellationToken = default);

    /// <summary>Goes on with a broken streak.</summary>
    Task<DailyRewardResurrectResult> ResurrectAsync(CancellationToken cancellationToken = default);
    Task<DailyRewardConfig?> GetConfigsAsync(CancellationToken cancellationToken = default);

    /// <summary>Synchronises after each claim, and after each decision about a broken streak.</summary>
    bool AutoSyncAfterAction { get; set; }
}
