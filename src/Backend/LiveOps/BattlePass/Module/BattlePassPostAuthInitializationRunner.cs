/*
 * Brings the battle pass in line with what the backend lists for the player who has signed in.
 * RunAsync lets ResolveContainersAsync fetch the list and bind it, and the outcome decides the
 * rest: an empty list or a failed bind ends the run, while Bound and Skipped go on to
 * ResolveActiveContainerAndSyncAsync. That step makes one bound container active and then
 * synchronises. Recoverable failures of listing and binding turn into outcomes, whereas
 * cancellation and failures of the synchronisation reach the caller. The results live in the
 * service and the association cache, not here.
 */
using Quelto.Norvek.BattlePass.Diagnostics;
using Quelto.Norvek.FeatureInstance;
using Quelto.Plimsa.Core.Diagnostics;

namespace Quelto.Norvek.BattlePass.Internal;

/// <summary>
/// Fetches the battle passes of a player who has signed in: asks the backend which there are, binds them, and synchronises the one that he sees.
/// </summary>
static class BattlePassPostAuthInitializationRunner
{
    /// <summary>
    /// Log is a property that reads BattlePassLogger, not a static field of this class, so this
    /// initializer doesn't depend on the order of fields.
    /// </summary>
    static readonly PostAuthModulePolicy s_policy = PostAuthModulePolicy.Of(Log);

    public enum ResolveOutcome
    {
        /// <summary>The backend couldn't be asked: what was bound before goes on.</summary>
        Skipped,

        /// <summary>There is no battle pass for this player.</summary>
        EmptyList,
        /// <summary>
        /// Binding ended without an exception. Single containers may still be left out, which is
        /// checked before one is chosen.
        /// </summary>
        Bound,
        /// <summary>
        /// Binding threw something recoverable, be it with the listed containers or when an empty
        /// list was to unbind them all.
        /// </summary>
        BindFailed,
    }

    static LogCategory Log => BattlePassLogger.Service;

    /// <summary>
    /// The arguments are checked before the backend is asked. As the method is async, the
    /// exceptions arrive with the task and not at the call.
    /// </summary>
    public static async Task RunAsync(
        IBattlePassService service, IFeatureInstanceService? featureInstanceService, BattlePassFeatureInstanceAssociationCache associationCache,
        string featureId, string userId, CancellationToken cancellationToken)
    {
        ArgumentNullException.ThrowIfNull(service);
        ArgumentNullException.ThrowIfNull(associationCache);
        if (string.IsNullOrWhiteSpace(featureId)) throw new ArgumentException("featureId is required.", nameof(featureId));
        if (string.IsNullOrWhiteSpace(userId))
            throw new ArgumentException("userId is required (use the same value as Norvek auth / QxParams.UserId).", nameof(userId));
        cancellationToken.ThrowIfCancellationRequested();
        Log.Info("Battle Pass: initializing after authentication for user " + userId);
        // Filled by ResolveContainersAsync. It stays empty on Skipped, by which the last step
        // knows that there was no list; EmptyList ends the run before that step.
        List<BattlePassInstanceInfo> instances = [];
        ResolveOutcome outcome = await ResolveContainersAsync(service, featureInstanceService, associationCache, featureId, instances, cancellationToken);
        // A cancellation that came in while the containers were resolved stops the run before the
        // active container is changed.
        cancellationToken.ThrowIfCancellationRequested();
        if (outcome == ResolveOutcome.EmptyList) Log.Info($"Applied authoritative empty online snapshot for featureId='{featureId}'. Sync skipped.");
        else if (outcome == ResolveOutcome.BindFailed)
            Log.Warn($"SyncAsync skipped: BindContainerIds failed for feature '{featureId}'. See preceding warning for the underlying error.");
        else await ResolveActiveContainerAndSyncAsync(service, instances, cancellationToken);
    }

    /// <summary>Asks the backend which battle passes there are, puts them into the list, and binds them.</summary>
    static async Task<ResolveOutcome> ResolveContainersAsync(
        IBattlePassService service, IFeatureInstanceService? featureInstanceService, BattlePassFeatureInstanceAssociationCache associationCache,
        string featureId, List<BattlePassInstanceInfo> instances, CancellationToken cancellationToken)
    {
        if (featureInstanceService == null)
        {
            Log.Warn("IFeatureInstanceService is not registered. Skipping container resolution.");
            return ResolveOutcome.Skipped;
        }
        FeatureInstanceListResult list;
        try { list = await featureInstanceService.List(cancellationToken); }
        catch (Exception exception) when (IsRecoverable(exception))
        {
            s_policy.LogWarn($"Failed to list Feature Instance for feature '{featureId}' ({s_policy.CategorizeException(exception)}): {exception}");
            return ResolveOutcome.Skipped;
        }
        instances.AddRange(FeatureInstanceContainerFilter.Enumerate(list, featureId).Select(ToInstanceInfo));
        if (instances.Count == 0)
        {
            Log.Warn($"No feature instance found for featureId='{featureId}'. Applying authoritative empty online snapshot.");
            // An empty list is an answer and not a failure, so associations and bindings are
            // cleared as well. The applier is optional: null is passed when the service doesn't
            // implement it.
            IEmptyOnlineSnapshotApplier? applier = service as IEmptyOnlineSnapshotApplier;
            AuthoritativeEmptyOnlineSnapshot.ApplyOutcome outcome = await AuthoritativeEmptyOnlineSnapshot.ApplyAsync(
                associationCache.UpdateFromList, _ => service.BindContainerIds([]), applier == null ? null : applier.ApplyEmptyOnlineSnapshotAsync,
                s_policy, featureId, cancellationToken);
            return outcome == AuthoritativeEmptyOnlineSnapshot.ApplyOutcome.UnbindFailed ? ResolveOutcome.BindFailed : ResolveOutcome.EmptyList;
        }
        // Done before binding, because binding raises a change of containers, and whoever listens
        // can then look up the new associations. They stay even if the bind fails.
        associationCache.UpdateFromList(BattlePassInstanceAssociationEntries.FromInstanceInfos(instances));
        try { await service.BindContainerIds([.. instances.Select(static instance => (instance.ContainerId, instance.InstanceId))]); }
        catch (Exception exception) when (IsRecoverable(exception))
        {
            s_policy.LogWarn($"Failed to bind container ids for feature '{featureId}' ({s_policy.CategorizeException(exception)}): {exception}");
            return ResolveOutcome.BindFailed;
        }
        string containerIds = string.Join(", ", instances.Select(static instance => instance.ContainerId));
        Log.Info($"Resolved {instances.Count} container(s) for feature '{featureId}': [{containerIds}]");
        return ResolveOutcome.Bound;
    }

    /// <summary>
    /// Cancellation is ruled out before the policy is asked, so a cancelled sign-in ends as
    /// cancelled and not as Skipped or BindFailed.
    /// </summary>
    static bool IsRecoverable(Exception exception) => exception is not OperationCanceledException && s_policy.IsRecoverableException(exception);

    /// <summary>
    /// A permanent entry gets a null instance id, which binding replaces by the container id: ("a",
    /// null) is bound as ("a", "a"). A seasonal id that is blank but not null is passed on; binding
    /// then takes the last recorded season or leaves the container out.
    /// </summary>
    static BattlePassInstanceInfo ToInstanceInfo(FeatureInstanceContainerEntry entry)
    {
        // An entry without a state counts as running, and so comes before a finished one when the
        // active container is chosen.
        FeatureState state = entry.StateKind ?? FeatureState.Running;
        return new()
        {
            ContainerId = entry.ContainerId, InstanceId = entry.IsPermanent ? null : entry.InstanceId, State = state.ToString(), StateKind = state,
            IsPermanent = entry.IsPermanent,
        };
    }

    /// <summary>Chooses the battle pass that the player sees, and synchronises it.</summary>
    static async Task ResolveActiveContainerAndSyncAsync(
        IBattlePassService service, List<BattlePassInstanceInfo> instances, CancellationToken cancellationToken)
    {
        // Nothing is bound, for instance because each listed container had a blank instance id and
        // no recorded season, so there is nothing to activate.
        if (service.Containers.Count == 0) return;
        if (instances.Count == 0)
        {
            // The backend couldn't be asked: what was bound before goes on.
            if (!service.Containers.ContainsKey(service.ActiveContainerId)) service.SetActiveContainerId(service.Containers.Keys.First());
            // Ends without a notice of a finished season, since without a list the states aren't
            // known here.
            await service.SyncAsync(null, cancellationToken);
            return;
        }
        // Only bound containers may be chosen, as the others have no handler. If "a" is running
        // but unbound and "b" is finished and bound, only "b" is kept, and the player is told of a
        // finished season.
        List<BattlePassInstanceInfo> kept = instances.FindAll(instance => service.Containers.ContainsKey(instance.ContainerId));
        if (kept.Count < instances.Count)
        {
            Log.Warn($"{instances.Count - kept.Count} resolved instance(s) are not bound (likely a blank instance id from Feature Instance); " +
                $"selecting among the {kept.Count} bound one(s).");
        }
        BattlePassActiveContainerResolution active = BattlePassInstanceSelection.ResolveActiveContainer(kept);
        // Null when none of the listed containers is bound; the active one then stays as it was.
        if (string.IsNullOrEmpty(active.PreferredContainerId)) return;
        if (active.ShouldNotifyFinishedOnly) Log.Info("Detected finished battle pass instance: " + active.FinishedSlotId);
        else if (active.IsLifecycleUnspecified)
            Log.Warn($"No running/finished/permanent battle pass instance resolved; selecting the first bound container '{active.PreferredContainerId}'.");
        // Has to come before SyncAsync, which is given null in place of a container and so relies
        // on the active one.
        service.SetActiveContainerId(active.PreferredContainerId);
        if (!string.IsNullOrEmpty(active.RunningOrPermanentSlotId)) Log.Info("Resolved running instance: " + active.RunningOrPermanentSlotId);
        if (active.HasRunningAndFinishedSlots) Log.Info($"Also found finished instance: {active.FinishedSlotId} (running takes priority)");
        await service.SyncAsync(null, cancellationToken);
        // Told after the synchronisation, so that listeners find fresh data. If SyncAsync throws,
        // no notice is given.
        if (active.ShouldNotifyFinishedOnly) service.NotifyFinishedBattlePassDetected();
    }
}
