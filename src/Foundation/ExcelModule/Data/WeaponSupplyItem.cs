namespace ConfigData;

/// <summary>Offers of the weapon supply, which the lobby opens for a week at a time. The first of a tab costs a video, the second money.</summary>
public class WeaponSupplyItem : Table<WeaponSupplyItem, int, WeaponSupplyItem.Data>
{
    public class Data : Row
    {
        [Label("唯一id")] public int Id;
        [Label("所属页签"), Key<WeaponSupplyTag>] public int Tag;
        [Label("商品"), Key<MoneyConfig>] public Int2[] Rewards = []; // money, amount
        [Label("商品Id")] public string? ProductId;
    }
}
