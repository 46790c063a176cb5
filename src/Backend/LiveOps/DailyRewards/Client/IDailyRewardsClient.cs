namespace Quelto.Norvek.DailyRewards;

/// <summary>
/// The backend's calls for the daily rewards. A container is a place in its schedule; there the player has a streak of days, and tracks with a reward for each
/// step.
/// </summary>
public interface IDailyRewardsClient : INorvekClient
{
    /// <summary>Tells how long a day of the streak lasts.</summary>
    Task<DailyRewardConfig?> GetConfigsAsync(string? containerId, CancellationToken cancellationToken = default);

    /// <summary>Gets what the container holds now. Asking counts as the player's visit of the day.</summary>
    Task<DailyRewardData?> SyncAsync(string containerId, CancellationToken cancellationToken = default);
    Task<DailyRewardClaimResult> ClaimAsync(string trackId, int stepNum, string containerId, CancellationToken cancellationToken = default);
    Task<DailyRewardClaimAllPendingRewardsResult> ClaimAllPendingRewardsAsync(string? containerId, CancellationToken cancellationToken = default);

    /// <summary>Starts a broken streak anew.</summary>
    Task<DailyRewardForfeitResult> ForfeitAsync(string containerId, CancellationToken cancellationToken = default);

    /// <summary>Goes on with a broken streak.</summary>
    Task<DailyRewardResurrectResult> ResurrectAsync(string containerId, CancellationToken cancellationToken = default);
}

/// <summary>Calls for testers. The backend allows them only when it runs for debugging.</summary>
public interface IDailyRewardsDebugClient : INorvekClient
{
    /// <summary>Moves the player on by so many steps, as if he had come on as many days.</summary>
    Task<DailyRewardData?> ForceAdvanceAsync(string? containerId, int stepCount, CancellationToken cancellationToken = default);
    Task<DailyRewardData?> ResetContainerAsync(string? containerId, CancellationToken cancellationToken = default);
    Task<DailyRewardData?> SetStreakStatusAsync(string? containerId, DailyRewardStreakStatus status, CancellationToken cancellationToken = default);
}
