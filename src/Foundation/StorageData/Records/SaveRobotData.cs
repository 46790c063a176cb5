using Quelto.Norvek.Storage;

/// <summary>The ladder of the PvP season with its simulated opponents.</summary>
[StorageObject("SaveRobotData", false, false)]
public sealed class SaveRobotData : SaveBaseData<SaveRobotData>
{
    public int pvpCount; // today
    public long lastCalcTime; // Unix seconds; up to here the opponents have played
    public long seasonStartTime; // Unix seconds
    public Dictionary<int, RobotData> robots = [];
    public int score; // of the PvP fund

    public override void InitFromDefaults() => robots = [];
}
