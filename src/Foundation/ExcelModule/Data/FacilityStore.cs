namespace ConfigData;

/// <summary>Boxes of shelter pieces: row 1 for money, row 2 for tickets and videos.</summary>
public class FacilityStore : Table<FacilityStore, int, FacilityStore.Data>
{
    public class Data : Row
    {
        [Label("ID")] public int Id;
        [Label("抽1次")] public int OnePrice; // for one draw
        [Label("抽10次")] public int TenPrice; // for ten
        [Label("购买货币ID"), Key<MoneyConfig>] public int MoneyID;
        [Label("碎片id"), Key<MoneyConfig>] public int[] Ids1 = [];
        [Label("权重")] public int[] Weights1 = [];
        [Label("碎片数量")] public int[] Nums1 = [];
        [Label("碎片id"), Key<MoneyConfig>] public int[] Ids2 = [];
        [Label("权重")] public int[] Weights2 = [];
        [Label("碎片数量")] public int[] Nums2 = [];
        [Label("替代兑换货币id"), Key<MoneyConfig>] public int ExchangeId; // ticket that replaces the price
        [Label("每日广告开启次数")] public int AdCount; // videos a day
    }
}
