namespace ConfigData;

/// <summary>Everything that the player owns as a number: gold, gems, power, pieces, tickets.</summary>
public class MoneyConfig : Table<MoneyConfig, int, MoneyConfig.Data>
{
    public class Data : Row
    {
        [Label("货币ID")] public int Id;
        [Label("类型")] public EMoneyType Type;
        [Label("货币名称"), TextKey] public string? Name;
        [Label("货币描述"), TextKey] public string? Desc;
        [Label("货币描述参数"), TextKey] public string[] DescArgs = []; // text keys
        [Label("货币图标"), AssetPath] public string? Icon;
        [Label("品阶")] public EQuality Quality;
        [Label("货币框（品阶）")] public int Max;
        [Label("获取渠道"), Key<ObtainConfig>] public int[] Obtain = [];
        [Label("在Debug中显示")] public bool ShowDebug; // can be picked in the developer panel
        [Label("是否是装备材料")] public int EquipMaterial; // 1 for materials
        [Label("对应装备位置")] public int Part;
        [Label("对应武器ID"), Key<Weapon>] public int WeaponId;
        [Label("是否隐藏拥有数量")] public int HideAmount; // 1 when screens don't show how many he has
        [Label("货币兑换关系"), Key<MoneyConfig>] public Int2 ExchangeMoney; // what it becomes when its event ends: money, amount for each
        [Label("购买1个该货币所需钻石数量（0为不可购买）")] public int GemBuyCost; // gems for one; 0 when gems can't buy it

        /// <summary>Where it can be had; an unknown way is logged and left out.</summary>
        public List<ObtainConfig.Data> Obtains => [.. Obtain.Select(ObtainConfig.Get).OfType<ObtainConfig.Data>()];
    }
}
