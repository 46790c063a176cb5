namespace Quelto.Norvek.StreakTournament;

/// <summary>
/// The streak tournament in one container, a place in the server's schedule of live events. In each of its cycles the player races for points against
/// participants whom the server makes up. With each win in a row a point counts more, until a defeat. There are rewards at milestones on the way, and one for
/// the rank at the end. What the player does counts at once on this device, and the server hears of it with the next synchronisation. Everything here belongs
/// to the main thread.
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

    /// <summary>The milestones for which the player has the points, and whose rewards he hasn't claimed yet, in their order.</summary>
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

    /// <summary>Adds points, which count as often as the player's streak says.</summary>
    StreakTournamentAddProgressResult AddProgress(int delta);

    /// <summary>Adds the points that the server gives for something that the player has done, as for each battle.</summary>
    StreakTournamentRecordProgressItemResult RecordProgressItem(string itemId, int quantity);
    StreakTournamentStreakWinResult RecordStreakWin();
    StreakTournamentStreakLossResult RecordStreakLoss();

    /// <summary>The caller hands the rewards out.</summary>
    StreakTournamentClaimMilestoneResult ClaimPersonalMilestone(int milestoneNum);

    /// <summary>The answer brings the next race: read rank and reward before.</summary>
    Task<StreakTournamentClaimLeaderboardRewardResult> ClaimLeaderboardRewardAsync(int cycleId, CancellationToken cancellationToken = default);
}
