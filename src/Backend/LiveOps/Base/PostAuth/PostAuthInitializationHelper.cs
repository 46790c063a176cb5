namespace Quelto.Norvek.FeatureInstance;

/// <summary>
/// Does what each live event has to do when somebody has signed in. It asks the backend for the event's containers, the places in the schedule where it is on;
/// binds them, which is to say that it gets ready what this device has stored of each; and synchronises that with the backend.
/// </summary>
public static class PostAuthInitializationHelper
{
    public enum ResolveOutcome
    {
        /// <summary>The backend couldn't be asked: what was bound before goes on.</summary>
        Skipped,
        EmptyList,
        Bound,
        BindFailed,
    }

    /// <param name="moduleName">What the log calls the event.</param>
    /// <param name="featureId">What the schedule calls it.</param>
    /// <param name="listFeatureInstances">Asks for the schedule; null when nobody can.</param>
    /// <param name="updateAssociationCache">Takes note of the run that goes on in each container.</param>
    /// <param name="bindContainerIds">Takes the place of what was bound before.</param>
    /// <param name="applyEmptyOnlineSnapshot">Forgets what is stored of the event when it is on nowhere.</param>
    /// <param name="getContainerCount">How many containers are bound.</param>
    public static async Task RunAsync(
        string moduleName, string featureId, string userId, Func<CancellationToken, Task<FeatureInstanceListResult>>? listFeatureInstances,
        Action<IReadOnlyList<FeatureInstanceContainerEntry>>? updateAssociationCache,
        Func<IReadOnlyList<string>, CancellationToken, Task> bindContainerIds, Func<CancellationToken, Task>? applyEmptyOnlineSnapshot,
        Func<CancellationToken, Task> syncAllAsync, Func<int> getContainerCount, PostAuthModulePolicy policy, CancellationToken cancellationToken = default)
    {
        if (string.IsNullOrWhiteSpace(featureId)) throw new ArgumentException("featureId is required.", nameof(featureId));
        if (string.IsNullOrWhiteSpace(userId))
            throw new ArgumentException("userId is required (use the same value as Norvek auth / QxParams.UserId).", nameof(userId));
        cancellationToken.ThrowIfCancellationRequested();
        policy.LogInfo($"{moduleName}: initializing after authentication for user {userId}");
        ResolveOutcome outcome = await ResolveContainersAsync(
            featureId, listFeatureInstances, updateAssociationCache, bindContainerIds, applyEmptyOnlineSnapshot, policy, cancellationToken);
        cancellationToken.ThrowIfCancellationRequested();
        if (outcome == ResolveOutcome.EmptyList)
            policy.LogInfo($"Applied authoritative empty online snapshot for featureId='{featureId}'. Sync skipped.");
        else if (outcome == ResolveOutcome.BindFailed)
            policy.LogWarn($"SyncAllAsync skipped: BindContainerIds failed for feature '{featureId}'. See preceding warning for the underlying error.");
        else if (getContainerCount() != 0) await syncAllAsync(cancellationToken);
        else policy.LogWarn($"SyncAllAsync skipped: no containers are bound for feature '{featureId}'.");
    }

    /// <summary>Asks where the event is on, and binds it there.</summary>
    public static async Task<ResolveOutcome> ResolveContainersAsync(
        string featureId, Func<CancellationToken, Task<FeatureInstanceListResult>>? listFeatureInstances,
        Action<IReadOnlyList<FeatureInstanceContainerEntry>>? updateAssociationCache,
        Func<IReadOnlyList<string>, CancellationToken, Task> bindContainerIds, Func<CancellationToken, Task>? applyEmptyOnlineSnapshot,
        PostAuthModulePolicy policy, CancellationToken cancellationToken = default)
    {
        if (listFeatureInstances == null)
        {
            policy.LogWarn("IFeatureInstanceService is not registered. Skipping container resolution.");
            return ResolveOutcome.Skipped;
        }
        FeatureInstanceListResult list;
        try { list = await listFeatureInstances(cancellationToken); }
        catch (Exception exception) when (exception is not OperationCanceledException && policy.IsRecoverableException(exception))
        {
            policy.LogWarn($"Failed to list Feature Instance for feature '{featureId}' ({policy.CategorizeException(exception)}): {exception}");
            return ResolveOutcome.Skipped;
        }
        FeatureInstanceContainerEntry[] entries = [.. FeatureInstanceContainerFilter.Enumerate(list, featureId)];
        if (entries.Length == 0)
        {
            policy.LogWarn($"No feature instance found for featureId='{featureId}'. Applying authoritative empty online snapshot.");
            return await AuthoritativeEmptyOnlineSnapshot.ApplyAsync(
                updateAssociationCache, token => bindContainerIds([], token), applyEmptyOnlineSnapshot, policy, featureId, cancellationToken)
                == AuthoritativeEmptyOnlineSnapshot.ApplyOutcome.UnbindFailed ? ResolveOutcome.BindFailed : ResolveOutcome.EmptyList;
        }
        string[] containerIds = [.. entries.Select(static entry => entry.ContainerId)];
        updateAssociationCache?.Invoke(entries);
        try { await bindContainerIds(containerIds, cancellationToken); }
        catch (Exception exception) when (exception is not OperationCanceledException && policy.IsRecoverableException(exception))
        {
            policy.LogWarn($"Failed to bind container ids for feature '{featureId}' ({policy.CategorizeException(exception)}): {exception}");
            return ResolveOutcome.BindFailed;
        }
        policy.LogInfo($"Resolved {containerIds.Length} container(s) for feature '{featureId}': [{string.Join(", ", containerIds)}]");
        return ResolveOutcome.Bound;
    }
}
