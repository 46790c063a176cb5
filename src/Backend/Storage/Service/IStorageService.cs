namespace Quelto.Norvek.Storage;

public delegate void OnSyncedDelegate();
public delegate void OnStorageInvalidatedDelegate(IReadOnlyList<Type> invalidatedTypes);

/// <summary>
/// The player's records, on this device and at the backend. There is one object of each class, which the game changes in place and then saves: first into its
/// local file, then to the backend. To be called on the main thread.
/// </summary>
public interface IStorageService
{
    /// <summary>This device has agreed with the backend that it may write. Of a player's installations only one may at a time.</summary>
    bool IsSynced { get; }

    /// <summary>Raised after each synchronisation; who comes later is called at once.</summary>
    event OnSyncedDelegate? OnSynced;

    /// <summary>Another player's files were deleted: his objects are dead and have to be loaded again. Raised on any thread.</summary>
    event OnStorageInvalidatedDelegate? OnStorageInvalidated;
    bool IsInvalidating { get; }

    /// <summary>
    /// Objects that the caller holds have got other content, in this moment: whatever was made from the old one belongs to nobody any more. The
    /// backend may not know of it yet.
    /// </summary>
    event Action? OnContentReplaced;

    /// <summary>
    /// Makes this installation the one that may write, and decides whose records go on: its own or the backend's. Once that is done, another call does nothing.
    /// </summary>
    Task SynchronizeAsync(CancellationToken cancellationToken = default);

    /// <summary>Synchronises anew. Fails when it hasn't been done before.</summary>
    Task ReSynchronizeAsync();

    /// <summary>Synchronises anew, or for the first time.</summary>
    Task EnsureSyncedAsync(CancellationToken cancellationToken = default);

    bool IsLoaded<T>() where T : class, IStorageObject;
    bool IsLoaded(Type type);

    /// <summary>The one object of the class: from its file, else from the backend, else a new one.</summary>
    Task<T> LoadAsync<T>(CancellationToken cancellationToken = default) where T : class, IStorageObject;
    Task<IStorageObject> LoadAsync(Type type, CancellationToken cancellationToken = default);

    /// <summary>Several at once, with one request at most.</summary>
    Task<Dictionary<Type, IStorageObject>> LoadsAsync(IEnumerable<Type> types, CancellationToken cancellationToken = default);

    /// <summary>What the backend holds, whatever this device has.</summary>
    /// <param name="types">The classes that are wanted.</param>
    /// <param name="persist">Makes them this device's own.</param>
    /// <param name="createDefaultIfMissing">Gives new objects for those that the backend lacks; without it they are an error.</param>
    /// <param name="cancellationToken">Ends the call.</param>
    Task<Dictionary<Type, IStorageObject>> GetObjectsAsync(
        IEnumerable<Type> types, bool persist, bool createDefaultIfMissing, CancellationToken cancellationToken = default);

    /// <summary>What the backend holds for the player of another session. Nothing of it stays on this device.</summary>
    Task<Dictionary<Type, IStorageObject>> GetRemoteObjectsAsync(
        string sessionToken, IEnumerable<Type> types, bool createDefaultIfMissing, CancellationToken cancellationToken = default);

    Task<FlushResult> Flush(IStorageObject obj, CancellationToken cancellationToken = default);

    /// <summary>All of them are of one moment, and the backend takes all or none, up to 30.</summary>
    Task<FlushResult> FlushMany(IEnumerable<IStorageObject> objects, CancellationToken cancellationToken = default);

    void MarkDirty<T>() where T : class, IStorageObject;
    void MarkDirty(IStorageObject obj);
    bool IsDirty<T>() where T : class, IStorageObject;
    bool IsDirty(Type type);

    /// <summary>Saves all that is marked.</summary>
    Task<FlushResult> FlushDirty(CancellationToken cancellationToken = default);

    /// <summary>Saves all that is marked. It never fails, and calls that come together share one run.</summary>
    Task<FlushResult> FlushDirtyNow();

    /// <summary>What other players let everybody read.</summary>
    Task<T?> GetUserObjectAsync<T>(string userId, CancellationToken cancellationToken = default) where T : class, IStorageObject;
    Task<Dictionary<string, List<IStorageObject>>> GetUserObjectsAsync(
        IEnumerable<KeyValuePair<string, List<Type>>> userIdTypes, CancellationToken cancellationToken = default);
    Task<Dictionary<string, List<IStorageObject>>> GetUserObjectsAsync(IEnumerable<string> userIds, Type type, CancellationToken cancellationToken = default);

    Task DeleteAsync<T>(CancellationToken cancellationToken = default) where T : class, IStorageObject;
    Task DeleteAsync(Type type, CancellationToken cancellationToken = default);

    /// <summary>Ends all that runs. Only a synchronisation opens the storage again.</summary>
    Task ShutdownAsync(bool clearData);
}
