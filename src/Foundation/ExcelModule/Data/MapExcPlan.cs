namespace ConfigData;

/// <summary>How many items of each exchange group one battle gives away.</summary>
public class MapExcPlan : Table<MapExcPlan, int, MapExcPlan.Data>
{
    public class Data : Row
    {
        [Label("方案id")] public int Id;
        [Label("类型")] public int Type; // 0 gold, 1 weapon pieces
        [Label("兑换物组1")] public int Exc1;
        [Label("兑换物组2")] public int Exc2;
        [Label("兑换物组3")] public int Exc3;
        [Label("兑换物组4")] public int Exc4;
        [Label("兑换物组5")] public int Exc5;
    }
}
