using Quelto.Identity;
using Quelto.Plimsa.Core.Diagnostics;
using Quelto.Plimsa.Core.Platform;
using Quelto.Plimsa.Core.Utils;

namespace Quelto.Norvek.Storage;

/// <summary>
/// Agrees with the backend which of the player's installations may write, and sends what it lacks. Whose records go on <see
/// cref="RecordSettlement"/> decides. To be called by one operation at a time.
/// </summary>
sealed class StorageSynchronizer(
    ISyncedStorageClient client, IIdentityService identityService, ICloudStorageSettings settings, StorageTrackerRegistry trackers,
    IConnectivityService? connectivity, StorageTypes types, RecordFiles files, LiveRecords live, RecordSettlement settlement)
{
    const int MinSyncDeadlineMs = 1000, MaxSyncDeadlineMs = 60000;

    // The overrides of which the game has heard.
    readonly HashSet<string> _toldOverrides = [];

    /// <summary>This installation has settled with the backend that it may write.</summary>
    public volatile bool IsSynced;

    /// <summary>
    /// The backend keeps an override until the game has heard of it and saves again: it may come with a record of its own that knows nothing of
    /// that, or be killed.
    /// </summary>
    public bool HasOpenOverrides { get; private set; }

    public ISyncedStorageClient Client => client.IsReady
        ? client
        : throw new InvalidOperationException("ISyncedStorageClient is not initialized. Call NorvekPackage.InitializeServerAsync() first.");

    /// <summary>Another player gets another one, so it is never kept.</summary>
    public string InstallationId => identityService.GetInstallationId();

    static LogCategory Log => CloudStorageLogger.Service;

    /// <param name="Answer">What had to be done.</param>
    /// <param name="Result">How it ended. Who was the master already has sent nothing.</param>
    /// <param name="NewOverrides">Content that the backend has laid over records in the game's hands, which hasn't heard of it yet.</param>
    public readonly record struct Handshake(SynchronizeStatus Answer, CompleteSyncResult Result, string[] NewOverrides)
    {
        /// <summary>The backend has all records as they are now.</summary>
        public bool HasSentAll => Answer != SynchronizeStatus.AlreadyMaster && Result.Status == CompleteSyncStatus.Success;
    }

    /// <summary>Another player's records have another resolver, and no gifts of this one's.</summary>
    public void StartOver()
    {
        settlement.StartOver();
        _toldOverrides.Clear();
        HasOpenOverrides = false;
    }

    /// <summary>To be called by whoever tells the game of them. True when there are any.</summary>
    public bool Tell(string[] overrides)
    {
        _toldOverrides.UnionWith(overrides);
        return overrides.Length > 0;
    }

    public async Task<Handshake> SynchronizeAsync(CancellationToken token)
    {
        try
        {
            SynchronizeResult answer = await TakeTurnAsync(token);
            if (answer.Status == SynchronizeStatus.AlreadyMaster)
            {
                HasOpenOverrides = false;
                await CompareNumbersAsync(answer.Metadata, token);
                return new(answer.Status, new() { SyncStatus = new() { MasterInstallationId = InstallationId } }, []);
            }
            HashSet<string> settled = answer.Status == SynchronizeStatus.DeviceBecomingMaster
                ? await ResolveAndApplySyncConflictsAsync(answer.Objects, answer.ServerOverrides, token)
                : await ApplyServerOverridesAsync(answer.ServerOverrides, token);
            // An override that could not be used stays with the backend.
            ILookup<bool, OverrideObject> applied = answer.ServerOverrides.Values.Where(imposed => settled.Contains(imposed.Key))
                .ToLookup(imposed => _toldOverrides.Contains(imposed.Token));
            HasOpenOverrides = applied[false].Any();
            return new(answer.Status, await CompleteSynchronizationAsync(applied[true], token),
                [.. applied[false].Where(imposed => types.TryGetDefinitionByKey(imposed.Key, out StorageObjectDefinition definition) && live.Get(definition.Type) != null)
                    .Select(static imposed => imposed.Token)]);
        }
        catch (Exception exception) when (StorageService.IsFailure(exception))
        {
            Log.Exception(exception, "Synchronization failed");
            trackers.NotifyCriticalError("SynchronizationFailed", exception, true);
            throw;
        }
    }

    /// <summary>
    /// The backend has refused the numbers of some objects. True when it holds another game: all records have been settled then, and all have to be
    /// saved. Else it holds what this installation has sent itself, as it does after each takeover, and the objects have their next numbers now.
    /// </summary>
    public async Task<bool> SettleRefusedAsync(IEnumerable<IStorageObject> objects, Dictionary<string, long> mismatches, int retryIndex, CancellationToken token)
    {
        (IStorageObject Object, string Key)[] refused = [.. objects.Where(static obj => !obj.IsDeleted)
            .Select(obj => (obj, types.GetDefinitionByType(obj.GetType()).Key)).Where(one => mismatches.Count == 0 || mismatches.ContainsKey(one.Key))];
        foreach ((IStorageObject obj, string key) in refused)
            trackers.NotifyConflictOnWrite(key, obj.Sequence, mismatches.GetValueOrDefault(key, obj.Sequence), retryIndex);
        if (await settlement.SettleConflictAsync(await GetHeldAsync(types.Synced, token), [], retryIndex, token) != null) return true;
        foreach ((IStorageObject obj, string key) in refused) obj.Sequence = mismatches.GetValueOrDefault(key, obj.Sequence) + 1;
        return false;
    }

    /// <summary>From now on changes are told by what the backend has. What the game has changed since it was sent goes into the files, too.</summary>
    public async Task AgreeAsync(IEnumerable<(IStorageObject Object, string ContentHash)> sent)
    {
        List<(StorageObjectDefinition, RecordText)> records = [];
        foreach ((IStorageObject obj, string contentHash) in sent)
        {
            obj.AncestorHash = contentHash;
            records.Add((types.GetDefinitionByType(obj.GetType()), new(obj)));
        }
        try { await Task.Run(() => files.WriteAsync(records)); }
        catch (Exception exception) when (StorageService.IsFailure(exception)) { Log.Exception(exception, "Failed to update local storage with new sequences"); }
    }

    public Task WaitForRetryAsync(Task delay, int capMs, string what, CancellationToken token) =>
        ConnectivityAwaiter.WaitForRetryAsync(connectivity, delay, capMs, what, Log, token);

    /// <summary>Waits while another installation synchronises, but not for ever.</summary>
    async Task<SynchronizeResult> TakeTurnAsync(CancellationToken token)
    {
        int waits = 0, waitedMs = 0;
        string? other = null;
        while (true)
        {
            SynchronizeResult answer = await SynchronizeRpcWithRetryAsync(token);
            if (answer.Status != SynchronizeStatus.OtherDeviceSyncing)
            {
                if (waits > 0) trackers.NotifySyncWaitCompleted(other, waits, waitedMs);
                return answer;
            }
            ActiveSyncData active = answer.ActiveSyncData ?? throw new InvalidOperationException("No active sync data returned from server");
            if (waits >= settings.MaxSyncWaitRetries)
            {
                throw new InvalidOperationException($"Aborting synchronization after {waits} OtherDeviceSyncing waits " +
                    $"(limit {settings.MaxSyncWaitRetries}); another device held the sync lock too long");
            }
            double left = (DateTimeOffset.FromUnixTimeSeconds(active.DeadlineUnix) - DateTimeOffset.UtcNow).TotalMilliseconds;
            int wait = (int)Math.Clamp(left, MinSyncDeadlineMs, MaxSyncDeadlineMs);
            await Task.Delay(wait, token);
            (waits, waitedMs, other) = (waits + 1, waitedMs + wait, active.SyncingInstallationId);
        }
    }

    async Task<SynchronizeResult> SynchronizeRpcWithRetryAsync(CancellationToken token)
    {
        BackOff backOff = new(settings.MaxSyncRetries, settings.SyncRetryBaseDelayMs, settings.SyncRetryMaxDelayMs);
        while (true)
        {
            try { return await Client.SynchronizeAsync(InstallationId, token); }
            catch (Exception exception) when (StorageService.IsFailure(exception))
            {
                if (!backOff.TryDelay(out Task? delay, out int delayMs, token))
                {
                    if (backOff.RetryCount > 0) Log.Error($"Maximum sync retry attempts ({backOff.MaxRetries}) reached, giving up");
                    throw;
                }
                Log.Warn($"Sync RPC failed: {exception.Message}. Retrying (attempt {backOff.RetryCount}/{backOff.MaxRetries}) after {delayMs}ms back-off");
                await WaitForRetryAsync(delay!, settings.SyncRetryMaxDelayMs, "Sync", token);
            }
        }
    }

    /// <summary>Gives the keys that came to an end.</summary>
    async Task<HashSet<string>> ResolveAndApplySyncConflictsAsync(
        Dictionary<string, SyncedStorageObject> held, Dictionary<string, OverrideObject> imposed, CancellationToken token) =>
        await settlement.SettleConflictAsync(held, imposed, 0, token) ?? (await settlement.SettleAllAsync(settlement.All(ConflictResolution.UseLocal, held, imposed), token))!;

    /// <summary>The master has all records, but one file may be gone: the backend's copy comes before anything is laid over it.</summary>
    async Task<HashSet<string>> ApplyServerOverridesAsync(Dictionary<string, OverrideObject> imposed, CancellationToken token)
    {
        List<string> missing = [];
        foreach (StorageObjectDefinition definition in types.Synced.Where(definition => imposed.ContainsKey(definition.Key)))
            if (string.IsNullOrWhiteSpace(await settlement.GetLocalJsonAsync(definition, token))) missing.Add(definition.Key);
        Dictionary<string, SyncedStorageObject> held = missing.Count == 0 ? [] : (await Client.GetObjectsAsync(missing, token)).Objects;
        return (await settlement.SettleAllAsync(settlement.All(ConflictResolution.UseLocal, held, imposed), token))!;
    }

    /// <summary>
    /// This installation was the last that wrote, and yet the backend may hold something else. It takes a copy of this device's folder on another
    /// machine for the same installation, and has what was played there since. And one that was restored from an older copy lacks what this device
    /// has sent: the next save sends it again, else other devices would get records of different moments.
    /// </summary>
    async Task CompareNumbersAsync(Dictionary<string, ObjectMetadata> metadata, CancellationToken token)
    {
        string?[] texts = await Task.WhenAll(types.Synced.Select(definition => settlement.GetLocalJsonAsync(definition, token)).ToArray());
        (StorageObjectDefinition Definition, IStorageObject Local, long Held)[] records = await Task.Run(() => types.Synced.Zip(texts)
            .Select(pair => (pair.First, KeySettlement.Read(pair.First, pair.Second)!, metadata.GetValueOrDefault(pair.First.Key)?.Sequence ?? 0))
            .Where(static record => record.Item2 != null).ToArray(), token);
        // Its own last write has a lower number, but for those after which it became the master.
        if (Array.Exists(records, static record => record.Local.Sequence <= record.Held)
            && await settlement.SettleConflictAsync(await GetHeldAsync(types.Synced, token), [], 0, token) != null)
            return;

        StorageObjectDefinition[] lost = [.. records.Where(static record => !string.IsNullOrEmpty(record.Local.AncestorHash) && record.Local.Sequence > record.Held + 1)
            .Select(static record => record.Definition)];
        if (lost.Length == 0) return;
        Log.Warn("The backend was set back, and gets anew: " + string.Join(", ", lost.Select(static definition => definition.Key)));
        Dictionary<string, SyncedStorageObject> held = await GetHeldAsync(lost, token);
        await settlement.SettleAllAsync(lost.Select(definition => new KeySettlement(definition, true,
            held.GetValueOrDefault(definition.Key) ?? RecordSettlement.FirstDay(definition), null)), token);
    }

    async Task<Dictionary<string, SyncedStorageObject>> GetHeldAsync(IEnumerable<StorageObjectDefinition> definitions, CancellationToken token) =>
        (await Client.GetObjectsAsync(definitions.Select(static definition => definition.Key), token)).Objects;

    /// <summary>Sends what this device has of each record. What it doesn't have stays as it is at the backend.</summary>
    async Task<CompleteSyncResult> CompleteSynchronizationAsync(IEnumerable<OverrideObject> applied, CancellationToken token)
    {
        RecordText?[] records = await Task.Run(() => Task.WhenAll(types.Synced.Select(definition => PrepareAsync(definition, token))), token);
        CompleteSyncResult result = await Client.CompleteSyncAsync(
            InstallationId, applied.ToDictionary(static imposed => imposed.Key, static imposed => imposed.Token),
            types.Synced.Zip(records).Where(static pair => pair.Second != null)
                .Select(static pair => new SyncedStorageObject { Key = pair.First.Key, Sequence = pair.Second!.Sequence, Data = pair.Second.RemoteJson }), token);
        if (result.Status != CompleteSyncStatus.Success)
        {
            Log.Warn("Complete sync failed with status: " + result.Status);
            return result;
        }
        List<(IStorageObject, string)> news = [];
        foreach (RecordText record in records.OfType<RecordText>().Where(static record => !record.IsUnchangedSinceAncestor))
            news.Add((await live.FindAsync(record.Type) ?? (IStorageObject)SyncedStorageSerializer.Deserialize(record.Type, record.LocalJson)!, record.ContentHash));
        await AgreeAsync(news);
        return result;
    }

    /// <summary>Null for a record that isn't on this device.</summary>
    async Task<RecordText?> PrepareAsync(StorageObjectDefinition definition, CancellationToken token)
    {
        try
        {
            RecordText? record = files.Recall(definition.Key);
            if (record == null && KeySettlement.Read(definition, await files.ReadAsync(definition.Key, token)) is { } stored)
                files.Remember(definition.Key, record = new(stored));
            // The main thread needs it next.
            _ = record?.IsUnchangedSinceAncestor;
            return record;
        }
        catch (Exception exception) when (StorageService.IsFailure(exception))
        {
            Log.Exception(exception, "Failed to prepare object for sync: " + definition.Key);
            return null;
        }
    }
}
