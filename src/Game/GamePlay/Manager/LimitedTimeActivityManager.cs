namespace GamePlay.Manager;

/// <summary>Activities that open for some days.</summary>
public sealed class LimitedTimeActivityManager : SingletonMgr<LimitedTimeActivityManager, SaveLimitedTimeActivityData>, IBaseMgr
{
    public void Init() { }

    public void Destroy() { }
}
