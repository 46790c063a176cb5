/*
 * Sells the recurring offers: each store type has its own dictionary of counts, found by CountsOf,
 * and its own rows in one table keyed by id and type. A purchase goes through BuyEveryPeriodStore,
 * which counts, saves, gives the goods, announces the change, refreshes the red dots and finally
 * shows the goods. Real-money purchases come in through OnCheckEveryPeriodStore and take the same
 * way. Resets empty a whole dictionary at once.
 */
using ConfigData;

namespace GamePlay.Manager;

// Offers that come back every day, week or month. Who sells one takes its price first.
public sealed partial class ShopManager
{
    /// <summary>In the order of the table; "All" gives every row.</summary>
    public static List<EveryPeriodStore.Data> GetEveryPeriodStores(EEveryPeriodType storeType) =>
    [
        .. EveryPeriodStore.Keys.Select(static key => EveryPeriodStore.Get(key)!)
            .Where(row => storeType == EEveryPeriodType.All || row.StoreType == storeType),
    ];

    public int GetEveryPeriodBuyCount(EEveryPeriodType storeType, int id) => CountsOf(storeType, nameof(GetEveryPeriodBuyCount)).GetValueOrDefault(id);

    /// <summary>
    /// Adds up units, not rows: counts of 2 and 1 make 3. For DailyOffer the sum includes what
    /// GiveDailyOffers noted under a bundle's id.
    /// </summary>
    public int GetEveryPeriodAllBuyCount(EEveryPeriodType storeType) => CountsOf(storeType, nameof(GetEveryPeriodAllBuyCount)).Values.Sum();

    public void ResetEveryPeriodStore(EEveryPeriodType storeType)
    {
        Clear(CountsOf(storeType, nameof(ResetEveryPeriodStore)));
        MessageCenter.Announce(MessageConst.EveryPeriodStoreChanged, storeType);
    }

    /// <summary>
    /// Doesn't compare with the row's limit, which lets a paid purchase through in any case. The
    /// pair of id and type must exist in the table.
    /// </summary>
    public void BuyEveryPeriodStore(EEveryPeriodType storeType, int id, int count)
    {
        Dictionary<int, int> counts = CountsOf(storeType, nameof(BuyEveryPeriodStore));
        CountUp(counts, id, count);
        Save();
        CommonRewardData goods = GiveGoods(EveryPeriodStore.Get((id, storeType))!, count);
        // The bundle has goods of its own, and brings the day's paid offers along; they are merged
        // so that the player is told of everything in one go.
        if (storeType == EEveryPeriodType.StoreEveryDayAll)
            foreach (CommonRewardData more in GiveDailyOffers(id)) goods.Merge(more);
        MessageCenter.Announce(MessageConst.EveryPeriodStoreChanged, storeType);
        RefreshDots();
        MoneyManager.Tell(goods);
    }

    /// <summary>
    /// EveryDay and StoreEveryDayAll both fall to the last case. Offers given through a bundle are
    /// booked by their own type, thus as store_every_day.
    /// </summary>
    public static ItemTransactionPlacement GetItemTransactionPlacement(EEveryPeriodType storeType) => storeType switch
    {
        EEveryPeriodType.EveryWeek => ItemTransactionPlacement.every_week_store,
        EEveryPeriodType.EveryMonth => ItemTransactionPlacement.every_month_store,
        EEveryPeriodType.DailyOffer => ItemTransactionPlacement.store_every_day,
        _ => ItemTransactionPlacement.everyday_store,
    };

    /// <summary>Something free waits there.</summary>
    public bool CheckEveryPeriodTypeRed(EEveryPeriodType storeType)
    {
        // Types without a feature of their own, such as DailyOffer, get None and count as open;
        // the others must be unlocked before their dot can show.
        EFunction feature = storeType switch
        {
            EEveryPeriodType.EveryDay => EFunction.StoreEveryDay,
            EEveryPeriodType.EveryWeek => EFunction.StoreEveryWeek,
            EEveryPeriodType.EveryMonth => EFunction.StoreEveryMonth,
            _ => EFunction.None,
        };
        bool isOpen = feature == EFunction.None || FunctionUnlockMgr.Instance.IsUnlock(feature);
        return isOpen && GetEveryPeriodStores(storeType).Exists(row => row.BuyType == EBuyType.Free && GetEveryPeriodBuyCount(storeType, row.Id) < row.Limit);
    }

    public bool HasEveryDayRed() => CheckEveryPeriodTypeRed(EEveryPeriodType.EveryDay);
    public bool HasEveryWeekRed() => CheckEveryPeriodTypeRed(EEveryPeriodType.EveryWeek);
    public bool HasEveryMonthRed() => CheckEveryPeriodTypeRed(EEveryPeriodType.EveryMonth);

    /// <summary>An offer was paid with real money: it is given, even beyond its limit.</summary>
    bool OnCheckEveryPeriodStore(string productId, bool isRestore)
    {
        // True means that no paid row has this product and nothing was given; false means that the
        // goods were given. The type comes from the row found, so a bundle's product also brings
        // the daily offers.
        if (GetEveryPeriodStores(EEveryPeriodType.All).Find(row => row.BuyType == EBuyType.Pay && row.ProductId == productId) is not { } offer) return true;
        BuyEveryPeriodStore(offer.StoreType, offer.Id, 1);
        return false;
    }

    /// <summary>Gives whoever buys the bundle of the day's offers each of them as often as he still could. They count under the bundle's id.</summary>
    List<CommonRewardData> GiveDailyOffers(int bundle)
    {
        List<CommonRewardData> given = [];
        foreach (EveryPeriodStore.Data offer in GetEveryPeriodStores(EEveryPeriodType.DailyOffer))
        {
            // With a limit of 3 and 1 bought, 2 are left. A real-money purchase may have gone
            // beyond the limit, so this can be negative, and such an offer is skipped like a
            // used-up one.
            int left = offer.Limit - GetEveryPeriodBuyCount(EEveryPeriodType.DailyOffer, offer.Id);
            if (offer.BuyType != EBuyType.Pay || left <= 0) continue;
            // Offers with 2 and 1 left add 3 to the bundle's entry, while their own entries stay
            // as they were.
            CountUp(StoreEveryDayLimitBuyCount, bundle, left);
            given.Add(GiveGoods(offer, left));
        }
        Save();
        return given;
    }

    /// <summary>Gives the goods of a row several times; returns those of one time.</summary>
    CommonRewardData GiveGoods(EveryPeriodStore.Data row, int count)
    {
        CommonRewardData goods = MoneyManager.ExchangeRewards(row.Ids, row.Nums);
        // Money is added in one sum for all the times, whereas stones are added anew for each
        // time. The list itself isn't multiplied, which is why the result describes a single time.
        foreach (MoneyData money in goods.moneyList)
            moneyManager.AddMoney(money.id, MoneyManager.Product(money.num, count), GetItemTransactionPlacement(row.StoreType));
        stoneManager.StoneExchange(goods.stoneList);
        for (int i = 0; i < count; i++) stoneManager.AddStone(goods.stoneList);
        return goods;
    }

    /// <summary>
    /// Hands out the saved dictionary itself, so what callers write there changes the player's
    /// data. The asker's name serves only the log.
    /// </summary>
    Dictionary<int, int> CountsOf(EEveryPeriodType storeType, string asker)
    {
        switch (storeType)
        {
            case EEveryPeriodType.EveryDay: return EveryDayStoreBuyCount;
            case EEveryPeriodType.EveryWeek: return EveryWeekStoreBuyCount;
            case EEveryPeriodType.EveryMonth: return EveryMonthStoreBuyCount;
            case EEveryPeriodType.DailyOffer: return StoreEveryDayLimitBuyCount;
            case EEveryPeriodType.StoreEveryDayAll: return StoreEveryDayAllBuyCount;
            default:
                DLog.LogError($"{asker} 未知的类型[{storeType}]");
                // A new dictionary that nobody keeps: for an unknown type reads give 0, and what
                // is written is lost.
                return [];
        }
    }
}
