using Quelto.Norvek.Storage;

/// <summary>The ladder of the PvP season with its simulated opponents.</summary>
[StorageObject("SaveRobotData", false, false)]
public sealed class SaveRobotData : SaveBaseData<SaveRobotData>, IHasStamps
{
    public int pvpCount; // today
    public long lastCalcTime; // seconds since 1970 on the player's clock, not in UTC; up to here the opponents have played
    public long seasonStartTime; // on the same clock
    public Dictionary<int, RobotData> robots = [];
    public int score; // of the PvP fund

    public void SetBackStamps(DateTime now, long seconds)
    {
        long clock = TimeUtils.DateTimeToTimeStamp(now);
        lastCalcTime = Math.Min(lastCalcTime, clock);
        seasonStartTime = Math.Min(seasonStartTime, clock);
    }
}
