/*
 * Lists offers that trade one kind of money for stones, other money or both, up to a purchase
 * limit.
 */
namespace ConfigData;

/// <summary>What coupons buy.</summary>
public class CouponStore : Table<CouponStore, int, CouponStore.Data>
{
    public class Data : Row
    {
        [Label("编号")] public int Id;
        /// <summary>
        /// Matched by position with StoneNums, so keep both equally long.
        /// </summary>
        [Label("奖励宝石ID"), Key<Stone>] public int[] StoneIds = [];
        [Label("奖励宝石数量")] public int[] StoneNums = [];
        [Label("奖励ID"), Key<MoneyConfig>] public int[] MoneyIds = [];
        [Label("奖励数量")] public int[] MoneyNums = [];
        [Label("消耗ID"), Key<MoneyConfig>] public int CostId;
        [Label("消耗数量")] public int CostNum;
        [Label("限购次数")] public int Limit;
        /// <summary>
        /// Sets the period over which Limit counts.
        /// </summary>
        [Label("限购类型")] public int LimitType; // 2 once a week, else for good
    }
}
