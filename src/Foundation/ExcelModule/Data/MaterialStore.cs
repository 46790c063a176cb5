/*
 * Each row is one offer: MaterialNum of MaterialId for CostNum of CostId, where both ids are keys
 * of the same MoneyConfig table.
 */
namespace ConfigData;

/// <summary>Materials in the store.</summary>
public class MaterialStore : Table<MaterialStore, int, MaterialStore.Data>
{
    public class Data : Row
    {
        [Label("ID")] public int Id;
        [Label("兑换物ID"), Key<MoneyConfig>] public int MaterialId;
        [Label("兑换物数量")] public int MaterialNum;
        [Label("消耗ID"), Key<MoneyConfig>] public int CostId;
        [Label("消耗数量")] public int CostNum;
        [Label("限购次数")] public int Limit; // a day
    }
}
