using Quelto.Norvek.DailyRewards.Internal;

namespace Quelto.Norvek.DailyRewards;

/// <summary>
/// The daily rewards: each day on which the player comes takes him a step on along a track, and each step has a reward to claim. A day left out breaks his
/// streak. They may be on in several containers, which are places in the backend's schedule, each with a streak and tracks of its own. To be used on the main
/// thread.
/// </summary>
public interface IDailyRewardsService
{
    /// <summary>The containers that are scheduled for the player, in the backend's order.</summary>
    IReadOnlyDictionary<string, IDailyRewardContainer> Containers { get; }
    IDailyRewardContainer GetContainer(string containerId);

    /// <summary>What the player has in the first container.</summary>
    DailyRewardData? CurrentData { get; }

    /// <summary>Replaces all containers by these. Their subscribers are gone: subscribe again at <see cref="OnContainersChanged"/>.</summary>
    Task BindContainerIds(IReadOnlyList<string> containerIds);
    Task SyncAllAsync(CancellationToken cancellationToken = default);

    /// <summary>Synchronises again and again; the first time after one interval.</summary>
    void EnablePeriodicSync(float intervalSeconds);
    void DisablePeriodicSync();
    bool IsPeriodicSyncActive { get; }

    /// <summary>Finds the container by its track.</summary>
    Task<DailyRewardClaimResult> ClaimAsync(string trackId, int stepNum, CancellationToken cancellationToken = default);

    /// <param name="containerId">Can be left out when there is only one.</param>
    /// <param name="cancellationToken">Ends the call.</param>
    Task<DailyRewardClaimAllPendingRewardsResult> ClaimAllPendingRewardsAsync(string? containerId, CancellationToken cancellationToken = default);

    /// <inheritdoc cref="ClaimAllPendingRewardsAsync"/>
    Task<DailyRewardForfeitResult> ForfeitAsync(string? containerId, CancellationToken cancellationToken = default);

    /// <inheritdoc cref="ClaimAllPendingRewardsAsync"/>
    Task<DailyRewardResurrectResult> ResurrectAsync(string? containerId, CancellationToken cancellationToken = default);

    /// <summary>At least one container has data.</summary>
    bool IsInitialized { get; }

    /// <summary>Raised once after the containers were bound: what the player has can be shown.</summary>
    event Action? OnInitialized;
    event Action? OnAllSynced;
    event Action? OnContainersChanged;

    /// <summary>Whether the day has ended since its timing came.</summary>
    bool IsNewDay(CycleTiming? currentCycleTiming, int cycleDurationSecs, long elapsedSecondsSinceTimingCaptured);

    /// <inheritdoc cref="IsNewDay(CycleTiming, int, long)"/>
    bool IsNewDay(CycleTiming? currentCycleTiming, int cycleDurationSecs, DateTime timingCapturedAtUtc, DateTime nowUtc);

    Task ShutdownAsync();
}

/// <summary>What the testers' service needs of the daily rewards beyond a player's operations.</summary>
public interface IDailyRewardsServiceHooks
{
    DailyRewardContainerHandler GetContainerHandler(string containerId);
    void EnsureAuthenticated();
    void EnsureAnyInitialized();
}
