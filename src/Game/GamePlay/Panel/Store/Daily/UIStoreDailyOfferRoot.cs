using ConfigData;
using Engine.UI;

namespace GamePlay.Panel;

/// <summary>The offers of the day. Those for money can be had all at once and with something more, as long as none of them is gone.</summary>
public sealed class UIStoreDailyOfferRoot : UIStoreRoot
{
    [Child] UIItemGroupLogic<UIPackItem> packLogic = null!;
    [Child] UIItemGroupLogic<UICommonItem> extras = null!;
    [Child] SceneObject goButton = null!, btnSoldOut = null!, goOff = null!;
    [Child] Text txtCost = null!, txtOff = null!;
    [Child] MButton btnBuy = null!;

    protected override Dictionary<int, GlobalReceiver> MessageDic => new() { [MessageConst.EveryPeriodStoreChanged] = OnStoreChanged };

    static ShopManager Shop => ShopManager.Instance;
    static EveryPeriodStore.Data? Bundle => ShopManager.GetEveryPeriodStores(EEveryPeriodType.StoreEveryDayAll).FirstOrDefault();

    public override void Awake() => BindClick(btnBuy, static () => SDKManager.Purchase(Bundle!.ProductId!));

    public void Init()
    {
        packLogic.ClearAllItem();
        foreach (EveryPeriodStore.Data row in ShopManager.GetEveryPeriodStores(EEveryPeriodType.DailyOffer)) packLogic.AddItem().Show(row);
        RefreshBundle();
    }

    public override void Refresh()
    {
        foreach (UIPackItem cell in packLogic.GetAllItem()) cell.Show(cell.Data);
        RefreshBundle();
    }

    void RefreshBundle()
    {
        EveryPeriodStore.Data? bundle = Bundle;
        goButton.SetActive(bundle != null && !packLogic.GetAllItem().Exists(static cell =>
            cell.Data.BuyType == EBuyType.Pay && Shop.GetEveryPeriodBuyCount(cell.Data.StoreType, cell.Data.Id) >= cell.Data.Limit));
        if (bundle == null) return;
        bool isBought = Shop.GetEveryPeriodAllBuyCount(EEveryPeriodType.StoreEveryDayAll) > 0;
        btnSoldOut.SetActive(isBought);
        btnBuy.Owner.SetActive(!isBought);
        txtCost.Content = SDKManager.GetLocalizedProductPrice(bundle.ProductId!);
        UICommonItem.Show(extras, bundle.Ids.Zip(bundle.Nums, static (id, num) => new MoneyData(id, num)));
        goOff.SetActive(!string.IsNullOrEmpty(bundle.Off));
        txtOff.Content = ExcelUtils.Figure(bundle.Off);
    }

    void OnStoreChanged(object[] args)
    {
        if (args[0] is EEveryPeriodType.EveryDay or EEveryPeriodType.DailyOffer or EEveryPeriodType.StoreEveryDayAll) Refresh();
    }
}
