using System.Globalization;
using ConfigData;
using Engine.UI;

namespace GamePlay.Panel;

/// <summary>One gift, with places for what the player chooses.</summary>
public sealed class UIActivityGiftItem : UIItemBase
{
    [Child] Text txtName = null!, txtLimit = null!, txtPay = null!;
    [Child] UICustomGroupLogic goReward = null!;
    UIGiftContent content = null!;
    [Child] SceneObject goGot = null!;
    [Child("btnMoney")] UIPriceItem price = null!;
    [Child] MButton btnMoney = null!, btnAD = null!, btnFree = null!, btnPay = null!;
    ActivityGift.Data config = null!;

    static ShopManager Shop => ShopManager.Instance;

    PurchaseType Placement => config.FuncType switch
    {
        EFunction.DiceGift => PurchaseType.Dice,
        EFunction.PetLotteryGift => PurchaseType.PetLottery,
        _ => PurchaseType.CustomActivity,
    };

    int Left => config.LimitCount - Shop.GetActivityGiftBuyCount(config.Id);

    public override void Awake()
    {
        content = new(goReward);
        BindClick(btnAD, OnClick);
        BindClick(btnFree, OnClick);
        BindClick(btnMoney, OnClick);
        BindClick(btnPay, OnClick);
    }

    public void SetData(ActivityGift.Data row)
    {
        config = row;
        Utils.SetLang(txtName, row.Name!, row.Serial.ToString(CultureInfo.InvariantCulture));
        txtLimit.Owner.SetActive(row.LimitCount > 0);
        Utils.SetLang(txtLimit, row.LimitType == ShopManager.DailyGift ? "UIActivityGiftItemScript1" : "UIActivityGiftItemScript2",
            Math.Max(Left, 0).ToString(CultureInfo.InvariantCulture), row.LimitCount.ToString(CultureInfo.InvariantCulture));
        ShowButton(Left > 0 ? row.BuyType : null);
        content.Show(row.Id, row.Rewards, GiftPools.Of(row), Shop.GetActivityGiftCustomData(row.Id), Left <= 0, Shop.SetActivityGiftCustomData);
    }

    void ShowButton(EBuyType? way)
    {
        btnAD.Owner.SetActive(way == EBuyType.Ad);
        btnFree.Owner.SetActive(way == EBuyType.Free);
        price.SetActive(way == EBuyType.Money);
        btnPay.Owner.SetActive(way == EBuyType.Pay);
        goGot.SetActive(way == null);
        if (way == EBuyType.Ad) SDKManager.PreLoadVideoReward(ERewardVideoType.ActivityGift);
        if (way == EBuyType.Pay) txtPay.Content = SDKManager.GetLocalizedProductPrice(config.ProductId!, Placement);
        if (way == EBuyType.Money) price.Show(config.CostId, config.CostNum);
    }

    void OnClick()
    {
        // The list may have been open when its event ended, and what it sells is of no more use.
        if (!IsOffered(config)) return;
        if (!Shop.ActivityGiftSelected(config.Id)) UITip.Show(Utils.GetLanguage("ExcCus6"));
        else if (config.BuyType == EBuyType.Ad) WatchFor(config);
        else if (config.BuyType == EBuyType.Pay) SDKManager.Purchase(config.ProductId!);
        else if (config.BuyType == EBuyType.Free) Shop.BuyActivityGift(config.Id);
        else SpendFor(config);
    }

    /// <summary>Sells a gift for money. The cell may show another one when the player answers, and this one may be sold out, or its event over.</summary>
    static void SpendFor(ActivityGift.Data gift)
    {
        ItemTransactionPlacement placement = gift.FuncType == EFunction.DiceGift ? ItemTransactionPlacement.diceGift : ItemTransactionPlacement.activityGift;
        if (!MoneyManager.Pay(GetPrice, Utils.FormatLanguage(gift.Name!, gift.Serial), placement, () => Shop.BuyActivityGift(gift.Id)))
            UITip.NoEnoughMoney(gift.CostId, true);

        MoneyData? GetPrice() => IsLeft(gift) && IsOffered(gift) ? new(gift.CostId, gift.CostNum) : null;
    }

    /// <summary>Shows a video, and gives the gift when it was watched to its end.</summary>
    static void WatchFor(ActivityGift.Data gift) => SDKManager.ShowRewardVideo(isWatched =>
    {
        if (isWatched && IsLeft(gift)) Shop.BuyActivityGift(gift.Id);
    }, ERewardVideoType.ActivityGift);

    static bool IsOffered(ActivityGift.Data gift) =>
        GameUISwitch.IsOffered(LimitedTimeActivityManager.Instance.GetActivityOpenStatus(UIActivityGift.EventOf(gift.FuncType)));

    static bool IsLeft(ActivityGift.Data gift) => Shop.GetActivityGiftBuyCount(gift.Id) < gift.LimitCount;
}
