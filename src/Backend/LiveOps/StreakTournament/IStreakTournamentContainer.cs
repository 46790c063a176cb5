namespace Quelto.Norvek.StreakTournament;

/// <summary>
/// The tournament of one container. What the player does counts at once on this device, and the server hears of it with the next
/// synchronisation. Everything here belongs to the main thread.
/// </summary>
public interface IStreakTournamentContainer
{
    string ContainerId { get; }

    /// <summary>True while there is a race to show.</summary>
    bool IsInitialized { get; }
    StreakTournamentData? CurrentData { get; }
    bool IsRaceRunning { get; }

    /// <summary>The race is over, and the server can be asked for the reward.</summary>
    bool CanClaimLeaderboard { get; }
    TimeSpan TimeUntilCurrentCycleEnds { get; }

    /// <summary>Reached and not claimed yet, in their order.</summary>
    IReadOnlyList<StreakTournamentMilestone> ClaimablePersonalMilestones { get; }

    event Action<StreakTournamentData>? OnDataUpdated;
    event Action<StreakTournamentSyncResult>? OnSyncCompleted;
    event Action<StreakTournamentData>? OnRaceFinished;

    /// <summary>Raised with the player's points, and how many of them are new.</summary>
    event Action<int, int>? OnProgressChanged;
    event Action<StreakTournamentMilestone>? OnPersonalMilestoneClaimable;
    event Action<StreakTournamentMilestone>? OnPersonalMilestoneClaimed;

    /// <summary>Raised with the step of the streak, and what a point counts there.</summary>
    event Action<int, int>? OnStreakMultiplierAdvanced;

    /// <summary>Raised with the step from which the streak starts anew.</summary>
    event Action<int>? OnStreakBroken;
    event Action<StreakTournamentClaimLeaderboardRewardResult>? OnLeaderboardRewardClaimed;

    Task<StreakTournamentSyncResult> SyncAsync(CancellationToken cancellationToken = default);

    /// <summary>When another cycle has begun, the race of the last one is dropped: synchronise before.</summary>
    Task<StreakTournamentGetCurrentCycleResult> GetCurrentCycleAsync(CancellationToken cancellationToken = default);
    Task<StreakTournamentConfig?> GetConfigAsync(CancellationToken cancellationToken = default);

    StreakTournamentAddProgressResult AddProgress(int delta);
    StreakTournamentRecordProgressItemResult RecordProgressItem(string itemId, int quantity);
    StreakTournamentStreakWinResult RecordStreakWin();
    StreakTournamentStreakLossResult RecordStreakLoss();

    /// <summary>The caller hands the rewards out.</summary>
    StreakTournamentClaimMilestoneResult ClaimPersonalMilestone(int milestoneNum);

    /// <summary>The answer brings the next race: read rank and reward before.</summary>
    Task<StreakTournamentClaimLeaderboardRewardResult> ClaimLeaderboardRewardAsync(int cycleId, CancellationToken cancellationToken = default);
}
