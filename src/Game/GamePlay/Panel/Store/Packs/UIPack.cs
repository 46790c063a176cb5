using ConfigData;
using Engine.UI;

namespace GamePlay.Panel;

/// <summary>All packs on one screen: those that come back, those of chapters, and the one for beginners.</summary>
public sealed class UIPack : UIPanelBase
{
    readonly Dictionary<EEveryPeriodType, UIItemGroupLogic<UIPackItem>> periods = [];
    [Child] UIItemGroupLogic<UIPackItem> rectDailyPack = null!, rectWeekPack = null!, rectMonthPack = null!;
    [Child] SceneObject goDailyPack = null!, goWeekPack = null!, goMonthPack = null!;
    [Child] UITop goTop = null!;
    [Child] Text txtRefreshWeek = null!, txtRefreshMonth = null!, txt_price = null!;
    [Child] UISuperGridLogic partView = null!;
    [Child] UIItemGroupLogic<UICommonItem> starter_item = null!;
    [Child] SceneObject go_like = null!;
    [Child] MButton go_buy = null!;
    List<ChapterPack.Data> chapters = [];

    public override string PrefabPath => "Pack/UIPack";
    public override EUIGroupType UIGroupType => EUIGroupType.Normal;

    protected override Dictionary<int, GlobalReceiver> MessageDic => new()
    {
        [MessageConst.CardChange] = OnCardChanged,
        [MessageConst.ChapterPackChanged] = OnChapterPackChanged,
        [MessageConst.EveryPeriodStoreChanged] = OnPeriodChanged,
        [MessageConst.ChangeLanguage] = OnLanguageChange,
    };

    static VipCard.Data Starter => VipCard.Get(EPrivilegeCardType.StarterPack)!;

    /// <summary>The offers of a period: first what can still be bought.</summary>
    public static List<EveryPeriodStore.Data> GetPeriodDatas(EEveryPeriodType type) =>
        type is EEveryPeriodType.EveryDay or EEveryPeriodType.EveryWeek or EEveryPeriodType.EveryMonth
            ? [.. ShopManager.GetEveryPeriodStores(type).OrderBy(row => ShopManager.Instance.GetEveryPeriodBuyCount(type, row.Id) >= row.Limit).ThenBy(static row => row.Sort)]
            : [];

    public override void Awake()
    {
        BindClick(go_buy, OnBuy);
        (periods[EEveryPeriodType.EveryDay], periods[EEveryPeriodType.EveryWeek], periods[EEveryPeriodType.EveryMonth]) = (rectDailyPack, rectWeekPack, rectMonthPack);
    }

    public override void OnOpen(object[] args)
    {
        goTop.Init([MoneyType.Gem, MoneyType.Gold]);
        foreach ((EEveryPeriodType type, EFunction feature, SceneObject shelf) in (ReadOnlySpan<(EEveryPeriodType, EFunction, SceneObject)>)
        [
            (EEveryPeriodType.EveryDay, EFunction.None, goDailyPack),
            (EEveryPeriodType.EveryWeek, EFunction.StoreEveryWeek, goWeekPack),
            (EEveryPeriodType.EveryMonth, EFunction.StoreEveryMonth, goMonthPack),
        ])
        {
            bool isOpen = FunctionUnlockMgr.Instance.IsUnlock(feature);
            shelf.SetActive(isOpen);
            if (isOpen) ShowPeriod(type);
        }
        StartLoopTimer(1, RefreshTime);
        RefreshTime();
        partView.InitGridView(0, (grid, index, _, _) =>
        {
            UIPartPackItem cell = grid.GetItem<UIPartPackItem>("UIPartPackItem");
            cell.Show(chapters[index]);
            return cell;
        });
        ShowChapters();
        UICommonItem.Show(starter_item, PurchaseManager.GetVipCardOpenReward(Starter));
        ShowStarter();
    }

    public override void OnClose() { }

    /// <summary>How long the offers of the week and the month stay.</summary>
    public void RefreshTime()
    {
        DateTime now = Utils.GetTimeNow();
        txtRefreshWeek.Content = Utils.FormatTime(Utils.GetNextWeek(now) - now);
        txtRefreshMonth.Content = Utils.FormatTime(new DateTime(now.Year, now.Month, 1, 0, 0, 0, now.Kind).AddMonths(1) - now);
    }

    public void OnBuy()
    {
        if (PurchaseManager.Instance.CheckCardOpened(EPrivilegeCardType.StarterPack)) UITip.Show(Utils.GetLanguage("UITipScript17"));
        else SDKManager.Purchase(Starter.ProductId!);
    }

    /// <summary>What was passed and not bought, and the next one to come; the last one bought when there is nothing else.</summary>
    static List<ChapterPack.Data> GetChapters()
    {
        List<ChapterPack.Data> all = ShopManager.GetChapterPack();
        List<ChapterPack.Data> shown = all.FindAll(static pack => ShopManager.IsChapterPackUnlock(pack) && !ShopManager.Instance.CheckChapterPack(pack.Id));
        if (all.Find(static pack => !ShopManager.IsChapterPackUnlock(pack)) is { } next) shown.Add(next);
        return shown.Count > 0 ? shown : all[^1..];
    }

    void ShowPeriod(EEveryPeriodType type)
    {
        periods[type].ClearAllItem();
        foreach (EveryPeriodStore.Data row in GetPeriodDatas(type)) periods[type].AddItem().Show(row);
    }

    void ShowChapters()
    {
        chapters = GetChapters();
        partView.Comp.SetCount(chapters.Count);
        partView.Comp.RefreshCells();
    }

    void ShowStarter()
    {
        bool isBought = PurchaseManager.Instance.CheckCardOpened(EPrivilegeCardType.StarterPack);
        go_like.SetActive(isBought);
        go_buy.Owner.SetActive(!isBought);
        txt_price.Content = SDKManager.GetLocalizedProductPrice(Starter.ProductId!);
    }

    void OnCardChanged(object[] args) => ShowStarter();

    void OnChapterPackChanged(object[] args) => ShowChapters();

    void OnLanguageChange(object[] args)
    {
        foreach (EEveryPeriodType type in periods.Keys) ShowPeriod(type);
        ShowChapters();
        ShowStarter();
    }

    /// <summary>All offers keep their places: the next one must not come to lie under the finger.</summary>
    void OnPeriodChanged(object[] args)
    {
        if (!periods.TryGetValue((EEveryPeriodType)args[0], out UIItemGroupLogic<UIPackItem>? offers)) return;
        foreach (UIPackItem offer in offers.GetAllItem()) offer.Show(offer.Data);
    }
}
