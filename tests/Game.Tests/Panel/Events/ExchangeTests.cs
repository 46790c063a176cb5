using Engine.UI.Lists;
using GamePlay.Panel;

namespace Game.Tests.Panel;

public sealed class ExchangeTests : PanelWorld
{
    [Fact]
    public void A_piece_to_wear_is_shown_and_handed_over()
    {
        MoneyManager.Instance.AddMoney(MoneyType.Gold, 15000, ItemTransactionPlacement.gm);
        Panels.OpenPanelSync<UIExchangeStore>(EFunction.PVPShop);
        LoopList list = Part<UIExchangeStore>("goLoopScroll").Get<LoopList>()!;
        list.Refill(list.TotalCount - 1);
        Game.Host.Run(0.1);
        SceneObject row = list.ShownCell(list.TotalCount - 1)!.Owner;
        Assert.Equal((false, true), (row.FindBelow("goIcon")!.IsActive, row.FindBelow("goEquip")!.IsActive));
        row.FindBelow("btnBuy")!.Get<MButton>()!.Click();
        Game.Host.Run(0.5);
        Assert.Equal((15000, "Spend 15000 Gold?"), (MoneyManager.Instance.GetMoneyNum(MoneyType.Gold), TextOf<UIMessageBox>("txt_tittle")));
        Press<UIMessageBox>("btn_yes");
        Assert.Equal(EQuality.Quality4, Assert.Single(EquipManager.Instance.GetEquipDatas()).quality);
        Assert.Equal(0, MoneyManager.Instance.GetMoneyNum(MoneyType.Gold));
        Assert.True(Panels.IsPanelOpen<UICommonReward>());
        Assert.Empty(Game.Errors);
    }
}
