using ConfigData;
using Engine.UI;

namespace GamePlay.Panel;

/// <summary>One pack of supplies, which can be bought once.</summary>
public sealed class UICombatSupplyBoxGroup : UIItemBase
{
    UIGiftContent goReward = null!;
    [Child] SceneObject goGot = null!;
    SceneObject btnBuy = null!;
    [Child] Text txtPrice = null!;
    CombatSupplyBoxReward.Data? config;
    EFunction box;

    protected override Dictionary<int, GlobalReceiver> MessageDic => new() { [MessageConst.CombatSupplyBoxGroupChanged] = _ => Refresh() };

    static ActivityManager Activities => ActivityManager.Instance;

    public override void Awake()
    {
        goReward = new(GenCustomGroupLogic("goReward")!);
        btnBuy = MComponent.GetComp<MButton>("btnBuy", OnClickBuy)!.Owner;
    }

    public void Show(int id, EFunction box)
    {
        (config, this.box) = (CombatSupplyBoxReward.Get(id), box);
        Refresh();
    }

    public override void Refresh()
    {
        if (config == null) return;
        bool isBought = Activities.GetCombatSupplyBoxBuyCount(config.Id) > 0;
        btnBuy.SetActive(!isBought);
        goGot.SetActive(isBought);
        if (!isBought) SDKManager.TrackPurchaseShow(config.ProductId!, PurchaseType.CombatSupplyBox);
        txtPrice.Content = SDKManager.GetLocalizedProductPrice(config.ProductId!);
        goReward.Show(config.Id, config.Rewards, GiftPools.Of(config), Activities.GetCombatSupplyBoxCustomData(config.Id), isBought, Activities.SetCombatSupplyCustomData);
    }

    void OnClickBuy()
    {
        if (config == null || !GameUISwitch.IsOffered(Activities.IsCombatSupplyBoxOpen(box))) return;
        if (Activities.ActivityGiftSelected(config.Id)) SDKManager.Purchase(config.ProductId!);
        else UITip.Show(Utils.GetLanguage("ExcCus6"));
    }
}
