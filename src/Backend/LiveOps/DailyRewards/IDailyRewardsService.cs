using Quelto.Norvek.DailyRewards.Internal;

namespace Quelto.Norvek.DailyRewards;

/// <summary>The rewards that a player collects day after day. To be used on the main thread.</summary>
public interface IDailyRewardsService
{
    /// <summary>The containers that are on for the player, in the backend's order.</summary>
    IReadOnlyDictionary<string, IDailyRewardContainer> Containers { get; }
    IDailyRewardContainer GetContainer(string containerId);

    /// <summary>That of the first container.</summary>
    DailyRewardData? CurrentData { get; }

    /// <summary>Takes the place of all containers. Their subscribers are gone: subscribe again at <see cref="OnContainersChanged"/>.</summary>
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

    /// <summary>Once after the containers were bound.</summary>
    event Action? OnInitialized;
    event Action? OnAllSynced;
    event Action? OnContainersChanged;

    /// <summary>Whether the day has ended since its timing came.</summary>
    bool IsNewDay(CycleTiming? currentCycleTiming, int cycleDurationSecs, long elapsedSecondsSinceTimingCaptured);

    /// <inheritdoc cref="IsNewDay(CycleTiming, int, long)"/>
    bool IsNewDay(CycleTiming? currentCycleTiming, int cycleDurationSecs, DateTime timingCapturedAtUtc, DateTime nowUtc);

    Task ShutdownAsync();
}

/// <summary>What testers need of the service besides.</summary>
public interface IDailyRewardsServiceHooks
{
    DailyRewardContainerHandler GetContainerHandler(string containerId);
    void EnsureAuthenticated();
    void EnsureAnyInitialized();
}
