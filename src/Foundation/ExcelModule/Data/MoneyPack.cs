/*
 * Each row is a bundle of MoneyConfig rewards sold under a ProductId, with the rewards split over
 * two arrays.
 */
namespace ConfigData;

/// <summary>Packs of a currency.</summary>
public class MoneyPack : Table<MoneyPack, int, MoneyPack.Data>
{
    public class Data : Row
    {
        [Label("编号")] public int Id;
        [Label("货币id"), Key<MoneyConfig>] public int MoneyId;
        [Label("名称"), TextKey] public string? Name;
        [Label("显示用字符")] public string? Args;
        [Label("重复购买")] public int Repeate;
        [Label("奖励ID"), Key<MoneyConfig>] public int[] MoneyIds = [];
        /// <summary>
        /// Matched to MoneyIds by position: ids 5, 7 with amounts 10, 1 give ten of 5 and one of 7.
        /// </summary>
        [Label("奖励数量")] public int[] MoneyNums = [];
        [Label("商店id")] public string? ProductId;
        [Label("排序")] public int Sort;
        [Label("上架")] public int Online;
    }
}
