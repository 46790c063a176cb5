using GamePlay.Panel;
using Structure;

namespace Game.Tests.Panel;

/// <summary>What the screens of gear, weapons and outfits sell: money is taken once, and never without the goods.</summary>
public sealed class GearPriceTests : PanelWorld
{
    const int Gold = 2, Gem = 6, Head = 52, Parts = 4001, WashStone = 9001;
    const int Rifle = 100, Candy = 101, Sprout = 3, First = 1, OrangeStone = 2205, Helmet = 1, FullBelt = 2;

    static readonly Dictionary<string, Offer> Offers = new()
    {
        ["part level"] = new([(Gold, 400)], static () => Open<UIEquipPartLevelUp>(), static () => Click<UIEquipPartLevelUp>("btnLvUp"),
            static () => EquipManager.Instance.GetPartLv(EEquipPart.Helmet)),
        ["all part levels"] = new([(Gold, 400)], static () => Open<UIEquipPartLevelUp>(), static () => Click<UIEquipPartLevelUp>("btnQuickLvUp"),
            static () => EquipManager.PartList.Sum(EquipManager.Instance.GetPartLv)),
        ["piece level"] = new([(Gold, 200)], static () => OpenPiece(Helmet), static () => Click<UIEquipDetail>("btn_upgrade"), static () => Piece(Helmet).level - 1),
        ["piece tier"] = new([(Gold, 2000)], static () => OpenPiece(FullBelt), static () => Click<UIEquipDetail>("btn_upgrade"), static () => Piece(FullBelt).tier - 1),
        ["socket"] = new([(Gem, 200)], static () => Open<UIEquipPart>(EEquipPart.Belt), OpenSocket, static () => StoneManager.Instance.GetStone(EEquipPart.Belt, 4) + 1),
        ["recast"] = new([(WashStone, 10)], static () => Open<UIStoneWash>(OrangeStone), static () => Click<UIStoneWash>("btn_wash"),
            static () => StoneManager.Instance.stoneDatas.Keys.Count(static id => id != OrangeStone)),
        ["weapon level"] = new([(Parts, 2), (Gold, 200)], OpenWeapon, static () => Click<UIWeaponInfo>("btnLevelUp"),
            static () => WeaponManager.Instance.GetWeaponLevel(Rifle) - 1),
        ["weapon look"] = new([(Gem, 300)], OpenLooks, static () => Click<UIWeaponInfo>("btnUnlock"), static () => Account.WeaponUnlockSkins.Count(static skin => skin == Candy)),
        ["outfit"] = new([(Gem, 300)], static () => Open<UISkinSelect>(Sprout),
            static () => Click<UISkinSelect>("btnUnlock"), static () => Account.CheckSkinUnlock(Sprout) ? 1 : 0),
        ["star"] = new([(Gem, 100)], static () => Open<UISkinSelect>(First), static () => Click<UISkinSelect>("btnStar"), static () => Account.GetSkinStar(First)),
        ["festival head"] = new([(Head, 1)], OpenExchange, static () => Click<UICommonExchange>("btnSure"), static () => Account.GetSkinUnlockMask(First)),
    };

    public GearPriceTests() : base(2)
    {
        StoneManager.Instance.AddStone(new StoneData(OrangeStone, 1));
        foreach (int template in (int[])[101, 201]) EquipManager.Instance.AddNewEquip(EquipData.GetEquipByTemplateId(template));
        Piece(FullBelt).level = Piece(FullBelt).MaxLv;
        AccountManager.Instance.NoToggleCostGemNotice = true;
        EquipManager.Instance.Save();
        Game.Host.Run(6);
    }

    public static TheoryData<string> All => [.. Offers.Keys];

    static AccountManager Account => AccountManager.Instance;
    static MoneyManager Money => MoneyManager.Instance;

    [Theory, MemberData(nameof(All))]
    public void Exact_money_buys_once_even_when_the_screen_closes_at_once_and_less_buys_nothing(string name)
    {
        Offer offer = Offers[name];
        foreach ((int id, int num) in offer.Price)
        {
            Own(offer, id);
            Try(offer);
            Assert.Equal((0, num - 1), (offer.Count(), Money.GetMoneyNum(id)));
            Panels.CloseAllPanel();
            Game.Host.Run(0.6);
        }
        Own(offer, 0);
        Try(offer);
        Panels.CloseAllPanel();
        Game.Host.Run(4);
        Assert.Equal(1, offer.Count());
        Assert.All(offer.Price, static price => Assert.Equal(0, Money.GetMoneyNum(price.Id)));
        Assert.Empty(Game.Errors);
    }

    /// <summary>Before anything is saved, and after.</summary>
    [Theory, MemberData(nameof(All))]
    public void Whoever_is_thrown_out_of_the_game_has_his_money_or_what_it_bought(string name)
    {
        Offer offer = Offers[name];
        Own(offer, 0);
        Game.Host.Run(6);
        foreach (double seconds in (double[])[0, 1, 6])
        {
            Try(offer);
            Assert.Equal(1, offer.Count());
            Game.Host.Run(seconds);
            Restart();
            bool isBought = offer.Count() == 1;
            Assert.All(offer.Price, price => Assert.Equal(isBought ? 0 : price.Num, Money.GetMoneyNum(price.Id)));
            if (isBought) return;
        }
        Assert.Fail("A purchase was never saved.");
    }

    [Theory, InlineData("outfit"), InlineData("star"), InlineData("weapon look"), InlineData("socket")]
    public void One_tap_spends_no_gems(string name)
    {
        Offer offer = Offers[name];
        Account.NoToggleCostGemNotice = false;
        Own(offer, 0);
        foreach ((string answer, int bought) in (ReadOnlySpan<(string, int)>)[("btnNo", 0), ("btnOk", 1)])
        {
            Try(offer);
            Assert.Equal(0, offer.Count());
            Game.WaitFor<UIToggleBox>();
            Press<UIToggleBox>(answer);
            Assert.Equal((bought, bought == 1 ? 0 : offer.Price[0].Num), (offer.Count(), Money.GetMoneyNum(Gem)));
        }
    }

    void Try(Offer offer)
    {
        offer.Open();
        Game.Host.Run(0.1);
        offer.Buy();
    }

    /// <summary>Has the price, but for one coin of this money.</summary>
    static void Own(Offer offer, int lacking)
    {
        foreach ((int id, int num) in offer.Price) Money.AddMoney(id, num - (id == lacking ? 1 : 0) - Money.GetMoneyNum(id), ItemTransactionPlacement.gm);
    }

    static EquipData Piece(int id) => EquipManager.Instance.GetEquipData(id)!;

    static void OpenPiece(int id) => Open<UIEquipDetail>(Piece(id), true);
    static void OpenWeapon() => Open<UIWeaponInfo>(new UIWeaponInfo.OpenData { weaponId = Rifle, isInfo = true });

    static void OpenLooks()
    {
        OpenWeapon();
        Part<UIWeaponInfo>("goSwitch").Get<UISwitch>()!.OnSelect(1, false);
        MessageCenter.Broadcast(MessageConst.UIWeaponInfoSkinSelect, [Candy]);
    }

    static void OpenExchange()
    {
        Open<UISkinSelect>(First);
        Part<UISkinSelect>("swHalloweenUsed").FindBelow("touch")!.Get<Engine.UI.Controls.Button>()!.Click();
    }

    /// <summary>Presses the first locked one.</summary>
    static void OpenSocket()
    {
        List<MButton> buttons = [];
        Panels.GetOpenPanel<UIEquipPart>()!.PanelObj!.GetAllBelow(buttons);
        buttons.Find(static button => button.Name == "btnUnlock")!.Click();
    }

    static void Open<T>(params object[] arguments) where T : UIPanelBase, new()
    {
        Panels.ClosePanel<T>();
        Panels.OpenPanelSync<T>(arguments);
    }

    static void Click<T>(string name) where T : UIPanelBase => Part<T>(name).Get<Engine.UI.Controls.Button>()!.Click();

    sealed record Offer((int Id, int Num)[] Price, Action Open, Action Buy, Func<int> Count);
}
