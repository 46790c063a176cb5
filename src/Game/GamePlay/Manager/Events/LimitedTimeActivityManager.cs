namespace GamePlay.Manager;

/// <summary>Activities that open for some days.</summary>
public sealed class LimitedTimeActivityManager : SingletonMgr<LimitedTimeActivityManager, SaveLimitedTimeActivityData>, IBaseMgr
{
    public void Init() { }

    public bool GetActivityOpenStatus(EFunction func) => false;

    /// <summary>In Unix seconds.</summary>
    public long GetFinishTime(EFunction func) => 0;

    public void Destroy() { }
}
