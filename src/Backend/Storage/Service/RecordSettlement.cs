using Quelto.Plimsa.Core.Diagnostics;

namespace Quelto.Norvek.Storage;

/// <summary>
/// Settles what becomes of the records when device and backend hold different ones: decides whose go on, and puts them into the files and into the objects that
/// the game holds. All synchronised records are one game: where both sides have played, either all of this device's stay or all of the backend's come. It never
/// asks the backend.
/// </summary>
sealed class RecordSettlement(IStorageTypeRegistry registry, StorageTrackerRegistry trackers, StorageTypes types, RecordFiles files, LiveRecords live)
{
    // After so many tries the answer counts, however much the game has changed since the question.
    const int MaxSettlements = 5;

    IConflictResolver? _conflictResolverInstance;

    /// <summary>
    /// Raised when objects that the game holds have got other content: another installation's, or what the backend has laid over it. All of them have it by
    /// then.
    /// </summary>
    public event Action? ContentReplaced;

    static LogCategory Log => CloudStorageLogger.Service;

    /// <summary>To be called when another player signs in: his records get a resolver of their own.</summary>
    public void StartOver() => _conflictResolverInstance = null;

    /// <summary>
    /// Asks the resolver whose game goes on, and settles all records by its answer. Gives the keys of those that could be settled; null when there is nothing
    /// to ask, as the backend holds no record that this device hasn't had in hand.
    /// </summary>
    /// <param name="held">The backend's records, by their keys.</param>
    /// <param name="imposed">What the backend lays over records, by their keys.</param>
    /// <param name="retryIndex">How often the save has been tried; for the trackers.</param>
    /// <param name="token">Ends it before the game's objects change.</param>
    public async Task<HashSet<string>?> SettleConflictAsync(
        Dictionary<string, SyncedStorageObject> held, Dictionary<string, OverrideObject> imposed, int retryIndex, CancellationToken token)
    {
        for (int tries = 1; ; tries++)
        {
            string?[] texts = await Task.WhenAll(types.Synced.Select(definition => GetLocalJsonAsync(definition, token)).ToArray());
            if (await ResolveConflictAsync(texts, held, retryIndex, token) is not { } resolution) return null;
            // The player goes on while the files are written. If this device's game has won, that changes nothing. If the backend's has, he may be ahead of it
            // by now: then his objects stay untouched, the resolver is asked again, and the next settlement writes the files anew.
            bool isFinal = resolution == ConflictResolution.UseLocal || tries == MaxSettlements;
            if (await SettleAllAsync(All(resolution, held, imposed), token, () => !isFinal && HasGoneOn(texts)) is { } settled) return settled;
        }
    }

    /// <summary>The game has changed a record since these texts were made of them all.</summary>
    bool HasGoneOn(string?[] texts) => types.Synced.Where((definition, i) =>
        live.Get(definition.Type) is { } obj && SyncedStorageSerializer.SerializeForLocal(obj) != texts[i]).Any();

    /// <summary>
    /// Writes first the files, then the objects that the game holds, all of them in one moment. Gives the keys of the records that could be settled; others are
    /// as they were.
    /// </summary>
    /// <param name="keys">What is to become of the records.</param>
    /// <param name="token">Ends it before that moment.</param>
    /// <param name="isOld">
    /// Says in that moment, when the files are written already, whether they are out of date, as the player has gone on. Then this gives null, and leaves the
    /// objects as they are.
    /// </param>
    public async Task<HashSet<string>?> SettleAllAsync(IEnumerable<KeySettlement> keys, CancellationToken token, Func<bool>? isOld = null)
    {
        Settled[] all = [.. (await Task.WhenAll(keys.Select(key => SettleAsync(key, token)).ToArray())).OfType<Settled>()];
        await Task.Run(() => files.WriteAsync([.. all.Select(static settled => (settled.Key.Definition, new RecordText(settled.Result)))]), token);
        if (isOld?.Invoke() == true) return null;
        bool isReplaced = false;
        foreach (Settled settled in all) isReplaced |= await RefreshObjectCacheAsync(settled);
        if (isReplaced) ContentReplaced?.Invoke();
        return [.. all.Select(static settled => settled.Key.Definition.Key)];
    }

    /// <summary>One answer for all records. Null when the backend holds nothing that this device hasn't had in hand: then there is nobody to ask.</summary>
    async Task<ConflictResolution?> ResolveConflictAsync(string?[] texts, Dictionary<string, SyncedStorageObject> held, int retryIndex, CancellationToken token)
    {
        Meeting[] meetings = await Task.Run(() => types.Synced
            .Select((definition, i) => Meet(definition, texts[i], held.GetValueOrDefault(definition.Key), retryIndex))
            .Where(static meeting => meeting.Local != null).ToArray(), token);
        if (!Array.Exists(meetings, static meeting => meeting.IsNews)) return null;
        ConflictInfo[] conflicts = [.. meetings.Select(meeting => new ConflictInfo
        {
            Key = meeting.Key,
            LocalObject = meeting.Local,
            // What the backend has never held is there as on the first day.
            RemoteObject = meeting.Remote ?? StorageTypes.NewDefault(meeting.Local!.GetType()),
            LocalSequence = meeting.Local!.Sequence,
            RemoteSequence = meeting.Remote?.Sequence ?? 1,
            RemoteUpdatedAtUnix = held.GetValueOrDefault(meeting.Key)?.UpdatedAtUnix ?? 0,
        })];
        _conflictResolverInstance ??= registry.ConflictResolver;
        ConflictResolution resolution = _conflictResolverInstance == null
            ? ConflictResolution.UseRemote
            : await _conflictResolverInstance.Resolve(conflicts, token);
        foreach (Meeting meeting in meetings.Where(static meeting => meeting.IsNews)) trackers.NotifyConflictResolved(meeting.Key, resolution, retryIndex);
        return resolution;
    }

    /// <summary>All synchronised records, also those of which one side has nothing: where the backend's game comes, they are as on the first day.</summary>
    public List<KeySettlement> All(ConflictResolution resolution, Dictionary<string, SyncedStorageObject> held, Dictionary<string, OverrideObject> imposed)
    {
        bool keepsLocal = resolution == ConflictResolution.UseLocal;
        List<KeySettlement> all = [.. types.Synced.Select(definition =>
            new KeySettlement(definition, keepsLocal, RemoteOf(definition), imposed.GetValueOrDefault(definition.Key)))];
        foreach ((string key, OverrideObject one) in imposed)
        {
            if (!types.TryGetDefinitionByKey(key, out StorageObjectDefinition definition)) Log.Info("Skipping server override for unknown key " + key);
            else if (definition.LocalOnly) all.Add(new(definition, true, null, one));
        }
        return all;

        SyncedStorageObject? RemoteOf(StorageObjectDefinition definition) => held.GetValueOrDefault(definition.Key) ?? (keepsLocal ? null : FirstDay(definition));
    }

    /// <summary>Stands in for a copy that the backend lacks: the record as a new player has it.</summary>
    public static SyncedStorageObject FirstDay(StorageObjectDefinition definition) =>
        new() { Key = definition.Key, Data = SyncedStorageSerializer.SerializeForRemote(StorageTypes.NewDefault(definition.Type)) };

    /// <summary>As the game has it, else as the running save has left it, else as it lies in its file. Null when there is nothing that can be read.</summary>
    public async Task<string?> GetLocalJsonAsync(StorageObjectDefinition definition, CancellationToken token)
    {
        if (await live.FindAsync(definition.Type) is { } obj) return SyncedStorageSerializer.SerializeForLocal(obj);
        if (files.Recall(definition.Key) is { } record) return record.LocalJson;
        try { return await Task.Run(() => files.ReadAsync(definition.Key, token), token); }
        catch (InvalidDataException damaged)
        {
            Log.Warn($"The file of {definition.Key} is damaged: {damaged.Message}");
            return null;
        }
    }

    /// <summary>One record as this device and as the backend has it. A side is null when it has none that can be read.</summary>
    /// <param name="IsNews">The backend's is neither what this device has, nor what it had when they last agreed.</param>
    sealed record Meeting(string Key, IStorageObject? Local, IStorageObject? Remote, bool IsNews);

    Meeting Meet(StorageObjectDefinition definition, string? localJson, SyncedStorageObject? held, int retryIndex)
    {
        (IStorageObject? local, IStorageObject? remote) = (KeySettlement.Read(definition, localJson), KeySettlement.Read(definition, held));
        Meeting known = new(definition.Key, local, remote, false);
        if (local == null || remote == null) return known;
        if (remote.Sequence < local.Sequence)
        {
            Log.Info($"Remote object for {definition.Key} is older than local (Remote: {remote.Sequence}, Local: {local.Sequence}). Ignoring remote.");
            return known;
        }
        string? hash = CanonicalJson.ComputeAncestorHash(remote);
        string? reason = hash == new RecordText(local).ContentHash ? "ContentIdentical" : hash == local.AncestorHash ? "RemoteUnchangedSinceAncestor" : null;
        if (reason != null) trackers.NotifyConflictAutoResolved(definition.Key, reason, retryIndex);
        return known with { IsNews = reason == null };
    }

    /// <param name="Key">What is to become of the record.</param>
    /// <param name="From">The text that it was made from.</param>
    /// <param name="Result">What the file holds now.</param>
    sealed record Settled(KeySettlement Key, string? From, IStorageObject Result);

    async Task<Settled?> SettleAsync(KeySettlement key, CancellationToken token)
    {
        StorageObjectDefinition definition = key.Definition;
        try
        {
            string? from = await GetLocalJsonAsync(definition, token);
            // What is imposed on a record that nobody has played yet belongs on top of its first-play values.
            if (from == null && key is { Remote: null, Override: not null })
                from = SyncedStorageSerializer.SerializeForLocal(StorageTypes.NewDefault(definition.Type));
            return await Task.Run(() => key.Settle(from) is { } result ? new Settled(key, from, result) : null, token);
        }
        catch (Exception exception) when (StorageService.IsFailure(exception))
        {
            Log.Exception(exception, "Failed to apply remote changes for " + definition.Key);
            return null;
        }
    }

    /// <summary>
    /// Puts the settled content into the object that the game holds. True when that changes anything. When the game has changed the object since its text was
    /// taken, the new text is settled again, so that nothing is undone.
    /// </summary>
    async Task<bool> RefreshObjectCacheAsync(Settled settled)
    {
        StorageObjectDefinition definition = settled.Key.Definition;
        bool isReplaced = false;
        try
        {
            if (await live.FindAsync(definition.Type) is { } obj)
            {
                string now = SyncedStorageSerializer.SerializeForLocal(obj);
                IStorageObject? fresh = now == settled.From ? settled.Result : settled.Key.Settle(now);
                if (fresh != null) isReplaced = Refresh(obj, fresh);
            }
            if (!settled.Key.KeepsLocal) live.ClearDirty(definition.Type);
        }
        catch (Exception exception) when (StorageService.IsFailure(exception)) { Log.Exception(exception, "Failed to update cached object for " + definition.Key); }
        return isReplaced;
    }

    /// <summary>Where the content is the same, the lists and maps in it stay the ones that the game has in hand.</summary>
    static bool Refresh(IStorageObject obj, IStorageObject fresh)
    {
        (obj.Sequence, obj.InstallationId, obj.AncestorHash) = (fresh.Sequence, fresh.InstallationId, fresh.AncestorHash);
        if (SyncedStorageSerializer.SerializeForLocal(obj) == SyncedStorageSerializer.SerializeForLocal(fresh)) return false;
        SyncedStorageSerializer.RefreshCachedInstance(obj, fresh);
        return true;
    }
}
