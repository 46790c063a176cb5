namespace Quelto.Norvek.Storage;

// Bringing records to their settled state: first their files, then the objects that the game holds, all of them in one moment.
public sealed partial class StorageService
{
    /// <param name="Key">What is to become of the record.</param>
    /// <param name="From">The text that it was made from.</param>
    /// <param name="Result">What the file holds now.</param>
    sealed record Settled(KeySettlement Key, string? From, IStorageObject Result);

    /// <summary>Gives the keys that came to an end. Others were skipped, or failed and are as they were.</summary>
    async Task<HashSet<string>> SettleAllAsync(IEnumerable<KeySettlement> keys, CancellationToken token)
    {
        Settled[] all = [.. (await Task.WhenAll(keys.Select(key => SettleAsync(key, token)).ToArray())).OfType<Settled>()];
        await Task.Run(() => WriteFilesAsync([.. all.Select(static settled => (settled.Key.Definition, new RecordText(settled.Result)))]), token);
        foreach (Settled settled in all) await RefreshObjectCacheAsync(settled);
        return [.. all.Select(static settled => settled.Key.Definition.Key)];
    }

    async Task<Settled?> SettleAsync(KeySettlement key, CancellationToken token)
    {
        StorageObjectDefinition definition = key.Definition;
        try
        {
            string? from = await GetLocalJsonAsync(definition, token);
            // What is imposed on a record that nobody has played yet belongs on top of its first-play values.
            if (from == null && key.Remote == null) from = SyncedStorageSerializer.SerializeForLocal(NewDefault(definition.Type));
            return await Task.Run(() => key.Settle(from) is { } result ? new Settled(key, from, result) : null, token);
        }
        catch (Exception exception) when (IsFailure(exception))
        {
            Log.Exception(exception, "Failed to apply remote changes for " + definition.Key);
            return null;
        }
    }

    /// <summary>Everybody who holds the object sees the new content. What the game has changed since is settled again: it must not be undone.</summary>
    async Task RefreshObjectCacheAsync(Settled settled)
    {
        StorageObjectDefinition definition = settled.Key.Definition;
        try
        {
            IStorageObject? fresh = settled.Result;
            if (await FindCachedAsync(definition.Type) is { } live)
            {
                string now = SyncedStorageSerializer.SerializeForLocal(live);
                if (now != settled.From) fresh = settled.Key.Settle(now);
                if (fresh != null) SyncedStorageSerializer.RefreshCachedInstance(live, fresh);
            }
            if (settled.Key.Mode == SettleMode.TakeRemote
                || settled.Key.Mode == SettleMode.FastForward && IsDirty(definition.Type) && fresh != null && SyncedStorageSerializer.IsUnchangedSinceAncestor(fresh))
                ClearDirty(definition.Type);
        }
        catch (Exception exception) when (IsFailure(exception)) { Log.Exception(exception, "Failed to update cached object for " + definition.Key); }
    }

    /// <summary>As the game has it, else as the running save has left it, else as it lies in its file.</summary>
    async Task<string?> GetLocalJsonAsync(StorageObjectDefinition definition, CancellationToken token)
    {
        if (await FindCachedAsync(definition.Type) is { } live) return SyncedStorageSerializer.SerializeForLocal(live);
        return Recall(definition.Key)?.LocalJson ?? await Task.Run(() => ReadFileAsync(definition.Key, token), token);
    }
}
