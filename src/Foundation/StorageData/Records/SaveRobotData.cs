using Quelto.Norvek.Storage;

/// <summary>The ladder of the PvP season with its simulated opponents.</summary>
[StorageObject("SaveRobotData", false, false)]
public sealed class SaveRobotData : SaveBaseData<SaveRobotData>, IHasStamps
{
    public int pvpCount; // today
    public long lastCalcTime; // Unix seconds; up to here the opponents have played
    public long seasonStartTime; // Unix seconds
    public Dictionary<int, RobotData> robots = [];
    public int score; // of the PvP fund

    public void SetBackStamps(DateTime now, long seconds)
    {
        lastCalcTime = Math.Min(lastCalcTime, seconds);
        seasonStartTime = Math.Min(seasonStartTime, seconds);
    }

    public override void InitFromDefaults() => robots = [];
}
