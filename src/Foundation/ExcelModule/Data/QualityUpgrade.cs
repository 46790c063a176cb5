namespace ConfigData;

/// <summary>Steps of quality of a piece of equipment.</summary>
public class QualityUpgrade : Table<QualityUpgrade, (int Quality, int Level), QualityUpgrade.Data>
{
    public class Data : Row
    {
        [Label("品质")] public int Quality;
        [Label("品质等级")] public int Level;
        [Label("合成后的品质")] public int NextQuality; // below 1 at the top
        [Label("合成后的品质等级")] public int NextLevel;
        [Label("合成下一级所需材料的品质")] public int MergeQuality;
        [Label("合成下一级所需材料的等级")] public int MergeLevel;
        [Label("材料数量")] public int Num; // pieces that the merge takes
        [Label("是否可降级")] public int Split; // 1 when it can be taken apart
        [Label("拆解材料数量")] public int SplitNum;
        [Label("拆解材料id"), Key<MoneyConfig>] public int[] SplitMaterials = []; // by slot
        [Label("相同装备id")] public int Equality; // 1 when only the same piece will do
        [Label("增加攻击")] public int Atk;
    }
}
