using ConfigData;
using Engine.UI;

namespace GamePlay.Panel;

/// <summary>The offers of the day. Those for money can be had all at once and with something more, as long as none of them is gone.</summary>
public sealed class UIStoreDailyOfferRoot : UIStoreRoot
{
    [Child] UIItemGroupLogic<UIPackItem> packLogic = null!;
    [Child] UIItemGroupLogic<UICommonItem> extras = null!;
    [Child] SceneObject goButton = null!, btnBuy = null!, btnSoldOut = null!, goOff = null!;
    [Child] Text txtCost = null!, txtOff = null!;

    protected override Dictionary<int, GlobalReceiver> MessageDic => new() { [MessageConst.EveryPeriodStoreChanged] = OnStoreChanged };

    static ShopManager Shop => ShopManager.Instance;
    static EveryPeriodStore.Data Bundle => ShopManager.GetEveryPeriodStores(EEveryPeriodType.StoreEveryDayAll)[0];

    public override void Awake() => MComponent.GetComp<MButton>("btnBuy", static () => SDKManager.Purchase(Bundle.ProductId!));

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
        bool isBought = Shop.GetEveryPeriodAllBuyCount(EEveryPeriodType.StoreEveryDayAll) > 0;
        goButton.SetActive(!packLogic.GetAllItem().Exists(static cell =>
            cell.Data.BuyType == EBuyType.Pay && Shop.GetEveryPeriodBuyCount(cell.Data.StoreType, cell.Data.Id) >= cell.Data.Limit));
        btnSoldOut.SetActive(isBought);
        btnBuy.SetActive(!isBought);
        txtCost.Content = SDKManager.GetLocalizedProductPrice(Bundle.ProductId!);
        UICommonItem.Show(extras, Bundle.Ids.Zip(Bundle.Nums, static (id, num) => new MoneyData(id, num)));
        goOff.SetActive(!string.IsNullOrEmpty(Bundle.Off));
        txtOff.Content = Bundle.Off ?? "";
    }

    void OnStoreChanged(object[] args)
    {
        if (args[0] is EEveryPeriodType.EveryDay or EEveryPeriodType.DailyOffer or EEveryPeriodType.StoreEveryDayAll) Refresh();
    }
}
