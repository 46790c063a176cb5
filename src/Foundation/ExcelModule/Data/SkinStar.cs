namespace ConfigData;

/// <summary>Stars of the suits; the bonuses of all owned suits add up.</summary>
public class SkinStar : Table<SkinStar, (int Id, int Star), SkinStar.Data>
{
    public class Data : Row
    {
        [Label("皮肤id"), Key<SkinSuit>] public int Id;
        [Label("皮肤星级")] public int Star;
        [Label("升星消耗"), Key<MoneyConfig>] public Int2[] CostMoney = []; // price of the next star
        [Label("描述"), TextKey] public string? Desc;
        [Label("描述参数")] public string[] DescArgs = [];
        [Label("攻击力")] public float Atk;
        [Label("生命值")] public float Hp;
        [Label("移动速度")] public float Speed;
        [Label("暴击伤害")] public float Crit;
        [Label("暴击率")] public float CritRatio;
        [Label("系类型")] public ESeriesType[] SeriesType = [];
        [Label("系伤害百分比")] public float[] SeriesDmgDelta = [];
    }
}
