using Quelto.Identity;
using Quelto.Plimsa.Core.Diagnostics;
using Quelto.Plimsa.Core.Platform;
using Quelto.Plimsa.Core.Utils;

namespace Quelto.Norvek.Storage;

/// <summary>
/// Agrees with the backend which of the player's installations is the master, the only one that may write, and sends what the backend lacks. Also brings its
/// overrides: content that it lays over records, as support does with a gift. <see cref="RecordSettlement"/> decides whose records go on. To be called by one
/// operation at a time.
/// </summary>
sealed class StorageSynchronizer(
    ISyncedStorageClient client, IIdentityService identityService, ICloudStorageSettings settings, StorageTrackerRegistry trackers,
    IConnectivityService? connectivity, StorageTypes types, RecordFiles files, LiveRecords live, RecordSettlement settlement)
{
    const int MinSyncDeadlineMs = 1000, MaxSyncDeadlineMs = 60000;

    // The tokens of the overrides of which the game has heard.
    readonly HashSet<string> _toldOverrides = [];

    /// <summary>This installation has agreed with the backend that it may write.</summary>
    public volatile bool IsSynced;

    /// <summary>
    /// Some overrides are in the records here, but the backend still keeps them, until the game has heard of them and saves again. Before that the game may be
    /// killed, or save a copy of its own that lacks the gift.
    /// </summary>
    public bool HasOpenOverrides { get; private set; }

    public ISyncedStorageClient Client => client.IsReady
        ? client
        : throw new InvalidOperationException("ISyncedStorageClient is not initialized. Call NorvekPackage.InitializeServerAsync() first.");

    /// <summary>Asked for each time, as another player gets another one.</summary>
    public string InstallationId => identityService.GetInstallationId();

    static LogCategory Log => CloudStorageLogger.Service;

    /// <summary>How a synchronisation has gone.</summary>
    /// <param name="Answer">What the backend has asked for.</param>
    /// <param name="Result">How it ended. Who was the master already has sent nothing.</param>
    /// <param name="NewOverrides">The tokens of overrides that lie in objects which the game holds, and of which it hasn't heard yet.</param>
    public readonly record struct Handshake(SynchronizeStatus Answer, CompleteSyncResult Result, string[] NewOverrides)
    {
        /// <summary>The backend has all records as they are now.</summary>
        public bool HasSentAll => Answer != SynchronizeStatus.AlreadyMaster && Result.Status == CompleteSyncStatus.Success;
    }

    /// <summary>To be called when another player signs in: the overrides were the last one's.</summary>
    public void StartOver()
    {
        settlement.StartOver();
        _toldOverrides.Clear();
        HasOpenOverrides = false;
    }

    /// <summary>Remembers that the game hears of these overrides now, by their tokens. True when there are any.</summary>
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
            OverrideObject[] applied = [.. answer.ServerOverrides.Values.Where(imposed => settled.Contains(imposed.Key))];
            OverrideObject[] told = [.. applied.Where(imposed => _toldOverrides.Contains(imposed.Token))];
            OverrideObject[] untold = [.. applied.Except(told)];
            HasOpenOverrides = untold.Length > 0;
            CompleteSyncResult result = await CompleteSynchronizationAsync(told, token);
            return new(answer.Status, result, [.. untold.Where(IsInGamesHands).Select(static imposed => imposed.Token)]);
        }
        catch (Exception exception) when (StorageService.IsFailure(exception))
        {
            Log.Exception(exception, "Synchronization failed");
            trackers.NotifyCriticalError("SynchronizationFailed", exception, true);
            throw;
        }
    }

    bool IsInGamesHands(OverrideObject imposed) =>
        types.TryGetDefinitionByKey(imposed.Key, out StorageObjectDefinition definition) && live.Get(definition.Type) != null;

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

    /// <summary>
    /// The backend has accepted what was sent: each object remembers the hash, by which later changes are told. What the game has changed meanwhile goes into
    /// the files, too.
    /// </summary>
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

    /// <summary>Gives the keys of the records that could be settled. Where the backend has nothing new, this device's records stay.</summary>
    async Task<HashSet<string>> ResolveAndApplySyncConflictsAsync(
        Dictionary<string, SyncedStorageObject> held, Dictionary<string, OverrideObject> imposed, CancellationToken token) =>
        await settlement.SettleConflictAsync(held, imposed, 0, token)
        ?? (await settlement.SettleAllAsync(settlement.All(ConflictResolution.UseLocal, held, imposed), token))!;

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
            .Select(pair => (Definition: pair.First, Local: KeySettlement.Read(pair.First, pair.Second)!,
                Held: metadata.GetValueOrDefault(pair.First.Key)?.Sequence ?? 0))
            .Where(static record => record.Local != null).ToArray(), token);
        // A record here has the number of its next write, normally one above the backend's. Where it isn't above, somebody else may have written. (Or this
        // device has sent the record when it became the master: then there is nothing new to settle.)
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
            // Computes the hash here already: the main thread needs it next.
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
