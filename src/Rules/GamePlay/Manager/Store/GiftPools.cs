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

    /// <summary>
    /// What the player has chosen. A choice may have gone since he paid, with the day or because he made it on another device: then he gets the first
    /// thing of the pool.
    /// </summary>
    public static IEnumerable<Int2> Choose(Int2[][] pools, List<int>? choices)
    {
        if (!IsComplete(pools, choices)) DLog.LogError("可选奖励数量不一致");
        return pools.Select((pool, i) => pool.ElementAtOrDefault(choices?.ElementAtOrDefault(i) ?? 0) is { y: > 0 } chosen ? chosen : pool[0]);
    }

    static Int2[][] Filled(params Int2[][] pools) => Array.FindAll(pools, static pool => pool.Length > 0);
}
