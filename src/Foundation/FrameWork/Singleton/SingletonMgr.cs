using Quelto.Norvek.Storage;

namespace FrameWork;

/// <summary>
/// The base of every data manager: it owns one save record and says when it has changed; <see cref="GameSaveManager"/> writes it.
/// Ask <see cref="GetData"/> each time; after a merge with the cloud the record is another object.
/// </summary>
public abstract class SingletonMgr<T, TData> : SingletonMgrBase
    where T : SingletonMgr<T, TData>, IBaseMgr, new()
    where TData : class, IStorageObject, new()
{
    static T? instance;

    TData? saveData;

    protected SingletonMgr() => singletonList.Add(this);

    public static T Instance => instance ??= new();

    /// <summary>The one of the game that runs now: a manager may have been called to life while the last one ended.</summary>
    static GameSaveManager Saves => GameSaveManager.Instance;

    protected TData GetData()
    {
        if (saveData != null) return saveData;
        Task<TData> load = Saves.GetData<TData>();
        if (!load.IsCompleted) throw new InvalidOperationException($"[SingletonMgr.GetData] {typeof(TData).Name} 存档尚未完成加载");
        return saveData = load.GetAwaiter().GetResult() ?? throw new InvalidOperationException($"[SingletonMgr.GetData] {typeof(TData).Name} 加载结果为空");
    }

    /// <summary>The record has changed. The next tick writes it, together with all others that have.</summary>
    public void Save()
    {
        if (saveData == null)
        {
            DLog.LogWarning($"[SingletonMgr.Save] {typeof(TData).Name} 尚未加载，跳过标脏");
            return;
        }
        DLog.LogFormat("{0} is dirty", typeof(TData).Name);
        Saves.MarkDirty(typeof(TData));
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
        Saves.Save(saveData);
        Saves.FlushDirtyToCloudNow();
    }

    public override void DestroyInstance()
    {
        if (instance == null) return;
        try { instance.Destroy(); }
        finally { instance = null; }
    }

    public override void RefreshSaveData() => saveData = null;
}
