/*
 * Keeps the counts of what was bought with event currencies and of event gifts, and hands out what
 * a gift holds. An exchange purchase is only counted here, while BuyActivityGift counts, saves and
 * then grants the fixed rewards together with the chosen ones. Both rely on the caller to have
 * settled price and limit. Counts and choices live in the saved data, so a change to them is
 * followed by Save, and gift changes are announced as well.
 */
using ConfigData;

namespace GamePlay.Manager;

// What the shops of events sell: things for their own currency, and gifts in which the player chooses a part.
public sealed partial class ShopManager
{
    /// <summary>
    /// Compared with a gift's LimitType; gifts with this value get their counts set back by
    /// ResetEverydayActivityGiftData, whichever event they belong to.
    /// </summary>
    public const int DailyGift = 1;

    public Dictionary<int, int> ActivityGiftData => GetData().activityGiftData;
    public Dictionary<int, List<int>> ActivityGiftCustomData => GetData().activityGiftCustomData;

    public static List<ExchangeStore.Data> GetExchangeStores(EFunction funcType) =>
        [.. ExchangeStore.Keys.Select(static id => ExchangeStore.Get(id)!).Where(row => row.FuncType == funcType)];

    public int GetExchangeStoreBuyCount(int id) => ExchangeBuyData.GetValueOrDefault(id);

    /// <summary>The shop has been paid and has given the thing; this counts it.</summary>
    public void BuyExchangeStoreItem(int id)
    {
        CountUp(ExchangeBuyData, id);
        Save();
        MessageCenter.Announce(MessageConst.OnExchangeStoreChanged, id);
    }

    public void ResetExchangeStoreData(EFunction funcType)
    {
        // Only the rows of this one event are touched; the counts of the others share the same
        // dictionary and stay.
        SetBack(ExchangeBuyData, GetExchangeStores(funcType).Select(static row => row.Id));
        Save();
    }

    public static List<ActivityGift.Data> GetActivityGifts(EFunction funcType) => FindGifts(gift => gift.FuncType == funcType);

    /// <summary>One of the event's gifts costs nothing and waits.</summary>
    public static bool HasFreeActivityGift(EFunction funcType) =>
        GetActivityGifts(funcType).Exists(static gift => gift.BuyType == EBuyType.Free && Instance.GetActivityGiftBuyCount(gift.Id) < gift.LimitCount);

    public static List<int> GetEverydayResetActivityGiftIds() => [.. FindGifts(static gift => gift.LimitType == DailyGift).Select(static gift => gift.Id)];

    public int GetActivityGiftBuyCount(int id) => ActivityGiftData.GetValueOrDefault(id);

    public void BuyActivityGift(int id)
    {
        ActivityGift.Data gift = ActivityGift.Get(id)!;
        // Counted and saved before the grant, so the purchase is already on record when the
        // rewards are handed out.
        CountUp(ActivityGiftData, id);
        Save();
        // The choice is read from the saved data at this moment, so it has to be set before the
        // purchase. The event decides only under which placement the rewards are booked.
        moneyManager.Grant(MoneyManager.ExchangeRewards([.. gift.Rewards, .. GiftPools.Choose(GiftPools.Of(gift), GetActivityGiftCustomData(id))]), gift.FuncType switch
        {
            EFunction.DiceGift => ItemTransactionPlacement.diceGift,
            EFunction.CustomFund => ItemTransactionPlacement.custom_gift,
            _ => ItemTransactionPlacement.activityGift,
        });
        MessageCenter.Announce(MessageConst.ActivityGiftDataChanged);
    }

    public bool ActivityGiftSelected(int id) => GiftPools.IsComplete(GiftPools.Of(ActivityGift.Get(id)!), GetActivityGiftCustomData(id));

    /// <summary>What the player has chosen, one thing of each of the gift's pools; empty before he has.</summary>
    public List<int> GetActivityGiftCustomData(int id) => ActivityGiftCustomData.GetValueOrDefault(id, []);

    public void SetActivityGiftCustomData(int id, List<int> indexs)
    {
        // Keeps the caller's list itself, not a copy: changing that list later changes the stored
        // choice without a save or an announcement.
        ActivityGiftCustomData[id] = indexs;
        Save();
        MessageCenter.Announce(MessageConst.ActivityGiftDataChanged);
    }

    public void ResetActivityGiftData(EFunction funcType) => ResetGifts(GetActivityGifts(funcType).Select(static gift => gift.Id));

    public void ResetEverydayActivityGiftData() => ResetGifts(GetEverydayResetActivityGiftIds());

    public void ClearActivityGiftCustomData()
    {
        // Drops the choices for gifts of every event, but the next call sets back only the counts
        // of CustomFund. That call also saves and announces, so the clearing has to come first.
        ActivityGiftCustomData.Clear();
        ResetActivityGiftData(EFunction.CustomFund);
    }

    void ResetGifts(IEnumerable<int> ids)
    {
        SetBack(ActivityGiftData, ids);
        Save();
        MessageCenter.Announce(MessageConst.ActivityGiftDataChanged);
    }

    static List<ActivityGift.Data> FindGifts(Func<ActivityGift.Data, bool> condition) => [.. ActivityGift.Keys.Select(static id => ActivityGift.Get(id)!).Where(condition)];
}
