namespace ConfigData;

/// <summary>Grades of things, with their colours and frames.</summary>
public class Quality : Table<Quality, EQuality, Quality.Data>
{
    public class Data : Row
    {
        [Label("品质")] public EQuality Quality;
        [Label("名称"), TextKey] public string? Name;
        [Label("颜色"), TextKey] public string? Color; // text with the name in place of {0}
        [Label("3选1颜色")] public string? LearnColor; // #RRGGBB
        [Label("宝石洗练价格")] public int StoneWashCost;
        [Label("宝石icon"), AssetPath] public string? StoneIcon;
        [Label("装备组背景"), AssetPath] public string? EquipGroupBg;
        [Label("宝石小icon"), AssetPath] public string? StoneSlotIcon;
        [Label("物品框"), AssetPath] public string? ItemBg;
        [Label("物品部位框"), AssetPath] public string? ItemPartBg;
        [Label("装备背景框"), AssetPath] public string? EquipQualityBg;
        [Label("装备角标背景框"), AssetPath] public string? EquipQualityCornerBg;
        [Label("搜索进度条样式"), AssetPath] public string? Bar;
        [Label("开头宝石颜色")] public string? TittleStone;
        [Label("搜索用时（秒）")] public float Time; // seconds to search
        [Label("宝石品质在合成时需要的数量")] public int StoneMergeCount; // gems for one of the next quality
        [Label("宝石品质随机范围(前n个)"), Key<Stone>] public int[] RandomPool = []; // draws without repeats begin with them
        [Label("获得宝石特效"), AssetPath] public string? GetStoneEff;
        [Label("宝石品质特效"), AssetPath] public string? StoneEff;
        [Label("货币品质特效"), AssetPath] public string? MoneyEff;
        [Label("骰子底图"), AssetPath] public string? DiceBG;
        [Label("宠物品质背景"), AssetPath] public string? PetBgQuality;
    }
}
