namespace ConfigData;

/// <summary>What it takes to raise any room to a level.</summary>
public class ShelterLv : Table<ShelterLv, int, ShelterLv.Data>
{
    public class Data : Row
    {
        [Label("等级")] public int Id;
        [Label("消耗货币id"), Key<MoneyConfig>] public int[] MoneyIds = [];
        [Label("消耗货币数量")] public int[] MoneyNums = [];
        [Label("耗时(秒)")] public int Time; // seconds
    }
}
