/*
 * Changes the player's race on the server on demand and carries each answer into the container's
 * handler, so that this device shows the same state. The setters and ForceFinishAsync go through
 * Apply, which calls the server first and then gives the answer to ProcessDataUpdate. ResetAsync
 * and ClearLocalCacheAsync end in ClearLocalCache instead, which has the handler reset itself. The
 * handlers come from the hooks, which the tournament's service implements, so both services work
 * on the same ones.
 */
namespace Quelto.Norvek.StreakTournament.Internal;

/// <inheritdoc cref="IStreakTournamentDebugService"/>
sealed class StreakTournamentDebugService(IStreakTournamentDebugClient debugClient, IStreakTournamentServiceHooks hooks) : IStreakTournamentDebugService
{
    readonly IStreakTournamentDebugClient _debugClient = debugClient ?? throw new ArgumentNullException(nameof(debugClient));
    readonly IStreakTournamentServiceHooks _hooks = hooks ?? throw new ArgumentNullException(nameof(hooks));

    public async Task<StreakTournamentData?> ResetAsync(string containerId, CancellationToken cancellationToken = default)
    {
        cancellationToken.ThrowIfCancellationRequested();
        // The server goes first: if its call throws, the local state stays as it was.
        await _debugClient.ResetAsync(containerId, cancellationToken);
        return ClearLocalCache(containerId);
    }

    public Task<StreakTournamentData?> ClearLocalCacheAsync(string containerId, CancellationToken cancellationToken = default)
    {
        // The method isn't async, so a cancellation throws at the call itself and not through the
        // returned task.
        cancellationToken.ThrowIfCancellationRequested();
        return Task.FromResult(ClearLocalCache(containerId));
    }

    public Task<StreakTournamentData?> SetProgressAsync(string containerId, int progress, CancellationToken cancellationToken = default) =>
        Apply(containerId, () => _debugClient.SetProgressAsync(containerId, progress, cancellationToken), cancellationToken);

    public Task<StreakTournamentData?> SetMultiplierStepAsync(string containerId, int multiplierStep, CancellationToken cancellationToken = default) =>
        Apply(containerId, () => _debugClient.SetMultiplierStepAsync(containerId, multiplierStep, cancellationToken), cancellationToken);

    public Task<StreakTournamentData?> SetMilestoneClaimedAsync(
        string containerId, int milestoneNum, bool claimed, CancellationToken cancellationToken = default) =>
        Apply(containerId, () => _debugClient.SetMilestoneClaimedAsync(containerId, milestoneNum, claimed, cancellationToken), cancellationToken);

    public Task<StreakTournamentData?> SetLeaderboardClaimedAsync(
        string containerId, int rank, bool claimed, CancellationToken cancellationToken = default) =>
        Apply(containerId, () => _debugClient.SetLeaderboardClaimedAsync(containerId, rank, claimed, cancellationToken), cancellationToken);

    public async Task<StreakTournamentData?> SetBotScoresAsync(
        string containerId, IReadOnlyDictionary<string, int> overridesByParticipantId, CancellationToken cancellationToken = default)
    {
        // Checked before Apply, so that null doesn't reach the client. As the method is async, the
        // exception comes with the awaited task.
        ArgumentNullException.ThrowIfNull(overridesByParticipantId);
        return await Apply(containerId, () => _debugClient.SetBotScoresAsync(containerId, overridesByParticipantId, cancellationToken), cancellationToken);
    }

    public Task<StreakTournamentData?> ForceFinishAsync(string containerId, CancellationToken cancellationToken = default) =>
        Apply(containerId, () => _debugClient.ForceFinishAsync(containerId, cancellationToken), cancellationToken);

    /// <summary>
    /// Takes the request as a delegate, so that it doesn't start before the check for cancellation
    /// has passed.
    /// </summary>
    async Task<StreakTournamentData?> Apply(string containerId, Func<Task<StreakTournamentData?>> call, CancellationToken cancellationToken)
    {
        cancellationToken.ThrowIfCancellationRequested();
        StreakTournamentData? answer = await call();
        // The handler is looked up after the answer has come, since another binding may have
        // replaced it meanwhile. A null answer is passed on, too.
        _hooks.GetContainerHandler(containerId).ProcessDataUpdate(answer);
        return answer;
    }

    StreakTournamentData? ClearLocalCache(string containerId)
    {
        StreakTournamentContainerHandler handler = _hooks.GetContainerHandler(containerId);
        handler.DebugApplyLocalReset();
        return handler.CurrentData;
    }
}
