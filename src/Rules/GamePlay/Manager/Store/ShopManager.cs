/*
 * Holds the saved counts of the store and ties it to the rest of the game. Init must run before
 * anything is bought, since it fetches the managers that grant goods; it also hooks up the red
 * dots and the handlers for real-money purchases. OnPassDays then starts new periods by clearing
 * counts or setting them back. The small helpers at the end change dictionaries only, so their
 * callers have to save.
 */
namespace GamePlay.Manager;

/// <summary>What the player has bought in the store, and what buying does there. The counts are by row; a row that is missing counts 0.</summary>
public sealed partial class ShopManager : SingletonMgr<ShopManager, SaveStoreData>, IBaseMgr
{
    /// <summary>
    /// The dots that can change with a purchase of a recurring offer; RefreshDots asks for each of
    /// them again.
    /// </summary>
    static readonly EFunction[] FreeThings = [EFunction.StoreEveryDay, EFunction.StoreEveryWeek, EFunction.StoreEveryMonth, EFunction.StoreDailyOffer, EFunction.StoreResource];

    MoneyManager moneyManager = null!;
    StoneManager stoneManager = null!;
    TaskManager taskManager = null!;

    /// <summary>
    /// This and the properties below ask GetData anew each time instead of keeping a dictionary, so
    /// they show whatever record is current.
    /// </summary>
    public Dictionary<int, int> ExchangeBuyData => GetData().exchangeBuyData;
    public Dictionary<int, int> MaterialBuyData => GetData().materialBuyData;
    public Dictionary<int, int> GoldBuyData => GetData().goldBuyData;
    public Dictionary<int, int> EveryDayStoreBuyCount => GetData().everyDayStoreBuyCount;
    public Dictionary<int, int> EveryWeekStoreBuyCount => GetData().everyWeekStoreBuyCount;
    public Dictionary<int, int> EveryMonthStoreBuyCount => GetData().everyMonthStoreBuyCount;
    public Dictionary<int, int> StoreEveryDayLimitBuyCount => GetData().storeEveryDayLimitBuyCount;
    public Dictionary<int, int> StoreEveryDayAllBuyCount => GetData().storeEveryDayAllBuyCount;
    public Dictionary<int, int> EverydayStoreBuyTime => GetData().everydayStoreBuyTime;
    public Dictionary<int, bool> EveryWeekStoreBuyState => GetData().everyWeekStoreBuyState;
    public Dictionary<int, bool> EveryMonthStoreBuyState => GetData().everyMonthStoreBuyState;
    public Dictionary<int, int> CouponBuyCount => GetData().couponBuyCount;
    public Dictionary<int, int> StoreStoneVideoCount => GetData().storeStoneVideoCountDic;
    public Dictionary<int, int> StoreStoneGetCountDic => GetData().storeStoneGetCountDic;

    public void Init()
    {
        (moneyManager, stoneManager, taskManager) = (MoneyManager.Instance, StoneManager.Instance, TaskManager.Instance);
        // Taken off first, so that a second Init doesn't leave the handler registered twice.
        MessageCenter.UnRegister(MessageConst.NewFunctionUnlock, OnNewFunctionUnlock);
        MessageCenter.Register(MessageConst.NewFunctionUnlock, OnNewFunctionUnlock);
        RedDotMgr dots = RedDotMgr.Instance;
        dots.SetCheckFunc(EFunction.StoreEveryDay, HasEveryDayRed);
        dots.SetCheckFunc(EFunction.StoreEveryWeek, HasEveryWeekRed);
        dots.SetCheckFunc(EFunction.StoreEveryMonth, HasEveryMonthRed);
        dots.SetCheckFunc(EFunction.StoreDailyOffer, () => CheckEveryPeriodTypeRed(EEveryPeriodType.DailyOffer));
        dots.SetCheckFunc(EFunction.StoreResource, HasResourceRed);
        dots.SetCheckFunc(EFunction.StoreChapterPack, HasChapterPackRed);
        // Either message concerns both dots, the one for chapter packs and the one for resources.
        foreach (int message in (int[])[MessageConst.ChapterPackChanged, MessageConst.ChapterChange])
        {
            dots.SetMessage(EFunction.StoreChapterPack, message);
            dots.SetMessage(EFunction.StoreResource, message);
        }
        SDKManager.AddPurchaseDelegate(OnCheckChapterPack);
        SDKManager.AddPurchaseDelegate(OnCheckEveryPeriodStore);
    }

    /// <summary>
    /// The number of days makes no difference: after one day or ten, the daily counts are set back
    /// once. Week and month are judged separately, as a month can end in the middle of a week.
    /// </summary>
    public void OnPassDays(int passDays, bool sameWeek, bool sameMonth)
    {
        ResetEveryPeriodStore(EEveryPeriodType.DailyOffer);
        ResetEveryPeriodStore(EEveryPeriodType.StoreEveryDayAll);
        ResetEveryPeriodStore(EEveryPeriodType.EveryDay);
        ResetEverydayActivityGiftData();
        // The keys are copied first, so that SetBack doesn't write to the dictionary it is walking
        // through.
        SetBack(EverydayStoreBuyTime, [.. EverydayStoreBuyTime.Keys]);
        if (!sameWeek)
        {
            ResetEveryPeriodStore(EEveryPeriodType.EveryWeek);
            SetBack(EveryWeekStoreBuyState, [.. EveryWeekStoreBuyState.Keys]);
            // Only weekly coupons start again; those with another LimitType keep their counts
            // here.
            SetBack(CouponBuyCount, GetCouponStores().Where(static coupon => coupon.LimitType == WeeklyCoupon).Select(static coupon => coupon.Id));
            MessageCenter.Announce(MessageConst.StoreCouponChanged);
        }
        if (!sameMonth)
        {
            ResetEveryPeriodStore(EEveryPeriodType.EveryMonth);
            SetBack(EveryMonthStoreBuyState, [.. EveryMonthStoreBuyState.Keys]);
        }
        StoreStoneVideoCount.Clear();
        // This and the next call also save, which stores the changes above that were made by
        // SetBack or a plain Clear. They should stay behind them.
        ClearMaterialBuyData();
        ClearGoldBuyData();
    }

    public void Destroy() => MessageCenter.UnRegister(MessageConst.NewFunctionUnlock, OnNewFunctionUnlock);

    static void RefreshDots()
    {
        foreach (EFunction dot in FreeThings) RedDotMgr.Instance.Refresh(dot);
    }

    /// <summary>
    /// Gives 0 for counts and false for states. Ids without an entry are passed over: with 5 bought
    /// three times, ids 5 and 6 leave only 5, at 0.
    /// </summary>
    static void SetBack<T>(Dictionary<int, T> counts, IEnumerable<int> ids) where T : struct
    {
        foreach (int id in ids)
            if (counts.ContainsKey(id)) counts[id] = default;
    }

    /// <summary>
    /// A missing row starts from 0, so a first purchase of 2 stores 2, and one more makes 3. Limits
    /// are the caller's business.
    /// </summary>
    static void CountUp(Dictionary<int, int> counts, int id, int count = 1) => counts[id] = counts.GetValueOrDefault(id) + count;
}
