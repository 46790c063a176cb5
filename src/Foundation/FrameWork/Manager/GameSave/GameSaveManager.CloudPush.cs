using System.Globalization;
using Quelto.Norvek;
using Quelto.Norvek.Storage;
using Quelto.Plimsa.Core;
using Quelto.Plimsa.Core.Platform;

namespace FrameWork;

// The cloud push: what has changed goes out every few seconds, more rarely while it fails.
public sealed partial class GameSaveManager
{
    const int MaxCloudFlushRetries = 5;
    const float CloudFlushMinInterval = 5;
    const float CloudFlushNormalInterval = 8;
    const float CloudFlushBackoffMaxInterval = 120;
    const float CloudRealignCooldownSec = 180;

    readonly HashSet<Type> dirtyTypesForCloud = [];
    Timer? cloudDirtyFlushTimer;

    // Timers are used again for others. This one is still ours as long as it has this number.
    int cloudDirtyFlushTimerUse;
    bool flushDirtyRunning;
    Task lastTick = Task.CompletedTask;
    int cloudFlushConsecutiveFailures;
    float cloudFlushCurrentInterval;

    // Long enough ago for the first one to come at any time.
    double lastCloudRealignTime = -999;

    /// <summary>Nothing gets through to the cloud any more: the cloud start has to run again.</summary>
    public static event Action? CloudLost;

    public void StartCloudDirtyFlushTick()
    {
        RecreateCloudFlushTimer(Dice.Looks.Float(CloudFlushMinInterval, CloudFlushNormalInterval));
        DLog.LogFormat("GameSaveManager: 启动云端脏数据推送 tick（间隔 {0:F1}s）", cloudFlushCurrentInterval);
    }

    public void StopCloudDirtyFlushTick()
    {
        StopTimer(ref cloudDirtyFlushTimer, cloudDirtyFlushTimerUse);
    }

    public void FlushDirtyToCloudNow() => CloudFlushDirtyTick();

    /// <summary>Not in a battle: the cloud may answer with another game.</summary>
    public async void CloudFlushDirtyTick()
    {
        if (!CloudReady || _inBattle || flushDirtyRunning || dirtyTypesForCloud.Count == 0 || AccountService is not { IsCloudReady: true } service) return;
        Type[] taken = TakeDirtyTypes();
        List<IStorageObject> records = CollectForPush(taken);
        if (records.Count == 0) return;

        string userId = currentUserId;
        flushDirtyRunning = true;
        bool isPushed = false;
        try
        {
            Task<bool> pushing = service.FlushManyAsync(records);
            App.FinishFirst(pushing);
            lastTick = pushing;
            isPushed = await pushing;
        }
        catch (Exception exception) { DLog.LogError("CloudFlush 异常: " + exception.Message); }
        finally { flushDirtyRunning = false; }

        if (userId != currentUserId)
        {
            DLog.LogWarning($"[GameSaveManager] CloudFlush: 账号已切换 ({userId} -> {currentUserId})，丢弃本次 {records.Count} 个对象的推送结果");
            return;
        }
        if (isPushed)
        {
            DLog.LogFormat("[GameSaveManager] CloudFlush: 推送 {0} 个对象成功", records.Count);
            cloudFlushConsecutiveFailures = 0;
            ResetCloudFlushBackoff();
            // The numbers that the cloud has given belong on the disk before it gives the next ones.
            if (IsReadyForWrites) WriteSoon();
            return;
        }
        cloudFlushConsecutiveFailures++;
        EscalateCloudFlushBackoff();
        dirtyTypesForCloud.UnionWith(taken);
        if (cloudFlushConsecutiveFailures >= MaxCloudFlushRetries) AskForRealignment();
        PushWhenNetworkIsBack();
    }

    /// <summary>The next tick may be minutes away.</summary>
    async void PushWhenNetworkIsBack()
    {
        QueltoPlimsaServices.TryGet(out IConnectivityService? connectivity);
        if (!await ConnectivityAwaiter.PauseAsync(connectivity, MainThread.Delay(cloudFlushCurrentInterval), default)) return;
        ResetCloudFlushBackoff();
        CloudFlushDirtyTick();
    }

    /// <summary>Nothing is pushed until the player is signed in again.</summary>
    public void LoseCloud()
    {
        CloudReady = false;
        CloudLost?.Invoke();
    }

    /// <summary>
    /// Pushes everything that has changed, whatever the tick does. Before the merge only the changes since this start are known: without the earlier ones the
    /// cloud would hold two moments.
    /// </summary>
    public async Task FlushAllToCloud()
    {
        await PushAllAsync();
        // What the tick has taken is no change any more, but on its way. Whoever signs out now would stop it.
        await Task.WhenAny(lastTick);
    }

    async Task PushAllAsync()
    {
        if (!CloudReady || AccountService is not { IsCloudReady: true } service || dirtyTypesForCloud.Count == 0) return;
        Type[] taken = TakeDirtyTypes();
        List<IStorageObject> records = [.. taken.Where(dataByTypes.ContainsKey).Select(type => dataByTypes[type])];
        if (records.Count == 0) return;
        try
        {
            if (await service.FlushManyAsync(records)) return;
            DLog.LogWarning("[GameSaveManager] FlushAllToCloud 推送失败，脏标记放回待重试");
        }
        catch (Exception exception)
        {
            DLog.LogError("FlushAllToCloud 异常: " + exception.Message);
        }
        dirtyTypesForCloud.UnionWith(taken);
    }

    Type[] TakeDirtyTypes()
    {
        Type[] taken = [.. dirtyTypesForCloud];
        dirtyTypesForCloud.Clear();
        return taken;
    }

    List<IStorageObject> CollectForPush(Type[] types)
    {
        List<IStorageObject> records = [];
        foreach (Type type in types)
        {
            if (!dataByTypes.ContainsKey(type) && LocalSaveService.LoadFromLocal(currentUserId, type) is { } stored) dataByTypes[type] = stored;
            if (dataByTypes.TryGetValue(type, out IStorageObject? record))
            {
                records.Add(record);
                continue;
            }
            DLog.LogWarning($"[GameSaveManager] CloudFlush: {type.Name} 在内存与本地均不存在，保留脏标记");
            dirtyTypesForCloud.Add(type);
        }
        return records;
    }

    void RecreateCloudFlushTimer(float interval)
    {
        StopCloudDirtyFlushTick();
        cloudFlushCurrentInterval = interval;
        cloudDirtyFlushTimer = TimerMgr.Instance.AddLoopTimer(interval, CloudFlushDirtyTick, "GameSaveCloudFlush");
        cloudDirtyFlushTimerUse = cloudDirtyFlushTimer!.ReIdx;
    }

    /// <summary>About doubles the wait; it never shrinks here.</summary>
    void EscalateCloudFlushBackoff()
    {
        float doubled = Math.Min(2 * cloudFlushCurrentInterval, CloudFlushBackoffMaxInterval);
        float interval = Math.Clamp(Dice.Looks.Float(0.8f, 1.2f) * doubled, CloudFlushMinInterval, CloudFlushBackoffMaxInterval);
        if (interval <= cloudFlushCurrentInterval + 0.1f) return;
        RecreateCloudFlushTimer(interval);
        DLog.LogWarning(string.Create(CultureInfo.InvariantCulture, $"[GameSaveManager] CloudFlush: 连续失败，tick 间隔退避至 {interval:F1}s"));
    }

    void ResetCloudFlushBackoff()
    {
        if (cloudFlushCurrentInterval <= CloudFlushNormalInterval) return;
        RecreateCloudFlushTimer(Dice.Looks.Float(CloudFlushMinInterval, CloudFlushNormalInterval));
        DLog.LogFormat("[GameSaveManager] CloudFlush: 推送恢复成功，tick 间隔回到 {0:F1}s", cloudFlushCurrentInterval);
    }

    /// <summary>After many failures in a row the whole cloud start runs again, but not too often.</summary>
    void AskForRealignment()
    {
        int failures = cloudFlushConsecutiveFailures;
        cloudFlushConsecutiveFailures = 0;
        double wait = lastCloudRealignTime + CloudRealignCooldownSec - Time.Elapsed;
        if (wait > 0)
        {
            DLog.LogWarning(string.Create(CultureInfo.InvariantCulture, $"[GameSaveManager] CloudFlush: 连续 {failures} 次失败，但重对齐冷却中（剩余 {wait:F0}s），跳过"));
            return;
        }
        DLog.LogError($"[GameSaveManager] CloudFlush: 连续 {failures} 次失败，触发云端重对齐（InitCloudAsync）");
        lastCloudRealignTime = Time.Elapsed;
        CloudLost?.Invoke();
    }
}
