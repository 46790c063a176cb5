/*
 * Sells draws from one row of StoneStore, singly or by ten, for money or for a video. The
 * overrides feed the row's prices, limits and counts to the base class, and Buy turns a number of
 * draws into one grant. Draw keeps the count that decides when the better pool is due, and
 * GetStoneStoreReward picks the stone. Since the overrides read mainData, SetMainData has to come
 * before Refresh or a purchase.
 */
using System.Globalization;
using ConfigData;

namespace GamePlay.Panel;

/// <summary>A box of stones. Every so often a draw comes from a better pool.</summary>
public sealed class UIStoreStoneBox : UIStoreBox
{
    StoneStore.Data mainData = null!;
    ERewardVideoType rewardVideoType;

    protected override Price One => new(1, mainData.ExchangeId, mainData.MoneyID, mainData.OnePrice);
    protected override Price? Many => new(10, mainData.ExchangeId, mainData.MoneyID, mainData.TenPrice);
    protected override ERewardVideoType VideoType => rewardVideoType;
    protected override int VideoLimit => mainData.AdCount;
    protected override int VideoCount => Shop.GetStoreStoneVideoCount(mainData.Id);
    protected override ItemTransactionPlacement Placement => ItemTransactionPlacement.stone_store;
    protected override string Name => $"StoneBox{mainData.Id}";
    protected override int OddsType => mainData.Id;

    public void SetMainData(StoneStore.Data mainData, ERewardVideoType type)
    {
        (this.mainData, rewardVideoType) = (mainData, type);
        Refresh();
    }

    public override void Refresh()
    {
        base.Refresh();
        // Shows how many draws are left up to and including the better one: with MustNum 10 and a
        // count of 9 it says 1, and the next draw is from the better pool.
        Utils.SetLang(txtMustDesc, mainData.MustDesc!, (mainData.MustNum - Shop.GetStoreStoneGetCount(mainData.Id)).ToString(CultureInfo.InvariantCulture));
    }

    /// <summary>One draw, from the better pool when its turn has come. -1 when there is no stone.</summary>
    public static int Draw(StoneStore.Data row)
    {
        // Counted before the comparison, so that the draw under way is included: with MustNum 10,
        // the draw that lifts the count from 9 to 10 is the better one, and the count then starts
        // anew.
        Shop.AddStoneGetCount(row.Id);
        bool must = Shop.GetStoreStoneGetCount(row.Id) >= row.MustNum;
        if (must) Shop.ResetStoneGetCount(row.Id);
        return GetStoneStoreReward(row, must);
    }

    /// <summary>A quality by its weight, then any stone of it. -1 when there is none.</summary>
    public static int GetStoneStoreReward(StoneStore.Data row, bool must)
    {
        (EQuality[] qualities, int[] weights) = must ? (row.MustQualities, row.MustWeights) : (row.Qualities, row.Weights);
        // Qualities without weight or without stones are left out, so an empty list is never drawn
        // from. The others share the chance: of the weights 70, 25 and 5, with no stones for the
        // last, the first gets 70 of 95.
        List<WeightedItem<List<int>>> pools = [];
        for (int i = 0; i < qualities.Length; i++)
            if (weights[i] > 0 && StoneManager.GetStoneStorePoolByQuality(qualities[i]) is { Count: > 0 } pool) pools.Add(new(pool, weights[i]));
        if (pools.Count == 0)
        {
            DLog.LogError($"抽取宝石失败 没有可以抽取的品质 是否必得[{must}] [{row}]");
            return -1;
        }
        List<int> stones = RandomUtils.WeightedRandom(pools);
        return stones[Dice.Play.Int(0, stones.Count)];
    }

    protected override void CountVideo() => Shop.AddStoreStoneVideoCount(mainData.Id);

    protected override void Buy(int count)
    {
        OrderedDictionary<int, int> drawn = [];
        for (int i = 0; i < count; i++)
        {
            int id = Draw(mainData);
            // Equal stones are gathered into one entry, and a failed draw (-1) adds nothing: 5, 7,
            // 5 becomes two of 5 and one of 7.
            if (id > 0) drawn[id] = drawn.GetValueOrDefault(id) + 1;
        }
        Money.Grant(new() { stoneList = [.. drawn.Select(static one => new StoneData(one.Key, one.Value) { isNew = false })] }, Placement);
        Refresh();
    }
}
