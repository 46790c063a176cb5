namespace GamePlay.Manager;

/// <summary>The weekly missions for weapon mods.</summary>
public sealed class ModTaskManager : SingletonMgr<ModTaskManager, SaveModTaskData>, IBaseMgr
{
    public void Init() { }

    public void LaterInit() { }

    public void OnPassDays(bool sameWeek) { }

    public void Destroy() { }
}
