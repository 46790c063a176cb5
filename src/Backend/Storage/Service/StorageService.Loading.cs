using System.Diagnostics;
using Newtonsoft.Json;
using Quelto.Plimsa.Core.Extensions;

namespace Quelto.Norvek.Storage;

// Loading: from the local file; from the backend when there is none or it is damaged; else a new object.
public sealed partial class StorageService
{
    public async Task<T> LoadAsync<T>(CancellationToken cancellationToken = default) where T : class, IStorageObject =>
        (T)await LoadAsync(typeof(T), cancellationToken);

    public Task<IStorageObject> LoadAsync(Type type, CancellationToken cancellationToken = default)
    {
        RequireStorable(type);
        StorageObjectDefinition definition = GetDefinitionByType(type);
        return AcquireRwLock().ExecuteWriteAsync(token => LoadCachedAsync(definition, token), cancellationToken: cancellationToken);
    }

    public Task<Dictionary<Type, IStorageObject>> LoadsAsync(IEnumerable<Type> types, CancellationToken cancellationToken = default)
    {
        ArgumentNullException.ThrowIfNull(types);
        Type[] wanted = [.. types.Distinct()];
        if (wanted.Length == 0) throw new ArgumentException("Types list cannot be empty", nameof(types));
        foreach (Type type in wanted)
            if (!typeof(IStorageObject).IsAssignableFrom(type))
                throw new ArgumentException($"Type {type?.FullName ?? "null"} must implement IStorageObject", nameof(types));
        StorageObjectDefinition[] definitions = [.. wanted.Select(GetDefinitionByType)];
        return AcquireRwLock().ExecuteWriteAsync(token => LoadAllAsync(definitions, token), cancellationToken: cancellationToken);
    }

    /// <summary>All callers get the same object.</summary>
    async Task<IStorageObject> LoadCachedAsync(StorageObjectDefinition definition, CancellationToken token)
    {
        await EnsureLocalDataOwnedByCurrentUserAsync(token);
        try { return await _objectCache.GetOrAdd(definition.Type, _ => new(() => LoadAsyncInternal(definition, token))).Value; }
        catch (Exception exception)
        {
            _objectCache.TryRemove(definition.Type, out _);
            if (IsFailure(exception)) Log.Error($"Failed to load object {definition.Type}: {exception.Message}");
            throw;
        }
        finally
        {
            if (!ObjectCacheEnabled) _objectCache.TryRemove(definition.Type, out _);
        }
    }

    async Task<IStorageObject> LoadAsyncInternal(StorageObjectDefinition definition, CancellationToken token)
    {
        LoadResult result = await LoadAsyncInternalWithResult(definition, true, token);
        return result.Object ?? throw new InvalidOperationException(result.ErrorMessage);
    }

    async Task<LoadResult> LoadAsyncInternalWithResult(StorageObjectDefinition definition, bool tryRemote, CancellationToken token)
    {
        string key = definition.Key;
        long start = Stopwatch.GetTimestamp();
        bool isCorrupted = false;
        try
        {
            (IStorageObject? stored, int size) = await Task.Run(() => ReadObjectAsync(definition, token), token);
            if (stored != null)
            {
                // A record that was played but never accepted by the backend still says "default": it keeps its values.
                if (!stored.IsDefault) stored.OnLoaded();
                Log.Info($"Local data for {key} loaded successfully");
                Track(size, false, true);
                return new() { Status = LoadStatus.Success, Object = stored };
            }
        }
        catch (Exception exception) when (exception is IOException or UnauthorizedAccessException)
        {
            Log.Exception(exception, "Unrecoverable I/O error loading local data for " + key);
            Track(0, false, false);
            _trackerRegistry.NotifyCriticalError(nameof(LoadStatus.UnrecoverableLocalError), exception, false);
            return new() { Status = LoadStatus.UnrecoverableLocalError, ErrorMessage = "Unrecoverable I/O error: " + exception.Message };
        }
        catch (Exception exception) when (IsFailure(exception))
        {
            isCorrupted = true;
            Log.Exception(exception, $"Failed to load local data for {key}, will try remote");
        }

        if (tryRemote && !definition.LocalOnly && IsSynced && await TryRecoverAsync(definition, isCorrupted, token) is { } recovered)
        {
            Track(recovered.Size, false, true);
            return new() { Status = isCorrupted ? LoadStatus.LocalCorruptedRecoveredFromRemote : LoadStatus.Success, Object = recovered.Object };
        }
        Log.Info($"No valid data for {key}, creating default.");
        Track(0, !isCorrupted, !isCorrupted);
        return new()
        {
            Status = isCorrupted ? LoadStatus.LocalCorruptedRemoteFailedUsingDefault : LoadStatus.NoDataUsingDefault,
            Object = NewDefault(definition.Type),
        };

        void Track(int size, bool notFound, bool success) =>
            _trackerRegistry.NotifyReadResult(key, (int)Stopwatch.GetElapsedTime(start).TotalMilliseconds, size, notFound, success);
    }

    /// <summary>Null when there is no file, or nothing in it.</summary>
    async Task<(IStorageObject? Object, int Size)> ReadObjectAsync(StorageObjectDefinition definition, CancellationToken token)
    {
        string? text = await ReadFileAsync(definition.Key, token);
        if (string.IsNullOrWhiteSpace(text)) return default;
        _jsonHashCache.Set(definition.Key, text.ToSha1());
        return ((IStorageObject?)SyncedStorageSerializer.Deserialize(definition.Type, text), text.Length);
    }

    async Task<(IStorageObject Object, int Size)?> TryRecoverAsync(StorageObjectDefinition definition, bool isCorrupted, CancellationToken token)
    {
        try
        {
            if (await GetClient().GetObjectAsync(definition.Key, token) is not { Data: { } data } remote) return null;
            IStorageObject obj = await TakeRemoteAsync(definition, remote, token);
            Log.Info($"Data for {definition.Key} recovered from remote storage" + (isCorrupted ? " due to local corruption" : ""));
            return (obj, data.ToString(Formatting.None).Length);
        }
        catch (Exception exception) when (IsFailure(exception))
        {
            Log.Exception(exception, "Failed to load remote data for " + definition.Key);
            return null;
        }
    }

    /// <summary>Makes the backend's copy this device's own. Without its file it is used all the same; the next save writes it.</summary>
    async Task<IStorageObject> TakeRemoteAsync(StorageObjectDefinition definition, SyncedStorageObject remote, CancellationToken token)
    {
        IStorageObject obj = ReadRemote(definition, remote);
        try
        {
            RecordText record = new(obj);
            await Task.Run(() => WriteFilesAsync([(definition, record)]), token);
        }
        catch (Exception exception) when (IsFailure(exception))
        {
            Log.Exception(exception, "Failed to write recovered data to local storage for " + definition.Key);
        }
        return obj;
    }

    /// <summary>The number is that of the next write.</summary>
    static IStorageObject ReadRemote(StorageObjectDefinition definition, SyncedStorageObject remote)
    {
        IStorageObject obj = (IStorageObject)SyncedStorageSerializer.Deserialize(definition.Type, remote.Data)!;
        obj.Sequence = remote.Sequence + 1;
        obj.OnLoaded();
        obj.AncestorHash = CanonicalJson.ComputeAncestorHash(obj);
        return obj;
    }

    /// <summary>All files are read together. What can't be had from them comes with one request, and what nobody has is made.</summary>
    async Task<Dictionary<Type, IStorageObject>> LoadAllAsync(StorageObjectDefinition[] definitions, CancellationToken token)
    {
        await EnsureLocalDataOwnedByCurrentUserAsync(token);
        Dictionary<Type, IStorageObject> found = [];
        (StorageObjectDefinition Definition, LoadResult Local)[] all = await Task.WhenAll(definitions.Select(async definition => (definition,
            await FindCachedAsync(definition.Type) is { } cached
                ? new() { Object = cached }
                : await LoadAsyncInternalWithResult(definition, false, token))).ToArray());
        foreach ((StorageObjectDefinition definition, LoadResult local) in all)
            if (local.Status == LoadStatus.Success) found[definition.Type] = local.Object!;

        StorageObjectDefinition[] wanted = [.. definitions.Where(definition => !definition.LocalOnly && !found.ContainsKey(definition.Type))];
        if (IsSynced && wanted.Length > 0)
        {
            try
            {
                GetObjectsResult remote = await GetClient().GetObjectsAsync(wanted.Select(static definition => definition.Key), token);
                foreach (IStorageObject obj in await Task.WhenAll(wanted.Where(definition => remote.Objects.GetValueOrDefault(definition.Key)?.Data != null)
                    .Select(definition => TakeRemoteAsync(definition, remote.Objects[definition.Key], token)).ToArray()))
                    found[obj.GetType()] = obj;
            }
            catch (Exception exception) when (IsFailure(exception)) { Log.Exception(exception, "Failed to batch fetch objects from remote"); }
        }
        foreach ((StorageObjectDefinition definition, LoadResult local) in all)
        {
            if (!found.ContainsKey(definition.Type)) found[definition.Type] = local.Object ?? NewDefault(definition.Type);
            if (ObjectCacheEnabled) _objectCache.TryAdd(definition.Type, Loaded(found[definition.Type]));
        }
        return found;
    }

    /// <summary>The object that the game has already; a load that failed is forgotten.</summary>
    async Task<IStorageObject?> FindCachedAsync(Type type)
    {
        if (!ObjectCacheEnabled || !_objectCache.TryGetValue(type, out Lazy<Task<IStorageObject>>? cached)) return null;
        try { return await cached.Value; }
        catch (Exception exception) when (IsFailure(exception))
        {
            _objectCache.TryRemove(type, out _);
            return null;
        }
    }
}
