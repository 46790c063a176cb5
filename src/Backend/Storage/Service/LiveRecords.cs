using System.Collections.Concurrent;

namespace Quelto.Norvek.Storage;

/// <summary>
/// The one object of each class that the game holds, or the task that loads it; and which of them it has marked as changed. Each mark counts: one
/// that comes while its object is saved survives the save.
/// </summary>
/// <param name="isOn">Without it nothing is kept.</param>
sealed class LiveRecords(bool isOn)
{
    readonly ConcurrentDictionary<Type, Lazy<Task<IStorageObject>>> _objectCache = [];
    readonly ConcurrentDictionary<Type, int> _dirtyTypes = [];

    public IReadOnlyList<Type> Types => [.. _objectCache.Keys];
    public IReadOnlyDictionary<Type, int> DirtyVersions => _dirtyTypes.ToDictionary();

    public bool IsLoaded(Type type) => _objectCache.ContainsKey(type);

    /// <summary>Null while there is none, or it is still being loaded.</summary>
    public IStorageObject? Get(Type type) =>
        _objectCache.GetValueOrDefault(type) is { IsValueCreated: true, Value.IsCompletedSuccessfully: true } cached ? cached.Value.Result : null;

    /// <summary>Waits for one that is being loaded; a load that failed is forgotten.</summary>
    public async Task<IStorageObject?> FindAsync(Type type)
    {
        if (!isOn || !_objectCache.TryGetValue(type, out Lazy<Task<IStorageObject>>? cached)) return null;
        try { return await cached.Value; }
        catch (Exception exception) when (StorageService.IsFailure(exception))
        {
            _objectCache.TryRemove(type, out _);
            return null;
        }
    }

    /// <summary>All callers get the same object.</summary>
    public async Task<IStorageObject> GetOrLoadAsync(Type type, Func<Task<IStorageObject>> load)
    {
        try { return await _objectCache.GetOrAdd(type, _ => new(load)).Value; }
        catch (Exception)
        {
            _objectCache.TryRemove(type, out _);
            throw;
        }
        finally
        {
            if (!isOn) _objectCache.TryRemove(type, out _);
        }
    }

    /// <summary>From now on it is this object that everybody gets.</summary>
    public void Set(IStorageObject obj)
    {
        if (isOn) _objectCache[obj.GetType()] = Loaded(obj);
    }

    public void Add(IStorageObject obj)
    {
        if (isOn) _objectCache.TryAdd(obj.GetType(), Loaded(obj));
    }

    /// <summary>Everybody who holds the object sees that it is dead.</summary>
    public async Task KillAsync(Type type)
    {
        if (_objectCache.TryRemove(type, out Lazy<Task<IStorageObject>>? cached)) (await cached.Value).SetAsDeleted();
        ClearDirty(type);
    }

    public async Task KillAllAsync()
    {
        foreach (IStorageObject obj in await Task.WhenAll(_objectCache.Values.Select(static entry => entry.Value).ToArray())) obj.SetAsDeleted();
    }

    public void Clear()
    {
        _objectCache.Clear();
        _dirtyTypes.Clear();
    }

    public void Forget(Type type) => _objectCache.TryRemove(type, out _);

    public bool IsDirty(Type type) => _dirtyTypes.ContainsKey(type);
    public void SetDirty(Type type) => _dirtyTypes.AddOrUpdate(type, 1, static (_, version) => version + 1);
    public void ClearDirty(Type type) => _dirtyTypes.TryRemove(type, out _);

    /// <summary>Removes the marks when there are as many as before; else the class has been marked again, and they stay.</summary>
    public void ClearDirty(Type type, int version) => _dirtyTypes.TryRemove(new(type, version));

    static Lazy<Task<IStorageObject>> Loaded(IStorageObject obj) => new(Task.FromResult(obj));
}
