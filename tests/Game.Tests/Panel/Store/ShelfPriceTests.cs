using ConfigData;
using GamePlay.Panel;
using Structure;

namespace Game.Tests.Panel;

/// <summary>What shelves, packs and events give for things of the game: one too few buys nothing, and the price is taken with the goods.</summary>
public sealed class ShelfPriceTests : PanelWorld
{
    const int Gold = 2, Gem = 6, Pearl = 30, Ticket = 31, Coupon = 35;
    const int PaidPresent = 5;

    static readonly Dictionary<string, Offer> Offers = new()
    {
        ["offer of the day"] = new(Gem, 20, static () => Open<UIPack>(), "rectDailyPack", "goCost", static () => Shop.GetEveryPeriodBuyCount(EEveryPeriodType.EveryDay, 103)),
        ["pack of a chapter"] = new(Gem, 60, static () => Open<UIPack>(), "partView", "goCost", static () => Shop.BoughtChapterPack.Count),
        ["stone"] = new(Ticket, 1, static () => Open<UIStore>(), "StoneBox1", "btnMainOne", static () => Stones),
        ["ten stones"] = new(Ticket, 10, static () => Open<UIStore>(), "StoneBox1", "btnMainTen", static () => Stones / 10),
        ["ten stones for gems"] = new(Gem, 135, static () => Open<UIStore>(), "StoneBox1", "btnMainTen", static () => Stones / 10),
        ["thing for coupons"] = new(Coupon, 4, static () => Open<UIStore>(OpenStoreJumpType.Coupon), "coupon", "btnBuy", static () => Shop.GetCouponBuyCount(1)),
        ["thing for gold"] = new(Gold, 2500, static () => Open<UIExchangeStore>(EFunction.PVPShop), "goLoopScroll", "btnBuy", static () => Shop.GetExchangeStoreBuyCount(21)),
        ["thing for pearls"] = new(Pearl, 4, static () => Open<UIExchangeStore>(EFunction.DiceShop), "goLoopScroll", "btnBuy", static () => Shop.GetExchangeStoreBuyCount(1)),
        ["gift of an event"] = new(Gem, 60, static () => Open<UIActivityGift>(EFunction.DiceGift), "goScroll", "btnMoney", static () => Shop.GetActivityGiftBuyCount(3)),
        ["present of the day"] = new(Gem, 25, OpenShelter, "goSCR", "goRoot", static () => ShelterManager.Instance.ConditionRewardId - PaidPresent),
    };

    public ShelfPriceTests() : base(2)
    {
        AccountManager.Instance.PlayerLv = 13;
        AccountManager.Instance.NoToggleCostGemNotice = true;
        Game.Host.Run(2);
        Panels.ClosePanel<UILevelUp>();
    }

    public static TheoryData<string> Names => [.. Offers.Keys];

    public static TheoryData<string> ForGems => [.. Offers.Where(static offer => offer.Value.Money == Gem).Select(static offer => offer.Key)];

    static ShopManager Shop => ShopManager.Instance;
    static int Stones => StoneManager.Instance.stoneDatas.Values.Sum(static stone => stone.count);

    [Theory, MemberData(nameof(Names))]
    public void One_too_few_buys_nothing_and_the_exact_price_buys_one(string name)
    {
        Offer offer = Offers[name];
        foreach (int money in (int[])[Gold, Gem, Pearl, Ticket, Coupon]) Own(money, 0);
        Own(offer.Money, offer.Price - 1);
        Buy(offer);
        Assert.Equal((0, offer.Price - 1), (offer.Count(), MoneyManager.Instance.GetMoneyNum(offer.Money)));
        Own(offer.Money, offer.Price);
        Buy(offer);
        Assert.Equal((1, 0), (offer.Count(), MoneyManager.Instance.GetMoneyNum(offer.Money)));
        Assert.Empty(Game.Errors);
    }

    [Theory, MemberData(nameof(ForGems))]
    public void Two_taps_and_a_yes_buy_one(string name)
    {
        AccountManager.Instance.NoToggleCostGemNotice = false;
        Offer offer = Offers[name];
        Own(Gem, 2 * offer.Price);
        Press(offer.Open(), offer.Shelf, offer.Button, 2);
        Assert.Equal((0, 2 * offer.Price), (offer.Count(), MoneyManager.Instance.GetMoneyNum(Gem)));
        Press<UIToggleBox>("btnOk");
        Assert.Equal((1, offer.Price, false), (offer.Count(), MoneyManager.Instance.GetMoneyNum(Gem), Panels.IsPanelOpen<UIToggleBox>()));
        Assert.Empty(Game.Errors);
    }

    /// <summary>Another device may have bought some meanwhile.</summary>
    [Fact]
    public void Whoever_says_yes_to_a_price_that_has_risen_is_asked_again()
    {
        AccountManager.Instance.NoToggleCostGemNotice = false;
        Own(Gem, 1000);
        Press(Open<UIPowerExchange>(), "window", "btnBuy");
        PowerManager.Instance.BuyTimes = Constants.POWER_EXCHANGE_BUY_COST.Length;
        Press<UIToggleBox>("btnOk");
        Assert.Contains($"{Constants.POWER_EXCHANGE_BUY_COST[^1]}", TextOf<UIToggleBox>("txtContent"));
        Assert.Equal(1000, MoneyManager.Instance.GetMoneyNum(Gem));
        Press<UIToggleBox>("btnOk");
        Assert.Equal(1000 - Constants.POWER_EXCHANGE_BUY_COST[^1], MoneyManager.Instance.GetMoneyNum(Gem));
    }

    /// <summary>No adverts are shown here, so each pays at once.</summary>
    [Fact]
    public void Videos_pay_as_often_as_they_are_offered()
    {
        int power = MoneyManager.Instance.GetMoneyNum(MoneyType.Power);
        Press(Open<UIStore>(), "StoneBox1", "btnMainVideo", StoneStore.Get(1)!.AdCount + 1);
        Press(Open<UIPowerExchange>(), "window", "btnVideo", Constants.POWER_EXCHANGE_VIDEO_MAX + 1);
        Assert.Equal((StoneStore.Get(1)!.AdCount, power + Constants.POWER_EXCHANGE_VIDEO_MAX * Constants.POWER_EXCHANGE_VIDEO_GET),
            (Stones, MoneyManager.Instance.GetMoneyNum(MoneyType.Power)));
    }

    [Fact]
    public void One_stone_in_ten_comes_from_the_better_pool()
    {
        for (int i = 0; i < 5; i++) Shop.AddStoneGetCount(1);
        Own(Ticket, 10);
        Press(Open<UIStore>(), "StoneBox1", "btnMainTen");
        Assert.Equal(5, Shop.GetStoreStoneGetCount(1));
    }

    /// <summary>The card for good doesn't add another reward to that of the month.</summary>
    [Fact]
    public void Two_supreme_cards_bring_one_reward_a_day()
    {
        PurchaseManager.Instance.OpenCard(EPrivilegeCardType.Month);
        PurchaseManager.Instance.OpenCard(EPrivilegeCardType.LifeTimeDiscount);
        MoneyData reward = PurchaseManager.GetVipCardEveryDayReward(EPrivilegeCardType.Month)[0];
        Own(reward.id, 0);
        Press(Open<UINoAds>(), "supreme", "btnGet", 2);
        Assert.Equal(reward.num, MoneyManager.Instance.GetMoneyNum(reward.id));
    }

    [Fact]
    public void The_mark_goes_out_with_the_card_whose_reward_it_stands_for()
    {
        PurchaseManager.Instance.GetPrivilegeCardEveryDayReward(EPrivilegeCardType.EveryDay);
        PurchaseManager.Instance.OpenCard(EPrivilegeCardType.Month);
        PurchaseManager.Instance.Cards[EPrivilegeCardType.Month].endTime = Utils.GetTime() + 3;
        Game.Host.Run(1.5);
        Assert.True(RedDotMgr.Instance.IsRed(EFunction.VipCard));
        Game.Host.Run(4);
        Assert.False(RedDotMgr.Instance.IsRed(EFunction.VipCard));
    }

    /// <summary>He is asked about the gems, and answers at midnight, when the event is over and the day's presents begin anew.</summary>
    [Theory, InlineData("gift of an event"), InlineData("present of the day")]
    public void What_is_over_costs_nothing_any_more(string name)
    {
        AccountManager.Instance.NoToggleCostGemNotice = false;
        Own(Gem, 60);
        Offer offer = Offers[name];
        Buy(offer);
        Game.Host.SetClock(new(Utils.ToLocalTime(LimitedTimeActivityManager.Instance.GetFinishTime(EFunction.DiceGame)).AddSeconds(-1)));
        TimeUtils.ResetNetTime();
        Game.Host.Run(4);
        Press<UIToggleBox>("btnOk");
        Assert.Equal((false, 60), (offer.Count() > 0, MoneyManager.Instance.GetMoneyNum(Gem)));
    }

    /// <summary>Else he would wonder whether he has got it.</summary>
    [Fact]
    public void Who_buys_a_month_without_videos_sees_no_more_signs_of_them_and_all_its_days()
    {
        const EPrivilegeCardType Card = EPrivilegeCardType.AvoidAdMonth;
        Open<UIStore>();
        Assert.NotEqual(0, Signs());
        PurchaseManager.Instance.OpenCard(Card);
        Assert.Equal(0, Signs());
        Open<UINoAds>();
        Assert.Contains(Utils.FormatLanguage("SupremeCardItem3", 30), Texts());
        PurchaseManager.Instance.Cards[Card].endTime = Utils.GetTime() + 3600;
        MessageCenter.Announce(MessageConst.CardChange);
        Assert.Contains(Utils.FormatLanguage("SupremeCardItem3", 1), Texts());
        PurchaseManager.Instance.ClearAllCard();
        Assert.NotEqual(0, Signs());

        static int Signs() => Below<UIStore, VideoIcon>().Count;
        static IEnumerable<string> Texts() => Below<UINoAds, Engine.UI.Text>().Select(static text => text.Content);
    }

    [Fact]
    public void The_card_for_good_is_cheaper_for_whoever_has_had_the_month()
    {
        Open<UISupremeCardPanel>();
        Assert.Equal(PriceOf(EPrivilegeCardType.LifeTime), TextOf<UISupremeCardPanel>("txt_lifePrice"));
        PurchaseManager.Instance.OpenCard(EPrivilegeCardType.Month);
        Assert.Equal(PriceOf(EPrivilegeCardType.LifeTimeDiscount), TextOf<UISupremeCardPanel>("txt_lifePrice"));
        Assert.NotEqual(PriceOf(EPrivilegeCardType.LifeTime), PriceOf(EPrivilegeCardType.LifeTimeDiscount));

        static string PriceOf(EPrivilegeCardType card) => SDKManager.GetLocalizedProductPrice(VipCard.Get(card)!.ProductId!);
    }

    /// <summary>Then a clock runs to the next day. Before, it would hurry the buyer for nothing.</summary>
    [Fact]
    public void A_bought_gift_gives_its_first_day_once()
    {
        const int Gift = 2;
        Open<UIGift3D>(Gift);
        Assert.False(Part<UIGift3D>("txt_time").IsOn);
        PurchaseManager.Instance.BuyGift(Gift);
        Own(Gem, 0);
        Open<UIGift3D>(Gift);
        for (int i = 0; i < 2; i++)
        {
            Press<UIGift3D>("go_get");
            Panels.ClosePanel<UICommonReward>();
        }
        Assert.Equal(60, MoneyManager.Instance.GetMoneyNum(Gem));
        Assert.True(Part<UIGift3D>("txt_time").IsOn);
    }

    [Fact]
    public void Each_candy_of_a_festival_has_its_price()
    {
        Game.Host.SetClock(new(new DateTime(2026, 4, 3, 10, 0, 0)));
        TimeUtils.ResetNetTime();
        FestivalActivityManager.Instance.Init();
        int price = MoneyConfig.Get((int)MoneyType.Halloween)!.GemBuyCost;
        Own(Gem, 2 * price + 1);
        Open<UIFestivalActivityPanel>();
        Press<UIFestivalActivityPanel>("btn_add");
        Press<UIBuyMaterial>("btnAdd");
        Press<UIBuyMaterial>("btnBuy");
        Assert.Equal((2, 1), (MoneyManager.Instance.GetMoneyNum(MoneyType.Halloween), MoneyManager.Instance.GetMoneyNum(Gem)));
    }

    void Buy(Offer offer) => Press(offer.Open(), offer.Shelf, offer.Button);

    /// <summary>Presses the first such button on a shelf, as long as it shows.</summary>
    void Press(UIPanelBase screen, string shelf, string name, int times = 1)
    {
        Game.Host.Run(0.6);
        for (int i = 0; i < times; i++)
        {
            AllBelow<MButton>(screen.PanelObj!.FindBelow(shelf)!).Find(button => button.Name == name)?.Click();
            Game.Host.Run(0.6);
            Panels.ClosePanel<UICommonReward>();
        }
    }

    static List<T> Below<TPanel, T>() where TPanel : UIPanelBase where T : class => AllBelow<T>(Panels.GetOpenPanel<TPanel>()!.PanelObj!);

    static List<T> AllBelow<T>(SceneObject parent) where T : class
    {
        List<T> found = [];
        parent.GetAllBelow(found);
        return found;
    }

    static UIPanelBase Open<T>(params object[] arguments) where T : UIPanelBase, new()
    {
        Panels.ClosePanel<T>();
        return Panels.OpenPanelSync<T>(arguments)!;
    }

    static UIPanelBase OpenShelter()
    {
        if (ShelterManager.Instance.ConditionRewardId < PaidPresent) ShelterManager.Instance.ConditionRewardId = PaidPresent;
        return Open<UIShelter>();
    }

    static void Own(int money, int num) => MoneyManager.Instance.AddMoney(money, num - MoneyManager.Instance.GetMoneyNum(money), ItemTransactionPlacement.gm);

    sealed record Offer(int Money, int Price, Func<UIPanelBase> Open, string Shelf, string Button, Func<int> Count);
}
