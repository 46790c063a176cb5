namespace ConfigData;

/// <summary>Boxes of equipment: row 1 for money, row 2 for tickets and videos.</summary>
public class EquipStore : Table<EquipStore, int, EquipStore.Data>
{
    public class Data : Row
    {
        [Label("ID")] public int Id;
        [Label("抽1次")] public int OnePrice; // for one draw
        [Label("抽10次")] public int TenPrice; // for ten
        [Label("购买货币ID"), Key<MoneyConfig>] public int MoneyID;
        [Label("装备模板id"), Key<EquipTemplate>] public int[] EquipTemplateIds = [];
        [Label("权重")] public int[] Weights = [];
        [Label("必得次数")] public int MustNum; // draws until one comes from the better pool
        [Label("必得装备模板id"), Key<EquipTemplate>] public int[] MustEquipTemplateIds = [];
        [Label("必得装备权重")] public int[] MustWeights = [];
        [Label("奖励货币列表"), Key<MoneyConfig>] public int[] OtherMoneyID = [];
        [Label("奖励货币数量")] public int[] OtherMoneyNum = [];
        [Label("奖励货币权重")] public int[] OtherMoneyWeights = [];
        [Label("替代兑换货币id"), Key<MoneyConfig>] public int ExchangeId; // ticket that replaces the price
        [Label("每日广告开启次数")] public int AdCount; // videos a day
    }
}
