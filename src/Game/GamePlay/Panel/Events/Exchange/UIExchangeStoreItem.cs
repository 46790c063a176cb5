using System.Globalization;
using ConfigData;
using Engine.UI;

namespace GamePlay.Panel;

/// <summary>Something that an event's shop gives for the event's currency.</summary>
public sealed class UIExchangeStoreItem : UIItemBase
{
    [Child] Text txtName = null!, txtLimit = null!;
    [Child] UICommonItem goIcon = null!;
    [Child] UIEquipItem goEquip = null!;
    [Child("btnBuy")] UIPriceItem price = null!;
    [Child] SceneObject btnSoldOut = null!;
    [Child] MButton btnBuy = null!;
    ExchangeStore.Data config = null!;

    int Left => config.Limit - ShopManager.Instance.GetExchangeStoreBuyCount(config.Id);

    public override void Awake()
    {
        BindClick(btnBuy, OnClickBuy);
    }

    public void SetData(ExchangeStore.Data row)
    {
        config = row;
        price.Show(row.CostId, row.CostNum);
        bool isEquip = row.RewardId < 1;
        goIcon.SetActive(!isEquip);
        goEquip.SetActive(isEquip);
        if (isEquip) ShowEquip(EquipData.GetEquipByTemplateId(row.EquipTemplateId));
        else ShowMoney(row);
        Refresh();
    }

    public override void Refresh()
    {
        Utils.SetLang(txtLimit, "UIExchangeStoreItemScript2", Math.Max(Left, 0).ToString(CultureInfo.InvariantCulture), config.Limit.ToString(CultureInfo.InvariantCulture));
        price.SetActive(Left > 0);
        btnSoldOut.SetActive(Left <= 0);
    }

    void ShowMoney(ExchangeStore.Data row)
    {
        goIcon.Show(new(row.RewardId, row.RewardNum), showNum: false, canJump: false);
        txtName.Content = $"{MoneyManager.GetMoneyName(row.RewardId)} x{row.RewardNum}";
    }

    void ShowEquip(EquipData piece)
    {
        goEquip.SetData(piece, true, false);
        txtName.Content = Utils.GetLanguage(piece.Config!.Name!);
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
        CommonRewardData goods = config.RewardId > 0
            ? MoneyManager.ExchangeRewards(config.RewardId, config.RewardNum)
            : new() { equipList = [EquipData.GetEquipByTemplateId(config.EquipTemplateId)] };
        MoneyManager.Instance.Grant(goods, ItemTransactionPlacement.exchange_store);
        ShopManager.Instance.BuyExchangeStoreItem(config.Id);
    }
}
