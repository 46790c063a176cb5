using System.Collections.Concurrent;

namespace Quelto.Norvek.Storage;

// Objects that the game has marked as changed. Each mark counts: one that comes while its object is saved survives the save.
public sealed partial class StorageService
{
    readonly ConcurrentDictionary<Type, int> _dirtyTypes = [];
    readonly Lock _flushNowLock = new();

    // The run that goes on, or the last one; and the one that follows it.
    Task<FlushResult> _flushNowChain = Task.FromResult(new FlushResult());
    Task<FlushResult>? _flushNowNext;
    bool _flushNowRearm, _flushNowInFirstPass;

    public void MarkDirty<T>() where T : class, IStorageObject => SetDirty(typeof(T));

    public void MarkDirty(IStorageObject obj)
    {
        ArgumentNullException.ThrowIfNull(obj);
        AcquireRwLock();
        Type type = obj.GetType();
        if (obj.IsDeleted) throw new InvalidOperationException("Cannot mark deleted object as dirty: " + type.FullName);
        if (_objectCache.TryGetValue(type, out Lazy<Task<IStorageObject>>? cached) && cached is { IsValueCreated: true, Value.IsCompletedSuccessfully: true }
            && cached.Value.Result != obj)
            throw new InvalidOperationException("Cannot mark object as dirty: supplied instance is not the cached instance for type " + type.FullName);
        SetDirty(type);
    }

    public bool IsDirty<T>() where T : class, IStorageObject => IsDirty(typeof(T));

    public bool IsDirty(Type type)
    {
        ArgumentNullException.ThrowIfNull(type);
        return ObjectCacheEnabled && _dirtyTypes.ContainsKey(type);
    }

    public async Task<FlushResult> FlushDirty(CancellationToken cancellationToken = default)
    {
        AcquireRwLock();
        List<IStorageObject> objects = [];
        Dictionary<Type, int> dirtyVersionsAtStart = new(_dirtyTypes);
        foreach (Type type in dirtyVersionsAtStart.Keys)
        {
            IStorageObject? obj = _objectCache.TryGetValue(type, out Lazy<Task<IStorageObject>>? cached) ? await cached.Value : null;
            if (obj is { IsDeleted: false })
            {
                objects.Add(obj);
                continue;
            }
            ClearDirty(type);
            Log.Warn($"Skipping dirty flush for {type.FullName}: {(obj == null ? "type is not present in the object cache" : "cached instance is deleted")}.");
        }
        objects.Sort(static (a, b) => string.CompareOrdinal(a.GetType().FullName, b.GetType().FullName));
        if (objects.Count == 0) return new() { Status = FlushStatus.Skipped };
        return await FlushManyInBatchesAsync(objects, _settings.EnableFlushBatching ? MaxFlushBatchSize : 1, dirtyVersionsAtStart, cancellationToken);
    }

    /// <summary>Whoever comes while it saves is answered after a pass that has begun later; all of them share it.</summary>
    public Task<FlushResult> FlushDirtyNow()
    {
        AcquireRwLock();
        lock (_flushNowLock)
        {
            if (_flushNowNext == null && _flushNowChain.IsCompleted) return _flushNowChain = RunFlushDirtyNowChainAsync();
            if (!_flushNowInFirstPass) return _flushNowNext ??= FollowAsync(_flushNowChain);
            _flushNowRearm = true;
            return _flushNowChain;
        }
    }

    async Task<FlushResult> RunFlushDirtyNowChainAsync()
    {
        _flushNowInFirstPass = true;
        FlushResult result = await TryFlushDirtyAsync();
        bool isOneOwed;
        lock (_flushNowLock) (isOneOwed, _flushNowRearm, _flushNowInFirstPass) = (_flushNowRearm, false, false);
        return isOneOwed ? await TryFlushDirtyAsync() : result;
    }

    async Task<FlushResult> FollowAsync(Task<FlushResult> running)
    {
        await running;
        Task<FlushResult> chain;
        lock (_flushNowLock) (_flushNowChain, _flushNowNext) = (chain = RunFlushDirtyNowChainAsync(), null);
        return await chain;
    }

    async Task<FlushResult> TryFlushDirtyAsync()
    {
        try { return await FlushDirty(); }
        catch (Exception exception)
        {
            if (StorageNetworkFailureClassifier.IsTransientNetworkFailure(exception))
                Log.Warn("FlushDirtyNow paused after a transient network failure (non-fatal); dirty flags kept for the next checkpoint. " + exception.Message);
            else Log.Exception(exception, "FlushDirtyNow failed (non-fatal); dirty flags kept for the next checkpoint.");
            return new() { Status = FlushStatus.Failed, ErrorMessage = exception.Message, Exception = exception };
        }
    }

    void SetDirty(Type type)
    {
        AcquireRwLock();
        GetDefinitionByType(type);
        if (!ObjectCacheEnabled) throw new InvalidOperationException("Dirty tracking requires object cache to be enabled (EnableObjectCache = true).");
        if (IsInvalidating)
        {
            throw new InvalidOperationException("Storage is being invalidated (ownership wipe in progress). " +
                "Drop stale IStorageObject references and reload after OnStorageInvalidated before marking objects dirty.");
        }
        _dirtyTypes.AddOrUpdate(type, 1, static (_, version) => version + 1);
    }

    void ClearDirty(Type type) => _dirtyTypes.TryRemove(type, out _);

    void ClearDirtyForSuccessfulFlush(FlushOperation operation, FlushResult result)
    {
        if (!IsSuccessfulFlushStatus(result.Status)) return;
        foreach (Type type in operation.Objects.Where(static obj => !obj.IsDeleted).Select(static obj => obj.GetType()))
        {
            if (operation.DirtyVersionsAtStart?.TryGetValue(type, out int version) == true) _dirtyTypes.TryRemove(new(type, version));
            else ClearDirty(type);
        }
    }
}
