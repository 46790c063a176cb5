using GamePlay.Panel;

namespace Game.Tests.Panel;

/// <summary>What the armory and the wardrobe sell: money is taken once, and never without the goods.</summary>
public sealed class ArmoryPriceTests : IDisposable
{
    const int Gold = 2, Gem = 6, Head = 52, Parts = 4001, Rifle = 100, Candy = 101, Sprout = 3, First = 1;

    static readonly Dictionary<string, Offer> Offers = new()
    {
        ["weapon level"] = new([(Parts, 2), (Gold, 200)], static () => Open<UIWeaponInfo>(new UIWeaponInfo.OpenData { weaponId = Rifle, isInfo = true }),
            static () => Press<UIWeaponInfo>("btnLevelUp"), static () => WeaponManager.Instance.GetWeaponLevel(Rifle) - 1),
        ["weapon look"] = new([(Gem, 300)], OpenLooks, static () => Press<UIWeaponInfo>("btnUnlock"), static () => Account.WeaponUnlockSkins.Count(static skin => skin == Candy)),
        ["outfit"] = new([(Gem, 300)], static () => Open<UISkinSelect>(Sprout), static () => Press<UISkinSelect>("btnUnlock"), static () => Account.CheckSkinUnlock(Sprout) ? 1 : 0),
        ["star"] = new([(Gem, 100)], static () => Open<UISkinSelect>(First), static () => Press<UISkinSelect>("btnStar"), static () => Account.GetSkinStar(First)),
        ["festival head"] = new([(Head, 1)], OpenExchange, static () => Press<UICommonExchange>("btnSure"), static () => Account.GetSkinUnlockMask(First)),
    };

    readonly DirectoryInfo folder = Directory.CreateTempSubdirectory("kestrune-");
    GameRun game;

    public ArmoryPriceTests()
    {
        GameRun.MakePlayer(folder.FullName, 2);
        game = Start();
    }

    public static TheoryData<string> All => [.. Offers.Keys];

    static AccountManager Account => AccountManager.Instance;
    static MoneyManager Money => MoneyManager.Instance;

    public void Dispose()
    {
        game.Dispose();
        folder.Delete(true);
    }

    [Theory, MemberData(nameof(All))]
    public void Exact_money_buys_once_even_when_the_screen_closes_at_once_and_less_buys_nothing(string name)
    {
        Offer offer = Offers[name];
        foreach ((int id, int num) in offer.Price)
        {
            Own(offer, id);
            Try(offer);
            Assert.Equal((0, num - 1), (offer.Count(), Money.GetMoneyNum(id)));
            UIManager.Instance.CloseAllPanel();
            game.Host.Run(0.6);
        }
        Own(offer, 0);
        Try(offer);
        UIManager.Instance.CloseAllPanel();
        game.Host.Run(0.6);
        Assert.Equal(1, offer.Count());
        Assert.All(offer.Price, static price => Assert.Equal(0, Money.GetMoneyNum(price.Id)));
        Assert.Empty(game.Errors);
    }

    [Theory, InlineData(0), InlineData(0.1), InlineData(6)]
    public void Whoever_is_thrown_out_of_the_game_has_his_money_or_what_it_bought(double seconds)
    {
        foreach (int id in (int[])[Gold, Gem, Head, Parts]) Money.AddMoney(id, 5000 - Money.GetMoneyNum(id), ItemTransactionPlacement.gm);
        game.Host.Run(6);
        foreach (Offer offer in Offers.Values) Try(offer);
        Assert.All(Offers.Values, static offer => Assert.Equal(1, offer.Count()));
        game.Host.Run(seconds);
        game.Dispose();
        game = Start();
        foreach (int id in (int[])[Gold, Gem, Head, Parts])
        {
            int spent = Offers.Values.Sum(offer => offer.Count() * offer.Price.Where(price => price.Id == id).Sum(static price => price.Num));
            Assert.Equal(5000 - spent, Money.GetMoneyNum(id));
        }
        if (seconds > 5) Assert.All(Offers.Values, static offer => Assert.Equal(1, offer.Count()));
    }

    void Try(Offer offer)
    {
        offer.Open();
        game.Host.Run(0.1);
        offer.Buy();
    }

    GameRun Start()
    {
        GameRun run = new(folder.FullName);
        Assert.True(run.WaitFor<UIMain>());
        run.Host.Run(0.2);
        return run;
    }

    /// <summary>Has the price, but for one coin of this money.</summary>
    static void Own(Offer offer, int lacking)
    {
        foreach ((int id, int num) in offer.Price) Money.AddMoney(id, num - (id == lacking ? 1 : 0) - Money.GetMoneyNum(id), ItemTransactionPlacement.gm);
    }

    static void OpenLooks()
    {
        Open<UIWeaponInfo>(new UIWeaponInfo.OpenData { weaponId = Rifle, isInfo = true });
        Part<UIWeaponInfo>("goSwitch").Get<UISwitch>()!.OnSelect(1, false);
        MessageCenter.Broadcast(MessageConst.UIWeaponInfoSkinSelect, [Candy]);
    }

    static void OpenExchange()
    {
        Open<UISkinSelect>(First);
        Press<UISkinSelect>("swHalloweenUsed/touch");
    }

    static void Open<T>(object argument) where T : UIPanelBase, new()
    {
        UIManager.Instance.ClosePanel<T>();
        UIManager.Instance.OpenPanelSync<T>(argument);
    }

    static void Press<T>(string path) where T : UIPanelBase => Part<T>(path).Get<Engine.UI.Controls.Button>()!.Click();

    static SceneObject Part<T>(string path) where T : UIPanelBase =>
        path.Split('/').Aggregate(UIManager.Instance.GetOpenPanel<T>()!.PanelObj!, static (above, name) => above.FindBelow(name)!);

    sealed record Offer((int Id, int Num)[] Price, Action Open, Action Buy, Func<int> Count);
}
