using System.Diagnostics.CodeAnalysis;
using Quelto.Norvek.Storage;
using Quelto.Plimsa.Core;

namespace GamePlay.Services;

// The player's saves in the cloud storage.
public sealed partial class NorvekAccountService
{
    const int FlushBatchSize = 30;

    /// <summary>Ends when there is a storage, or the caller no longer wants to wait.</summary>
    public async Task WaitForStorageServiceAsync(CancellationToken token)
    {
        if (StorageModule.TryGetApi(out _)) return;
        TaskCompletionSource registered = new(TaskCreationOptions.RunContinuationsAsynchronously);
        QueltoPlimsaServices.WhenServiceRegistered<IStorageService>(_ => registered.TrySetResult());
        await registered.Task.WaitAsync(token);
    }

    public Task<Dictionary<Type, IStorageObject>> LoadAllCloudDataAsync(Type[] types, CancellationToken token) =>
        types.Length > 0 && TryGetStorage(out IStorageService? storage)
            ? storage.LoadsAsync(types, token)
            : Task.FromResult<Dictionary<Type, IStorageObject>>([]);

    public async Task<bool> MarkDirtyAsync(IStorageObject data)
    {
        if (!TryGetStorage(out IStorageService? storage)) return false;
        if (TryMark(storage, data)) return true;
        DLog.Log("MarkDirtyAsync: 实例未命中 SDK 缓存，用 FlushMany 直接推送 " + data.GetType().Name);
        try { return await PushAsync(storage, [data]); }
        catch (Exception exception)
        {
            DLog.LogError($"FlushMany fallback failed for {data.GetType().Name}: {exception.Message}");
            return false;
        }
    }

    public async Task<bool> FlushDirtyAsync() => TryGetStorage(out IStorageService? storage) && IsInCloud(await storage.FlushDirty());

    public async Task<bool> FlushManyAsync(List<IStorageObject> datas)
    {
        if (datas.Count == 0 || !TryGetStorage(out IStorageService? storage)) return false;
        bool isPushed = true;
        foreach (IStorageObject[] batch in datas.Chunk(FlushBatchSize)) isPushed &= await PushAsync(storage, batch);
        return isPushed;
    }

    /// <summary>Marked records go to the cloud also when nothing in them is new since a push that failed.</summary>
    async Task<bool> PushAsync(IStorageService storage, IStorageObject[] records)
    {
        foreach (IStorageObject record in records) TryMark(storage, record);
        return IsInCloud(await storage.FlushMany(records));
    }

    static bool IsInCloud(FlushResult result)
    {
        if (result.Status == FlushStatus.SuccessAfterSync) GameSaveManager.Instance.TellOfNewContent();
        return result.Status is FlushStatus.Success or FlushStatus.SuccessLocalOnly or FlushStatus.SuccessAfterSync or FlushStatus.Skipped;
    }

    /// <summary>False for a record that the storage doesn't know yet: saving it makes them acquainted.</summary>
    static bool TryMark(IStorageService storage, IStorageObject record)
    {
        try { storage.MarkDirty(record); }
        catch (InvalidOperationException) { return false; }
        return true;
    }

    /// <summary>Until it has synchronised, the storage would keep everything on this device and call it a success.</summary>
    bool TryGetStorage([NotNullWhen(true)] out IStorageService? storage) => StorageModule.TryGetApi(out storage) && IsCloudReady && storage.IsSynced;
}
