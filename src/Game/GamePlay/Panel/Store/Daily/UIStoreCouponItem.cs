using ConfigData;
using Engine.UI;

namespace GamePlay.Panel;

/// <summary>A stone or a thing that costs coupons.</summary>
public sealed class UIStoreCouponItem : UIItemBase
{
    [Child] UICustomGroupLogic goRewardGroup = null!;
    [Child] Text txtName = null!, txtLimit = null!;
    [Child("btnBuy")] UIPriceItem price = null!;
    [Child] SceneObject btnSoldOut = null!;
    [Child] MButton btnBuy = null!;
    CouponStore.Data data = null!;

    public override void Awake() => BindClick(btnBuy, Buy);

    public void SetData(CouponStore.Data data)
    {
        this.data = data;
        price.Show(data.CostId, data.CostNum);
        goRewardGroup.ClearAllItem();
        for (int i = 0; i < data.StoneIds.Length; i++)
            goRewardGroup.AddItem<UIStoneItem>("stoneItem")!.SetData(new(data.StoneIds[i], data.StoneNums[i], false, false, false), true, false, false);
        for (int i = 0; i < data.MoneyIds.Length; i++) goRewardGroup.AddItem<UICommonItem>("moneyItem")!.Show(new(data.MoneyIds[i], data.MoneyNums[i]));
        txtName.Content = GetName();
        Refresh();
    }

    public override void Refresh()
    {
        int remain = data.Limit - ShopManager.Instance.GetCouponBuyCount(data.Id);
        txtLimit.Content = Utils.FormatLanguage(data.LimitType switch { 2 => "UICoupon3", 1 => "UICoupon2", _ => "UIExchangeStoreItemScript2" }, remain, data.Limit);
        price.SetActive(remain > 0);
        btnSoldOut.SetActive(remain < 1);
    }

    string GetName()
    {
        if (data.StoneIds is [var stone, ..] && StoneManager.GetStoneConfig(stone) is { } row) return UIStoneDetail.NameOf(row);
        if (data.MoneyIds is [var money, ..]) return MoneyManager.GetMoneyName(money);
        DLog.LogError($"UIStoreCouponItem CouponStore 找不到宝石或货币[{data.Id}]");
        return "";
    }

    void Buy()
    {
        if (!MoneyManager.Instance.CheckMoney(data.CostId, data.CostNum)) UITip.NoEnoughMoney(data.CostId, true);
        else if (ShopManager.Instance.GetCouponBuyCount(data.Id) < data.Limit) ShopManager.Instance.BuyCoupon(data.Id);
    }
}
