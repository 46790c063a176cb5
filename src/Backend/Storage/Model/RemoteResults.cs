namespace Quelto.Norvek.Storage;

public sealed class PutObjectResult
{
    public PutObjectStatus Status { get; set; }
    public SyncStatus? SyncStatus { get; set; }
}

public sealed class PutObjectsAtomicResult
{
    public PutObjectStatus Status { get; set; }
    public SyncStatus? SyncStatus { get; set; }

    /// <summary>The numbers that the backend holds for the keys whose own were refused.</summary>
    public Dictionary<string, long> SequenceMismatches { get; set; } = [];
}

/// <summary>Keys that the backend doesn't hold are missing.</summary>
public sealed class GetObjectsResult
{
    public Dictionary<string, SyncedStorageObject> Objects { get; set; } = [];
}

public sealed class DeleteObjectsResult
{
    public bool Success { get; set; }
    public SyncStatus? SyncStatus { get; set; }
}

public sealed class SynchronizeResult
{
    public SynchronizeStatus Status { get; set; }
    public Dictionary<string, ObjectMetadata> Metadata { get; set; } = [];
    public Dictionary<string, OverrideObject> ServerOverrides { get; set; } = [];

    /// <summary>All that the backend keeps of this player, when the installation becomes the master.</summary>
    public Dictionary<string, SyncedStorageObject> Objects { get; set; } = [];
    public ActiveSyncData? ActiveSyncData { get; set; }
}

public sealed class CompleteSyncResult
{
    public CompleteSyncStatus Status { get; set; }
    public SyncStatus? SyncStatus { get; set; }
}
