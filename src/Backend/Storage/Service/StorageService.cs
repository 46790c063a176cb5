using System.Diagnostics.CodeAnalysis;
using Quelto.Identity;
using Quelto.Norvek.Services;
using Quelto.Plimsa.Core.Async;
using Quelto.Plimsa.Core.Diagnostics;
using Quelto.Plimsa.Core.Files;
using Quelto.Plimsa.Core.Platform;

namespace Quelto.Norvek.Storage;

/// <inheritdoc cref="IStorageService"/>
// An operation that reads or writes runs in the executor, on the caller's thread: it touches objects that the game goes on changing. What takes time, it does
// with their texts, elsewhere. Inside an operation nobody calls a public method: that would wait for it.
public sealed class StorageService : IStorageService, IDisposable
{
    const int MaxFlushBatchSize = 30;

    readonly INorvekApiService _apiService;
    readonly ICloudStorageSettings _settings;
    readonly StorageTypes _types;
    readonly RecordFiles _files;
    readonly LiveRecords _live;
    readonly StorageSynchronizer _synchronizer;
    readonly RecordLoader _loader;
    readonly RecordSaver _saver;
    readonly BackendReader _reader;
    readonly DirtySaves _dirtySaves;
    readonly Lock _eventsLock = new();

    // A flow in which no operation runs. Receivers of events are called in it, so that they may use the storage.
    readonly ExecutionContext _outside = ExecutionContext.Capture()!;

    ReaderWriterLockExecutor? _rwLock = NewExecutor();
    OnSyncedDelegate? _onSynced;
    OnStorageInvalidatedDelegate? _onStorageInvalidated;
    string? _ownershipVerifiedUserId;
    int _invalidationDepth;
    bool _disposed;

    public StorageService(
        INorvekApiService apiService, ISyncedStorageClient client, IIdentityService identityService, ICompressedFileSystem compressedFileSystem,
        IStorageTypeRegistry storageTypeRegistry, ICloudStorageSettings settings, StorageTrackerRegistry trackerRegistry, IConnectivityService? connectivityService)
    {
        ArgumentNullException.ThrowIfNull(apiService);
        ArgumentNullException.ThrowIfNull(client);
        ArgumentNullException.ThrowIfNull(identityService);
        ArgumentNullException.ThrowIfNull(compressedFileSystem);
        ArgumentNullException.ThrowIfNull(storageTypeRegistry);
        ArgumentNullException.ThrowIfNull(settings);
        ArgumentNullException.ThrowIfNull(trackerRegistry);
        (_apiService, _settings) = (apiService, settings);
        _types = new(storageTypeRegistry);
        _files = new(compressedFileSystem, _types, settings.Compression);
        _live = new(settings.EnableObjectCache);
        RecordSettlement settlement = new(storageTypeRegistry, trackerRegistry, _types, _files, _live);
        _synchronizer = new(client, identityService, settings, trackerRegistry, connectivityService, _types, _files, _live, settlement);
        _loader = new(_synchronizer, trackerRegistry, _files, _live);
        _saver = new(_synchronizer, settings, trackerRegistry, _types, _files, _live);
        _reader = new(_synchronizer, _types);
        _dirtySaves = new(() => FlushDirty());
        settlement.ContentReplaced += () => ExecutionContext.Run(_outside, _ => RaiseContentReplaced(), null);
    }

    public event OnSyncedDelegate? OnSynced
    {
        add
        {
            bool isLate;
            lock (_eventsLock)
            {
                _onSynced += value;
                isLate = IsSynced;
            }
            if (isLate) value?.Invoke();
        }
        remove
        {
            lock (_eventsLock) _onSynced -= value;
        }
    }

    public event OnStorageInvalidatedDelegate? OnStorageInvalidated
    {
        add
        {
            lock (_eventsLock) _onStorageInvalidated += value;
        }
        remove
        {
            lock (_eventsLock) _onStorageInvalidated -= value;
        }
    }

    public event Action? OnContentReplaced;

    public bool IsSynced => _synchronizer.IsSynced;
    public bool IsInvalidating => Volatile.Read(ref _invalidationDepth) > 0;

    static LogCategory Log => CloudStorageLogger.Service;

    public Task SynchronizeAsync(CancellationToken cancellationToken = default)
    {
        if (IsSynced)
        {
            Log.Warn("Already initialized.");
            return Task.CompletedTask;
        }
        _ = _synchronizer.Client;
        if (!_apiService.IsUserAuthenticated) throw new InvalidOperationException("Server is not authenticated, ensure to connect to Norvek first!");
        if (string.IsNullOrWhiteSpace(_apiService.UserId))
            throw new InvalidOperationException("Authenticated session has no user id; refusing to synchronize to avoid cross-account local data leaks.");
        return SynchronizeAsync(_apiService.UserId, cancellationToken);
    }

    public Task ReSynchronizeAsync()
    {
        ThrowIfNotSynced();
        return StartOverAsync();
    }

    public Task EnsureSyncedAsync(CancellationToken cancellationToken = default) => IsSynced ? StartOverAsync() : SynchronizeAsync(cancellationToken);

    public bool IsLoaded<T>() where T : class, IStorageObject => IsLoaded(typeof(T));

    public bool IsLoaded(Type type)
    {
        RequireStorable(type);
        return _live.IsLoaded(type);
    }

    public async Task<T> LoadAsync<T>(CancellationToken cancellationToken = default) where T : class, IStorageObject =>
        (T)await LoadAsync(typeof(T), cancellationToken);

    public Task<IStorageObject> LoadAsync(Type type, CancellationToken cancellationToken = default)
    {
        RequireStorable(type);
        StorageObjectDefinition definition = _types.GetDefinitionByType(type);
        return WriteAsync(token => _loader.LoadAsync(definition, token), cancellationToken);
    }

    public Task<Dictionary<Type, IStorageObject>> LoadsAsync(IEnumerable<Type> types, CancellationToken cancellationToken = default)
    {
        ArgumentNullException.ThrowIfNull(types);
        Type[] wanted = [.. types.Distinct()];
        if (wanted.Length == 0) throw new ArgumentException("Types list cannot be empty", nameof(types));
        foreach (Type type in wanted)
            if (!typeof(IStorageObject).IsAssignableFrom(type))
                throw new ArgumentException($"Type {type?.FullName ?? "null"} must implement IStorageObject", nameof(types));
        StorageObjectDefinition[] definitions = [.. wanted.Select(_types.GetDefinitionByType)];
        return WriteAsync(token => _loader.LoadAllAsync(definitions, token), cancellationToken);
    }

    public Task<Dictionary<Type, IStorageObject>> GetObjectsAsync(
        IEnumerable<Type> types, bool persist, bool createDefaultIfMissing, CancellationToken cancellationToken = default)
    {
        ArgumentNullException.ThrowIfNull(types);
        ThrowIfNotSynced();
        StorageObjectDefinition[] definitions = [.. types.Distinct().Select(_types.GetDefinitionByType)];
        return persist
            ? AcquireRwLock().ExecuteWriteAsync(async token =>
            {
                Dictionary<Type, IStorageObject> found = await FetchAsync(token);
                await Task.WhenAll(found.Values.Select(obj => PersistAsync(obj, token)).ToArray());
                return found;
            }, cancellationToken: cancellationToken)
            : AcquireRwLock().ExecuteReadAsync(FetchAsync, cancellationToken: cancellationToken);

        Task<Dictionary<Type, IStorageObject>> FetchAsync(CancellationToken token) =>
            _reader.FetchObjectsAsync(definitions, null, BackendReader.ReadRemote, createDefaultIfMissing ? StorageTypes.NewDefault : null, token);
    }

    public Task<Dictionary<Type, IStorageObject>> GetRemoteObjectsAsync(
        string sessionToken, IEnumerable<Type> types, bool createDefaultIfMissing, CancellationToken cancellationToken = default)
    {
        if (string.IsNullOrWhiteSpace(sessionToken)) throw new ArgumentNullException(nameof(sessionToken));
        ArgumentNullException.ThrowIfNull(types);
        _ = _synchronizer.Client;
        StorageObjectDefinition[] definitions = [.. types.Distinct().Select(_types.GetDefinitionByType)];
        return AcquireRwLock().ExecuteReadAsync(token => _reader.FetchObjectsAsync(definitions, sessionToken, BackendReader.ReadForeign,
            createDefaultIfMissing ? static type => (IStorageObject)Activator.CreateInstance(type)! : null, token), cancellationToken: cancellationToken);
    }

    public Task<T?> GetUserObjectAsync<T>(string userId, CancellationToken cancellationToken = default) where T : class, IStorageObject
    {
        ArgumentNullException.ThrowIfNull(userId);
        if (userId.Length == 0) throw new ArgumentException("userId cannot be empty.", nameof(userId));
        ThrowIfNotSynced("Storage service is not initialized");
        string key = _types.GetUserDefinitionByType(typeof(T)).Key;
        return AcquireRwLock().ExecuteReadAsync(token => _reader.FetchUserObjectAsync<T>(userId, key, token), cancellationToken: cancellationToken);
    }

    public Task<Dictionary<string, List<IStorageObject>>> GetUserObjectsAsync(
        IEnumerable<KeyValuePair<string, List<Type>>> userIdTypes, CancellationToken cancellationToken = default)
    {
        ArgumentNullException.ThrowIfNull(userIdTypes);
        ThrowIfNotSynced("Storage service is not initialized");
        UserObjectId[] ids =
        [
            .. userIdTypes.Where(static wanted => !string.IsNullOrEmpty(wanted.Key)).SelectMany(wanted => (wanted.Value ?? []).OfType<Type>()
                .Select(type => new UserObjectId { UserId = wanted.Key, Key = _types.GetUserDefinitionByType(type).Key })),
        ];
        return AcquireRwLock().ExecuteReadAsync(token => _reader.FetchUserObjectsAsync(ids, token), cancellationToken: cancellationToken);
    }

    public Task<Dictionary<string, List<IStorageObject>>> GetUserObjectsAsync(
        IEnumerable<string> userIds, Type type, CancellationToken cancellationToken = default)
    {
        ArgumentNullException.ThrowIfNull(userIds);
        ArgumentNullException.ThrowIfNull(type);
        ThrowIfNotSynced("Storage service is not initialized");
        _types.GetUserDefinitionByType(type);
        return GetUserObjectsAsync(userIds.Select(userId => KeyValuePair.Create(userId, new List<Type> { type })), cancellationToken);
    }

    public Task<FlushResult> Flush(IStorageObject obj, CancellationToken cancellationToken = default)
    {
        ArgumentNullException.ThrowIfNull(obj);
        RequireFlushable(obj);
        return FlushManySingleBatchAsync([obj], null, cancellationToken);
    }

    public Task<FlushResult> FlushMany(IEnumerable<IStorageObject> objects, CancellationToken cancellationToken = default)
    {
        if (objects == null) throw new ArgumentNullException(nameof(objects), "Can not flush null objects");
        IStorageObject[] all = [.. objects.Distinct()];
        if (all.Length == 0) throw new ArgumentException("Can not flush an empty array of objects", nameof(objects));
        if (all.Length > MaxFlushBatchSize && !_settings.EnableFlushBatching)
            throw new ArgumentException($"Can not flush more than {MaxFlushBatchSize} objects at once", nameof(objects));
        foreach (IStorageObject obj in all)
        {
            if (obj == null) throw new ArgumentNullException(nameof(objects), "Cannot flush a null storage object.");
            RequireFlushable(obj);
        }
        return FlushManyInBatchesAsync(all, MaxFlushBatchSize, null, cancellationToken);
    }

    public void MarkDirty<T>() where T : class, IStorageObject => SetDirty(typeof(T));

    public void MarkDirty(IStorageObject obj)
    {
        ArgumentNullException.ThrowIfNull(obj);
        AcquireRwLock();
        Type type = obj.GetType();
        if (obj.IsDeleted) throw new InvalidOperationException("Cannot mark deleted object as dirty: " + type.FullName);
        if (_live.Get(type) is { } known && known != obj)
            throw new InvalidOperationException("Cannot mark object as dirty: supplied instance is not the cached instance for type " + type.FullName);
        SetDirty(type);
    }

    public bool IsDirty<T>() where T : class, IStorageObject => IsDirty(typeof(T));

    public bool IsDirty(Type type)
    {
        ArgumentNullException.ThrowIfNull(type);
        return _live.IsDirty(type);
    }

    public async Task<FlushResult> FlushDirty(CancellationToken cancellationToken = default)
    {
        AcquireRwLock();
        List<IStorageObject> objects = [];
        IReadOnlyDictionary<Type, int> dirtyVersionsAtStart = _live.DirtyVersions;
        foreach (Type type in dirtyVersionsAtStart.Keys)
        {
            IStorageObject? obj = await _live.FindAsync(type);
            if (obj is { IsDeleted: false })
            {
                objects.Add(obj);
                continue;
            }
            _live.ClearDirty(type);
            Log.Warn($"Skipping dirty flush for {type.FullName}: {(obj == null ? "type is not present in the object cache" : "cached instance is deleted")}.");
        }
        objects.Sort(static (a, b) => string.CompareOrdinal(a.GetType().FullName, b.GetType().FullName));
        if (objects.Count == 0) return new() { Status = FlushStatus.Skipped };
        return await FlushManyInBatchesAsync(objects, _settings.EnableFlushBatching ? MaxFlushBatchSize : 1, dirtyVersionsAtStart, cancellationToken);
    }

    public Task<FlushResult> FlushDirtyNow()
    {
        AcquireRwLock();
        return _dirtySaves.FlushDirtyNow();
    }

    public Task DeleteAsync<T>(CancellationToken cancellationToken = default) where T : class, IStorageObject => DeleteAsync(typeof(T), cancellationToken);

    public Task DeleteAsync(Type type, CancellationToken cancellationToken = default)
    {
        ThrowIfNotSynced();
        StorageObjectDefinition definition = _types.GetDefinitionByType(type);
        return AcquireRwLock().ExecuteWriteAsync(token => DeleteAsyncInternal(definition, token), cancellationToken: cancellationToken);
    }

    public async Task ShutdownAsync(bool clearData)
    {
        if (_rwLock is { } running)
        {
            await running.ShutdownAsync();
            _rwLock = null;
        }
        lock (_eventsLock)
        {
            _synchronizer.IsSynced = false;
            // Who asked for the wipe needs no news of it.
            if (clearData) (_onSynced, _onStorageInvalidated) = (null, null);
        }
        if (clearData)
        {
            Log.Info("Clearing data during shutdown...");
            await ClearPersistentDataInternalAsync();
        }
        // Waits for the files: a record that never leaves the device may still be on its way there.
        else await _files.InTurnAsync(static () => Task.FromResult(true));
    }

    public void Dispose()
    {
        if (_disposed) return;
        _disposed = true;
        _rwLock?.Dispose();
        _files.ClearCaches();
        _live.Clear();
    }

    /// <summary>False for the two that end everything they pass through: nothing may take them for a failure that can be worked around.</summary>
    internal static bool IsFailure(Exception exception) => exception is not (ReentrantLockException or OperationCanceledException);

    static ReaderWriterLockExecutor NewExecutor() => new(nameof(ISyncedStorageClient), true);

    static void RequireStorable(Type type)
    {
        if (type == null) throw new ArgumentNullException(nameof(type), "Type cannot be null");
        if (!typeof(IStorageObject).IsAssignableFrom(type)) throw new ArgumentException("Type must implement ICloudStorageObject", nameof(type));
    }

    void RequireFlushable(IStorageObject obj)
    {
        if (obj.IsDeleted) throw new InvalidOperationException("Cannot flush deleted object: " + obj.GetType().FullName);
        _types.GetDefinitionByType(obj.GetType());
    }

    ReaderWriterLockExecutor RecreateRwLock()
    {
        ReaderWriterLockExecutor executor = _rwLock = NewExecutor();
        Log.Info("ReaderWriterLockExecutor recreated after shutdown");
        return executor;
    }

    ReaderWriterLockExecutor AcquireRwLock() =>
        _rwLock ?? throw new InvalidOperationException("Storage service has been shut down. Call SynchronizeAsync to re-initialize.");

    void ThrowIfNotSynced(string message = "IStorageService is not synced. Call SynchronizeAsync() first.")
    {
        if (!IsSynced) throw new InvalidOperationException(message);
    }

    /// <summary>An operation on the files of the player who is signed in.</summary>
    Task<T> WriteAsync<T>(Func<CancellationToken, Task<T>> action, CancellationToken cancellationToken, Func<IDisposable?>? scope = null) =>
        AcquireRwLock().ExecuteWriteAsync(async token =>
        {
            await EnsureLocalDataOwnedByCurrentUserAsync(token);
            return await action(token);
        }, scope, cancellationToken: cancellationToken);

    async Task StartOverAsync()
    {
        ReaderWriterLockExecutor? running;
        lock (_eventsLock) (_synchronizer.IsSynced, running, _rwLock) = (false, _rwLock, null);
        if (running != null) await running.ShutdownAsync();
        await SynchronizeAsync();
        Log.Info("Re-initialization complete.");
    }

    async Task SynchronizeAsync(string userId, CancellationToken cancellationToken)
    {
        ReaderWriterLockExecutor executor = _rwLock ?? RecreateRwLock();
        await executor.ExecuteWriteAsync(async token =>
        {
            await EnsureLocalDataOwnedByCurrentUserAsync(token);
            await _synchronizer.SynchronizeAsync(token);
        }, cancellationToken: cancellationToken);
        OnSyncedDelegate? receivers;
        lock (_eventsLock)
        {
            if (_rwLock != executor)
            {
                Log.Warn("SynchronizeAsync completed against a superseded executor; concurrent ShutdownAsync/ReSynchronizeAsync took precedence. " +
                    "Skipping flip and subscriber invocation.");
                return;
            }
            _synchronizer.IsSynced = true;
            receivers = _onSynced;
        }
        try { await LoadAsync<StorageKeyValueStore>(CancellationToken.None); }
        catch (Exception exception) { Log.Exception(exception, "Failed to load kvstore!"); }
        receivers?.Invoke();
        Log.Info("Initialization complete.");
    }

    /// <summary>An object that was only made because there is none takes nobody's place.</summary>
    async Task PersistAsync(IStorageObject obj, CancellationToken token)
    {
        if (obj.IsDefault)
        {
            _live.Add(obj);
            return;
        }
        RecordText record = new(obj);
        await Task.Run(() => _files.WriteAsync([(_types.GetDefinitionByType(obj.GetType()), record)]), token);
        _live.Set(obj);
    }

    Task<FlushResult> FlushManySingleBatchAsync(
        IReadOnlyList<IStorageObject> objects, IReadOnlyDictionary<Type, int>? dirtyVersionsAtStart, CancellationToken cancellationToken)
    {
        AcquireRwLock();
        // What never leaves the device needn't wait for others that are on their way to the backend.
        return AreFilesHis(_apiService.UserId) && objects.All(obj => _types.GetDefinitionByType(obj.GetType()).LocalOnly)
            ? _saver.FlushAsync(objects, dirtyVersionsAtStart, cancellationToken)
            : WriteAsync(token => _saver.FlushAsync(objects, dirtyVersionsAtStart, token), cancellationToken, _files.BeginSerializationCacheScope);
    }

    /// <summary>One batch after the other. The worst result counts.</summary>
    async Task<FlushResult> FlushManyInBatchesAsync(
        IReadOnlyList<IStorageObject> objects, int size, IReadOnlyDictionary<Type, int>? dirtyVersionsAtStart, CancellationToken cancellationToken)
    {
        FlushResult? worst = null;
        foreach (IStorageObject[] batch in objects.Chunk(size))
            worst = FlushResults.Worse(worst, await FlushManySingleBatchAsync(batch, dirtyVersionsAtStart, cancellationToken));
        return worst!;
    }

    void SetDirty(Type type)
    {
        AcquireRwLock();
        _types.GetDefinitionByType(type);
        if (!_settings.EnableObjectCache) throw new InvalidOperationException("Dirty tracking requires object cache to be enabled (EnableObjectCache = true).");
        if (IsInvalidating)
        {
            throw new InvalidOperationException("Storage is being invalidated (ownership wipe in progress). " +
                "Drop stale IStorageObject references and reload after OnStorageInvalidated before marking objects dirty.");
        }
        _live.SetDirty(type);
    }

    /// <summary>When the backend can't be reached, the record is gone here all the same.</summary>
    async Task DeleteAsyncInternal(StorageObjectDefinition definition, CancellationToken token)
    {
        try
        {
            if (await TryDeleteAsync(definition, token)) return;
            // Another installation may write now. Settling with it brings the record back once more.
            await _synchronizer.SynchronizeAsync(token);
            if (!await TryDeleteAsync(definition, token)) throw new InvalidOperationException("The backend refuses to delete it.");
        }
        catch (Exception exception) when (IsFailure(exception))
        {
            Log.Exception(exception, $"Failed to delete '{definition.Key}' from remote storage");
            throw;
        }
    }

    async Task<bool> TryDeleteAsync(StorageObjectDefinition definition, CancellationToken token)
    {
        await _live.KillAsync(definition.Type);
        await _files.DeleteAsync(definition.Key);
        return (await _synchronizer.Client.DeleteObjectsAsync(_synchronizer.InstallationId, [definition.Key], token)).Success;
    }

    /// <summary>True also while nobody is signed in: then the files belong to whoever was.</summary>
    bool AreFilesHis([NotNullWhen(false)] string? userId) => string.IsNullOrWhiteSpace(userId) || userId == _ownershipVerifiedUserId;

    /// <summary>Nobody reads or sends what another player has left here.</summary>
    async Task EnsureLocalDataOwnedByCurrentUserAsync(CancellationToken token)
    {
        await _files.OpenAsync();
        string? userId = _apiService.UserId;
        if (AreFilesHis(userId)) return;
        if (RecordFiles.IsSomebodyElse(await _files.ReadStorageOwnerAsync(token), userId))
        {
            Log.Warn("Local storage owner mismatch detected; wiping residual data before access under the current user (CWE-459).");
            await ClearPersistentDataInternalAsync();
        }
        await _files.WriteStorageOwnerAsync(userId, token);
        _synchronizer.StartOver();
        _ownershipVerifiedUserId = userId;
    }

    /// <summary>Deletes all files. Who still holds an object sees that it is dead.</summary>
    async Task ClearPersistentDataInternalAsync()
    {
        Interlocked.Increment(ref _invalidationDepth);
        IReadOnlyList<Type> invalidated = _live.Types;
        bool isDone = false;
        try
        {
            await _live.KillAllAsync();
            // Whatever becomes of the files, nothing of him is in use any more, and whoever comes next looks whose they are.
            _ownershipVerifiedUserId = null;
            _synchronizer.StartOver();
            _live.Clear();
            await _files.DeleteAllAsync();
            isDone = true;
        }
        finally
        {
            if (Interlocked.Decrement(ref _invalidationDepth) > 0)
                Log.Debug("ClearPersistentDataInternalAsync finished with another wipe still in flight; this call's OnStorageInvalidated is not raised here.");
            else if (isDone) RaiseStorageInvalidated(invalidated);
        }
    }

    void RaiseContentReplaced()
    {
        foreach (Action receiver in Delegate.EnumerateInvocationList(OnContentReplaced))
        {
            try { receiver(); }
            catch (Exception exception) { Log.Exception(exception, "OnContentReplaced subscriber threw"); }
        }
    }

    /// <summary>Receivers load their objects anew, which they couldn't as a part of the operation that tells them.</summary>
    void RaiseStorageInvalidated(IReadOnlyList<Type> invalidatedTypes)
    {
        OnStorageInvalidatedDelegate? receivers;
        lock (_eventsLock) receivers = _onStorageInvalidated;
        if (receivers == null) return;
        using AsyncFlowControl apart = ExecutionContext.SuppressFlow();
        Task.Run(() =>
        {
            foreach (OnStorageInvalidatedDelegate receiver in Delegate.EnumerateInvocationList(receivers))
            {
                try { receiver(invalidatedTypes); }
                catch (Exception exception) { Log.Exception(exception, "OnStorageInvalidated subscriber threw"); }
            }
        });
    }
}
