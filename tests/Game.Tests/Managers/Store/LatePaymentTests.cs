using GamePlay.Battle;
using GamePlay.Panel;

namespace Game.Tests.Managers;

/// <summary>A payment is confirmed when its buyer has long gone into a battle.</summary>
public sealed class LatePaymentTests : IDisposable
{
    readonly BattleWorld world = new();

    public void Dispose() => world.Dispose();

    /// <summary>Packs, offers, supplies, and the card that makes the bag larger: from the next battle on.</summary>
    [Fact]
    public void No_goods_come_between_the_buyer_and_his_fight()
    {
        int rows = BattleData.BAG_HEIGHT;
        foreach (string product in (string[])["chapter1", "week", "supply1", "gem1", "supreme.life"])
        {
            Assert.True(SDKManager.OnPurchaseComplete(new() { ProductId = "com.kestrune." + product, TransactionID = product }), product);
            world.Host.Run(0.3);
            Assert.False(UIManager.Instance.IsPanelOpen<UICommonReward>(), product);
        }
        UIManager.Instance.OpenPanelSync<UIBattleBagPanel>();
        UIManager.Instance.ClosePanel<UIBattleBagPanel>();
        BattleWorld.Battle.ExitBattle();
        world.Host.WaitFor(UIManager.Instance.IsPanelOpen<UICommonReward>);
        world.StartBattle();
        Assert.Equal(rows + BattleData.SUPREME_BAG_ROWS, BattleData.BAG_HEIGHT);
        Assert.Empty(world.Errors);
    }

    [Fact]
    public void Goods_that_come_while_a_battle_loads_wait_for_the_lobby()
    {
        UIManager panels = UIManager.Instance;
        BattleWorld.Battle.ExitBattle();
        world.Host.WaitFor(panels.IsPanelOpen<UIMain>);
        BattleWorld.OpenBattle();
        world.Host.WaitFor(panels.IsPanelOpen<UILoadBattlePanel>);
        Assert.True(!BattleWorld.Battle.inBattle && SDKManager.OnPurchaseComplete(new() { ProductId = "com.kestrune.gem1", TransactionID = "gem1" }));
        world.Host.WaitFor(panels.IsPanelOpen<UIBattlePanel>);
        Assert.False(panels.IsPanelOpen<UICommonReward>());

        BattleWorld.Battle.ExitBattle();
        world.Host.WaitFor(panels.IsPanelOpen<UICommonReward>);
        Assert.Empty(world.Errors);
    }

    [Fact]
    public void An_outfit_that_arrives_in_a_battle_waits_for_the_lobby()
    {
        UIManager panels = UIManager.Instance;
        NumericalManager numbers = NumericalManager.Instance;
        foreach (int card in (int[])[101, 123]) BattleWorld.Hero.Learn(card, true);
        (numbers.unitNumerical.Atk, float lobby) = (numbers.Atk + 24, numbers.Atk);
        (float, float, float) before = (numbers.Atk, numbers.CritRatio, numbers.Hp);
        PurchaseManager.Instance.OnDavuvazuriGiftGift(Constants.DAVUVAZURI_GIFT_PRODUCTID, false);
        world.Host.Run(0.5);
        Assert.Equal(before, (numbers.Atk, numbers.CritRatio, numbers.Hp));
        Assert.False(panels.IsPanelOpen<UICommonReward>() || panels.IsPanelOpen<UIAtkUpdate>());

        BattleWorld.Battle.ExitBattle();
        world.Host.WaitFor(panels.IsPanelOpen<UIMain>);
        Assert.NotEqual(before.Item1, numbers.Atk);
        Assert.True(numbers.Atk >= lobby);
        world.Host.WaitFor(panels.IsPanelOpen<UICommonReward>);
        Assert.Empty(world.Errors);
    }
}
