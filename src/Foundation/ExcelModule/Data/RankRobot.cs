namespace ConfigData;

/// <summary>The crowd on the PvP ladder.</summary>
public class RankRobot : Table<RankRobot, int, RankRobot.Data>
{
    public class Data : Row
    {
        [Label("类型")] public int Id;
        [Label("显示名称")] public string? Name; // for whoever edits the table
        [Label("数量")] public int Num; // how many of the kind
        [Label("基础奖杯数")] public Int2 BaseScore; // from, to
        [Label("每日增长")] public float EveryDayUp;
        [Label("每小时增长")] public int HourUp;
        [Label("基础活跃率")] public float BaseActivity; // chance to play in an hour
        [Label("基础对局数")] public int BaseBattleCount;
        [Label("胜率")] public float WinRate; // chance
        [Label("解锁额外武器的数量")] public int AdditionalWeaponNum;
        [Label("每个技能随机到最高等级的概率")] public float WeaponMaxLvRatio; // chance
    }
}
