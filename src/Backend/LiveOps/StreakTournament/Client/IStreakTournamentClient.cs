namespace Quelto.Norvek.StreakTournament;

/// <summary>The server's calls for the streak tournament. Each is about a container: a place in the server's schedule where the tournament is on.</summary>
public interface IStreakTournamentClient : INorvekClient
{
    /// <summary>Asks how long a cycle of the tournament lasts, by container. Null asks for all.</summary>
    Task<Dictionary<string, StreakTournamentConfig>> GetConfigsAsync(string[]? containerIds, CancellationToken cancellationToken = default);

    /// <summary>Null when there is no cycle.</summary>
    Task<StreakTournamentInfo?> GetCurrentCycleAsync(string containerId, CancellationToken cancellationToken = default);

    /// <summary>Reports what the player has done in the race, and asks for what the server knows, as the ranking.</summary>
    Task<StreakTournamentSyncResult> SyncAsync(StreakTournamentSyncInput input, CancellationToken cancellationToken = default);

    /// <summary>Claims the reward for the player's rank in a race that is over.</summary>
    Task<StreakTournamentClaimLeaderboardRewardResult> ClaimLeaderboardRewardAsync(
        string containerId, int cycleId, CancellationToken cancellationToken = default);
}

/// <summary>Calls that change the player's streak tournament for testers. A server takes them only while it is being debugged.</summary>
public interface IStreakTournamentDebugClient : INorvekClient
{
    Task ResetAsync(string containerId, CancellationToken cancellationToken = default);
    Task<StreakTournamentData?> SetProgressAsync(string containerId, int progress, CancellationToken cancellationToken = default);
    Task<StreakTournamentData?> SetMultiplierStepAsync(string containerId, int multiplierStep, CancellationToken cancellationToken = default);
    Task<StreakTournamentData?> SetMilestoneClaimedAsync(string containerId, int milestoneNum, bool claimed, CancellationToken cancellationToken = default);
    Task<StreakTournamentData?> SetLeaderboardClaimedAsync(string containerId, int rank, bool claimed, CancellationToken cancellationToken = default);

    /// <summary>Sets the points of participants whom the server makes up.</summary>
    Task<StreakTournamentData?> SetBotScoresAsync(
        string containerId, IReadOnlyDictionary<string, int> overridesByParticipantId, CancellationToken cancellationToken = default);
    Task<StreakTournamentData?> ForceFinishAsync(string containerId, CancellationToken cancellationToken = default);
}
