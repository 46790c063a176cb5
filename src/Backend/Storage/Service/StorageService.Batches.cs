using Quelto.Plimsa.Core.Async;

namespace Quelto.Norvek.Storage;

// Many objects at once, and the figures about saving.
public sealed partial class StorageService
{
    const int MaxFlushBatchSize = 30;

    long _flushCount, _flushTotalMs, _skipOperationCacheCount, _skipHashCacheCount, _skipDiskCompareCount;

    /// <summary>How a save knew that a file needs no writing.</summary>
    [Flags]
    enum FlushSkips { None, OperationCache, HashCache, DiskCompare = 4 }

    public Task<FlushResult> FlushMany(IEnumerable<IStorageObject> objects, CancellationToken cancellationToken = default)
    {
        if (objects == null) throw new ArgumentNullException(nameof(objects), "Can not flush null objects");
        IStorageObject[] all = [.. objects];
        if (all.Length == 0) throw new ArgumentException("Can not flush an empty array of objects", nameof(objects));
        if (all.Length > MaxFlushBatchSize && !_settings.EnableFlushBatching)
            throw new ArgumentException($"Can not flush more than {MaxFlushBatchSize} objects at once", nameof(objects));
        foreach (IStorageObject obj in all)
        {
            if (obj == null) throw new ArgumentNullException(nameof(objects), "Cannot flush a null storage object.");
            RequireFlushable(obj);
        }
        return all.Length <= MaxFlushBatchSize
            ? FlushManySingleBatchAsync(all, null, cancellationToken)
            : FlushManyInBatchesAsync(all, MaxFlushBatchSize, null, cancellationToken);
    }

    Task<FlushResult> FlushManySingleBatchAsync(
        IReadOnlyList<IStorageObject> objects, IReadOnlyDictionary<Type, int>? dirtyVersionsAtStart, CancellationToken cancellationToken)
    {
        ReaderWriterLockExecutor executor = AcquireRwLock();
        FlushOperation operation = new(objects, dirtyVersionsAtStart);
        // What never leaves the device needn't wait for others that are on their way to the backend.
        return AreFilesHis(_apiService.UserId) && objects.All(obj => GetDefinitionByType(obj.GetType()).LocalOnly)
            ? FlushInternalWithResult(operation, cancellationToken)
            : executor.ExecuteWriteAsync(async token =>
            {
                await EnsureLocalDataOwnedByCurrentUserAsync(token);
                return await FlushInternalWithResult(operation, token);
            }, BeginSerializationCacheScope, cancellationToken: cancellationToken);
    }

    /// <summary>One batch after the other. The worst result counts.</summary>
    async Task<FlushResult> FlushManyInBatchesAsync(
        IReadOnlyList<IStorageObject> objects, int size, IReadOnlyDictionary<Type, int>? dirtyVersionsAtStart, CancellationToken cancellationToken)
    {
        FlushResult? worst = null;
        foreach (IStorageObject[] batch in objects.Chunk(size))
            worst = MergeFlushResults(worst, await FlushManySingleBatchAsync(batch, dirtyVersionsAtStart, cancellationToken));
        return worst!;
    }

    internal static FlushResult MergeFlushResults(FlushResult? current, FlushResult next) =>
        current == null || GetFlushStatusSeverity(next.Status) > GetFlushStatusSeverity(current.Status) ? next : current;

    static int GetFlushStatusSeverity(FlushStatus status) => status switch
    {
        FlushStatus.Skipped => -1,
        FlushStatus.Success or FlushStatus.SuccessLocalOnly or FlushStatus.SuccessAfterSync => 0,
        FlushStatus.LocalSavedRemoteFailed => 3,
        FlushStatus.SequenceOutOfOrder => 4,
        FlushStatus.Failed => 5,
        _ => 1,
    };

    static bool IsSuccessfulFlushStatus(FlushStatus status) => GetFlushStatusSeverity(status) <= 0;

    void RecordFlushMetrics(TimeSpan elapsed, FlushSkips skips)
    {
        if (!_settings.EnableFlushMetrics || _settings.CaptureRate <= 0) return;
        _flushCount++;
        _flushTotalMs += (long)elapsed.TotalMilliseconds;
        if (skips.HasFlag(FlushSkips.OperationCache)) _skipOperationCacheCount++;
        if (skips.HasFlag(FlushSkips.HashCache)) _skipHashCacheCount++;
        if (skips.HasFlag(FlushSkips.DiskCompare)) _skipDiskCompareCount++;
        if (_flushCount % _settings.CaptureRate != 0) return;
        Log.Info(FormattableString.Invariant($"Flush summary: total={_flushCount}, avgMs={(double)_flushTotalMs / _flushCount:F2}, ") +
            $"opCacheSkips={_skipOperationCacheCount}, hashSkips={_skipHashCacheCount}, diskSkips={_skipDiskCompareCount}");
    }
}
