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
        int left = Math.Max(LeftOf(config), 0);
        Utils.SetLang(txtLimit, "UIExchangeStoreItemScript2", left.ToString(CultureInfo.InvariantCulture), config.Limit.ToString(CultureInfo.InvariantCulture));
        price.SetActive(left > 0);
        btnSoldOut.SetActive(left == 0);
    }

    void ShowMoney(ExchangeStore.Data row)
    {
        goIcon.Show(new(row.RewardId, row.RewardNum), showNum: false, canJump: false);
        txtName.Content = $"{MoneyManager.GetMoneyName(row.RewardId)} x{row.RewardNum}";
    }

    void ShowEquip(EquipData piece)
    {
        goEquip.SetData(piece, openDetail: true);
        txtName.Content = Utils.GetLanguage(piece.Config!.Name!);
    }

    void OnClickBuy()
    {
        ExchangeStore.Data row = config;
        if (!MoneyManager.Pay(GetPrice, txtName.Content, ItemTransactionPlacement.exchange_store, () => Give(row))) UITip.NoEnoughMoney(row.CostId, true);

        MoneyData? GetPrice() => LeftOf(row) > 0 ? new(row.CostId, row.CostNum) : null;
    }

    static void Give(ExchangeStore.Data row)
    {
        CommonRewardData goods = row.RewardId > 0
            ? MoneyManager.ExchangeRewards(row.RewardId, row.RewardNum)
            : new() { equipList = [EquipData.GetEquipByTemplateId(row.EquipTemplateId)] };
        MoneyManager.Instance.Grant(goods, ItemTransactionPlacement.exchange_store);
        ShopManager.Instance.BuyExchangeStoreItem(row.Id);
    }

    static int LeftOf(ExchangeStore.Data row) => row.Limit - ShopManager.Instance.GetExchangeStoreBuyCount(row.Id);
}
