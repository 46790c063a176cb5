namespace Quelto.Norvek.DailyRewards;

/// <summary>Moves a container as testers want it. All but the clearing of this device needs a backend that runs for debugging.</summary>
public interface IDailyRewardsDebugService
{
    Task<DailyRewardData?> ForceAdvanceAsync(string containerId, int stepCount, CancellationToken cancellationToken = default);
    Task<DailyRewardData?> ResetContainerAsync(string containerId, CancellationToken cancellationToken = default);
    Task ClearLocalCacheAsync(string containerId, CancellationToken cancellationToken = default);
    Task ClearLocalCacheIncludingPendingClaimsAsync(string containerId, CancellationToken cancellationToken = default);
    Task<DailyRewardData?> SetStreakStatusAsync(string containerId, DailyRewardStreakStatus status, CancellationToken cancellationToken = default);

    /// <summary>One step on.</summary>
    Task<DailyRewardData?> ForceClaimAsync(string trackId, string? containerId, CancellationToken cancellationToken = default);
    Task<DailyRewardData?> SetCurrentStepAsync(string trackId, int stepNum, string? containerId, CancellationToken cancellationToken = default);
    Task<DailyRewardData?> ForceCompleteTrackAsync(string trackId, string? containerId, CancellationToken cancellationToken = default);
}
