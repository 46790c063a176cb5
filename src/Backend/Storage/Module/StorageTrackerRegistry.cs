using System.Collections.Concurrent;

namespace Quelto.Norvek.Storage;

/// <summary>Tells every tracker of the application. None of their failures gets out.</summary>
public sealed class StorageTrackerRegistry : IStorageTrackerRegistry
{
    readonly ConcurrentBag<IStorageEventTracker> _trackers = [];

    public void Register(IStorageEventTracker tracker)
    {
        ArgumentNullException.ThrowIfNull(tracker);
        _trackers.Add(tracker);
    }

    public void NotifyReadResult(string objectType, int durationMs, int sizeBytes, bool notFound, bool success) =>
        Notify<IStorageEventTracker>(tracker => tracker.TrackReadResult(objectType, durationMs, sizeBytes, notFound, success),
            nameof(IStorageEventTracker.TrackReadResult));

    public void NotifyWriteResult(string objectType, int durationMs, int sizeBytes, bool success) =>
        Notify<IStorageEventTracker>(tracker => tracker.TrackWriteResult(objectType, durationMs, sizeBytes, success),
            nameof(IStorageEventTracker.TrackWriteResult));

    public void NotifyConflictOnWrite(string objectType, long attemptSequence, long serverSequence, int retryIndex) =>
        Notify<IStorageEventTracker>(tracker => tracker.TrackConflictOnWrite(objectType, attemptSequence, serverSequence, retryIndex),
            nameof(IStorageEventTracker.TrackConflictOnWrite));

    public void NotifyCriticalError(string errorType, Exception exception, bool userDataSafe) =>
        Notify<IStorageEventTracker>(tracker => tracker.TrackCriticalError(errorType, exception.Message, exception.StackTrace, userDataSafe),
            nameof(IStorageEventTracker.TrackCriticalError));

    public void NotifySyncWaitCompleted(string? syncingInstallationId, int totalRetries, int totalWaitMs) =>
        Notify<IStorageEventTracker>(tracker => tracker.TrackSyncWaitCompleted(syncingInstallationId, totalRetries, totalWaitMs),
            nameof(IStorageEventTracker.TrackSyncWaitCompleted));

    public void NotifyConflictAutoResolved(string objectType, string reason, int retryIndex) =>
        Notify<IStorageConflictEventTracker>(tracker => tracker.TrackConflictAutoResolved(objectType, reason, retryIndex),
            nameof(IStorageConflictEventTracker.TrackConflictAutoResolved));

    public void NotifyConflictResolved(string objectType, ConflictResolution resolution, int retryIndex) =>
        Notify<IStorageConflictEventTracker>(tracker => tracker.TrackConflictResolved(objectType, resolution, retryIndex),
            nameof(IStorageConflictEventTracker.TrackConflictResolved));

    void Notify<T>(Action<T> call, string name)
    {
        foreach (T tracker in _trackers.OfType<T>())
        {
            try { call(tracker); }
            catch (Exception exception) { CloudStorageLogger.Service.Exception(exception, "StorageEventTracker failed on " + name); }
        }
    }
}
