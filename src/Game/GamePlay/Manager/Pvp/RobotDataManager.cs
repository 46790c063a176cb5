namespace GamePlay.Manager;

/// <summary>The opponents of the ladder.</summary>
public sealed class RobotDataManager : SingletonMgr<RobotDataManager, SaveRobotData>, IBaseMgr
{
    public Dictionary<int, RobotData> Robots => GetData().robots;

    public void Init() { }

    /// <summary>The season: it needs the unlocked features, which are known later than the rest.</summary>
    public void LaterInit() { }

    public void OnPassDays() { }

    public void Destroy() { }
}
