namespace ConfigData;

/// <summary>Festivals with dates, decorations and candy.</summary>
public class FestivalActivity : Table<FestivalActivity, int, FestivalActivity.Data>
{
    public class Data : Row
    {
        [Label("组ID")] public int ID;
        [Label("功能ID")] public EFunction FuncType;
        [Label("名字"), TextKey] public string? Name;
        [Label("活动对应的资源目录")] public string? Dir; // folder of its decorations
        [Label("开始时间")] public string? StartTime; // date and time
        [Label("结束时间")] public string? EndTime; // date and time
        [Label("货币id"), Key<BattleMoney>] public int CandyMoneyId;
        [Label("幸存者掉落数量")] public int SurvivorCandyNum;
        [Label("门掉落数量")] public int DoorCandyNum; // for each festive door that is repaired
        [Label("活动门的数量")] public int EventDoorCount;
        [Label("基金id"), Key<Pass>] public int[] PassIds = [];
        [Label("说明标题（多语言Key）"), TextKey] public string? Tittle;
        [Label("说明内容（多语言Key）"), TextKey] public string? Desc;
        [Label("活动装饰的名字"), TextKey] public string? SkinName;
    }
}
