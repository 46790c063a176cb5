namespace ConfigData;

/// <summary>What the weapon supply has each time: a week of offers for weapons, again and again.</summary>
public class WeaponSupplyGroup : Table<WeaponSupplyGroup, int, WeaponSupplyGroup.Data>
{
    public class Data : Row
    {
        [Label("分组ID")] public int Id; // counted from 0
        [Label("商品ID"), Key<WeaponSupplyItem>] public int[] Items = [];
    }
}
