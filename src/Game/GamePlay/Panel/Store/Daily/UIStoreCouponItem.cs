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
            goRewardGroup.AddItem<UIStoneItem>("stoneItem")!.SetData(new(data.StoneIds[i], data.StoneNums[i]) { isNew = false }, showDetail: true);
        for (int i = 0; i < data.MoneyIds.Length; i++) goRewardGroup.AddItem<UICommonItem>("moneyItem")!.Show(new(data.MoneyIds[i], data.MoneyNums[i]));
        txtName.Content = ShopManager.GetCouponName(data);
        Refresh();
    }

    public override void Refresh()
    {
        int remain = data.Limit - ShopManager.Instance.GetCouponBuyCount(data.Id);
        // Any other limit than that of a week holds for good.
        string limit = data.LimitType switch { ShopManager.WeeklyCoupon => "UICoupon3", 1 => "UICoupon2", _ => "UIExchangeStoreItemScript2" };
        txtLimit.Content = Utils.FormatLanguage(limit, remain, data.Limit);
        price.SetActive(remain > 0);
        btnSoldOut.SetActive(remain < 1);
    }

    void Buy()
    {
        if (!ShopManager.Instance.BuyCoupon(data.Id)) UITip.NoEnoughMoney(data.CostId, true);
    }
}
