namespace ConfigData;

/// <summary>The ladder of quality that every pet climbs.</summary>
public class PetQuality : Table<PetQuality, (EQuality Quality, int QualityLv), PetQuality.Data>
{
    public class Data : Row
    {
        [Label("品质")] public EQuality Quality;
        [Label("品质等级")] public int QualityLv;
        [Label("品质")] public EQuality NextQuality;
        [Label("品质等级")] public int NextQualityLv;
        [Label("继承主角攻击比例")] public float InheritAtkRate; // share of the pet's attack that its owner gets
        [Label("宠物攻击力")] public int Atk;
        [Label("宠物属性攻击数值")] public int SeriesNum;
        [Label("升品消耗货币数量")] public int CostMoneyNum; // price of the next step
    }
}
