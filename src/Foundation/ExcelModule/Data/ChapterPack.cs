namespace ConfigData;

/// <summary>Packs that a won chapter unlocks, each to be had once.</summary>
public class ChapterPack : Table<ChapterPack, int, ChapterPack.Data>
{
    public class Data : Row
    {
        [Label("编号")] public int Id;
        [Label("名称"), TextKey] public string? Name;
        [Label("通关关卡"), Key<Chapter1>] public int ChapterId;
        [Label("奖励宝石ID"), Key<Stone>] public int[] StoneIds = [];
        [Label("奖励宝石数量")] public int[] StoneNums = [];
        [Label("奖励ID"), Key<MoneyConfig>] public int[] MoneyIds = [];
        [Label("奖励数量")] public int[] MoneyNums = [];
        [Label("回馈价值"), TextKey] public string? Value;
        [Label("商店id")] public string? ProductId;
        [Label("消耗ID"), Key<MoneyConfig>] public int CostId; // when there is no ProductId
        [Label("消耗数量")] public int CostNum;
        [Label("背景"), AssetPath] public string? Bg;
        [Label("顺序")] public int Sort; // which popup comes first
    }
}
