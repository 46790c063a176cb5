using ConfigData;
using Engine.UI;

namespace GamePlay.Panel;

/// <summary>An offer that comes back every day, week or month.</summary>
public sealed class UIPackItem : UIItemBase
{
    [Child] UIItemGroupLogic<UICommonItem> itemGroup = null!;
    [Child] UIPriceItem goCost = null!;
    [Child] Text txtName = null!, txtLimit = null!, txtPrice = null!, txtOff = null!;
    [Child] SceneObject btnBuy = null!, btnFree = null!, goAd = null!, goSoldOut = null!, goOff = null!, goRed = null!;
    [Child] MButton btnItem = null!;

    /// <summary>One for each way to pay.</summary>
    [Child("btnBuy", "btnFree", "goCost", "goAd")] MButton[] buttons = [];

    public EveryPeriodStore.Data Data { get; private set; } = null!;

    static ShopManager Shop => ShopManager.Instance;

    public override void Awake()
    {
        BindClick(btnItem, OnClick);
        foreach (MButton button in buttons) BindClick(button, OnClick);
    }

    public void Show(EveryPeriodStore.Data row)
    {
        Data = row;
        int remain = Math.Max(row.Limit - Shop.GetEveryPeriodBuyCount(row.StoreType, row.Id), 0);
        // Who has bought all paid offers of the day at once has this one, too.
        bool isInBundle = row is { BuyType: EBuyType.Pay, StoreType: EEveryPeriodType.DailyOffer }
            && Shop.GetEveryPeriodAllBuyCount(EEveryPeriodType.StoreEveryDayAll) > 0;
        bool canBuy = remain > 0 && !isInBundle;
        txtName.Content = MoneyManager.GetMoneyName(row.Ids[0]);
        txtLimit.Content = Utils.FormatLanguage("UIExchangeStoreItemScript2", isInBundle ? 0 : remain, row.Limit);
        goOff.SetActive(!string.IsNullOrEmpty(row.Off));
        txtOff.Content = ExcelUtils.Figure(row.Off);
        ShowButton(canBuy ? row.BuyType : null);
        btnItem.Interactable = canBuy;
        itemGroup.ClearAllItem();
        for (int i = 0; i < row.Ids.Length; i++)
        {
            UICommonItem cell = itemGroup.AddItem();
            cell.Show(new(row.Ids[i], row.Nums[i]));
            cell.SetInteractable(canBuy);
        }
    }

    public void OnClick()
    {
        if (Shop.GetEveryPeriodBuyCount(Data.StoreType, Data.Id) >= Data.Limit)
        {
            UITip.Show(Utils.GetLanguage(Data.StoreType switch
            {
                EEveryPeriodType.EveryWeek => "UITipScript18b",
                EEveryPeriodType.EveryMonth => "UITipScript18c",
                _ => "UITipScript18a",
            }));
        }
        else if (Data.BuyType == EBuyType.Ad) SDKManager.ShowRewardVideo(OnVideo, VideoOf(Data.StoreType));
        else if (Data.BuyType == EBuyType.Pay) SDKManager.Purchase(Data.ProductId!);
        else GetReward();
    }

    /// <summary>Takes the price, where there is one, and gives the goods.</summary>
    public void GetReward()
    {
        EveryPeriodStore.Data row = Data;
        if (row.BuyType != EBuyType.Money) Give();
        else if (!MoneyManager.Pay(() => Shop.GetEveryPeriodBuyCount(row.StoreType, row.Id) < row.Limit ? new(row.CostId, row.CostNum) : null,
            MoneyManager.GetGoodsName(row.Ids[0], row.Nums[0]), ShopManager.GetItemTransactionPlacement(row.StoreType), Give)) UITip.NoEnoughMoney(row.CostId, true);

        void Give() => Shop.BuyEveryPeriodStore(row.StoreType, row.Id, 1);
    }

    void OnVideo(bool isWatched)
    {
        if (isWatched) GetReward();
    }

    void ShowButton(EBuyType? way)
    {
        btnBuy.SetActive(way == EBuyType.Pay);
        btnFree.SetActive(way == EBuyType.Free);
        goRed.SetActive(way == EBuyType.Free);
        goAd.SetActive(way == EBuyType.Ad);
        goCost.SetActive(way == EBuyType.Money);
        goSoldOut.SetActive(way == null);
        if (way == EBuyType.Pay) txtPrice.Content = SDKManager.GetLocalizedProductPrice(Data.ProductId!);
        else if (way == EBuyType.Money) goCost.Show(Data.CostId, Data.CostNum);
        else if (way == EBuyType.Ad) SDKManager.PreLoadVideoReward(ERewardVideoType.EveryPeriodStoreAll);
    }

    static ERewardVideoType VideoOf(EEveryPeriodType type) => type switch
    {
        EEveryPeriodType.EveryDay => ERewardVideoType.EveryPeriodStoreEveryDay,
        EEveryPeriodType.EveryWeek => ERewardVideoType.EveryPeriodStoreEveryWeek,
        EEveryPeriodType.EveryMonth => ERewardVideoType.EveryPeriodStoreEveryMonth,
        EEveryPeriodType.DailyOffer => ERewardVideoType.StoreEveryDay,
        _ => ERewardVideoType.EveryPeriodStoreAll,
    };
}
