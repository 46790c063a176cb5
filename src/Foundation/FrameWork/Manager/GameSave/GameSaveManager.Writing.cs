using Quelto.Norvek.Storage;

namespace FrameWork;

// Writing: all records go to the disk together, between two frames' work, so that a killed game comes back to one moment.
public sealed partial class GameSaveManager
{
    // So many ticks pass without a write while nobody tells of a change: there may be one all the same.
    const int QuietTicks = 2;

    // Somebody has changed a record since they were loaded, or since the last write.
    bool hasProgress, hasChanged;
    int quietTicks;

    Timer? localSaveTimer;
    int localSaveTimerUse;

    /// <summary>The next tick writes this record and pushes it to the cloud.</summary>
    public void MarkDirty(Type type)
    {
        dirtyTypesForCloud.Add(type);
        hasProgress = hasChanged = true;
        CountPlay(type);
    }

    /// <summary>
    /// Writes a record with this frame or the next, and all others with it: what is on disk is always one moment. False while the saves aren't
    /// ready.
    /// </summary>
    public Task<bool> Save<T>(T data) where T : class, IStorageObject
    {
        ArgumentNullException.ThrowIfNull(data);
        MarkDirty(typeof(T));
        if (!IsReadyForWrites)
        {
            DLog.LogWarning($"Blocked save for {typeof(T).Name}: storage session is not ready");
            return Task.FromResult(false);
        }
        WriteSoon();
        return Task.FromResult(true);
    }

    /// <summary>Everything is on disk when this returns.</summary>
    public void FlushAllToLocal()
    {
        if (!IsReadyForWrites) return;
        WriteAll();
        DLog.Log("[GameSaveManager] FlushAllToLocal: 所有数据已写入本地");
    }

    /// <summary>The game ends: what the player has reached by now is what counts. The records can still be read.</summary>
    public void WriteLast()
    {
        FlushAllToLocal();
        IsReadyForWrites = CloudReady = false;
    }

    public void StartLocalSaveTick()
    {
        StopLocalSaveTick();
        float interval = Dice.Looks.Float(2, 3);
        localSaveTimer = TimerMgr.Instance.AddLoopTimer(interval, LocalSaveTick, "GameSaveLocal");
        localSaveTimerUse = localSaveTimer!.ReIdx;
        DLog.LogFormat("GameSaveManager: 启动本地保存 tick（间隔 {0:F1}s）", interval);
    }

    public void StopLocalSaveTick()
    {
        StopTimer(ref localSaveTimer, localSaveTimerUse);
    }

    /// <summary>A disk that is still busy with the last tick gets everything with the next one.</summary>
    public void LocalSaveTick()
    {
        if (!IsReadyForWrites || LocalSaveService.IsWriting || !hasChanged && ++quietTicks <= QuietTicks) return;
        (hasChanged, quietTicks) = (false, 0);
        WriteAll(true);
    }

    /// <summary>Whoever asks may have paid and not yet received, so his work ends first.</summary>
    void WriteSoon() => TimerMgr.Instance.AddSingleTimer(0, LocalSaveTick, "GameSaveSoon");

    /// <summary>Untouched defaults aren't worth a file: they would pass for progress at the next start.</summary>
    void WriteAll(bool goesOn = false)
    {
        if (!UsedDefaults || hasProgress) LocalSaveService.SaveAllToLocal(currentUserId, dataByTypes, goesOn);
    }

    /// <summary>Stops a timer, unless all timers were wiped and it serves somebody else by now.</summary>
    static void StopTimer(ref Timer? timer, int use)
    {
        if (timer?.ReIdx == use) timer.Destroy();
        timer = null;
    }

    void ForgetChanges()
    {
        dirtyTypesForCloud.Clear();
        hasProgress = false;
    }
}
