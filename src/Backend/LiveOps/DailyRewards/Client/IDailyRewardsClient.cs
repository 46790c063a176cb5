namespace Quelto.Norvek.DailyRewards;

/// <summary>The backend's calls for the daily rewards.</summary>
public interface IDailyRewardsClient : INorvekClient
{
    Task<DailyRewardConfig?> GetConfigsAsync(string? containerId, CancellationToken cancellationToken = default);
    Task<DailyRewardData?> SyncAsync(string containerId, CancellationToken cancellationToken = default);
    Task<DailyRewardClaimResult> ClaimAsync(string trackId, int stepNum, string containerId, CancellationToken cancellationToken = default);
    Task<DailyRewardClaimAllPendingRewardsResult> ClaimAllPendingRewardsAsync(string? containerId, CancellationToken cancellationToken = default);
    Task<DailyRewardForfeitResult> ForfeitAsync(string containerId, CancellationToken cancellationToken = default);
    Task<DailyRewardResurrectResult> ResurrectAsync(string containerId, CancellationToken cancellationToken = default);
}

/// <summary>Calls for testers. The backend allows them only when it runs for debugging.</summary>
public interface IDailyRewardsDebugClient : INorvekClient
{
    Task<DailyRewardData?> ForceAdvanceAsync(string? containerId, int stepCount, CancellationToken cancellationToken = default);
    Task<DailyRewardData?> ResetContainerAsync(string? containerId, CancellationToken cancellationToken = default);
    Task<DailyRewardData?> SetStreakStatusAsync(string? containerId, DailyRewardStreakStatus status, CancellationToken cancellationToken = default);
}
