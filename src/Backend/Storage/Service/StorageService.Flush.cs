using System.Diagnostics;
using Newtonsoft.Json;
using Quelto.Plimsa.Core.Extensions;
using Quelto.Plimsa.Core.Utils;

namespace Quelto.Norvek.Storage;

// Saving: the records become texts in one moment, go into their files, and then to the backend with one request.
public sealed partial class StorageService
{
    const int MaxConflictRetries = 16;

    /// <summary>The objects of one save. Those that the backend's copies have replaced leave it.</summary>
    sealed class FlushOperation(IReadOnlyList<IStorageObject> objects, IReadOnlyDictionary<Type, int>? dirtyVersionsAtStart)
    {
        public IReadOnlyList<IStorageObject> Objects { get; set; } = objects;
        public IReadOnlyDictionary<Type, int>? DirtyVersionsAtStart { get; } = dirtyVersionsAtStart;

        /// <summary>The backend asked for a synchronisation, which may have changed any object.</summary>
        public bool HasSynchronized { get; set; }
        public FlushSkips Skips { get; set; }
    }

    /// <summary>An object on its way.</summary>
    /// <param name="Previous">What the game would get for its class before.</param>
    sealed record Draft(IStorageObject Object, StorageObjectDefinition Definition, RecordText Record, Lazy<Task<IStorageObject>>? Previous)
    {
        /// <summary>Why the file needed no writing.</summary>
        public FlushSkips Skip { get; set; }
    }

    public Task<FlushResult> Flush(IStorageObject obj, CancellationToken cancellationToken = default)
    {
        ArgumentNullException.ThrowIfNull(obj);
        RequireFlushable(obj);
        return FlushManySingleBatchAsync([obj], null, cancellationToken);
    }

    void RequireFlushable(IStorageObject obj)
    {
        if (obj.IsDeleted) throw new InvalidOperationException("Cannot flush deleted object: " + obj.GetType().FullName);
        GetDefinitionByType(obj.GetType());
    }

    async Task<FlushResult> FlushInternalWithResult(FlushOperation operation, CancellationToken token)
    {
        long start = Stopwatch.GetTimestamp();
        BackOff backOff = new(_settings.MaxFlushRetries, _settings.RetryBaseDelayMs, _settings.RetryMaxDelayMs);
        FlushResult result;
        int conflicts = 0;
        do
        {
            result = await RunFlushPassAsync(operation, token);
            if (result.Status != FlushStatus.SequenceOutOfOrder || ++conflicts <= MaxConflictRetries) continue;
            Log.Error($"Aborting flush after {MaxConflictRetries} sequence conflict retries");
            break;
        }
        while (await RetryFlushAsync(operation, result, backOff, token));
        if (operation.HasSynchronized && result.Status == FlushStatus.Success) result.Status = FlushStatus.SuccessAfterSync;
        RecordFlushMetrics(Stopwatch.GetElapsedTime(start), operation.Skips);
        ClearDirtyForSuccessfulFlush(operation, result);
        return result;
    }

    async Task<FlushResult> RunFlushPassAsync(FlushOperation operation, CancellationToken token)
    {
        bool wasInitialized = IsSynced;
        List<Draft> drafts = await InFilesTurnAsync(() => SaveLocallyAsync(operation.Objects, wasInitialized, token));
        foreach (Draft draft in drafts) operation.Skips |= draft.Skip;
        Draft[] unsent = wasInitialized ? await Task.Run(() => drafts.Where(MustReachBackend).ToArray(), token) : [];
        if (unsent.Length > 0) return await PutAsync(operation, unsent, token);
        FlushStatus status = drafts.Exists(static draft => draft.Skip == FlushSkips.None) ? FlushStatus.SuccessLocalOnly : FlushStatus.Skipped;
        Log.Info($"Nothing pushed, all objects are stale or local only ({status})");
        return new() { Status = status };
    }

    /// <summary>Also one that was in its file already, when it never came through.</summary>
    static bool MustReachBackend(Draft draft) =>
        !draft.Definition.LocalOnly && (draft.Skip == FlushSkips.None || !draft.Record.IsUnchangedSinceAncestor);

    Draft MakeDraft(IStorageObject obj, bool wasInitialized)
    {
        StorageObjectDefinition definition = GetDefinitionByType(obj.GetType());
        obj.OnBeforeSave();
        obj.InstallationId = wasInitialized ? InstallationId : "";
        RecordText record = new(obj);
        Lazy<Task<IStorageObject>>? previous = _objectCache.GetValueOrDefault(definition.Type);
        // From now on it is this object that everybody gets.
        if (ObjectCacheEnabled) _objectCache[definition.Type] = Loaded(obj);
        return new(obj, definition, record, previous);
    }

    async Task<List<Draft>> SaveLocallyAsync(IReadOnlyList<IStorageObject> objects, bool wasInitialized, CancellationToken token)
    {
        await FinishSetAsync();
        List<Draft> drafts = [];
        foreach (IStorageObject obj in objects)
        {
            if (obj.IsDeleted) Log.Warn($"Cannot flush deleted object {obj.GetType().FullName}. Skipping.");
            else drafts.Add(MakeDraft(obj, wasInitialized));
        }
        await Task.Run(() => WriteChangedAsync(drafts, token), token);
        return drafts;
    }

    /// <summary>Writes the files that don't hold the same text already. On a worker thread.</summary>
    async Task WriteChangedAsync(List<Draft> drafts, CancellationToken token)
    {
        await Task.WhenAll(drafts.Select(draft => CompareAsync(draft, token)));
        Draft[] changed = [.. drafts.Where(static draft => draft.Skip == FlushSkips.None)];
        try { await WriteInTurnAsync([.. changed.Select(static draft => (draft.Definition, draft.Record))]); }
        catch (Exception exception)
        {
            foreach (Draft draft in changed)
            {
                if (draft.Previous != null) _objectCache[draft.Definition.Type] = draft.Previous;
                else _objectCache.TryRemove(draft.Definition.Type, out _);
            }
            string message = "Failed to save to local storage for " + string.Join(", ", changed.Select(static draft => draft.Definition.Key));
            Log.Exception(exception, message);
            _trackerRegistry.NotifyCriticalError("FailedToSaveLocal", exception, false);
            throw new FailedToSaveLocalError($"{message}: {exception.Message}", changed[0].Definition, exception);
        }
    }

    async Task CompareAsync(Draft draft, CancellationToken token)
    {
        (string key, string text) = (draft.Definition.Key, draft.Record.LocalJson);
        draft.Skip = Recall(key)?.LocalJson == text ? FlushSkips.OperationCache
            : _jsonHashCache.TryGet(key, out string? hash) && hash == text.ToSha1() ? FlushSkips.HashCache
            : await IsOnDiskAsync(key, text, token) ? FlushSkips.DiskCompare
            : FlushSkips.None;
        if (draft.Skip == FlushSkips.None) return;
        Log.Info($"Skipping save for {key} as object has not changed ({draft.Skip switch
        {
            FlushSkips.OperationCache => "operation cache",
            FlushSkips.HashCache => "hash cache",
            _ => "disk compare",
        }})");
        _jsonHashCache.Set(key, text.ToSha1());
        Remember(key, draft.Record);
    }

    async Task<bool> IsOnDiskAsync(string key, string text, CancellationToken token)
    {
        try { return await ReadFileAsync(key, token) == text; }
        catch (Exception exception) when (IsFailure(exception))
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
            PutObjectsAtomicResult answer = await GetClient().PutObjectsAtomicAsync(InstallationId, records, token);
            switch (answer.Status)
            {
                case PutObjectStatus.SequenceOutOfOrder:
                    const string text = "Sequence out of order for one or more objects in atomic put.";
                    Log.Warn(text);
                    return new() { Status = FlushStatus.SequenceOutOfOrder, ErrorMessage = text, SequenceMismatches = answer.SequenceMismatches };
                case PutObjectStatus.SyncRequired:
                    operation.HasSynchronized = true;
                    // Unless the synchronisation has sent everything, the next try has to.
                    return new() { Status = (await SynchronizeInternalAsync(token)).HasSentAll ? FlushStatus.SuccessAfterSync : FlushStatus.LocalSavedRemoteFailed };
            }
            await AcceptAsync(drafts, token);
            Log.Info($"Saved {records.Length} objects to remote storage atomically.");
            Track(true);
            return new() { Status = FlushStatus.Success };
        }
        catch (Exception exception) when (IsFailure(exception))
        {
            string message = $"Failed to save to remote storage for keys: {string.Join(", ", drafts.Select(static draft => draft.Definition.Key))}";
            if (StorageNetworkFailureClassifier.IsTransientNetworkFailure(exception))
                Log.Warn(message + " due to a transient network failure. Data saved locally.");
            else Log.Error($"{message}. Data saved locally and will be retried. Error: {exception.Message}");
            Track(false);
            return new() { Status = FlushStatus.LocalSavedRemoteFailed, Exception = exception, ErrorMessage = message + ". Data saved locally." };
        }

        void Track(bool success)
        {
            int duration = (int)Stopwatch.GetElapsedTime(start).TotalMilliseconds;
            foreach (Draft draft in drafts)
                _trackerRegistry.NotifyWriteResult(draft.Definition.Key, duration, draft.Record.RemoteJson.ToString(Formatting.None).Length, success);
        }
    }

    /// <summary>The backend has them: the next write carries the next number.</summary>
    async Task AcceptAsync(Draft[] drafts, CancellationToken token)
    {
        string[] hashes = await Task.Run(() => drafts.Select(static draft => draft.Record.ContentHash).ToArray(), token);
        foreach (Draft draft in drafts) draft.Object.Sequence++;
        await AgreeAsync(drafts.Select((draft, i) => (draft.Object, hashes[i])));
    }

    /// <summary>From now on changes are told by what the backend has. What the game has changed since it was sent goes into the files, too.</summary>
    async Task AgreeAsync(IEnumerable<(IStorageObject Object, string ContentHash)> sent)
    {
        List<(StorageObjectDefinition, RecordText)> records = [];
        foreach ((IStorageObject obj, string contentHash) in sent)
        {
            obj.AncestorHash = contentHash;
            records.Add((GetDefinitionByType(obj.GetType()), new(obj)));
        }
        try { await Task.Run(() => WriteFilesAsync(records)); }
        catch (Exception exception) when (IsFailure(exception)) { Log.Exception(exception, "Failed to update local storage with new sequences"); }
    }
}
