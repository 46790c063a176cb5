namespace ConfigData;

/// <summary>The odds that the boxes show.</summary>
public class GachaInfoData : Table<GachaInfoData, int, GachaInfoData.Data>
{
    public class Data : Row
    {
        [Label("id")] public int Id;
        [Label("类型")] public int Type; // 1 and 2 gem boxes, 3 pet summon, 4 pet lottery, 11 and 12 boxes of equipment
        [Label("图标"), AssetPath] public string? Icon;
        [Label("品质")] public EQuality Quality;
        [Label("名称"), TextKey] public string? Name;
        [Label("数量"), TextKey] public string? NameArgs;
        [Label("比率")] public string? Ratio; // as it stands
        [Label("货币"), Key<MoneyConfig>] public Int2 Money; // money, amount
    }
}
