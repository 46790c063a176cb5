using ConfigData;
using Engine.Templates;
using Engine.UI;
using GamePlay.Panel;

namespace Game.Tests.Panel;

public sealed class ShelfTests() : PanelWorld(2)
{
    /// <summary>Buttons that take something for a price.</summary>
    static readonly string[] Offers = ["btnMainOne", "btnMainTen", "btnMainVideo", "btnBuy", "btnFree", "btnAD", "goCost", "goAd", "btnClick", "btn_buy"];

    /// <summary>The shop is for those who don't pay, too.</summary>
    [Fact]
    public void Half_of_what_a_beginner_sees_costs_no_money_and_something_is_free_every_day()
    {
        AccountManager.Instance.PlayerLv = FunctionUnlock.Get(EFunction.Store)!.ParamArgs1[0];
        FunctionUnlockMgr.Instance.CheckAll(true);
        UISwitch tabs = Panels.OpenPanelSync<UIStore>()!.PanelObj!.FindBelow("goSwitch")!.Get<UISwitch>()!;
        List<string> prices = [];
        foreach (UISwitchItem tab in tabs.Owner.Children.Where(static tab => tab.IsOn).Select(static tab => tab.Get<UISwitchItem>()!).ToArray())
        {
            tabs.OnSelect(tab.id, false);
            Game.Host.Run(0.2);
            List<MButton> buttons = [];
            Part<UIStore>("content").GetAllBelow(buttons);
            prices.AddRange(buttons.Where(static button => button.Owner.IsActive && Offers.Contains(button.Name)).Select(PriceOf));
        }
        int paid = prices.Count(static price => price.Contains('$'));
        Assert.InRange(paid, 6, prices.Count / 2);
        Assert.Contains(Utils.GetLanguage("UILuckSpin4"), prices);
        Assert.True(ShopManager.Instance.HasEveryDayRed() && ShopManager.Instance.HasResourceRed());
        Assert.Empty(Game.Errors);
    }

    /// <summary>Who waits for the new day in front of a shelf needn't go away and come again.</summary>
    [Fact]
    public void What_is_free_each_day_is_back_at_midnight_while_the_shop_is_open()
    {
        AccountManager.Instance.PlayerLv = FunctionUnlock.Get(EFunction.Store)!.ParamArgs1[0];
        AccountManager.Instance.PlayerShowLvUp = false;
        FunctionUnlockMgr.Instance.CheckAll(true);
        ShopManager shop = ShopManager.Instance;
        foreach (int id in GoldStore.Keys.Where(static id => GoldStore.Get(id)!.Type == EBuyType.Free)) shop.BuyGoldItem(id);
        foreach (EveryPeriodStore.Data gift in ShopManager.GetEveryPeriodStores(EEveryPeriodType.EveryDay).Where(static gift => gift.BuyType == EBuyType.Free))
            shop.BuyEveryPeriodStore(EEveryPeriodType.EveryDay, gift.Id, gift.Limit);
        GoToMidnight();
        Panels.OpenPanelSync<UIStore>();
        Panels.OpenPanelSync<UIPack>();
        Game.Host.Run(1);
        Assert.Equal((false, false), (IsFree<UIStore>(), IsFree<UIPack>()));

        Game.Host.Run(5);
        Assert.Equal((true, true), (IsFree<UIStore>(), IsFree<UIPack>()));
        Assert.Empty(Game.Errors);
    }

    [Fact]
    public void What_coupons_buy_each_week_is_back_on_monday_while_its_shelf_is_open()
    {
        AccountManager.Instance.PlayerLv = FunctionUnlock.Get(EFunction.StoreDailyOffer)!.ParamArgs1[0];
        AccountManager.Instance.PlayerShowLvUp = false;
        FunctionUnlockMgr.Instance.CheckAll(true);
        foreach (CouponStore.Data coupon in ShopManager.GetCouponStores()) ShopManager.Instance.CouponBuyCount[coupon.Id] = coupon.Limit;
        Game.Host.SetClock(new(Utils.NextTime(Utils.GetTimeNow(), (int)DayOfWeek.Monday, 0, 0).AddSeconds(-4)));
        TimeUtils.ResetNetTime();
        Panels.OpenPanelSync<UIStore>(OpenStoreJumpType.Coupon);
        Game.Host.Run(1);
        Assert.Equal([true, true, true], AreSoldOut());

        Game.Host.Run(5);
        Assert.Equal([false, false, true], AreSoldOut());
        Assert.Empty(Game.Errors);

        static IEnumerable<bool> AreSoldOut() =>
            Part<UIStore>("coupon").FindBelow("itemGroup")!.Children.Where(static cell => cell.IsOn).Select(static cell => cell.FindBelow("btnSoldOut")!.IsOn);
    }

    /// <summary>It does so at some time after each start, and whenever a line is back.</summary>
    [Fact]
    public void Whoever_looks_at_an_offer_still_does_when_the_cloud_has_answered()
    {
        AccountManager.Instance.PlayerLv = FunctionUnlock.Get(EFunction.StoreEveryMonth)!.ParamArgs1[0];
        AccountManager.Instance.PlayerShowLvUp = false;
        FunctionUnlockMgr.Instance.CheckAll(true);
        Panels.OpenPanelSync<UIStore>();
        Part<UIStore>("goSwitch").Get<UISwitch>()!.OnSelect(3, false);
        Part<UIStore>("packSwitch").Get<UISwitch>()!.OnSelect((int)EEveryPeriodType.EveryMonth, false);
        Panels.OpenPanelSync<UIGift3D>(3);
        MessageCenter.Broadcast(MessageConst.CloudDataMerged, MessageCenter.NoArgs);
        Assert.Equal(((int)EEveryPeriodType.EveryMonth, 3), (Chosen<UIStore>("packSwitch"), Chosen<UIGift3D>("trans_swParent")));

        static int Chosen<T>(string tabs) where T : UIPanelBase
        {
            List<UISwitchItem> found = [];
            Part<T>(tabs).GetAllBelow(found);
            return found.Single(static tab => tab.select!.IsOn).id;
        }
    }

    [Fact]
    public void Offers_of_the_day_can_do_without_a_bundle()
    {
        AccountManager.Instance.PlayerLv = FunctionUnlock.Get(EFunction.StoreDailyOffer)!.ParamArgs1[0];
        FunctionUnlockMgr.Instance.CheckAll(true);
        ShopManager.GetEveryPeriodStores(EEveryPeriodType.StoreEveryDayAll).ForEach(static bundle => bundle.StoreType = EEveryPeriodType.All);
        Panels.OpenPanelSync<UIStore>(OpenStoreJumpType.Coupon);
        Game.Host.Run(1);
        Assert.False(Part<UIStore>("goButton").IsOn);
        Assert.Empty(Game.Errors);
    }

    /// <summary>They come one a day: whoever saves them up for weeks wants to see how far he is.</summary>
    [Fact]
    public void The_shelf_for_coupons_tells_how_many_the_player_has()
    {
        CouponStore.Data offer = ShopManager.GetCouponStores()[0];
        MoneyManager.Instance.AddMoney(offer.CostId, 11, ItemTransactionPlacement.gm);
        Panels.OpenPanelSync<UIStore>(OpenStoreJumpType.Coupon);
        Assert.Equal("11", Held());
        ShopManager.Instance.BuyCoupon(offer.Id);
        Game.Host.Run(1);
        Assert.Equal($"{11 - offer.CostNum}", Held());

        static string Held() => Part<UIStore>("coupon").FindBelow("held")!.FindBelow("txtMoney")!.Get<Text>()!.Content;
    }

    [Fact]
    public void The_bundle_of_the_day_shows_what_it_holds_beside_the_offers_above()
    {
        EveryPeriodStore.Data bundle = ShopManager.GetEveryPeriodStores(EEveryPeriodType.StoreEveryDayAll)[0];
        Panels.OpenPanelSync<UIStore>(OpenStoreJumpType.Coupon);
        SceneObject extra = Part<UIStore>("extras").Children.Single(static cell => cell.IsOn);
        Assert.Equal($"x{Assert.Single(bundle.Nums)}", extra.FindBelow("txt_num")!.Get<Text>()!.Content);
    }

    /// <summary>With the new year the offers and the missions of the week are others, whatever day it is.</summary>
    [Fact]
    public void On_new_years_eve_the_week_has_as_many_hours_left_as_the_month()
    {
        AccountManager.Instance.PlayerLv = 15;
        FunctionUnlockMgr.Instance.CheckAll(true);
        Game.Host.SetClock(new(new DateTime(2026, 12, 31, 18, 30, 0)));
        TimeUtils.ResetNetTime();
        Panels.GetOpenPanel<UIMain>()!.RefreshBtns();
        Panels.OpenPanelSync<UIPack>();
        Assert.Equal((TextOf<UIPack>("txtRefreshMonth"), "5 h left"), (TextOf<UIPack>("txtRefreshWeek"), Part<UIMain>("btnModTask").FindBelow("txtBtn1")!.Get<Text>()!.Content));
    }

    /// <summary>The countdown below the day's gift ends in a gift, and so does "come back tomorrow".</summary>
    [Fact]
    public void The_gifts_of_the_day_are_back_at_midnight_while_their_lists_are_open()
    {
        AccountManager.Instance.PlayerLv = 12;
        AccountManager.Instance.PlayerShowLvUp = false;
        PurchaseManager purchases = PurchaseManager.Instance;
        purchases.GetPrivilegeCardEveryDayReward(EPrivilegeCardType.EveryDay);
        purchases.BuyGift(Gift3D.Keys.First());
        purchases.AddGiftReward(Gift3D.Keys.First());
        foreach (ActivityGift.Data gift in ShopManager.GetActivityGifts(EFunction.DiceGift)) ShopManager.Instance.ActivityGiftData[gift.Id] = gift.LimitCount;
        GoToMidnight();
        Panels.OpenPanelSync<UIGift3D>();
        Panels.OpenPanelSync<UINoAds>();
        Panels.OpenPanelSync<UIActivityGift>(EFunction.DiceGift);
        Game.Host.Run(1);
        Assert.Equal((false, false, false), CanClaim());

        Game.Host.Run(5);
        Assert.Equal((true, true, true), CanClaim());
        Assert.Empty(Game.Errors);

        static (bool Gift, bool Card, bool Event) CanClaim() =>
            (Part<UIGift3D>("go_get").IsOn, Part<UINoAds>("every").FindBelow("btnGet")!.Get<MButton>()!.Interactable, IsFree<UIActivityGift>());
    }

    /// <summary>Who closes the reward can buy once more, who goes on from it to a battle has left the shop.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_bought_material_leads_back_to_the_shop_or_away_from_it(bool isLeaving)
    {
        Panels.OpenPanelSync<UIStore>();
        MaterialStore.Data row = MaterialStore.Keys.Select(static id => MaterialStore.Get(id)!).First(static row => row.Limit > 1);
        MoneyManager.Instance.AddMoney(row.CostId, 1000, default);
        UIStoreMaterialItem.OpenMaterialBuyPanel(row);
        Game.Host.Run(0.5);
        Press<UIBuyMaterial>("btnBuy");
        Press<UIToggleBox>("btnOk");
        Assert.Equal((true, false), (Panels.IsPanelOpen<UICommonReward>(), Panels.IsPanelOpen<UIBuyMaterial>()));
        if (isLeaving) GameUISwitch.Jump(EUIJumpType.Main);
        else Panels.ClosePanel<UICommonReward>();
        Game.Host.Run(0.5);
        Assert.Equal(!isLeaving, Panels.IsPanelOpen<UIBuyMaterial>());
        Assert.Empty(Game.Errors);
    }

    [Fact]
    public void The_list_of_chapter_packs_closes_with_the_last_of_them()
    {
        AccountManager.Instance.PlayerLv = FunctionUnlock.Get(EFunction.StoreChapterPack)!.ParamArgs2[0];
        FunctionUnlockMgr.Instance.CheckAll(true);
        Panels.OpenPanelSync<UIStore>();
        Panels.OpenPanelSync<UIStoreChapterPack>();
        List<ChapterPack.Data> packs = UIStoreChapterPackRoot.GetDisplayChapterList();
        Assert.NotEmpty(packs);
        foreach (ChapterPack.Data pack in packs)
        {
            Assert.True(Panels.IsPanelOpen<UIStoreChapterPack>());
            ShopManager.Instance.BuyChapterPack(pack, true);
            Game.Host.Run(0.5);
        }
        Assert.Equal((false, true, true), (Panels.IsPanelOpen<UIStoreChapterPack>(), Panels.IsPanelOpen<UIStore>(), Panels.IsPanelOpen<UICommonReward>()));
        Assert.Empty(Game.Errors);
    }

    /// <summary>New offers are rows of a table. No template has to be widened for them.</summary>
    [Theory]
    [InlineData(OpenStoreJumpType.Material, "materialRoot")]
    [InlineData(OpenStoreJumpType.Gold, "goldRoot")]
    [InlineData(OpenStoreJumpType.Gem, "gemRoot")]
    [InlineData(OpenStoreJumpType.Coupon, "dailyOfferRoot")]
    [InlineData(OpenStoreJumpType.Coupon, "coupon")]
    public void A_shelf_grows_with_its_offers(OpenStoreJumpType place, string name)
    {
        Panels.OpenPanelSync<UIStore>(place);
        SceneObject shelf = Part<UIStore>(name);
        List<UIItemGroup> groups = [];
        shelf.GetAllBelow(groups);
        SceneObject offers = groups[0].Owner, last = offers.Children.Last(static cell => cell.IsOn);
        for (int i = 0; i < 3; i++) Copier.Copy(last, offers);
        Game.Host.Run(0.2);
        Vector4 room = shelf.Rect!.BoundsIn(shelf);
        foreach (Vector4 cell in offers.Children.Where(static cell => cell.IsOn).Select(cell => cell.Rect!.BoundsIn(shelf)))
            Assert.True(cell.X > room.X - 1 && cell.Y > room.Y - 1 && cell.Z < room.Z + 1 && cell.W < room.W + 1, $"{cell} is not in {room}");
    }

    /// <summary>A price without its goods looks high.</summary>
    [Fact]
    public void The_starter_pack_shows_all_that_it_gives()
    {
        Panels.OpenPanelSync<UIPack>();
        Game.Host.Run(0.2);
        Assert.Equal(VipCard.Get(EPrivilegeCardType.StarterPack)!.Money1List.Length, Part<UIPack>("starter_item").Children.Count(static cell => cell.IsActive));
    }

    /// <summary>Four seconds are left of the day.</summary>
    void GoToMidnight()
    {
        Game.Host.SetClock(new(Utils.GetTimeNow().Date.AddDays(1).AddSeconds(-4)));
        TimeUtils.ResetNetTime();
    }

    static bool IsFree<T>() where T : UIPanelBase
    {
        List<MButton> buttons = [];
        Panels.GetOpenPanel<T>()!.PanelObj!.GetAllBelow(buttons);
        return buttons.Exists(static button => button.Name == "btnFree" && button.Owner.IsActive);
    }

    static string PriceOf(MButton button)
    {
        List<Text> texts = [];
        button.Owner.GetAllBelow(texts);
        return string.Join(' ', texts.Where(static text => text.Owner.IsActive).Select(static text => text.Content));
    }
}
