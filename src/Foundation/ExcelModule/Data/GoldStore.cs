/*
 * Each row is one offer of gold: GoldNum pieces for CostNum of the MoneyConfig currency CostId, to
 * be bought at most Limit times a day.
 */
namespace ConfigData;

/// <summary>Gold in the store.</summary>
public class GoldStore : Table<GoldStore, int, GoldStore.Data>
{
    public class Data : Row
    {
        [Label("ID")] public int Id;
        [Label("图标"), AssetPath] public string? Icon;
        [Label("类型")] public EBuyType Type;
        [Label("金币数量")] public int GoldNum;
        [Label("消耗ID"), Key<MoneyConfig>] public int CostId;
        [Label("消耗数量")] public int CostNum;
        [Label("限购次数")] public int Limit; // a day
        [Label("优惠")] public string? Off; // label as it stands
    }
}
