namespace Quelto.Norvek.FeatureInstance;

/// <summary>A live event that keeps something on this device and can forget it.</summary>
public interface IEmptyOnlineSnapshotApplier
{
    /// <summary>Forgets it all: the backend has said that the event isn't on for this player.</summary>
    Task ApplyEmptyOnlineSnapshotAsync(CancellationToken cancellationToken = default);
}

/// <summary>
/// Ends a live event on this device when the backend's schedule, the "online snapshot", has nothing of it for the player. Not to be called when the backend
/// couldn't be asked.
/// </summary>
public static class AuthoritativeEmptyOnlineSnapshot
{
    public enum ApplyOutcome { Applied, UnbindFailed }

    /// <param name="updateAssociationCache">Is told that the event is on nowhere.</param>
    /// <param name="unbindAsync">Lets go of what the event has in memory.</param>
    /// <param name="flushPersistedAsync">Forgets what it has stored.</param>
    public static async Task<ApplyOutcome> ApplyAsync(
        Action<IReadOnlyList<FeatureInstanceContainerEntry>>? updateAssociationCache, Func<CancellationToken, Task> unbindAsync,
        Func<CancellationToken, Task>? flushPersistedAsync, PostAuthModulePolicy policy, string featureId, CancellationToken cancellationToken)
    {
        updateAssociationCache?.Invoke([]);
        try { await unbindAsync(cancellationToken); }
        catch (Exception exception) when (exception is not OperationCanceledException && policy.IsRecoverableException(exception))
        {
            policy.LogWarn($"Failed to unbind containers for empty feature '{featureId}' ({policy.CategorizeException(exception)}): {exception}");
            return ApplyOutcome.UnbindFailed;
        }
        if (flushPersistedAsync == null) return ApplyOutcome.Applied;
        try { await flushPersistedAsync(cancellationToken); }
        catch (Exception exception) when (exception is not OperationCanceledException && policy.IsRecoverableException(exception))
        {
            policy.LogWarn($"Failed to flush persisted state for empty feature '{featureId}' ({policy.CategorizeException(exception)}): {exception}");
        }
        return ApplyOutcome.Applied;
    }
}
