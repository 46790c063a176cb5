namespace Quelto.Norvek.Storage;

// Reading what the backend holds, past the local files.
public sealed partial class StorageService
{
    public Task<Dictionary<Type, IStorageObject>> GetObjectsAsync(
        IEnumerable<Type> types, bool persist, bool createDefaultIfMissing, CancellationToken cancellationToken = default)
    {
        ArgumentNullException.ThrowIfNull(types);
        ThrowIfNotSynced();
        StorageObjectDefinition[] definitions = [.. types.Distinct().Select(GetDefinitionByType)];
        Func<CancellationToken, Task<Dictionary<Type, IStorageObject>>> read = async token =>
        {
            Dictionary<Type, IStorageObject> found = await FetchObjectsAsync(definitions, null, ReadRemote, createDefaultIfMissing ? NewDefault : null, token);
            if (persist) await Task.WhenAll(found.Values.Select(obj => PersistAsync(obj, token)).ToArray());
            return found;
        };
        return persist
            ? AcquireRwLock().ExecuteWriteAsync(read, cancellationToken: cancellationToken)
            : AcquireRwLock().ExecuteReadAsync(read, cancellationToken: cancellationToken);
    }

    public Task<Dictionary<Type, IStorageObject>> GetRemoteObjectsAsync(
        string sessionToken, IEnumerable<Type> types, bool createDefaultIfMissing, CancellationToken cancellationToken = default)
    {
        if (string.IsNullOrWhiteSpace(sessionToken)) throw new ArgumentNullException(nameof(sessionToken));
        ArgumentNullException.ThrowIfNull(types);
        GetClient();
        StorageObjectDefinition[] definitions = [.. types.Distinct().Select(GetDefinitionByType)];
        return AcquireRwLock().ExecuteReadAsync(token => FetchObjectsAsync(definitions, sessionToken, ReadForeign,
            createDefaultIfMissing ? static type => (IStorageObject)Activator.CreateInstance(type)! : null, token), cancellationToken: cancellationToken);
    }

    public Task<T?> GetUserObjectAsync<T>(string userId, CancellationToken cancellationToken = default) where T : class, IStorageObject
    {
        ArgumentNullException.ThrowIfNull(userId);
        if (userId.Length == 0) throw new ArgumentException("userId cannot be empty.", nameof(userId));
        ThrowIfNotSynced("Storage service is not initialized");
        string key = GetUserDefinitionByType(typeof(T)).Key;
        return AcquireRwLock().ExecuteReadAsync(async token =>
        {
            UserObject? found = await GetClient().GetUserObjectAsync(userId, key, token);
            if (found == null)
            {
                Log.Info($"GetUserObjectAsync<{typeof(T).Name}> found nothing for user {userId}: either no object has been written yet for this key, or key " +
                    $"'{key}' is not in the server's PublicReadKeys config (cross-user reads require the key to be allow-listed server-side).");
            }
            return SyncedStorageSerializer.Deserialize<T>(found?.Data);
        }, cancellationToken: cancellationToken);
    }

    public Task<Dictionary<string, List<IStorageObject>>> GetUserObjectsAsync(
        IEnumerable<KeyValuePair<string, List<Type>>> userIdTypes, CancellationToken cancellationToken = default)
    {
        ArgumentNullException.ThrowIfNull(userIdTypes);
        ThrowIfNotSynced("Storage service is not initialized");
        UserObjectId[] ids =
        [
            .. userIdTypes.Where(static wanted => !string.IsNullOrEmpty(wanted.Key))
                .SelectMany(wanted => (wanted.Value ?? []).OfType<Type>().Select(type => new UserObjectId { UserId = wanted.Key, Key = GetUserDefinitionByType(type).Key })),
        ];
        return AcquireRwLock().ExecuteReadAsync(token => FetchUserObjectsAsync(ids, token), cancellationToken: cancellationToken);
    }

    public Task<Dictionary<string, List<IStorageObject>>> GetUserObjectsAsync(
        IEnumerable<string> userIds, Type type, CancellationToken cancellationToken = default)
    {
        ArgumentNullException.ThrowIfNull(userIds);
        ArgumentNullException.ThrowIfNull(type);
        ThrowIfNotSynced("Storage service is not initialized");
        GetUserDefinitionByType(type);
        return GetUserObjectsAsync(userIds.Select(userId => KeyValuePair.Create(userId, new List<Type> { type })), cancellationToken);
    }

    /// <param name="read">Makes an object of the backend's copy.</param>
    /// <param name="create">Makes one where there is none that can be read; without it that is an error.</param>
    async Task<Dictionary<Type, IStorageObject>> FetchObjectsAsync(
        StorageObjectDefinition[] definitions, string? sessionToken, Func<StorageObjectDefinition, SyncedStorageObject, IStorageObject> read,
        Func<Type, IStorageObject>? create, CancellationToken token)
    {
        Dictionary<Type, IStorageObject> found = [];
        if (definitions.Length == 0) return found;
        GetObjectsResult held = await GetClient().GetObjectsAsync(definitions.Select(static definition => definition.Key), token, sessionToken);
        foreach (StorageObjectDefinition definition in definitions)
        {
            try
            {
                if (held.Objects.GetValueOrDefault(definition.Key) is { Data: not null } remote) found[definition.Type] = read(definition, remote);
            }
            catch (Exception exception) when (create != null && IsFailure(exception)) { }
            if (found.ContainsKey(definition.Type)) continue;
            found[definition.Type] = create?.Invoke(definition.Type) ?? throw new FileNotFoundException("No cloud object found for type " + definition.Type.FullName);
        }
        return found;
    }

    /// <summary>It was never this device's, so it has no number and no ancestor here.</summary>
    static IStorageObject ReadForeign(StorageObjectDefinition definition, SyncedStorageObject remote)
    {
        IStorageObject obj = (IStorageObject)SyncedStorageSerializer.Deserialize(definition.Type, remote.Data)!;
        (obj.Sequence, obj.AncestorHash) = (0, null);
        return obj;
    }

    /// <summary>An object that was only made because there is none takes nobody's place.</summary>
    async Task PersistAsync(IStorageObject obj, CancellationToken token)
    {
        StorageObjectDefinition definition = GetDefinitionByType(obj.GetType());
        if (obj.IsDefault)
        {
            if (ObjectCacheEnabled) _objectCache.TryAdd(definition.Type, Loaded(obj));
            return;
        }
        RecordText record = new(obj);
        await Task.Run(() => WriteFilesAsync([(definition, record)]), token);
        if (ObjectCacheEnabled) _objectCache[definition.Type] = Loaded(obj);
    }

    async Task<Dictionary<string, List<IStorageObject>>> FetchUserObjectsAsync(UserObjectId[] ids, CancellationToken token)
    {
        Dictionary<string, List<IStorageObject>> found = [];
        if (ids.Length == 0) return found;
        Dictionary<string, List<UserObject>> answer = await GetClient().GetUserObjectsAsync(ids, token);
        LogMissingUserObjects(ids, answer);
        foreach ((string userId, List<UserObject> published) in answer)
        {
            List<IStorageObject> readable = [.. published.Select(ReadPublished).OfType<IStorageObject>()];
            if (readable.Count > 0) found[userId] = readable;
        }
        return found;
    }

    IStorageObject? ReadPublished(UserObject published)
    {
        string key = published.Id?.Key ?? "";
        if (!_userTypeRegistry.TryGetValue(key, out UserObjectDefinition definition))
        {
            Log.Warn("No user type registered for key " + key);
            return null;
        }
        try { return (IStorageObject?)SyncedStorageSerializer.Deserialize(definition.Type, published.Data); }
        catch (Exception exception)
        {
            Log.Exception(exception, "Failed to deserialize user object for key " + key);
            return null;
        }
    }

    /// <summary>Either nobody has written them yet, or the backend doesn't show them to others.</summary>
    static void LogMissingUserObjects(IReadOnlyCollection<UserObjectId> requested, Dictionary<string, List<UserObject>> received)
    {
        HashSet<(string, string?)> known = [.. received.SelectMany(static owner => owner.Value.Select(found => (owner.Key, found.Id?.Key)))];
        string[] missing = [.. requested.Where(id => !known.Contains((id.UserId, id.Key))).Select(static id => id.Key)];
        if (missing.Length == 0) return;
        Log.Info($"GetUserObjectsAsync found nothing for {missing.Length} of {requested.Count} requested user/key pairs (either no object written yet, " +
            $"or the key isn't on the server's PublicReadKeys allow-list); affected key(s): {string.Join(", ", missing.Distinct().Order(StringComparer.Ordinal))}");
    }
}
