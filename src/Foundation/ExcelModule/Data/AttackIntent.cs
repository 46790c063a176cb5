namespace ConfigData;

/// <summary>How opponents in PvP grow bolder.</summary>
public class AttackIntent : Table<AttackIntent, int, AttackIntent.Data>
{
    public class Data : Row
    {
        [Label("阶段")] public int Stage;
        [Label("时间")] public int Time; // seconds
        [Label("攻击意向")] public int Intent; // stages to go on afterwards
    }
}
