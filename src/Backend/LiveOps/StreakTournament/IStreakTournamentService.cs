namespace Quelto.Norvek.StreakTournament;

/// <summary>
/// The streak tournament of the player who is signed in: a race for points, which count more with each win in a row. The application says what he has done, for
/// which no network is needed. The tournament may be on in several containers, which are places in the server's schedule: operations take a container's id, and
/// null means the only one there is.
/// </summary>
public interface IStreakTournamentService
{
    /// <summary>The containers by id. They may be new ones after a sign-in: subscribe again at <see cref="OnContainersChanged"/>.</summary>
    IReadOnlyDictionary<string, IStreakTournamentContainer> Containers { get; }
    IStreakTournamentContainer GetContainer(string containerId);

    /// <summary>Of the first container.</summary>
    StreakTournamentData? CurrentData { get; }

    /// <summary>Replaces all containers by these, with what this device has stored of each.</summary>
    Task BindContainerIds(IReadOnlyList<string?> containerIds, CancellationToken cancellationToken = default);
    Task SyncAllAsync(CancellationToken cancellationToken = default);

    /// <summary>By container; null asks for all.</summary>
    Task<Dictionary<string, StreakTournamentConfig>> GetConfigsAsync(string[]? containerIds = null, CancellationToken cancellationToken = default);

    StreakTournamentAddProgressResult AddProgress(int delta, string? containerId = null);
    StreakTournamentRecordProgressItemResult RecordProgressItem(string itemId, int quantity, string? containerId = null);
    StreakTournamentStreakWinResult RecordStreakWin(string? containerId = null);
    StreakTournamentStreakLossResult RecordStreakLoss(string? containerId = null);
    StreakTournamentClaimMilestoneResult ClaimPersonalMilestone(int milestoneNum, string? containerId = null);
    Task<StreakTournamentGetCurrentCycleResult> GetCurrentCycleAsync(string? containerId = null, CancellationToken cancellationToken = default);
    Task<StreakTournamentClaimLeaderboardRewardResult> ClaimLeaderboardRewardAsync(
        int cycleId, string? containerId = null, CancellationToken cancellationToken = default);

    bool IsInitialized { get; }

    /// <summary>Raised once for each binding, when the server has answered.</summary>
    event Action? OnInitialized;

    /// <summary>Raised with whether any container reached the server.</summary>
    event Action<bool>? OnAllSynced;
    event Action? OnContainersChanged;

    /// <summary>The write that goes on, or the last one.</summary>
    Task LastFlushTask { get; }
    Task ShutdownAsync();
}
