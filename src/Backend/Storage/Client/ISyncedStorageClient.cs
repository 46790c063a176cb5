namespace Quelto.Norvek.Storage;

/// <summary>The backend's storage. One call each; what a refusal means is for the callers.</summary>
public interface ISyncedStorageClient : INorvekClient
{
    Task<PutObjectResult> PutObjectAsync(string installationId, SyncedStorageObject obj, CancellationToken cancellationToken = default);

    /// <summary>All or none.</summary>
    Task<PutObjectsAtomicResult> PutObjectsAtomicAsync(
        string installationId, IEnumerable<SyncedStorageObject> objects, CancellationToken cancellationToken = default);

    /// <summary>Null when the backend has no such object. The token is that of another session than the player's own.</summary>
    Task<SyncedStorageObject?> GetObjectAsync(string key, CancellationToken cancellationToken = default, string? sessionToken = null);
    Task<GetObjectsResult> GetObjectsAsync(IEnumerable<string> keys, CancellationToken cancellationToken = default, string? sessionToken = null);
    Task<DeleteObjectsResult> DeleteObjectsAsync(string installationId, IEnumerable<string> keys, CancellationToken cancellationToken = default);

    Task<UserObject?> GetUserObjectAsync(string userId, string key, CancellationToken cancellationToken = default);

    /// <summary>Objects of other players, by their owners.</summary>
    Task<Dictionary<string, List<UserObject>>> GetUserObjectsAsync(IEnumerable<UserObjectId?> ids, CancellationToken cancellationToken = default);

    /// <summary>Asks what this installation has to do before it may write.</summary>
    Task<SynchronizeResult> SynchronizeAsync(string installationId, CancellationToken cancellationToken = default);

    /// <summary>Ends what the last call has begun, with the tokens of the overrides that were applied and the objects as they are now.</summary>
    Task<CompleteSyncResult> CompleteSyncAsync(
        string installationId, IReadOnlyDictionary<string, string> overrideTokens, IEnumerable<SyncedStorageObject> objects,
        CancellationToken cancellationToken = default);
}
