namespace Quelto.Norvek.StreakTournament;

/// <summary>
/// Puts the player's streak tournament into a state that a tester wants to see: at the server, and then on this device, where the points of a race only rise.
/// </summary>
public interface IStreakTournamentDebugService
{
    Task<StreakTournamentData?> ResetAsync(string containerId, CancellationToken cancellationToken = default);

    /// <summary>Forgets the tournament on this device alone.</summary>
    Task<StreakTournamentData?> ClearLocalCacheAsync(string containerId, CancellationToken cancellationToken = default);
    Task<StreakTournamentData?> SetProgressAsync(string containerId, int progress, CancellationToken cancellationToken = default);
    Task<StreakTournamentData?> SetMultiplierStepAsync(string containerId, int multiplierStep, CancellationToken cancellationToken = default);
    Task<StreakTournamentData?> SetMilestoneClaimedAsync(string containerId, int milestoneNum, bool claimed, CancellationToken cancellationToken = default);
    Task<StreakTournamentData?> SetLeaderboardClaimedAsync(string containerId, int rank, bool claimed, CancellationToken cancellationToken = default);
    Task<StreakTournamentData?> SetBotScoresAsync(
        string containerId, IReadOnlyDictionary<string, int> overridesByParticipantId, CancellationToken cancellationToken = default);
    Task<StreakTournamentData?> ForceFinishAsync(string containerId, CancellationToken cancellationToken = default);
}
