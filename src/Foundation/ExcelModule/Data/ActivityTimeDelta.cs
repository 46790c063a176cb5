namespace ConfigData;

/// <summary>How busy the ladder is at each hour of the day.</summary>
public class ActivityTimeDelta : Table<ActivityTimeDelta, int, ActivityTimeDelta.Data>
{
    public class Data : Row
    {
        [Label("类型")] public int Id; // hour
        [Label("时间")] public string? Name; // for whoever edits the table
        [Label("活跃系数")] public float Delta;
    }
}
