namespace ConfigData;

/// <summary>Gems for money.</summary>
public class Recharge : Table<Recharge, int, Recharge.Data>
{
    public class Data : Row
    {
        [Label("ID")] public int Id;
        [Label("价格")] public string? Price; // for the reader: the player pays what Products.json says
        [Label("商店id")] public string? ProductId;
        [Label("货币ID"), Key<MoneyConfig>] public int MoneyID;
        [Label("货币数量")] public int MoneyNum;
        [Label("首次购买额外赠送")] public int Bonus; // on top at the first purchase
        [Label("图标"), AssetPath] public string? Icon;
    }
}
