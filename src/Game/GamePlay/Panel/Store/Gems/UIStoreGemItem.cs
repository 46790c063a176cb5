using ConfigData;
using Engine.UI;

namespace GamePlay.Panel;

/// <summary>An amount of gems for money; the first time there is more in it.</summary>
public sealed class UIStoreGemItem : UIItemBase
{
    [Child] Text txt_price = null!, txt_gem = null!, txt_desc = null!;
    [Child] UIImageItem img_icon = null!;
    [Child] MButton btn_buy = null!;
    Recharge.Data recharge = null!;

    protected override Dictionary<int, GlobalReceiver> MessageDic => new() { [MessageConst.MoneyChanged] = OnMoneyChanged };

    public override void Awake()
    {
        BindClick(btn_buy, Buy);
    }

    public void SetData(Recharge.Data recharge)
    {
        this.recharge = recharge;
        txt_gem.Content = recharge.MoneyNum.ToString("N0", LocalizationManager.Numbers);
        img_icon.SetImage(recharge.Icon, true);
        Refresh();
    }

    public override void Refresh()
    {
        txt_price.Content = SDKManager.GetLocalizedProductPrice(recharge.ProductId!);
        txt_desc.Owner.SetActive(!PurchaseManager.Instance.CheckFirstChargeIds(recharge.Id));
        txt_desc.Content = Utils.FormatLanguage("UIStoreScript1", recharge.Bonus.ToString("N0", LocalizationManager.Numbers));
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
