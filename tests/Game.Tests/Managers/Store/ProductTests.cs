using ConfigData;
using Quelto.Plimsa.Purchases;
using Structure;

namespace Game.Tests.Managers;

public sealed class ProductTests() : PanelWorld(2)
{
    /// <summary>Every row of every table with a product: what it promises at once.</summary>
    static Dictionary<string, List<MoneyData>> Promises()
    {
        Dictionary<string, List<MoneyData>> promises = [];
        foreach (Recharge.Data row in Recharge.Keys.Select(static id => Recharge.Get(id)!)) promises.Add(row.ProductId!, [new(row.MoneyID, row.MoneyNum + row.Bonus)]);
        foreach (VipCard.Data row in VipCard.Keys.Select(static id => VipCard.Get(id)!).Where(static card => card.ProductId != null))
            promises.Add(row.ProductId!, Pair(row.Money1List, row.Money1ListNum));
        foreach (ChapterPack.Data row in ShopManager.GetChapterPack().Where(static pack => pack.ProductId != null)) promises.Add(row.ProductId!, Pair(row.MoneyIds, row.MoneyNums));
        foreach (WeaponSupplyItem.Data row in WeaponSupplyItem.Keys.Select(static id => WeaponSupplyItem.Get(id)!).Where(static offer => offer.ProductId != null))
            promises.Add(row.ProductId!, CommonUtils.Int2ArrayToMoneyDataList(row.Rewards));
        foreach (ActivityGift.Data row in ActivityGift.Keys.Select(static id => ActivityGift.Get(id)!).Where(static gift => gift.ProductId != null))
        {
            Int2[][] pools = GiftPools.Of(row);
            ShopManager.Instance.SetActivityGiftCustomData(row.Id, [.. pools.Select(static _ => 0)]);
            promises.Add(row.ProductId!, CommonUtils.Int2ArrayToMoneyDataList([.. row.Rewards, .. pools.Select(static pool => pool[0])]));
        }
        foreach (CombatSupplyBoxReward.Data row in CombatSupplyBoxReward.Keys.Select(static id => CombatSupplyBoxReward.Get(id)!))
        {
            Int2[][] pools = GiftPools.Of(row);
            ActivityManager.Instance.SetCombatSupplyCustomData(row.Id, [.. pools.Select(static _ => 0)]);
            promises.Add(row.ProductId!, CommonUtils.Int2ArrayToMoneyDataList([.. row.Rewards, .. pools.Select(static pool => pool[0])]));
        }
        // The outfit comes in place of the first reward.
        promises.Add(Constants.DAVUVAZURI_GIFT_PRODUCTID, Constants.DAVUVAZURI_GIFT_REWARD[1..]);
        foreach (Gift3D.Data row in PurchaseManager.GetGift3DList()) promises.Add(row.ProductId!, []);
        List<EveryPeriodStore.Data> offers = ShopManager.GetEveryPeriodStores(EEveryPeriodType.All).FindAll(static offer => offer.BuyType == EBuyType.Pay);
        foreach (EveryPeriodStore.Data row in offers) promises.Add(row.ProductId!, Pair(row.Ids, row.Nums));
        EveryPeriodStore.Data bundle = offers.Find(static offer => offer.StoreType == EEveryPeriodType.StoreEveryDayAll)!;
        foreach (EveryPeriodStore.Data row in offers.Where(static offer => offer.StoreType == EEveryPeriodType.DailyOffer))
            promises[bundle.ProductId!].AddRange(Pair(row.Ids, row.Nums));
        return promises;
    }

    [Fact]
    public void Every_product_pays_out_what_its_row_promises_and_each_payment_once()
    {
        MoneyManager money = MoneyManager.Instance;
        foreach ((string product, List<MoneyData> promised) in Promises())
        {
            money.moneys.Clear();
            ShopManager.Instance.OnPassDays(1, false, false);
            ProductReceivedInfo payment = new() { ProductId = product, TransactionID = product, ProductType = PurchaseProductType.Consumable };
            for (int i = 0; i < 2; i++) Assert.True(SDKManager.OnPurchaseComplete(payment), product);
            Game.Host.Run(0.1);
            Assert.Equal(Describe(promised), Describe([.. money.moneys.Select(static one => new MoneyData(one.Key, one.Value))]));
        }
        Assert.Equal(ShopManager.GetChapterPack().Sum(static pack => pack.StoneNums.Sum()), StoneManager.Instance.stoneDatas.Values.Sum(static stone => stone.count));
        Assert.Empty(Game.Errors);
    }

    /// <summary>His devices were apart, and he has bought the same on both.</summary>
    [Fact]
    public void What_was_paid_twice_comes_twice()
    {
        MoneyManager money = MoneyManager.Instance;
        string[] passes = [.. Pass.Keys.Select(static id => Pass.Get(id)!.ProductId).OfType<string>()];
        foreach (string product in Promises().Keys.Concat(passes).Where(static id => QueltoPlimsa.GetProduct(id)!.ProductType == PurchaseProductType.Consumable))
        {
            ShopManager.Instance.OnPassDays(1, false, false);
            for (int i = 1; i <= 2; i++)
            {
                money.moneys.Clear();
                Assert.True(SDKManager.OnPurchaseComplete(new() { ProductId = product, TransactionID = product + i }));
                Assert.True(money.moneys.Count > 0 || passes.Contains(product), $"{product}, payment {i}");
            }
        }
        foreach (bool isOpen in (bool[])[true, false])
        {
            LevelPassManager.RestartPowerFund();
            Assert.Equal(isOpen, PurchaseManager.Instance.CheckPassOpen(8));
        }
        Assert.Empty(Game.Errors);
    }

    /// <summary>Random pieces may become those of any weapon.</summary>
    static string Describe(List<MoneyData> moneys)
    {
        List<int> pieces = MoneyManager.GetWeaponPiecePool();
        SortedDictionary<int, int> sums = [];
        foreach (MoneyData one in moneys.Where(static one => one.num > 0))
        {
            int id = pieces.Contains(one.id) ? (int)MoneyType.RandomWeaponPiece : one.id;
            sums[id] = sums.GetValueOrDefault(id) + one.num;
        }
        return string.Join(", ", sums);
    }

    static List<MoneyData> Pair(int[] ids, int[] nums) => [.. ids.Zip(nums, static (id, num) => new MoneyData(id, num))];
}
