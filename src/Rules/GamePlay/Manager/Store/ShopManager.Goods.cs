using ConfigData;

namespace GamePlay.Manager;

// Shelves with fixed prices: materials, gold and what coupons buy. Who can't pay, or has had his share, gets nothing and pays nothing.
public sealed partial class ShopManager
{
    const int WeeklyCoupon = 2;

    public int GetMaterialBuyCount(int id) => MaterialBuyData.GetValueOrDefault(id);

    /// <summary>False when the player can't pay, or wants more than he may have today. Calls back when he has seen the goods.</summary>
    public bool BuyMaterialItem(int id, int count, Action? whenSeen = null)
    {
        MaterialStore.Data row = MaterialStore.Get(id)!;
        int price = count * row.CostNum;
        if (GetMaterialBuyCount(id) + count > row.Limit || !moneyManager.CheckMoney(row.CostId, price)) return false;
        CountUp(MaterialBuyData, id, count);
        Save();
        moneyManager.CostMoney(row.CostId, price, ItemTransactionPlacement.material_store);
        moneyManager.Grant(MoneyManager.ExchangeRewards(row.MaterialId, count * row.MaterialNum), ItemTransactionPlacement.material_store, whenSeen);
        return true;
    }

    public void ClearMaterialBuyData() => Clear(MaterialBuyData);

    public int GetGoldBuyCount(int id) => GoldBuyData.GetValueOrDefault(id);

    /// <summary>Without a limit a row can be bought again and again.</summary>
    public void BuyGoldItem(int id)
    {
        GoldStore.Data row = GoldStore.Get(id)!;
        if (row.Limit < 0 || row.Limit > 0 && GetGoldBuyCount(id) >= row.Limit) return;
        if (row.Type == EBuyType.Money)
        {
            if (!moneyManager.CheckMoney(row.CostId, row.CostNum)) return;
            moneyManager.CostMoney(row.CostId, row.CostNum, ItemTransactionPlacement.gold_store);
        }
        CountUp(GoldBuyData, id);
        Save();
        moneyManager.Grant(new() { moneyList = [new(MoneyType.Gold, row.GoldNum)] }, ItemTransactionPlacement.gold_store);
        RedDotMgr.Instance.Refresh(EFunction.StoreResource);
    }

    public void ClearGoldBuyData() => Clear(GoldBuyData);

    public static List<CouponStore.Data> GetCouponStores() => [.. CouponStore.Keys.Select(static id => CouponStore.Get(id)!)];

    public int GetCouponBuyCount(int id) => CouponBuyCount.GetValueOrDefault(id);

    /// <summary>Whether there are any left, the caller has asked before.</summary>
    public void BuyCoupon(int id)
    {
        CouponStore.Data row = CouponStore.Get(id)!;
        if (!moneyManager.CheckMoney(row.CostId, row.CostNum)) return;
        CountUp(CouponBuyCount, id);
        Save();
        moneyManager.CostMoney(row.CostId, row.CostNum, ItemTransactionPlacement.store_coupon);
        moneyManager.Grant(MoneyManager.ExchangeRewards(row.MoneyIds, row.MoneyNums, row.StoneIds, row.StoneNums), ItemTransactionPlacement.store_coupon, areStonesDrawn: false);
        MessageCenter.Announce(MessageConst.StoreCouponChanged);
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
