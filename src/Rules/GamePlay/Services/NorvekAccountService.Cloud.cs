using System.Diagnostics.CodeAnalysis;
using Quelto.Norvek.Internal;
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
        if (!MayPush(out IStorageService? storage)) return false;
        try
        {
            storage.MarkDirty(data);
            return true;
        }
        // The storage doesn't know this object yet: saving it makes them acquainted.
        catch (InvalidOperationException) { DLog.Log("MarkDirtyAsync: 实例未命中 SDK 缓存，用 FlushMany 直接推送 " + data.GetType().Name); }
        try { return IsInCloud(await storage.FlushMany([data])); }
        catch (Exception exception)
        {
            DLog.LogError($"FlushMany fallback failed for {data.GetType().Name}: {exception.Message}");
            return false;
        }
    }

    public async Task<bool> FlushDirtyAsync() => MayPush(out IStorageService? storage) && IsInCloud(await storage.FlushDirty());

    public async Task<bool> FlushManyAsync(List<IStorageObject> datas)
    {
        if (datas.Count == 0 || !MayPush(out IStorageService? storage)) return false;
        bool isPushed = true;
        try
        {
            foreach (IStorageObject[] batch in datas.Chunk(FlushBatchSize)) isPushed &= IsInCloud(await storage.FlushMany(batch));
        }
        catch (Exception exception) when (GrpcCallCancellation.IsCancellation(exception))
        {
            DLog.Log("FlushMany: the player has signed out meanwhile");
            return false;
        }
        return isPushed;
    }

    bool IsInCloud(FlushResult result)
    {
        // While somebody signs in or out, the session changes anyway.
        bool isChangingSession = turns.CurrentCount == 0;
        if (result.IsSessionRefused && !isChangingSession) LoseSession();
        if (result.HasOverrides) GameSaveManager.Instance.TellOfNewContent(true);
        return result.Status is FlushStatus.Success or FlushStatus.SuccessLocalOnly or FlushStatus.SuccessAfterSync or FlushStatus.Skipped;
    }

    /// <summary>Called when another game has come into the records: the player must not go on spending in the one that has made way.</summary>
    static void TellOfNewContent() => GameSaveManager.Instance.TellOfNewContent(false);

    /// <summary>Until it has synchronised, the storage would keep everything on this device and call it a success.</summary>
    bool TryGetStorage([NotNullWhen(true)] out IStorageService? storage) => StorageModule.TryGetApi(out storage) && IsCloudReady && storage.IsSynced;

    /// <summary>False also while another account is signed in than the one whose game is on the screen: its game would be replaced.</summary>
    bool MayPush([NotNullWhen(true)] out IStorageService? storage) => TryGetStorage(out storage) && IsHis;
}
