namespace Quelto.Norvek.Storage;

// The end of a synchronisation: the backend gets all records as they are now.
public sealed partial class StorageService
{
    /// <summary>Sends what this device has of each record. What it doesn't have stays as it is at the backend.</summary>
    async Task<CompleteSyncResult> CompleteSynchronizationAsync(IEnumerable<OverrideObject> applied, CancellationToken token)
    {
        StorageObjectDefinition[] definitions = [.. _typeRegistry.Values.Where(static definition => !definition.LocalOnly)];
        RecordText?[] records = await Task.Run(() => Task.WhenAll(definitions.Select(definition => PrepareAsync(definition, token))), token);
        CompleteSyncResult result = await GetClient().CompleteSyncAsync(
            InstallationId, applied.ToDictionary(static imposed => imposed.Key, static imposed => imposed.Token),
            definitions.Zip(records).Where(static pair => pair.Second != null)
                .Select(static pair => new SyncedStorageObject { Key = pair.First.Key, Sequence = pair.Second!.Sequence, Data = pair.Second.RemoteJson }), token);
        if (result.Status != CompleteSyncStatus.Success) Log.Warn("Complete sync failed with status: " + result.Status);
        else await AgreeAsync(records);
        return result;
    }

    async Task AgreeAsync(IEnumerable<RecordText?> sent)
    {
        List<(IStorageObject, string)> news = [];
        foreach (RecordText record in sent.OfType<RecordText>().Where(static record => !record.IsUnchangedSinceAncestor))
            news.Add((await FindCachedAsync(record.Type) ?? (IStorageObject)SyncedStorageSerializer.Deserialize(record.Type, record.LocalJson)!, record.ContentHash));
        await AgreeAsync(news);
    }

    /// <summary>Null for a record that isn't on this device.</summary>
    async Task<RecordText?> PrepareAsync(StorageObjectDefinition definition, CancellationToken token)
    {
        try
        {
            RecordText? record = Recall(definition.Key);
            if (record == null && (await ReadObjectAsync(definition, token)).Object is { } stored) Remember(definition.Key, record = new(stored));
            // The main thread needs it next.
            _ = record?.IsUnchangedSinceAncestor;
            return record;
        }
        catch (Exception exception) when (IsFailure(exception))
        {
            Log.Exception(exception, "Failed to prepare object for sync: " + definition.Key);
            return null;
        }
    }
}
