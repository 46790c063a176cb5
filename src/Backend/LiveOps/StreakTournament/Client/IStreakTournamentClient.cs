namespace Quelto.Norvek.StreakTournament;

public interface IStreakTournamentClient : INorvekClient
{
    /// <summary>By container; null asks for all.</summary>
    Task<Dictionary<string, StreakTournamentConfig>> GetConfigsAsync(string[]? containerIds, CancellationToken cancellationToken = default);

    /// <summary>Null when there is no cycle.</summary>
    Task<StreakTournamentInfo?> GetCurrentCycleAsync(string containerId, CancellationToken cancellationToken = default);
    Task<StreakTournamentSyncResult> SyncAsync(StreakTournamentSyncInput input, CancellationToken cancellationToken = default);
    Task<StreakTournamentClaimLeaderboardRewardResult> ClaimLeaderboardRewardAsync(
        string containerId, int cycleId, CancellationToken cancellationToken = default);
}

/// <summary>Calls that a server takes only while it is being debugged.</summary>
public interface IStreakTournamentDebugClient : INorvekClient
{
    Task ResetAsync(string containerId, CancellationToken cancellationToken = default);
    Task<StreakTournamentData?> SetProgressAsync(string containerId, int progress, CancellationToken cancellationToken = default);
    Task<StreakTournamentData?> SetMultiplierStepAsync(string containerId, int multiplierStep, CancellationToken cancellationToken = default);
    Task<StreakTournamentData?> SetMilestoneClaimedAsync(string containerId, int milestoneNum, bool claimed, CancellationToken cancellationToken = default);
    Task<StreakTournamentData?> SetLeaderboardClaimedAsync(string containerId, int rank, bool claimed, CancellationToken cancellationToken = default);

    /// <param name="containerId">Whose participants.</param>
    /// <param name="overridesByParticipantId">Their points.</param>
    /// <param name="cancellationToken">Ends the call.</param>
    Task<StreakTournamentData?> SetBotScoresAsync(
        string containerId, IReadOnlyDictionary<string, int> overridesByParticipantId, CancellationToken cancellationToken = default);
    Task<StreakTournamentData?> ForceFinishAsync(string containerId, CancellationToken cancellationToken = default);
}
