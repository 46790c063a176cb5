/*
 * Gives the storage its objects, one at a time or as a whole set. Both ways share one local step,
 * which reads and deserializes the file and reports the outcome to the trackers. A single load
 * follows it with its own backend request, while a set load holds that back and sends one request
 * for what the files lacked. An object taken from the backend is also written to its file. The
 * live records are asked before the files, and loaded objects end up there.
 */
using System.Diagnostics;
using Newtonsoft.Json;
using Quelto.Plimsa.Core.Diagnostics;

namespace Quelto.Norvek.Storage;

/// <summary>Loads objects: from the local file; from the backend when there is none or it is damaged; else a new one.</summary>
sealed class RecordLoader(StorageSynchronizer synchronizer, StorageTrackerRegistry trackers, RecordFiles files, LiveRecords live)
{
    static LogCategory Log => CloudStorageLogger.Service;

    /// <summary>All callers get the same object.</summary>
    public async Task<IStorageObject> LoadAsync(StorageObjectDefinition definition, CancellationToken token)
    {
        try
        {
            return await live.GetOrLoadAsync(definition.Type, async () =>
            {
                // A damaged file that the backend can't replace still gives an object, a default
                // one. The result has no object only after an I/O error on the file, and that
                // becomes the exception here.
                LoadResult result = await LoadAsyncInternalWithResult(definition, true, token);
                return result.Object ?? throw new InvalidOperationException(result.ErrorMessage);
            });
        }
        catch (Exception exception) when (StorageService.IsFailure(exception))
        {
            Log.Error($"Failed to load object {definition.Type}: {exception.Message}");
            throw;
        }
    }

    /// <summary>All files are read together. What can't be had from them comes with one request, and what nobody has is made.</summary>
    public async Task<Dictionary<Type, IStorageObject>> LoadAllAsync(StorageObjectDefinition[] definitions, CancellationToken token)
    {
        // Holds only real data until the last loop. Defaults from the local step stay in their
        // results, so that they can't hide a copy that the backend has.
        Dictionary<Type, IStorageObject> found = [];
        (StorageObjectDefinition Definition, LoadResult Local)[] all = await Task.WhenAll(definitions.Select(async definition => (definition,
            await live.FindAsync(definition.Type) is { } cached
                ? new() { Object = cached }
                : await LoadAsyncInternalWithResult(definition, false, token))).ToArray());
        foreach ((StorageObjectDefinition definition, LoadResult local) in all)
            if (local.Status == LoadStatus.Success) found[definition.Type] = local.Object!;

        // With A read from its file, B without a file and C without one but local only, just B is
        // asked for.
        StorageObjectDefinition[] wanted = [.. definitions.Where(definition => !definition.LocalOnly && !found.ContainsKey(definition.Type))];
        if (synchronizer.IsSynced && wanted.Length > 0)
        {
            try
            {
                GetObjectsResult remote = await synchronizer.Client.GetObjectsAsync(wanted.Select(static definition => definition.Key), token);
                // The objects are added once the whole batch has been converted. If one of them
                // can't be read, none is added, and these types fall back to their local results.
                foreach (IStorageObject obj in await Task.WhenAll(wanted.Where(definition => remote.Objects.GetValueOrDefault(definition.Key)?.Data != null)
                    .Select(definition => TakeRemoteAsync(definition, remote.Objects[definition.Key], token)).ToArray()))
                    found[obj.GetType()] = obj;
            }
            catch (Exception exception) when (StorageService.IsFailure(exception)) { Log.Exception(exception, "Failed to batch fetch objects from remote"); }
        }
        foreach ((StorageObjectDefinition definition, LoadResult local) in all)
        {
            // The local result already carries a default for a missing or damaged file. A new one
            // is made here for a file that failed with an I/O error, as that result has no object.
            if (!found.ContainsKey(definition.Type)) found[definition.Type] = local.Object ?? StorageTypes.NewDefault(definition.Type);
            live.Add(found[definition.Type]);
        }
        return found;
    }

    /// <summary>
    /// Without tryRemote, a missing or damaged file leads straight to a default, and the status
    /// tells the caller that the backend may still have better data.
    /// </summary>
    async Task<LoadResult> LoadAsyncInternalWithResult(StorageObjectDefinition definition, bool tryRemote, CancellationToken token)
    {
        string key = definition.Key;
        long start = Stopwatch.GetTimestamp();
        bool isCorrupted = false;
        try
        {
            (IStorageObject? stored, int size) = await Task.Run(async () => await files.ReadAsync(key, token) is { Length: > 0 } text
                ? ((IStorageObject?)SyncedStorageSerializer.Deserialize(definition.Type, text), text.Length) : default, token);
            // A missing or empty file gives null and goes on below as "no data", not as
            // corruption.
            if (stored != null)
            {
                // A record that was played but never accepted by the backend still says "default": it keeps its values.
                if (!stored.IsDefault) stored.OnLoaded();
                Log.Info($"Local data for {key} loaded successfully");
                Track(size, false, true);
                return new() { Status = LoadStatus.Success, Object = stored };
            }
        }
        catch (Exception exception) when (exception is IOException or UnauthorizedAccessException)
        {
            Log.Exception(exception, "Unrecoverable I/O error loading local data for " + key);
            Track(0, false, false);
            trackers.NotifyCriticalError(nameof(LoadStatus.UnrecoverableLocalError), exception, false);
            // Ends before the recovery and the default below. LoadAsync then throws, while
            // LoadAllAsync still includes the type in its batch request.
            return new() { Status = LoadStatus.UnrecoverableLocalError, ErrorMessage = "Unrecoverable I/O error: " + exception.Message };
        }
        catch (Exception exception) when (StorageService.IsFailure(exception))
        {
            // Doesn't return: the flag lets the recovery below run and later separates a damaged
            // file from a missing one in the status and the tracking.
            isCorrupted = true;
            Log.Exception(exception, $"Failed to load local data for {key}, will try remote");
        }

        // The conditions go from left to right, so a request is sent only for a synchronised
        // definition while the backend is in use. Null means that the backend has no data or that
        // the request failed; both end in the default.
        if (tryRemote && !definition.LocalOnly && synchronizer.IsSynced && await TryRecoverAsync(definition, isCorrupted, token) is { } recovered)
        {
            Track(recovered.Size, false, true);
            return new() { Status = isCorrupted ? LoadStatus.LocalCorruptedRecoveredFromRemote : LoadStatus.Success, Object = recovered.Object };
        }
        Log.Info($"No valid data for {key}, creating default.");
        // A missing file counts as not found but successful (true, true), a damaged one as found
        // but failed (false, false).
        Track(0, !isCorrupted, !isCorrupted);
        return new()
        {
            Status = isCorrupted ? LoadStatus.LocalCorruptedRemoteFailedUsingDefault : LoadStatus.NoDataUsingDefault,
            Object = StorageTypes.NewDefault(definition.Type),
        };

        // The time runs from the start of the load, so it includes the backend request when there
        // was one.
        void Track(int size, bool notFound, bool success) =>
            trackers.NotifyReadResult(key, (int)Stopwatch.GetElapsedTime(start).TotalMilliseconds, size, notFound, success);
    }

    async Task<(IStorageObject Object, int Size)?> TryRecoverAsync(StorageObjectDefinition definition, bool isCorrupted, CancellationToken token)
    {
        try
        {
            if (await synchronizer.Client.GetObjectAsync(definition.Key, token) is not { Data: { } data } remote) return null;
            IStorageObject obj = await TakeRemoteAsync(definition, remote, token);
            Log.Info($"Data for {definition.Key} recovered from remote storage" + (isCorrupted ? " due to local corruption" : ""));
            // The size is the character count of the unindented JSON from the backend, not that of
            // the file written from it.
            return (obj, data.ToString(Formatting.None).Length);
        }
        catch (Exception exception) when (StorageService.IsFailure(exception))
        {
            Log.Exception(exception, "Failed to load remote data for " + definition.Key);
            return null;
        }
    }

    /// <summary>Makes the backend's copy this device's own. Without its file it is used all the same; the next save writes it.</summary>
    async Task<IStorageObject> TakeRemoteAsync(StorageObjectDefinition definition, SyncedStorageObject remote, CancellationToken token)
    {
        // Stands outside the try: content that can't be read must reach the caller as a failure,
        // whereas a failed write below is only logged.
        IStorageObject obj = BackendReader.ReadRemote(definition, remote);
        try
        {
            RecordText record = new(obj);
            // The token can only keep the write from starting. It isn't passed to WriteAsync, so a
            // write under way isn't cancelled by it.
            await Task.Run(() => files.WriteAsync([(definition, record)]), token);
        }
        catch (Exception exception) when (StorageService.IsFailure(exception))
        {
            Log.Exception(exception, "Failed to write recovered data to local storage for " + definition.Key);
        }
        return obj;
    }
}
