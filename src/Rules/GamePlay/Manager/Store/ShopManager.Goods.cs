using ConfigData;

namespace GamePlay.Manager;

// Shelves with fixed prices: materials, gold and what coupons buy. Who can't pay, or has had his share, gets nothing and pays nothing.
public sealed partial class ShopManager
{
    public const int WeeklyCoupon = 2;

    public int GetMaterialBuyCount(int id) => MaterialBuyData.GetValueOrDefault(id);

    /// <summary>False when the player can't pay. Calls back when he has the goods, and when he has seen them.</summary>
    public bool BuyMaterialItem(int id, int count, Action? whenBought = null, Action? whenSeen = null)
    {
        MaterialStore.Data row = MaterialStore.Get(id)!;
        return MoneyManager.Pay(() => GetMaterialBuyCount(id) + count > row.Limit ? null : new(row.CostId, count * row.CostNum),
            MoneyManager.GetGoodsName(row.MaterialId, count * row.MaterialNum), ItemTransactionPlacement.material_store, () =>
            {
                CountUp(MaterialBuyData, id, count);
                Save();
                moneyManager.Grant(MoneyManager.ExchangeRewards(row.MaterialId, count * row.MaterialNum), ItemTransactionPlacement.material_store, whenSeen);
                whenBought?.Invoke();
            });
    }

    public void ClearMaterialBuyData() => Clear(MaterialBuyData);

    public int GetGoldBuyCount(int id) => GoldBuyData.GetValueOrDefault(id);

    /// <summary>Without a limit a row can be bought again and again. False when the player can't pay.</summary>
    public bool BuyGoldItem(int id)
    {
        GoldStore.Data row = GoldStore.Get(id)!;
        if (row.Type == EBuyType.Money)
            return MoneyManager.Pay(() => IsLeft() ? new(row.CostId, row.CostNum) : null,
                MoneyManager.GetGoodsName((int)MoneyType.Gold, row.GoldNum), ItemTransactionPlacement.gold_store, Give);
        if (IsLeft()) Give();
        return true;

        bool IsLeft() => row.Limit == 0 || GetGoldBuyCount(id) < row.Limit;

        void Give()
        {
            CountUp(GoldBuyData, id);
            Save();
            moneyManager.Grant(new() { moneyList = [new(MoneyType.Gold, row.GoldNum)] }, ItemTransactionPlacement.gold_store);
            RedDotMgr.Instance.Refresh(EFunction.StoreResource);
        }
    }

    public void ClearGoldBuyData() => Clear(GoldBuyData);

    public static List<CouponStore.Data> GetCouponStores() => [.. CouponStore.Keys.Select(static id => CouponStore.Get(id)!)];

    public int GetCouponBuyCount(int id) => CouponBuyCount.GetValueOrDefault(id);

    /// <summary>The first stone of the row or, without one, its first money.</summary>
    public static string GetCouponName(CouponStore.Data row)
    {
        if (row.StoneIds is [var stone, ..] && StoneManager.GetStoneConfig(stone) is { } config) return StoneManager.GetStoneName(config);
        if (row.MoneyIds is [var money, ..]) return MoneyManager.GetMoneyName(money);
        DLog.LogError($"CouponStore 找不到宝石或货币[{row.Id}]");
        return "";
    }

    /// <summary>False when the player can't pay.</summary>
    public bool BuyCoupon(int id)
    {
        CouponStore.Data row = CouponStore.Get(id)!;
        return MoneyManager.Pay(() => GetCouponBuyCount(id) < row.Limit ? new(row.CostId, row.CostNum) : null,
            GetCouponName(row), ItemTransactionPlacement.store_coupon, () =>
        {
            CountUp(CouponBuyCount, id);
            Save();
            moneyManager.Grant(MoneyManager.ExchangeRewards(row.MoneyIds, row.MoneyNums, row.StoneIds, row.StoneNums),
                ItemTransactionPlacement.store_coupon, areStonesDrawn: false);
            MessageCenter.Announce(MessageConst.StoreCouponChanged);
        });
    }

    public void ClearCoupon()
    {
        Clear(CouponBuyCount);
        MessageCenter.Announce(MessageConst.StoreCouponChanged);
    }

    void Clear(Dictionary<int, int> counts)
    {
        counts.Clear();
        Save();
    }
}
