/*
 * Sells the goods of event shops in two ways. Exchange items are only counted here, while for
 * activity gifts BuyActivityGift counts the purchase and also grants the rewards. Gifts may have
 * up to three pools, and the player's choices are kept as one index per pool until the gift is
 * bought. Counts and choices live in the save data and are changed, then saved, then announced, so
 * that listeners read the new state.
 */
using ConfigData;

namespace GamePlay.Manager;

// What the shops of events sell: things for their own currency, and gifts in which the player chooses a part.
public sealed partial class ShopManager
{
    /// <summary>
    /// The LimitType of gifts whose counts are set back by ResetEverydayActivityGiftData.
    /// </summary>
    const int DailyGift = 1;

    public Dictionary<int, int> ActivityGiftData => GetData().activityGiftData;
    public Dictionary<int, List<int>> ActivityGiftCustomData => GetData().activityGiftCustomData;

    public static List<ExchangeStore.Data> GetExchangeStores(EFunction funcType) =>
        [.. ExchangeStore.Keys.Select(static id => ExchangeStore.Get(id)!).Where(row => row.FuncType == funcType)];

    public int GetExchangeStoreBuyCount(int id) => ExchangeBuyData.GetValueOrDefault(id);

    /// <summary>The shop has been paid and has given the thing; this counts it.</summary>
    public void BuyExchangeStoreItem(int id)
    {
        // Takes no payment and checks no limit; the announcement carries the id so that listeners
        // can tell which item changed.
        CountUp(ExchangeBuyData, id);
        Save();
        MessageCenter.Announce(MessageConst.OnExchangeStoreChanged, id);
    }

    /// <summary>
    /// Touches only the items of this function and announces nothing, so an open shop has to be
    /// refreshed by the caller.
    /// </summary>
    public void ResetExchangeStoreData(EFunction funcType)
    {
        SetBack(ExchangeBuyData, GetExchangeStores(funcType).Select(static row => row.Id));
        Save();
    }

    public static List<ActivityGift.Data> GetActivityGifts(EFunction funcType) => FindGifts(gift => gift.FuncType == funcType);

    public static List<int> GetEverydayResetActivityGiftIds() => [.. FindGifts(static gift => gift.LimitType == DailyGift).Select(static gift => gift.Id)];

    public int GetActivityGiftBuyCount(int id) => ActivityGiftData.GetValueOrDefault(id);

    /// <summary>
    /// The id must exist in the table. The purchase is counted and saved before the rewards are
    /// granted, and the announcement comes last, when both are done.
    /// </summary>
    public void BuyActivityGift(int id)
    {
        ActivityGift.Data gift = ActivityGift.Get(id)!;
        CountUp(ActivityGiftData, id);
        Save();
        // Fixed rewards come first, then the chosen ones. FuncType decides only the placement
        // under which they are recorded, not what is given.
        moneyManager.Grant(MoneyManager.ExchangeRewards([.. gift.Rewards, .. GetChosen(gift)]), gift.FuncType switch
        {
            EFunction.DiceGift => ItemTransactionPlacement.diceGift,
            EFunction.CustomFund => ItemTransactionPlacement.custom_gift,
            _ => ItemTransactionPlacement.activityGift,
        });
        MessageCenter.Announce(MessageConst.ActivityGiftDataChanged);
    }

    /// <summary>How many things the player chooses.</summary>
    public static int GetActivityGiftCustomDataConfigLength(ActivityGift.Data gift) => PoolsOf(gift).Count(static pool => pool.Length > 0);

    public int GetActivityGiftCustomDataLength(int id) => ActivityGiftCustomData.GetValueOrDefault(id)?.Count ?? 0;

    /// <summary>
    /// Compares numbers of choices only; whether each index fits its pool is checked in GetChosen.
    /// A gift without pools counts as selected, since 0 equals 0.
    /// </summary>
    public bool ActivityGiftSelected(int id) => GetActivityGiftCustomDataLength(id) == GetActivityGiftCustomDataConfigLength(ActivityGift.Get(id)!);

    /// <summary>The player's choice from one pool; -1 before he has made any.</summary>
    public int GetActivityGiftCustomData(int id, int index) => ActivityGiftCustomData.TryGetValue(id, out List<int>? choices) ? choices[index] : -1;

    /// <summary>
    /// Throws when the gift has no stored choices, unlike the overload with an index, which returns
    /// -1.
    /// </summary>
    public List<int> GetActivityGiftCustomData(int id) => ActivityGiftCustomData[id];

    /// <summary>
    /// Expects one index per filled pool, in pool order. The list is stored itself and not copied,
    /// so the caller should not go on changing it.
    /// </summary>
    public void SetActivityGiftCustomData(int id, List<int> indexs)
    {
        ActivityGiftCustomData[id] = indexs;
        Save();
        MessageCenter.Announce(MessageConst.ActivityGiftDataChanged);
    }

    /// <summary>
    /// Sets back the purchase counts only; the player's choices stay for the next purchase.
    /// </summary>
    public void ResetActivityGiftData(EFunction funcType) => ResetGifts(GetActivityGifts(funcType).Select(static gift => gift.Id));

    public void ResetEverydayActivityGiftData() => ResetGifts(GetEverydayResetActivityGiftIds());

    public void ClearActivityGiftCustomData()
    {
        // Clears the choices of all gifts, but the counts of CustomFund gifts alone. The reset
        // must come second, because its Save also stores the clearing.
        ActivityGiftCustomData.Clear();
        ResetActivityGiftData(EFunction.CustomFund);
    }

    /// <summary>A choice that is missing, or beyond a pool that has become shorter, costs only itself: the gift is paid.</summary>
    IEnumerable<Int2> GetChosen(ActivityGift.Data gift)
    {
        // Counts filled pools, and Take below relies on these standing before the empty ones. With
        // pool lengths 4, 3, 0 and choices [2, 0], two pools are checked, and the result is the
        // third entry of the first pool and the first entry of the second.
        int pools = GetActivityGiftCustomDataConfigLength(gift);
        if (pools == 0) return [];
        if (ActivityGiftCustomData.TryGetValue(gift.Id, out List<int>? choices) && choices.Count == pools
            && PoolsOf(gift).Take(pools).Zip(choices).All(static one => one.Second >= 0 && one.Second < one.First.Length))
            return PoolsOf(gift).Zip(choices, static (pool, choice) => pool[choice]);
        // One bad index or a wrong number of choices drops all the chosen rewards, not just one;
        // the fixed rewards are still granted by BuyActivityGift.
        DLog.LogError("可选奖励数量不一致");
        return [];
    }

    void ResetGifts(IEnumerable<int> ids)
    {
        // Callers pass the ids they want set back, so other gifts keep their counts; the Save here
        // covers every reset.
        SetBack(ActivityGiftData, ids);
        Save();
    }

    /// <summary>
    /// Builds a new list by going through the whole table on each call, so callers may change the
    /// result freely.
    /// </summary>
    static List<ActivityGift.Data> FindGifts(Func<ActivityGift.Data, bool> condition) => [.. ActivityGift.Keys.Select(static id => ActivityGift.Get(id)!).Where(condition)];

    /// <summary>
    /// The order matters: a stored choice belongs to the pool at the same position.
    /// </summary>
    static Int2[][] PoolsOf(ActivityGift.Data gift) => [gift.SelectPool1, gift.SelectPool2, gift.SelectPool3];
}
