using ConfigData;
using Engine.UI;

namespace GamePlay.Panel;

/// <summary>One pack of supplies, which can be bought once.</summary>
public sealed class UICombatSupplyBoxGroup : UIItemBase
{
    [Child] UICustomGroupLogic goReward = null!;
    UIGiftContent content = null!;
    [Child] SceneObject goGot = null!;
    [Child] Text txtPrice = null!;
    [Child] MButton btnBuy = null!;
    CombatSupplyBoxReward.Data? config;
    EFunction box;

    protected override Dictionary<int, GlobalReceiver> MessageDic => new() { [MessageConst.CombatSupplyBoxGroupChanged] = _ => Refresh() };

    static ActivityManager Activities => ActivityManager.Instance;

    public override void Awake()
    {
        content = new(goReward);
        BindClick(btnBuy, OnClickBuy);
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
        btnBuy.Owner.SetActive(!isBought);
        goGot.SetActive(isBought);
        if (!isBought) SDKManager.TrackPurchaseShow(config.ProductId!, PurchaseType.CombatSupplyBox);
        txtPrice.Content = SDKManager.GetLocalizedProductPrice(config.ProductId!);
        content.Show(config.Id, config.Rewards, GiftPools.Of(config), Activities.GetCombatSupplyBoxCustomData(config.Id), isBought, Activities.SetCombatSupplyCustomData);
    }

    void OnClickBuy()
    {
        if (config == null || !GameUISwitch.IsOffered(Activities.IsCombatSupplyBoxOpen(box))) return;
        if (Activities.ActivityGiftSelected(config.Id)) SDKManager.Purchase(config.ProductId!);
        else UITip.Show(Utils.GetLanguage("ExcCus6"));
    }
}
