/*
 * Gives each chapter its chest looks and three rewards, each split over two parallel arrays.
 */
namespace ConfigData;

/// <summary>The three chests of each chapter.</summary>
public class ChapterChest : Table<ChapterChest, int, ChapterChest.Data>
{
    public class Data : Row
    {
        [Label("章节ID"), Key<Chapter1>] public int Id;
        [Label("宝箱类型")] public int Type; // looks of the chests
        /// <summary>
        /// Pairs by position with Reward1Num: ids [1, 2] and amounts [10, 5] mean ten of 1, five of
        /// 2.
        /// </summary>
        [Label("宝箱1奖励ID"), Key<MoneyConfig>] public int[] Reward1Ids = [];
        [Label("宝箱1奖励数量")] public int[] Reward1Num = [];
        [Label("宝箱2奖励ID"), Key<MoneyConfig>] public int[] Reward2Ids = [];
        [Label("宝箱2奖励数量")] public int[] Reward2Num = [];
        [Label("宝箱3奖励ID"), Key<MoneyConfig>] public int[] Reward3Ids = [];
        [Label("宝箱3奖励数量")] public int[] Reward3Num = [];
    }
}
