using ConfigData;
using GamePlay.Panel;

namespace Game.Tests.Managers;

/// <summary>What the store counts, sells and takes back with time.</summary>
public sealed class ShopTests : IDisposable
{
    const int Gem = 6, Gold = 2, Coupon = 35, Ticket = 31;

    readonly Session session = new();
    readonly ShopManager shop = ShopManager.Instance;
    readonly MoneyManager money = MoneyManager.Instance;

    /// <summary>Nobody is there to ask.</summary>
    public ShopTests() => AccountManager.Instance.NoToggleCostGemNotice = true;

    public void Dispose() => session.Dispose();

    /// <summary>Nobody can claim what a card gave each day once it is over.</summary>
    [Fact]
    public void A_card_that_is_over_lights_no_dot()
    {
        AccountManager.Instance.PlayerLv = FunctionUnlock.Get(EFunction.VipCard)!.ParamArgs1[0];
        PurchaseManager.Instance.OpenCard(EPrivilegeCardType.Month);
        Assert.Equal((true, false), (IsRedAfter(1), IsRedAfter(VipCard.Get(EPrivilegeCardType.Month)!.Limit)));

        bool IsRedAfter(int days)
        {
            session.Restart(TimeSpan.FromDays(days));
            PurchaseManager.Instance.Init();
            PurchaseManager.Instance.GetPrivilegeCardEveryDayReward(EPrivilegeCardType.EveryDay);
            return RedDotMgr.Instance.IsRed(EFunction.VipCard);
        }
    }

    /// <summary>Twenty of its thirty days have passed.</summary>
    [Fact]
    public void A_card_that_is_renewed_lasts_its_days_from_then_on()
    {
        for (int i = 0; i < 2; i++)
        {
            PurchaseManager.Instance.OpenCard(EPrivilegeCardType.Month);
            session.Restart(TimeSpan.FromDays(20));
        }
        Assert.True(PurchaseManager.Instance.CheckCardOpen(EPrivilegeCardType.Month));
    }

    [Fact]
    public void A_gift_for_three_days_has_something_on_each_of_them()
    {
        int gift = PurchaseManager.GetGift3DList()[0].Id;
        PurchaseManager.Instance.BuyGift(gift);
        List<int> claimed = [];
        for (int day = 0; day < 4; day++, session.Restart(TimeSpan.FromDays(1)))
        {
            while (PurchaseManager.Instance.CheckGiftGet(gift)) PurchaseManager.Instance.AddGiftReward(gift);
            claimed.Add(PurchaseManager.Instance.GetGiftReward(gift));
        }
        Assert.Equal([1, 2, 3, 3], claimed);
    }

    [Fact]
    public void Each_day_brings_the_reward_of_a_card_and_the_free_gift_of_an_event_again()
    {
        int gift = ActivityGift.Keys.First(static id => ActivityGift.Get(id) is { BuyType: EBuyType.Free, LimitType: 1 });
        PurchaseManager.Instance.OpenCard(EPrivilegeCardType.Month);
        for (int day = 0; day < 3; day++, session.Restart(TimeSpan.FromDays(1)))
        {
            Assert.Equal((true, 0), Left());
            PurchaseManager.Instance.GetPrivilegeCardEveryDayReward(EPrivilegeCardType.Month);
            ShopManager.Instance.BuyActivityGift(gift);
            Assert.Equal((false, 1), Left());
        }

        (bool, int) Left() => (PurchaseManager.Instance.CheckPrivilegeCardEveryDayReward(EPrivilegeCardType.Month), ShopManager.Instance.GetActivityGiftBuyCount(gift));
    }

    /// <summary>Purchases are restored on each new device.</summary>
    [Fact]
    public void What_is_sold_once_comes_once()
    {
        Own((Gold, 0));
        for (int i = 0; i < 2; i++) shop.BuyChapterPack(ChapterPack.Get(1)!, false);
        Assert.Equal(ChapterPack.Get(1)!.MoneyNums[0], money.GetMoneyNum(Gold));

        CombatSupplyBoxReward.Data crate = CombatSupplyBoxReward.Get(CombatSupplyBoxReward.Keys.First())!;
        Assert.False(ActivityManager.Instance.OnCombatSupplyBox(crate.ProductId!, false));
        Assert.Equal(1, ActivityManager.Instance.GetCombatSupplyBoxBuyCount(crate.Id));
    }

    [Theory]
    [InlineData(1, 0, 5, 300, 0)] // free, once
    [InlineData(2, 149, 5, 800, 100)] // as long as the gems last
    [InlineData(2, 49, 1, 0, 0)] // one short
    public void Gold_costs_its_price_and_comes_as_often_as_it_may(int row, int gems, int tries, int gold, int spent)
    {
        Own((Gem, gems), (Gold, 0));
        GoldStore.Data sold = GoldStore.Get(2)!; // the shelf has none for gems today
        (sold.Type, sold.CostId, sold.CostNum, sold.Limit) = (EBuyType.Money, (int)MoneyType.Gem, 50, 0);
        for (int i = 0; i < tries; i++) shop.BuyGoldItem(row);
        Assert.Equal((gold, gems - spent), (money.GetMoneyNum(Gold), money.GetMoneyNum(Gem)));
    }

    [Theory]
    [InlineData(30, 2, 10)] // exact
    [InlineData(29, 2, 0)] // one short
    [InlineData(1000, 11, 0)] // more than a day's share
    public void Materials_are_bought_whole_or_not_at_all(int gems, int count, int pieces)
    {
        Own((Gem, gems));
        shop.BuyMaterialItem(1, count);
        Assert.Equal(pieces, MoneyManager.GetWeaponPiecePool().Sum(money.GetMoneyNum));
        Assert.Equal(pieces == 0 ? gems : gems - 15 * count, money.GetMoneyNum(Gem));
        Assert.Equal(pieces == 0 ? 0 : count, shop.GetMaterialBuyCount(1));
    }

    [Fact]
    public void An_offer_gives_its_goods_as_often_as_it_was_bought()
    {
        Own((Gem, 0), (Ticket, 0));
        EveryPeriodStore.Get((201, EEveryPeriodType.EveryWeek))!.Ids = [Ticket, 2003];
        EveryPeriodStore.Get((201, EEveryPeriodType.EveryWeek))!.Nums = [1, 1];
        shop.BuyEveryPeriodStore(EEveryPeriodType.EveryWeek, 201, 3);
        Assert.Equal((3, 3), (money.GetMoneyNum(Ticket), StoneManager.Instance.stoneDatas.Values.Sum(static stone => stone.count)));
        Assert.Equal(3, shop.GetEveryPeriodBuyCount(EEveryPeriodType.EveryWeek, 201));
    }

    [Fact]
    public void The_bundle_gives_what_is_left_of_the_days_offers()
    {
        EveryPeriodStore.Get((402, EEveryPeriodType.DailyOffer))!.Limit = 3;
        shop.BuyEveryPeriodStore(EEveryPeriodType.DailyOffer, 402, 1);
        Own((Gem, 0), (Coupon, 0));
        shop.BuyEveryPeriodStore(EEveryPeriodType.StoreEveryDayAll, 501, 1);
        Assert.Equal((180, 2, 60), (money.GetMoneyNum(Gem), money.GetMoneyNum(Coupon), MoneyManager.GetWeaponPiecePool().Sum(money.GetMoneyNum)));
        Assert.Equal((1, 0), (shop.GetEveryPeriodBuyCount(EEveryPeriodType.DailyOffer, 402), shop.GetEveryPeriodBuyCount(EEveryPeriodType.DailyOffer, 403)));
    }

    [Theory]
    [InlineData(true, true, "week month coupon"), InlineData(false, true, "month"), InlineData(true, false, "week coupon"), InlineData(false, false, "")]
    public void Each_count_lasts_as_long_as_its_period(bool sameWeek, bool sameMonth, string kept)
    {
        shop.BuyEveryPeriodStore(EEveryPeriodType.EveryDay, 101, 1);
        shop.BuyEveryPeriodStore(EEveryPeriodType.DailyOffer, 401, 1);
        shop.BuyEveryPeriodStore(EEveryPeriodType.StoreEveryDayAll, 501, 1);
        shop.BuyEveryPeriodStore(EEveryPeriodType.EveryWeek, 201, 1);
        shop.BuyEveryPeriodStore(EEveryPeriodType.EveryMonth, 301, 1);
        Own((Coupon, 100), (Gem, 100));
        shop.BuyCoupon(1);
        shop.BuyCoupon(3);
        shop.BuyGoldItem(1);
        shop.BuyMaterialItem(1, 1);
        shop.AddStoreStoneVideoCount(1);
        shop.AddStoneGetCount(1);

        shop.OnPassDays(1, sameWeek, sameMonth);

        List<string> left = [];
        if (shop.GetEveryPeriodBuyCount(EEveryPeriodType.EveryWeek, 201) > 0) left.Add("week");
        if (shop.GetEveryPeriodBuyCount(EEveryPeriodType.EveryMonth, 301) > 0) left.Add("month");
        if (shop.GetCouponBuyCount(1) > 0) left.Add("coupon");
        Assert.Equal(kept, string.Join(' ', left));
        Assert.Equal(0, shop.GetEveryPeriodAllBuyCount(EEveryPeriodType.EveryDay) + shop.GetEveryPeriodAllBuyCount(EEveryPeriodType.DailyOffer)
            + shop.GetEveryPeriodAllBuyCount(EEveryPeriodType.StoreEveryDayAll) + shop.GetGoldBuyCount(1) + shop.GetMaterialBuyCount(1) + shop.GetStoreStoneVideoCount(1));
        Assert.Equal((1, 1), (shop.GetCouponBuyCount(3), shop.GetStoreStoneGetCount(1)));
    }

    /// <summary>Odds that lie are the one thing that players don't forgive.</summary>
    [Theory]
    [InlineData(1, false), InlineData(1, true), InlineData(2, false), InlineData(2, true)]
    public void Boxes_keep_to_the_odds_that_they_show(int box, bool must)
    {
        const int Draws = 10_000;
        Dice.Play.Seed(box);
        Dictionary<EQuality, int> drawn = [];
        for (int i = 0; i < Draws; i++)
        {
            EQuality quality = StoneManager.GetStoneConfig(UIStoreStoneBox.GetStoneStoreReward(StoneStore.Get(box)!, must))!.Quality;
            drawn[quality] = drawn.GetValueOrDefault(quality) + 1;
        }
        foreach (GachaInfoData.Data line in ShopManager.GetGachaInfoData(box).Where(line => line.NameArgs != null == must))
            Assert.Equal(float.Parse(line.Ratio!.TrimEnd('%'), System.Globalization.CultureInfo.InvariantCulture), 100f * drawn.GetValueOrDefault(line.Quality) / Draws, 1.0f);
    }

    [Fact]
    public void The_pack_of_a_passed_chapter_is_offered_once()
    {
        ChapterManager.Instance.ChangeChapter(2);
        Assert.Empty(shop.GetChapterPackNewUnlock());
        ChapterManager.Instance.AddChapter();
        shop.EnqueueChapterPackNewUnlock(2);
        Assert.Equal([3], shop.GetChapterPackNewUnlock().Select(static pack => pack.Id));
        shop.MarkChapterPackShown(3);
        shop.EnqueueChapterPackNewUnlock(2);
        Assert.Empty(shop.GetChapterPackNewUnlock());
    }

    [Theory]
    [InlineData("", 1), InlineData("1", 3), InlineData("3", 2), InlineData("3 1 2", null)]
    public void After_a_defeat_the_next_pack_is_offered(string bought, int? expected)
    {
        ChapterManager.Instance.ChangeChapter(3);
        foreach (string id in bought.Split(' ', StringSplitOptions.RemoveEmptyEntries)) shop.BuyChapterPack(ChapterPack.Get(int.Parse(id))!, false);
        Assert.Equal(expected, shop.GetChapterPackFailRecommend()?.Id);
    }

    /// <summary>Pools of one and two things: the gift can be had when one of each is chosen, and is paid in any case.</summary>
    [Theory]
    [InlineData("", false, 2), InlineData("0", false, 2), InlineData("0 1", true, 5), InlineData("0 2", false, 2), InlineData("0 -1", false, 2), InlineData("0 1 0", false, 5)]
    public void Where_a_choice_has_gone_the_first_thing_comes(string choices, bool isComplete, int second)
    {
        Int2[][] pools = GiftPools.Of(new ActivityGift.Data { SelectPool1 = [new() { x = Gem, y = 1 }], SelectPool2 = [new() { x = Coupon, y = 2 }, new() { x = Gem, y = 5 }] });
        List<int> chosen = [.. choices.Split(' ', StringSplitOptions.RemoveEmptyEntries).Select(int.Parse)];
        Assert.Equal(isComplete, GiftPools.IsComplete(pools, chosen));
        Assert.Equal([1, second], GiftPools.Choose(pools, chosen).Select(static one => one.y));
    }

    void Own(params (int Id, int Num)[] amounts)
    {
        foreach ((int id, int num) in amounts) money.moneys[id] = num;
    }
}
