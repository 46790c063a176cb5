namespace ConfigData;

/// <summary>Tabs of the weapon supply, the lobby's week of offers for weapons.</summary>
public class WeaponSupplyTag : Table<WeaponSupplyTag, int, WeaponSupplyTag.Data>
{
    public class Data : Row
    {
        [Label("页签ID")] public int Id;
        [Label("对应武器id"), Key<Weapon>] public int WeaponId;
        [Label("标签名称"), TextKey] public string? TagName;
    }
}
