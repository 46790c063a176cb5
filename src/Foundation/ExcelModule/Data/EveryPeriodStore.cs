namespace ConfigData;

/// <summary>Offers that come back every day, week or month.</summary>
public class EveryPeriodStore : Table<EveryPeriodStore, (int Id, EEveryPeriodType StoreType), EveryPeriodStore.Data>
{
    public class Data : Row
    {
        [Label("ID")] public int Id;
        [Label("商品类型")] public EEveryPeriodType StoreType;
        [Label("名字")] public string? Name;
        [Label("购买类型")] public EBuyType BuyType;
        [Label("商店id")] public string? ProductId;
        [Label("货币id"), Key<MoneyConfig>] public int[] Ids = [];
        [Label("货币数量")] public int[] Nums = [];
        [Label("消耗ID"), Key<MoneyConfig>] public int CostId;
        [Label("消耗数量")] public int CostNum;
        [Label("排序")] public int Sort;
        [Label("限购次数")] public int Limit; // for each period
        [Label("优惠")] public string? Off; // label as it stands
    }
}
