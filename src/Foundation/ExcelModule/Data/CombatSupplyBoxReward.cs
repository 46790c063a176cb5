namespace ConfigData;

/// <summary>The packs that are offered after lost battles. Of each pool the player picks one entry.</summary>
public class CombatSupplyBoxReward : Table<CombatSupplyBoxReward, int, CombatSupplyBoxReward.Data>
{
    public class Data : Row
    {
        [Label("奖励Id")] public int Id;
        [Label("商品id")] public string? ProductId;
        [Label("奖励"), Key<MoneyConfig>] public Int2[] Rewards = []; // money, amount
        [Label("可选池子1"), Key<MoneyConfig>] public Int2[] SelectPool1 = [];
        [Label("可选池子2"), Key<MoneyConfig>] public Int2[] SelectPool2 = [];
        [Label("可选池子3"), Key<MoneyConfig>] public Int2[] SelectPool3 = [];
        [Label("顺序")] public int Sort;
    }
}
