namespace ConfigData;

/// <summary>Events that last some days.</summary>
public class LimitedTimeActivity : Table<LimitedTimeActivity, int, LimitedTimeActivity.Data>
{
    public class Data : Row
    {
        [Label("id")] public int ID;
        [Label("功能")] public EFunction FuncType;
        [Label("开启天数")] public int OpenDays;
        [Label("活动间隔")] public int Interval; // days of rest afterwards
    }
}
