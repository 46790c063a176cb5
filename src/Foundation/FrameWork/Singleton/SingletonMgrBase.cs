namespace FrameWork;

/// <summary>All data managers together.</summary>
public abstract class SingletonMgrBase
{
    protected static readonly List<SingletonMgrBase> singletonList = [];

    public virtual void DestroyInstance() { }
    public virtual void RefreshSaveData() { }

    /// <summary>Ends every manager, those included that another one's end has called to life. Whichever fails, the next player finds none of them.</summary>
    public static void DestroyAll()
    {
        for (int i = 0; i < singletonList.Count; i++)
        {
            try { singletonList[i].DestroyInstance(); }
            catch (Exception exception) { Log.Exception(exception, singletonList[i].GetType().Name); }
        }
        singletonList.Clear();
    }

    /// <summary>Lets every manager read its record anew: another one may have taken its place.</summary>
    public static void RefreshAllSaveData()
    {
        for (int i = 0; i < singletonList.Count; i++) singletonList[i].RefreshSaveData();
    }
}
