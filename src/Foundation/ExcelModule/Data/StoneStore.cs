namespace ConfigData;

/// <summary>The two boxes of gems.</summary>
public class StoneStore : Table<StoneStore, int, StoneStore.Data>
{
    public class Data : Row
    {
        [Label("ID")] public int Id;
        [Label("抽1次")] public int OnePrice; // for one draw
        [Label("抽10次")] public int TenPrice; // for ten
        [Label("购买货币ID"), Key<MoneyConfig>] public int MoneyID;
        [Label("宝石品质")] public EQuality[] Qualities = [];
        [Label("权重")] public int[] Weights = [];
        [Label("必得次数")] public int MustNum; // draws until one comes from the better pool
        [Label("必得宝石品质")] public EQuality[] MustQualities = [];
        [Label("必得宝石权重")] public int[] MustWeights = [];
        [Label("必得描述"), TextKey] public string? MustDesc;
        [Label("替代兑换货币id"), Key<MoneyConfig>] public int ExchangeId; // ticket that replaces the price
        [Label("每日广告开启次数")] public int AdCount; // videos a day
    }
}
