namespace ConfigData;

/// <summary>Gift packs of the events. Of each pool the player picks one entry.</summary>
public class ActivityGift : Table<ActivityGift, int, ActivityGift.Data>
{
    public class Data : Row
    {
        [Label("id")] public int Id;
        [Label("名字"), TextKey] public string? Name;
        [Label("礼包序号")] public int Serial; // number in the name
        [Label("所属系统")] public EFunction FuncType;
        [Label("购买类型")] public EBuyType BuyType;
        [Label("限制方式")] public int LimitType; // 1 a day, else for the event
        [Label("限购次数")] public int LimitCount;
        [Label("消耗货币id"), Key<MoneyConfig>] public int CostId;
        [Label("消耗货币数量")] public int CostNum;
        [Label("商品id")] public string? ProductId;
        [Label("奖励"), Key<MoneyConfig>] public Int2[] Rewards = []; // money, amount
        [Label("可选池子1"), Key<MoneyConfig>] public Int2[] SelectPool1 = [];
        [Label("可选池子2"), Key<MoneyConfig>] public Int2[] SelectPool2 = [];
        [Label("可选池子3"), Key<MoneyConfig>] public Int2[] SelectPool3 = [];
    }
}
