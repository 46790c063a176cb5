using GamePlay.Panel;
using Structure;

namespace Game.Tests.Panel;

/// <summary>What the gear screens sell: taken exactly once, and never without the goods.</summary>
public sealed class GearPriceTests : IDisposable
{
    readonly DirectoryInfo folder = Directory.CreateTempSubdirectory("kestrune-");
    GameRun game;

    public GearPriceTests()
    {
        GameRun.MakePlayer(folder.FullName, 1);
        game = Start();
    }

    public void Dispose()
    {
        game.Dispose();
        folder.Delete(true);
    }

    /// <summary>The price, the button to buy it with, and whether the player has the goods.</summary>
    static readonly Dictionary<string, (MoneyType Money, int Price, Action Buy, Func<bool> Has)> Goods = new()
    {
        ["part level"] = (MoneyType.Gold, 400, static () => Press(UIManager.Instance.OpenPanelSync<UIEquipPartLevelUp>()!, "btnLvUp"), static () => EquipManager.Instance.GetPartLv(EEquipPart.Helmet) == 1),
        ["socket"] = (MoneyType.Gem, 200, static () => Press(UIManager.Instance.OpenPanelSync<UIEquipPart>(EEquipPart.Belt)!, "btnUnlock"), static () => StoneManager.Instance.GetStone(EEquipPart.Belt, 4) == 0),
        ["recast"] = (MoneyType.WashStone, 10, static () => Press(UIManager.Instance.OpenPanelSync<UIStoneWash>(2205)!, "btn_wash"), static () => StoneManager.Instance.GetStoneData(2205) == null),
    };

    public static TheoryData<string> Names => [.. Goods.Keys];

    [Theory]
    [MemberData(nameof(Names))]
    public void One_too_few_buys_nothing_and_the_exact_price_buys_one(string name)
    {
        (MoneyType money, int price, _, Func<bool> has) = Goods[name];
        Prepare(money, price - 1);
        Buy(name);
        Assert.Equal((false, price - 1), (has(), MoneyManager.Instance.GetMoneyNum(money)));
        game.Host.Run(1);
        UIManager.Instance.CloseAllPanel();
        MoneyManager.Instance.AddMoney(money, 1, ItemTransactionPlacement.gm);
        Buy(name);
        // Left at once: what was paid for is there.
        UIManager.Instance.CloseAllPanel();
        game.Host.Run(4);
        Assert.Equal((true, 0), (has(), MoneyManager.Instance.GetMoneyNum(money)));
        Assert.Empty(game.Errors);
    }

    [Theory]
    [MemberData(nameof(Names))]
    public void A_game_that_ends_at_any_moment_keeps_the_money_or_the_goods(string name)
    {
        (MoneyType money, int price, _, Func<bool> has) = Goods[name];
        Prepare(money, price);
        game.Host.Run(4);
        bool isBought = false;
        foreach (double seconds in (double[])[0, 1, 4])
        {
            Buy(name);
            game.Host.Run(seconds);
            game.Dispose();
            game = Start();
            isBought = has();
            Assert.Equal(isBought ? 0 : price, MoneyManager.Instance.GetMoneyNum(money));
            if (isBought) break;
        }
        Assert.True(isBought);
    }

    /// <summary>Presses the button, and says yes when he is asked.</summary>
    void Buy(string name)
    {
        Goods[name].Buy();
        game.Host.Run(0.05);
        if (UIManager.Instance.GetOpenPanel<UIMessageBox>() is { } question) Press(question, "btn_yes");
    }

    static void Prepare(MoneyType money, int amount)
    {
        MoneyManager.Instance.AddMoney(money, amount - MoneyManager.Instance.GetMoneyNum(money), ItemTransactionPlacement.gm);
        StoneManager.Instance.AddStone(new StoneData(2205, 1));
    }

    /// <summary>The first button of that name that can be seen.</summary>
    static void Press(UIPanelBase screen, string name)
    {
        List<MButton> buttons = [];
        screen.PanelObj!.GetAllBelow(buttons);
        buttons.Find(button => button.Name == name)!.Click();
    }

    GameRun Start()
    {
        GameRun run = new(folder.FullName);
        Assert.True(run.WaitFor<UIMain>());
        run.Host.Run(0.2);
        return run;
    }
}
