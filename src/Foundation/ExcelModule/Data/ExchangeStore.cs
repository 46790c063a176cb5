/*
 * Prices goods in a money of MoneyConfig and gives either money or a ready-made piece of
 * equipment. The shops share this one table and FuncType is not part of the key, so an Id must be
 * unique over all of them.
 */
namespace ConfigData;

/// <summary>Goods of the event shops.</summary>
public class ExchangeStore : Table<ExchangeStore, int, ExchangeStore.Data>
{
    public class Data : Row
    {
        [Label("id")] public int Id;
        [Label("顺序")] public int Sort;
        [Label("商店类型")] public EFunction FuncType; // the shop
        [Label("货币id"), Key<MoneyConfig>] public int CostId;
        [Label("货币数量")] public int CostNum;
        [Label("奖励id"), Key<MoneyConfig>] public int RewardId;
        [Label("奖励数量")] public int RewardNum;
        [Label("装备模版id"), Key<EquipTemplate>] public int EquipTemplateId; // when there is no RewardId
        [Label("限购次数")] public int Limit;
    }
}
