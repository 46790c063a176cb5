namespace Quelto.Norvek.Storage;

/// <summary>Hears how saving and loading go. Object types are named by their keys.</summary>
public interface IStorageEventTracker
{
    void TrackReadResult(string objectType, int durationMs, int sizeBytes, bool notFound, bool success);
    void TrackWriteResult(string objectType, int durationMs, int sizeBytes, bool success);
    void TrackConflictOnWrite(string objectType, long attemptSequence, long serverSequence, int retryIndex);
    void TrackCriticalError(string errorType, string errorMessage, string? stackTrace, bool userDataSafe);
    void TrackSyncWaitCompleted(string? syncingInstallationId, int totalRetries, int totalWaitMs);
}

/// <summary>A tracker that also wants to know how conflicts end.</summary>
public interface IStorageConflictEventTracker
{
    void TrackConflictAutoResolved(string objectType, string reason, int retryIndex);
    void TrackConflictResolved(string objectType, ConflictResolution resolution, int retryIndex);
}

public interface IStorageTrackerRegistry
{
    void Register(IStorageEventTracker tracker);
}
