namespace Quelto.Norvek.DailyRewards;

/// <summary>Changes a player's daily rewards for testers. All but the clearing of this device needs a backend that runs for debugging.</summary>
public interface IDailyRewardsDebugService
{
    /// <summary>Moves the player on by so many steps, as if he had come on as many days.</summary>
    Task<DailyRewardData?> ForceAdvanceAsync(string containerId, int stepCount, CancellationToken cancellationToken = default);
    Task<DailyRewardData?> ResetContainerAsync(string containerId, CancellationToken cancellationToken = default);
    Task ClearLocalCacheAsync(string containerId, CancellationToken cancellationToken = default);
    Task ClearLocalCacheIncludingPendingClaimsAsync(string containerId, CancellationToken cancellationToken = default);
    Task<DailyRewardData?> SetStreakStatusAsync(string containerId, DailyRewardStreakStatus status, CancellationToken cancellationToken = default);

    /// <summary>Moves the player one step on. It claims nothing, whatever it is called.</summary>
    Task<DailyRewardData?> ForceClaimAsync(string trackId, string? containerId, CancellationToken cancellationToken = default);
    Task<DailyRewardData?> SetCurrentStepAsync(string trackId, int stepNum, string? containerId, CancellationToken cancellationToken = default);
    Task<DailyRewardData?> ForceCompleteTrackAsync(string trackId, string? containerId, CancellationToken cancellationToken = default);
}
