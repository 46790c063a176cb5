using ConfigData;

namespace GamePlay.Manager;

/// <summary>Gifts in which the player chooses a part: one thing of each pool.</summary>
public static class GiftPools
{
    public static Int2[][] Of(ActivityGift.Data gift) => Filled(gift.SelectPool1, gift.SelectPool2, gift.SelectPool3);

    public static Int2[][] Of(CombatSupplyBoxReward.Data pack) => Filled(pack.SelectPool1, pack.SelectPool2, pack.SelectPool3);

    /// <summary>One thing of each pool is chosen. A choice beyond a pool that has become shorter is none.</summary>
    public static bool IsComplete(Int2[][] pools, List<int>? choices) =>
        (choices?.Count ?? 0) == pools.Length && pools.Zip(choices ?? []).All(static one => one.Second >= 0 && one.Second < one.First.Length);

    /// <summary>What the player has chosen. Choices that are missing cost only themselves: the gift is paid.</summary>
    public static IEnumerable<Int2> Choose(Int2[][] pools, List<int>? choices)
    {
        if (IsComplete(pools, choices)) return pools.Zip(choices ?? [], static (pool, choice) => pool[choice]);
        DLog.LogError("可选奖励数量不一致");
        return [];
    }

    static Int2[][] Filled(params Int2[][] pools) => Array.FindAll(pools, static pool => pool.Length > 0);
}
