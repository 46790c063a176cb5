using System.Globalization;
using ConfigData;
using Engine.UI;

namespace GamePlay.Panel;

/// <summary>Something that an event's shop gives for the event's currency.</summary>
public sealed class UIExchangeStoreItem : UIItemBase
{
    Text txtName = null!, txtLimit = null!;
    UICommonItem goIcon = null!;
    UIPriceItem btnBuy = null!;
    SceneObject btnSoldOut = null!;
    ExchangeStore.Data config = null!;

    int Left => config.Limit - ShopManager.Instance.GetExchangeStoreBuyCount(config.Id);

    public override void Awake()
    {
        txtName = MComponent.GetComp<Text>("txtName")!;
        txtLimit = MComponent.GetComp<Text>("txtLimit")!;
        goIcon = BindItem<UICommonItem>("goIcon")!;
        btnBuy = BindItem<UIPriceItem>("btnBuy")!;
        MComponent.GetComp<MButton>("btnBuy", OnClickBuy);
        btnSoldOut = MComponent.GetObj<SceneObject>("btnSoldOut")!;
    }

    public void SetData(ExchangeStore.Data row)
    {
        config = row;
        btnBuy.Show(row.CostId, row.CostNum);
        goIcon.Show(new(row.RewardId, row.RewardNum), showNum: false, canJump: false);
        txtName.Content = $"{MoneyManager.GetMoneyName(row.RewardId)} x{row.RewardNum}";
        Refresh();
    }

    public override void Refresh()
    {
        Utils.SetLang(txtLimit, "UIExchangeStoreItemScript2", Math.Max(Left, 0).ToString(CultureInfo.InvariantCulture), config.Limit.ToString(CultureInfo.InvariantCulture));
        btnBuy.SetActive(Left > 0);
        btnSoldOut.SetActive(Left <= 0);
    }

    void OnClickBuy()
    {
        if (!MoneyManager.Instance.CheckMoney(config.CostId, config.CostNum))
        {
            UITip.NoEnoughMoney(config.CostId, true);
            return;
        }
        if (Left <= 0) return;
        MoneyManager.Instance.CostMoney(config.CostId, config.CostNum, ItemTransactionPlacement.exchange_store);
        MoneyManager.Instance.Grant(MoneyManager.ExchangeRewards(config.RewardId, config.RewardNum), ItemTransactionPlacement.exchange_store);
        ShopManager.Instance.BuyExchangeStoreItem(config.Id);
    }
}
