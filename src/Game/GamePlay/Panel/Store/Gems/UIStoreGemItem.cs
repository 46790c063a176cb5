using ConfigData;
using Engine.UI;

namespace GamePlay.Panel;

/// <summary>An amount of gems for money; the first time there is more in it.</summary>
public sealed class UIStoreGemItem : UIItemBase
{
    Text txt_price = null!, txt_gem = null!, txt_desc = null!;
    UIImageItem img_icon = null!;
    Recharge.Data recharge = null!;

    protected override Dictionary<int, GlobalReceiver> MessageDic => new() { [MessageConst.MoneyChanged] = OnMoneyChanged };

    public override void Awake()
    {
        txt_price = MComponent.GetComp<Text>("txt_price")!;
        txt_gem = MComponent.GetComp<Text>("txt_gem")!;
        txt_desc = MComponent.GetComp<Text>("txt_desc")!;
        img_icon = BindItem<UIImageItem>("img_icon")!;
        MComponent.GetComp<MButton>("btn_buy", Buy);
    }

    public void SetData(Recharge.Data recharge)
    {
        this.recharge = recharge;
        txt_gem.Content = $"{recharge.MoneyNum:N0}";
        img_icon.SetImage(recharge.Icon, true);
        Refresh();
    }

    public override void Refresh()
    {
        txt_price.Content = SDKManager.GetLocalizedProductPrice(recharge.ProductId!);
        txt_desc.Owner.SetActive(!PurchaseManager.Instance.CheckFirstChargeIds(recharge.Id));
        txt_desc.Content = Utils.FormatLanguage("UIStoreScript1", $"{recharge.Bonus:N0}");
    }

    void Buy()
    {
        DLog.Log($"buy {recharge.Id}");
        SDKManager.Purchase(recharge.ProductId!);
    }

    void OnMoneyChanged(object[] args)
    {
        if (recharge != null) Refresh();
    }
}
