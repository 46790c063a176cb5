using Quelto.Norvek.Storage;

namespace FrameWork;

/// <summary>
/// The base of every data manager: it owns one save record and writes it a few seconds after a change. Ask
/// <see cref="GetData"/> each time; after a merge with the cloud the record is another object.
/// </summary>
public abstract class SingletonMgr<T, TData> : SingletonMgrBase
    where T : SingletonMgr<T, TData>, IBaseMgr, new()
    where TData : class, IStorageObject, new()
{
    static T? instance;

    readonly GameSaveManager gameSaveManager;
    bool dirty;
    Timer? timer;
    TData? saveData;

    protected SingletonMgr()
    {
        gameSaveManager = GameSaveManager.Instance;
        singletonList.Add(this);
        timer = TimerMgr.Instance.AddLoopTimer(Dice.Looks.Float(2, 3), SaveWhenDirty);
    }

    public static T Instance => instance ??= new();

    protected TData GetData()
    {
        if (saveData != null) return saveData;
        Task<TData> load = gameSaveManager.GetData<TData>();
        if (!load.IsCompleted) throw new InvalidOperationException($"[SingletonMgr.GetData] {typeof(TData).Name} 存档尚未完成加载");
        return saveData = load.GetAwaiter().GetResult() ?? throw new InvalidOperationException($"[SingletonMgr.GetData] {typeof(TData).Name} 加载结果为空");
    }

    /// <summary>Marks the record as changed; the next tick writes it.</summary>
    public void Save()
    {
        if (saveData == null)
        {
            DLog.LogWarning($"[SingletonMgr.Save] {typeof(TData).Name} 尚未加载，跳过标脏");
            return;
        }
        DLog.LogFormat("{0} is dirty", typeof(TData).Name);
        dirty = true;
    }

    /// <summary>Sets a field of the record.</summary>
    protected void Store<TValue>(ref TValue field, TValue value)
    {
        field = value;
        Save();
    }

    /// <summary>Writes now and asks for a push to the cloud: for changes that must not be lost.</summary>
    public void SaveImmediate()
    {
        if (saveData == null)
        {
            DLog.LogWarning($"[SingletonMgr.SaveImmediate] {typeof(TData).Name} 尚未加载，跳过保存");
            return;
        }
        dirty = true;
        TrueSave();
        gameSaveManager.FlushDirtyToCloudNow();
    }

    public async void TrueSave()
    {
        try { GetData(); }
        catch (Exception exception)
        {
            DLog.LogWarning($"[SingletonMgr.TrueSave] {typeof(TData).Name} 数据尚未就绪，跳过保存: {exception.Message}");
            return;
        }
        try
        {
            if (await gameSaveManager.Save(saveData!)) dirty = false;
        }
        catch (Exception exception)
        {
            DLog.LogError($"[SingletonMgr.TrueSave] {typeof(TData).Name} 保存失败: {exception}");
        }
    }

    public override void DestroyInstance()
    {
        if (instance == null) return;
        timer?.Pause();
        timer = null;
        instance.Destroy();
        instance = null;
    }

    public override void RefreshSaveData() => saveData = null;

    public override void FlushDirtySave() => SaveWhenDirty();

    void SaveWhenDirty()
    {
        if (dirty) TrueSave();
    }
}
