using Quelto.Plimsa.Core.Diagnostics;

namespace Quelto.Norvek.Storage;

/// <summary>Reads what the backend holds, past the local files: of this player, and what others let everybody read.</summary>
sealed class BackendReader(StorageSynchronizer synchronizer, StorageTypes types)
{
    static LogCategory Log => CloudStorageLogger.Service;

    /// <summary>Makes an object of this player's copy at the backend. Its sequence is the one that its next write carries.</summary>
    public static IStorageObject ReadRemote(StorageObjectDefinition definition, SyncedStorageObject remote)
    {
        IStorageObject obj = (IStorageObject)SyncedStorageSerializer.Deserialize(definition.Type, remote.Data)!;
        obj.Sequence = remote.Sequence + 1;
        obj.OnLoaded();
        obj.AncestorHash = CanonicalJson.ComputeAncestorHash(obj);
        return obj;
    }

    /// <summary>Reads a record that was never this device's, so that it has no number and no ancestor here.</summary>
    public static IStorageObject ReadForeign(StorageObjectDefinition definition, SyncedStorageObject remote)
    {
        IStorageObject obj = (IStorageObject)SyncedStorageSerializer.Deserialize(definition.Type, remote.Data)!;
        (obj.Sequence, obj.AncestorHash) = (0, null);
        return obj;
    }

    /// <param name="definitions">What is wanted.</param>
    /// <param name="sessionToken">The session of another player; without one it is this player's.</param>
    /// <param name="read">Makes an object of the backend's copy.</param>
    /// <param name="create">Makes one where there is none that can be read; without it that is an error.</param>
    /// <param name="token">Ends the call.</param>
    public async Task<Dictionary<Type, IStorageObject>> FetchObjectsAsync(
        StorageObjectDefinition[] definitions, string? sessionToken, Func<StorageObjectDefinition, SyncedStorageObject, IStorageObject> read,
        Func<Type, IStorageObject>? create, CancellationToken token)
    {
        Dictionary<Type, IStorageObject> found = [];
        if (definitions.Length == 0) return found;
        GetObjectsResult held = await synchronizer.Client.GetObjectsAsync(definitions.Select(static definition => definition.Key), token, sessionToken);
        foreach (StorageObjectDefinition definition in definitions)
        {
            try
            {
                if (held.Objects.GetValueOrDefault(definition.Key) is { Data: not null } remote) found[definition.Type] = read(definition, remote);
            }
            catch (Exception exception) when (create != null && StorageService.IsFailure(exception)) { }
            if (found.ContainsKey(definition.Type)) continue;
            found[definition.Type] = create?.Invoke(definition.Type) ?? throw new FileNotFoundException("No cloud object found for type " + definition.Type.FullName);
        }
        return found;
    }

    public async Task<T?> FetchUserObjectAsync<T>(string userId, string key, CancellationToken token) where T : class, IStorageObject
    {
        UserObject? found = await synchronizer.Client.GetUserObjectAsync(userId, key, token);
        if (found == null)
        {
            Log.Info($"GetUserObjectAsync<{typeof(T).Name}> found nothing for user {userId}: either no object has been written yet for this key, or key " +
                $"'{key}' is not in the server's PublicReadKeys config (cross-user reads require the key to be allow-listed server-side).");
        }
        return SyncedStorageSerializer.Deserialize<T>(found?.Data);
    }

    public async Task<Dictionary<string, List<IStorageObject>>> FetchUserObjectsAsync(UserObjectId[] ids, CancellationToken token)
    {
        Dictionary<string, List<IStorageObject>> found = [];
        if (ids.Length == 0) return found;
        Dictionary<string, List<UserObject>> answer = await synchronizer.Client.GetUserObjectsAsync(ids, token);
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
        if (!types.TryGetUserDefinitionByKey(key, out UserObjectDefinition definition))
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
