/*
 * Lets testers change the active battle pass and read how far the player has come. The edits run
 * through EditAsync, which changes the active handler first, then asks the debug client, and feeds
 * its answer back through the hooks; if the backend fails, the local change stands.
 * ClearLocalCacheAsync touches the device alone. The queries hand the service's current data to
 * the static BattlePassDataInspection.
 */
using Quelto.Norvek.BattlePass.Diagnostics;

namespace Quelto.Norvek.BattlePass.Internal;

/// <summary>Changes the active battle pass for testers, and tells them and the game how far the player has come with it.</summary>
sealed class BattlePassDebugService : IBattlePassDebugService, IBattlePassDataInspection
{
    readonly IBattlePassDebugClient _debugClient;
    readonly IBattlePassService _service;
    /// <summary>
    /// Leads to the active handler and takes in data from the backend; _service is used here only
    /// to read CurrentData.
    /// </summary>
    readonly IBattlePassServiceHooks _hooks;

    public BattlePassDebugService(IBattlePassDebugClient debugClient, IBattlePassService service, IBattlePassServiceHooks hooks)
    {
        ArgumentNullException.ThrowIfNull(debugClient);
        ArgumentNullException.ThrowIfNull(service);
        ArgumentNullException.ThrowIfNull(hooks);
        (_debugClient, _service, _hooks) = (debugClient, service, hooks);
    }

    public Task ResetAsync(CancellationToken cancellationToken = default) =>
        EditAsync("Reset", static handler => handler.DebugApplyLocalReset(), id => _debugClient.ResetAsync(id, cancellationToken));

    public Task ClearLocalCacheAsync(CancellationToken cancellationToken = default)
    {
        // Cancellation is checked once, before the change, and reported through the task. The
        // backend isn't told, so the progress stored there stays.
        if (cancellationToken.IsCancellationRequested) return Task.FromCanceled(cancellationToken);
        _hooks.GetActiveHandler().DebugApplyLocalReset();
        return Task.CompletedTask;
    }

    public Task<BattlePassData?> SetTokensAsync(Dictionary<string, int> balance, CancellationToken cancellationToken = default)
    {
        // Thrown at the call itself, because this method isn't async, and before anything has
        // changed.
        ArgumentNullException.ThrowIfNull(balance);
        return EditAsync("SetTokens", handler => handler.DebugApplyLocalSetTokens(balance), id => _debugClient.SetTokensAsync(id, balance, cancellationToken));
    }

    public Task<BattlePassData?> SetMilestoneStatusAsync(
        string trackId, int milestoneNum, BattlePassMilestoneStatus status, CancellationToken cancellationToken = default) => EditAsync(
        "SetMilestoneStatus",
        handler => handler.DebugApplyLocalSetMilestoneStatus(trackId, milestoneNum, status),
        id => _debugClient.SetMilestoneStatusAsync(id, trackId, milestoneNum, status, cancellationToken));

    public Task<BattlePassData?> SetTrackLockedAsync(string trackId, bool locked, CancellationToken cancellationToken = default) => EditAsync(
        "SetTrackLocked",
        handler => handler.DebugApplyLocalSetTrackLocked(trackId, locked),
        id => _debugClient.SetTrackLockedAsync(id, trackId, locked, cancellationToken));

    public Task<BattlePassData?> SetInfiniteClaimCountAsync(int infiniteClaimCount, CancellationToken cancellationToken = default) => EditAsync(
        "SetInfiniteClaimCount",
        handler => handler.DebugApplyLocalSetInfiniteClaimCount(infiniteClaimCount),
        id => _debugClient.SetInfiniteClaimCountAsync(id, infiniteClaimCount, cancellationToken));

    /// <summary>
    /// Unlocking is the same edit as locking, with false, so its failures are logged as
    /// SetTrackLocked.
    /// </summary>
    public Task<BattlePassData?> UnlockTrackAsync(string trackId, CancellationToken cancellationToken = default) =>
        SetTrackLockedAsync(trackId, false, cancellationToken);

    public IReadOnlyList<(string TrackId, int MilestoneNum, BattlePassMilestoneData Milestone)> GetMilestonesByStatus(
        string? trackId, BattlePassMilestoneStatus status) => BattlePassDataInspection.GetMilestonesByStatus(_service.CurrentData, trackId, status);

    public int? GetNextUnclaimedMilestone(string? trackId) => BattlePassDataInspection.GetNextUnclaimedMilestone(trackId, _service.CurrentData);

    public int? GetHighestSatisfiedMilestoneByTokens(string? trackId, IReadOnlyDictionary<string, int>? balance) =>
        BattlePassDataInspection.GetHighestSatisfiedMilestoneByTokens(trackId, balance, _service.CurrentData);

    public IReadOnlyList<string> ListBlockingReasonsForClaim(string? trackId, int milestoneNum) =>
        BattlePassDataInspection.ListBlockingReasonsForClaim(trackId, milestoneNum, _service.CurrentData);

    /// <summary>Changes the battle pass on this device, and then at the backend if it can be reached: what it answers holds.</summary>
    async Task<BattlePassData?> EditAsync(string label, Action<BattlePassContainerHandler> change, Func<string, Task<BattlePassData?>> call)
    {
        // Fetched once: if another container becomes active during the call, the change, the
        // answer and the returned data still belong to the same battle pass.
        BattlePassContainerHandler handler = _hooks.GetActiveHandler();
        // Stands outside the try, so a failed local change reaches the caller and the backend
        // isn't asked.
        change(handler);
        try
        {
            // Kept in a local so that the answer is filed under the very instance that the request
            // named.
            string instance = handler.BackendInstanceId;
            _hooks.ProcessDataUpdate(instance, await call(instance));
        }
        catch (Exception exception) when (exception is not OperationCanceledException)
        {
            // Any exception but cancellation ends here, also one from ProcessDataUpdate, and the
            // caller still gets data. Cancellation goes up to the caller, yet the local change
            // isn't undone.
            BattlePassLogger.Service.Info($"Debug {label}: server unreachable, local-only ({exception.Message})");
        }
        // Read only now, so that it includes the backend's answer if one was processed, and
        // otherwise shows the local change.
        return handler.CurrentData;
    }
}
