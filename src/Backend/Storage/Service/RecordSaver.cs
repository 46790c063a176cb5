using System.Diagnostics;
using Newtonsoft.Json;
using Quelto.Plimsa.Core.Diagnostics;
using Quelto.Plimsa.Core.Utils;

namespace Quelto.Norvek.Storage;

/// <summary>
/// Saves objects: they become texts in one moment, go into their files, and then to the backend with one request. When that can't be reached, the
/// save waits and tries again.
/// </summary>
sealed class RecordSaver(
    StorageSynchronizer synchronizer, ICloudStorageSettings settings, StorageTrackerRegistry trackers, StorageTypes types, RecordFiles files, LiveRecords live)
{
    const int MaxConflictRetries = 16;

    long _flushCount, _flushTotalMs, _skipOperationCacheCount, _skipHashCacheCount, _skipDiskCompareCount;

    static LogCategory Log => CloudStorageLogger.Service;

    /// <summary>
    /// How a save knew that a file has the text already: it has written that itself, the text's hash is the file's, or the file was read.
    /// </summary>
    [Flags]
    enum FlushSkips { None, OperationCache, HashCache, DiskCompare = 4 }

    /// <summary>The objects of one save.</summary>
    sealed class FlushOperation(IReadOnlyList<IStorageObject> objects, BackOff backOff)
    {
        public IReadOnlyList<IStorageObject> Objects { get; set; } = objects;
        public BackOff BackOff { get; } = backOff;

        /// <summary>The save has had to agree with the backend anew, so that any object may have got other content.</summary>
        public bool HasSynchronized { get; set; }
        public bool HasOverrides { get; set; }
        public FlushSkips Skips { get; set; }

        /// <summary>The disk may be full. The backend can keep the objects all the same; unless it does, the save has failed.</summary>
        public (List<Draft> Drafts, FailedToSaveLocalError Failure)? Unwritten { get; set; }
    }

    /// <summary>An object on its way into its file and to the backend.</summary>
    /// <param name="Previous">The live object of its class before this save.</param>
    sealed record Draft(IStorageObject Object, StorageObjectDefinition Definition, RecordText Record, IStorageObject? Previous)
    {
        /// <summary>Why the file needed no writing.</summary>
        public FlushSkips Skip { get; set; }
    }

    /// <param name="objects">What is to be saved.</param>
    /// <param name="dirtyVersionsAtStart">
    /// How often each class had been marked as changed when somebody asked for the save: a later mark stays. Without it the objects have no marks afterwards.
    /// </param>
    /// <param name="token">Ends the save.</param>
    public async Task<FlushResult> FlushAsync(
        IReadOnlyList<IStorageObject> objects, IReadOnlyDictionary<Type, int>? dirtyVersionsAtStart, CancellationToken token)
    {
        long start = Stopwatch.GetTimestamp();
        FlushOperation operation = new(objects, new(settings.MaxFlushRetries, settings.RetryBaseDelayMs, settings.RetryMaxDelayMs));
        FlushResult result;
        int conflicts = 0;
        do
        {
            result = await RunFlushPassAsync(operation, token);
            if (result.Status == FlushStatus.SequenceOutOfOrder && ++conflicts > MaxConflictRetries)
            {
                Log.Error($"Aborting flush after {MaxConflictRetries} sequence conflict retries");
                break;
            }
        }
        while (await RetryFlushAsync(operation, result, token));
        bool isSaved = FlushResults.IsSuccessful(result);
        if (!isSaved && operation.Unwritten is var (drafts, failure))
        {
            TakeBack(drafts);
            throw failure;
        }
        if (operation.HasSynchronized && isSaved) result.Status = FlushStatus.SuccessAfterSync;
        result.HasOverrides = operation.HasOverrides;
        RecordFlushMetrics(Stopwatch.GetElapsedTime(start), operation.Skips);
        if (isSaved) ClearDirty(operation, dirtyVersionsAtStart);
        return result;
    }

    async Task<FlushResult> RunFlushPassAsync(FlushOperation operation, CancellationToken token)
    {
        bool wasInitialized = synchronizer.IsSynced;
        List<Draft> drafts = await files.InTurnAsync(() => SaveLocallyAsync(operation, wasInitialized, token));
        foreach (Draft draft in drafts) operation.Skips |= draft.Skip;
        Draft[] unsent = wasInitialized ? await Task.Run(() => drafts.Where(MustReachBackend).ToArray(), token) : [];
        // The backend learns by the next save, whatever is in it, that its overrides have reached the game.
        bool hasToConfirm = wasInitialized && synchronizer.HasOpenOverrides && drafts.Exists(static draft => !draft.Definition.LocalOnly);
        if (unsent.Length > 0 || hasToConfirm) return await PutAsync(operation, unsent, token);
        FlushStatus status = drafts.Exists(static draft => draft.Skip == FlushSkips.None) ? FlushStatus.SuccessLocalOnly : FlushStatus.Skipped;
        Log.Info($"Nothing pushed, all objects are stale or local only ({status})");
        return new() { Status = status };
    }

    /// <summary>True for another pass.</summary>
    async Task<bool> RetryFlushAsync(FlushOperation operation, FlushResult result, CancellationToken token)
    {
        if (result.Status == FlushStatus.SequenceOutOfOrder) return true;
        if (result.Status != FlushStatus.LocalSavedRemoteFailed || result.IsSessionRefused) return false;
        BackOff backOff = operation.BackOff;
        if (!backOff.TryDelay(out Task? delay, out int delayMs, token))
        {
            if (backOff.RetryCount > 0) Log.Error($"Maximum retry attempts ({backOff.MaxRetries}) reached, giving up");
            return false;
        }
        Log.Info($"Retrying flush (attempt {backOff.RetryCount}/{backOff.MaxRetries}) after {delayMs}ms back-off");
        await synchronizer.WaitForRetryAsync(delay!, settings.RetryMaxDelayMs, "Flush", token);
        return true;
    }

    /// <summary>True also for a record that was in its file already, when an earlier save hasn't got it through to the backend.</summary>
    static bool MustReachBackend(Draft draft) =>
        !draft.Definition.LocalOnly && (draft.Skip == FlushSkips.None || !draft.Record.IsUnchangedSinceAncestor);

    async Task<List<Draft>> SaveLocallyAsync(FlushOperation operation, bool wasInitialized, CancellationToken token)
    {
        List<Draft> drafts = [];
        foreach (IStorageObject obj in operation.Objects)
        {
            if (obj.IsDeleted) Log.Warn($"Cannot flush deleted object {obj.GetType().FullName}. Skipping.");
            else drafts.Add(MakeDraft(obj, wasInitialized));
        }
        try { await Task.Run(() => WriteChangedAsync(drafts, token), token); }
        catch (FailedToSaveLocalError failure)
        {
            bool canBackendKeepAll = wasInitialized && !drafts.Exists(static draft => draft.Definition.LocalOnly);
            if (!canBackendKeepAll)
            {
                TakeBack(drafts);
                throw;
            }
            operation.Unwritten ??= (drafts, failure);
            // A synchronisation would find older texts in the files.
            foreach (Draft draft in drafts) files.Remember(draft.Definition.Key, draft.Record);
        }
        return drafts;
    }

    Draft MakeDraft(IStorageObject obj, bool wasInitialized)
    {
        obj.OnBeforeSave();
        obj.InstallationId = wasInitialized ? synchronizer.InstallationId : "";
        Draft draft = new(obj, types.GetDefinitionByType(obj.GetType()), new(obj), live.Get(obj.GetType()));
        live.Set(obj);
        return draft;
    }

    /// <summary>The save has failed: the game gets the objects that it would have got before.</summary>
    void TakeBack(List<Draft> drafts)
    {
        foreach (Draft draft in drafts.Where(static draft => draft.Skip == FlushSkips.None))
        {
            if (draft.Previous != null) live.Set(draft.Previous);
            else live.Forget(draft.Definition.Type);
        }
    }

    /// <summary>Writes the files that don't hold the same text already. On a worker thread.</summary>
    async Task WriteChangedAsync(List<Draft> drafts, CancellationToken token)
    {
        await Task.WhenAll(drafts.Select(draft => CompareAsync(draft, token)));
        Draft[] changed = [.. drafts.Where(static draft => draft.Skip == FlushSkips.None)];
        try { await files.WriteInTurnAsync([.. changed.Select(static draft => (draft.Definition, draft.Record))]); }
        catch (Exception exception)
        {
            // Where nothing has changed, it is the text of an earlier save that couldn't be written to its file.
            string message = "Failed to save to local storage for " + string.Join(", ",
                (changed.Length > 0 ? changed : [.. drafts]).Select(static draft => draft.Definition.Key));
            Log.Exception(exception, message);
            trackers.NotifyCriticalError("FailedToSaveLocal", exception, false);
            throw new FailedToSaveLocalError($"{message}: {exception.Message}", drafts[0].Definition, exception);
        }
    }

    async Task CompareAsync(Draft draft, CancellationToken token)
    {
        (string key, string text) = (draft.Definition.Key, draft.Record.LocalJson);
        draft.Skip = files.Recall(key)?.LocalJson == text ? FlushSkips.OperationCache
            : files.IsKnown(key, text) ? FlushSkips.HashCache
            : await IsOnDiskAsync(key, text, token) ? FlushSkips.DiskCompare
            : FlushSkips.None;
        if (draft.Skip == FlushSkips.None) return;
        Log.Info($"Skipping save for {key} as object has not changed ({draft.Skip switch
        {
            FlushSkips.OperationCache => "operation cache",
            FlushSkips.HashCache => "hash cache",
            _ => "disk compare",
        }})");
        files.Remember(key, draft.Record);
    }

    async Task<bool> IsOnDiskAsync(string key, string text, CancellationToken token)
    {
        try { return await files.ReadAsync(key, token) == text; }
        catch (Exception exception) when (StorageService.IsFailure(exception))
        {
            Log.Exception(exception, "Failed to compare local storage for " + key);
            return false;
        }
    }

    async Task<FlushResult> PutAsync(FlushOperation operation, Draft[] drafts, CancellationToken token)
    {
        long start = Stopwatch.GetTimestamp();
        try
        {
            SyncedStorageObject[] records = await Task.Run(() => drafts.Select(static draft =>
                new SyncedStorageObject { Key = draft.Definition.Key, Sequence = draft.Record.Sequence, Data = draft.Record.RemoteJson }).ToArray(), token);
            // Overrides are confirmed by a synchronisation, which sends the records, too.
            PutObjectsAtomicResult answer = synchronizer.HasOpenOverrides
                ? new() { Status = PutObjectStatus.SyncRequired }
                : await synchronizer.Client.PutObjectsAtomicAsync(synchronizer.InstallationId, records, token);
            switch (answer.Status)
            {
                case PutObjectStatus.SequenceOutOfOrder:
                    const string text = "Sequence out of order for one or more objects in atomic put.";
                    Log.Warn(text);
                    if (await synchronizer.SettleRefusedAsync(operation.Objects, answer.SequenceMismatches, operation.BackOff.RetryCount, token))
                    {
                        operation.HasSynchronized = true;
                        TakeAll(operation);
                    }
                    return new() { Status = FlushStatus.SequenceOutOfOrder, ErrorMessage = text, SequenceMismatches = answer.SequenceMismatches };
                case PutObjectStatus.SyncRequired:
                    operation.HasSynchronized = true;
                    StorageSynchronizer.Handshake handshake = await synchronizer.SynchronizeAsync(token);
                    operation.HasOverrides |= synchronizer.Tell(handshake.NewOverrides);
                    // Unless the synchronisation has sent everything, the next try has to.
                    if (!handshake.HasSentAll) TakeAll(operation);
                    return new() { Status = handshake.HasSentAll ? FlushStatus.SuccessAfterSync : FlushStatus.LocalSavedRemoteFailed };
            }
            await AcceptAsync(drafts, token);
            Log.Info($"Saved {records.Length} objects to remote storage atomically.");
            Track(true);
            return new() { Status = FlushStatus.Success };
        }
        catch (Exception exception) when (StorageService.IsFailure(exception))
        {
            string message = $"Failed to save to remote storage for keys: {string.Join(", ", drafts.Select(static draft => draft.Definition.Key))}";
            FlushResult failure = new() { Status = FlushStatus.LocalSavedRemoteFailed, Exception = exception, ErrorMessage = message + ". Data saved locally." };
            if (StorageNetworkFailureClassifier.IsTransientNetworkFailure(exception))
                Log.Warn(message + " due to a transient network failure. Data saved locally.");
            else if (failure.IsSessionRefused) Log.Warn(message + " as the session is refused. Data saved locally.");
            else Log.Error($"{message}. Data saved locally and will be retried. Error: {exception.Message}");
            Track(false);
            return failure;
        }

        void Track(bool success)
        {
            int duration = (int)Stopwatch.GetElapsedTime(start).TotalMilliseconds;
            foreach (Draft draft in drafts)
                trackers.NotifyWriteResult(draft.Definition.Key, duration, draft.Record.RemoteJson.ToString(Formatting.None).Length, success);
        }
    }

    /// <summary>Lets the next pass save all synchronised objects. Those that the backend has already cost no call.</summary>
    void TakeAll(FlushOperation operation) =>
        operation.Objects = [.. types.Synced.Select(definition => live.Get(definition.Type)).OfType<IStorageObject>().Union(operation.Objects)];

    /// <summary>The backend has them: the next write carries the next number.</summary>
    async Task AcceptAsync(Draft[] drafts, CancellationToken token)
    {
        string[] hashes = await Task.Run(() => drafts.Select(static draft => draft.Record.ContentHash).ToArray(), token);
        foreach (Draft draft in drafts) draft.Object.Sequence++;
        await synchronizer.AgreeAsync(drafts.Select((draft, i) => (draft.Object, hashes[i])));
    }

    void ClearDirty(FlushOperation operation, IReadOnlyDictionary<Type, int>? dirtyVersionsAtStart)
    {
        foreach (Type type in operation.Objects.Where(static obj => !obj.IsDeleted).Select(static obj => obj.GetType()))
        {
            if (dirtyVersionsAtStart?.TryGetValue(type, out int version) == true) live.ClearDirty(type, version);
            else live.ClearDirty(type);
        }
    }

    void RecordFlushMetrics(TimeSpan elapsed, FlushSkips skips)
    {
        if (!settings.EnableFlushMetrics || settings.CaptureRate <= 0) return;
        _flushCount++;
        _flushTotalMs += (long)elapsed.TotalMilliseconds;
        if (skips.HasFlag(FlushSkips.OperationCache)) _skipOperationCacheCount++;
        if (skips.HasFlag(FlushSkips.HashCache)) _skipHashCacheCount++;
        if (skips.HasFlag(FlushSkips.DiskCompare)) _skipDiskCompareCount++;
        if (_flushCount % settings.CaptureRate != 0) return;
        Log.Info(FormattableString.Invariant($"Flush summary: total={_flushCount}, avgMs={(double)_flushTotalMs / _flushCount:F2}, ") +
            $"opCacheSkips={_skipOperationCacheCount}, hashSkips={_skipHashCacheCount}, diskSkips={_skipDiskCompareCount}");
    }
}
