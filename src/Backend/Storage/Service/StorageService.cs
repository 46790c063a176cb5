using System.Collections.Concurrent;
using Engine;
using Quelto.Identity;
using Quelto.Norvek.Services;
using Quelto.Plimsa.Core.Async;
using Quelto.Plimsa.Core.Diagnostics;
using Quelto.Plimsa.Core.Files;
using Quelto.Plimsa.Core.Platform;

namespace Quelto.Norvek.Storage;

/// <inheritdoc cref="IStorageService"/>
// An operation that reads or writes runs in the executor, on the caller's thread: it touches objects that the game goes on changing. What takes time, it does
// with their texts, elsewhere. Inside an operation only internal methods may be called: the public ones would wait for it.
public sealed partial class StorageService : IStorageService, IDisposable
{
    readonly INorvekApiService _apiService;
    readonly ISyncedStorageClient _client;
    readonly IIdentityService _identityService;
    readonly ICompressedFileSystem _compressedFileSystem;
    readonly IStorageTypeRegistry _storageTypeRegistry;
    readonly ICloudStorageSettings _settings;
    readonly StorageTrackerRegistry _trackerRegistry;
    readonly IConnectivityService? _connectivityService;

    readonly Dictionary<string, StorageObjectDefinition> _typeRegistry = [];
    readonly Dictionary<Type, StorageObjectDefinition> _keyRegistry = [];
    readonly Dictionary<string, UserObjectDefinition> _userTypeRegistry = [];
    readonly Dictionary<Type, UserObjectDefinition> _userKeyRegistry = [];

    // The one object of each class, or the task that loads it.
    readonly ConcurrentDictionary<Type, Lazy<Task<IStorageObject>>> _objectCache = [];
    readonly Lock _eventsLock = new();

    ReaderWriterLockExecutor? _rwLock = NewExecutor();
    OnSyncedDelegate? _onSynced;
    OnStorageInvalidatedDelegate? _onStorageInvalidated;
    volatile bool _isInitialized;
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
        (_apiService, _client, _identityService, _compressedFileSystem) = (apiService, client, identityService, compressedFileSystem);
        (_storageTypeRegistry, _settings, _trackerRegistry, _connectivityService) = (storageTypeRegistry, settings, trackerRegistry, connectivityService);
        _localStoragePath = Path.Combine(App.DataFolder, FolderName);
        _ownerMarkerPath = Path.Combine(_localStoragePath, OwnerMarkerName);
        compressedFileSystem.CreateDirectory(_localStoragePath);
        foreach (StorageObjectDefinition definition in storageTypeRegistry.GetTypes()) RegisterType(definition);
        foreach (UserObjectDefinition definition in storageTypeRegistry.GetUserTypes()) RegisterUserType(definition);
    }

    public event OnSyncedDelegate? OnSynced
    {
        add
        {
            bool isLate;
            lock (_eventsLock)
            {
                _onSynced += value;
                isLate = _isInitialized;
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

    public bool IsSynced => _isInitialized;
    public bool IsInvalidating => Volatile.Read(ref _invalidationDepth) > 0;

    bool ObjectCacheEnabled => _settings.EnableObjectCache;

    /// <summary>Another player gets another one, so it is never kept.</summary>
    string InstallationId => _identityService.GetInstallationId();

    static LogCategory Log => CloudStorageLogger.Service;

    public bool IsLoaded<T>() where T : class, IStorageObject => IsLoaded(typeof(T));

    public bool IsLoaded(Type type)
    {
        RequireStorable(type);
        return _objectCache.ContainsKey(type);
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
            _isInitialized = false;
            // Who asked for the wipe needs no news of it.
            if (clearData) (_onSynced, _onStorageInvalidated) = (null, null);
        }
        if (!clearData) return;
        Log.Info("Clearing data during shutdown...");
        await ClearPersistentDataInternalAsync();
    }

    public void Dispose()
    {
        if (_disposed) return;
        _disposed = true;
        _rwLock?.Dispose();
        _jsonHashCache.Clear();
        _objectCache.Clear();
    }

    static ReaderWriterLockExecutor NewExecutor() => new(nameof(ISyncedStorageClient), true);

    static Lazy<Task<IStorageObject>> Loaded(IStorageObject obj) => new(Task.FromResult(obj));

    /// <summary>These two end everything they pass through: nothing may take them for a failure that can be worked around.</summary>
    static bool IsFailure(Exception exception) => exception is not (ReentrantLockException or OperationCanceledException);

    ReaderWriterLockExecutor RecreateRwLock()
    {
        ReaderWriterLockExecutor executor = _rwLock = NewExecutor();
        Log.Info("ReaderWriterLockExecutor recreated after shutdown");
        return executor;
    }

    ReaderWriterLockExecutor AcquireRwLock() =>
        _rwLock ?? throw new InvalidOperationException("Storage service has been shut down. Call SynchronizeAsync to re-initialize.");

    ISyncedStorageClient GetClient() => _client.IsReady
        ? _client
        : throw new InvalidOperationException("ISyncedStorageClient is not initialized. Call NorvekPackage.InitializeServerAsync() first.");

    void ThrowIfNotSynced(string message = "IStorageService is not synced. Call SynchronizeAsync() first.")
    {
        if (!IsSynced) throw new InvalidOperationException(message);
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

    void ClearCaches()
    {
        _serializationCache.Value?.Clear();
        _jsonHashCache.Clear();
        _objectCache.Clear();
        _dirtyTypes.Clear();
        Log.Info("Serialization cache cleared");
    }
}
