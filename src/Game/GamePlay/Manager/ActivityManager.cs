namespace GamePlay.Manager;

/// <summary>Offers that come and go: weapon supplies, combat supplies and the skin gift.</summary>
public sealed class ActivityManager : SingletonMgr<ActivityManager, ServerActivityData>, IBaseMgr
{
    public void Init() { }

    public void OnPassDays(int passDays) { }

    public void Destroy() { }
}
