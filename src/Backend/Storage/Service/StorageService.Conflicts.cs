namespace Quelto.Norvek.Storage;

// This installation becomes the master: the backend's copies meet its own, key by key.
public sealed partial class StorageService
{
    IConflictResolver? _conflictResolverInstance;

    /// <param name="Settlement">What becomes of the key when no record is in conflict.</param>
    /// <param name="IsOpen">In a conflict it goes with the others: the records of one side belong together.</param>
    /// <param name="Conflict">What it sees of the key, when both sides have changed it.</param>
    sealed record Meeting(KeySettlement Settlement, bool IsOpen, ConflictInfo? Conflict);

    /// <summary>Gives the keys that came to an end.</summary>
    async Task<HashSet<string>> ResolveAndApplySyncConflictsAsync(
        Dictionary<string, SyncedStorageObject> remoteObjects, Dictionary<string, OverrideObject> serverOverrides, CancellationToken token)
    {
        List<Task<Meeting?>> gathering = [];
        foreach (string key in remoteObjects.Keys.Union(serverOverrides.Keys))
        {
            if (_typeRegistry.TryGetValue(key, out StorageObjectDefinition definition))
                gathering.Add(MeetAsync(definition, remoteObjects.GetValueOrDefault(key), serverOverrides.GetValueOrDefault(key), token));
            else Log.Info("Skipping conflict resolution for unknown key " + key);
        }
        Meeting[] meetings = [.. (await Task.WhenAll(gathering)).OfType<Meeting>()];
        ConflictInfo[] conflicts = [.. meetings.Select(static meeting => meeting.Conflict).OfType<ConflictInfo>()];
        if (conflicts.Length == 0) return await SettleAllAsync(meetings.Select(static meeting => meeting.Settlement), token);
        ConflictResolution resolution = await ResolveConflictAsync(conflicts, token);
        foreach (ConflictInfo conflict in conflicts) _trackerRegistry.NotifyConflictResolved(conflict.Key, resolution, 0);
        SettleMode mode = resolution == ConflictResolution.UseLocal ? SettleMode.KeepLocal : SettleMode.TakeRemote;
        return await SettleAllAsync(meetings.Select(meeting => meeting.IsOpen ? meeting.Settlement with { Mode = mode } : meeting.Settlement), token);
    }

    /// <summary>One answer for all of them.</summary>
    Task<ConflictResolution> ResolveConflictAsync(IReadOnlyList<ConflictInfo> conflicts, CancellationToken token) =>
        (_conflictResolverInstance ??= _storageTypeRegistry.ConflictResolver)?.Resolve(conflicts, token) ?? Task.FromResult(ConflictResolution.UseRemote);

    /// <summary>Null when there is nothing to do for the key.</summary>
    async Task<Meeting?> MeetAsync(StorageObjectDefinition definition, SyncedStorageObject? remote, OverrideObject? imposed, CancellationToken token)
    {
        Meeting open = new(new(definition, SettleMode.TakeRemote, remote, imposed), true, null);
        if (remote == null) return new(open.Settlement with { Mode = SettleMode.KeepLocal }, false, null);
        if (definition.LocalOnly) return open;
        try
        {
            string? localJson = await GetLocalJsonAsync(definition, token);
            return await Task.Run(() => Classify(open, localJson), token);
        }
        catch (Exception exception) when (IsFailure(exception))
        {
            Log.Exception(exception, "Error preparing conflict for " + definition.Key);
            return open;
        }
    }

    /// <summary>A key of which one side has nothing that can be read stays open.</summary>
    Meeting? Classify(Meeting open, string? localJson)
    {
        KeySettlement key = open.Settlement;
        StorageObjectDefinition definition = key.Definition;
        SyncedStorageObject remote = key.Remote!;
        if (key.Read(localJson) is not { } local || KeySettlement.HashOf(definition, remote.Data) is not { } remoteHash) return open;
        if (remote.Sequence < local.Sequence)
        {
            Log.Info($"Remote object for {definition.Key} is older than local (Remote: {remote.Sequence}, Local: {local.Sequence}). Ignoring remote.");
            return key.Override == null ? null : new(key with { Mode = SettleMode.KeepLocal, Remote = null }, false, null);
        }
        // What the backend has never accepted makes way: as a conflict it could win for all others, too.
        if (local.IsDefault) return open with { IsOpen = false };
        Divergence divergence = KeySettlement.Compare(new(local), remoteHash);
        if (divergence == Divergence.BothChanged) return open with { Conflict = Describe(definition, local, remote) };
        _trackerRegistry.NotifyConflictAutoResolved(definition.Key, divergence.ToString(), 0);
        return open with { Settlement = key with { Mode = divergence == Divergence.RemoteUnchangedSinceAncestor ? SettleMode.KeepLocal : SettleMode.FastForward } };
    }

    static ConflictInfo Describe(StorageObjectDefinition definition, IStorageObject local, SyncedStorageObject remote)
    {
        IStorageObject remoteObject = (IStorageObject)SyncedStorageSerializer.Deserialize(definition.Type, remote.Data)!;
        remoteObject.Sequence = remote.Sequence;
        return new()
        {
            Key = definition.Key,
            LocalObject = local,
            RemoteObject = remoteObject,
            LocalSequence = local.Sequence,
            RemoteSequence = remote.Sequence,
            RemoteUpdatedAtUnix = remote.UpdatedAtUnix,
        };
    }
}
