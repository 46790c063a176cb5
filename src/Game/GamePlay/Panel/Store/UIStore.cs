/*
 * Shows one of four shelves at a time and can scroll to a title within it. OnOpen hides the tabs
 * of locked features, turns the wanted place into a tab and a title, and selects the tab.
 * OnTabSelect then shows and fills that shelf, and only afterwards does MoveToTargetChild measure
 * where the title stands. Tab numbers are indexes into contentRootList, so the switch, the
 * constants and the list must keep the same order.
 */
using Engine.UI;
using Engine.UI.Controls;
using Engine.UI.Layouts;
using GamePlay.Guide.Base;

namespace GamePlay.Panel;

/// <summary>The store: four tabs of shelves. Opened with a place to go to, or with nothing for the first tab.</summary>
public sealed class UIStore : UIPanelBase
{
    /// <summary>
    /// The packs are the fourth tab, index 3, which has no constant because nothing here jumps to
    /// it.
    /// </summary>
    const int SupplyTab = 0, GemTab = 1, DailyTab = 2;

    /// <summary>In the order of the tabs.</summary>
    readonly List<UIStoreContent> contentRootList = [];
    [Child("goResContent")] UIStoreResContent supplies = null!;
    [Child("goChargeContent")] UIStoreChargeContent gems = null!;
    [Child("goDailyContent")] UIStoreDailyContent daily = null!;
    [Child] UITop goTop = null!;
    [Child] UISwitch goSwitch = null!;
    [Child] ScrollView scrollRect = null!;
    [Child] UIRect content = null!;
    [Child] UIStorePackContent goPackContent = null!;
    [Child] SceneObject swCharge = null!, swDailyOffer = null!, swPack = null!, goResRed = null!, goDailyRed = null!, goPackRed = null!;

    public override string PrefabPath => "Store/UIStore";
    public override EUIGroupType UIGroupType => EUIGroupType.Bottom;

    /// <summary>
    /// Renew goes to hidden shelves too: the base version only marks those as not filled, so they
    /// are built in the new language when next chosen.
    /// </summary>
    protected override Dictionary<int, GlobalReceiver> MessageDic => new() { [MessageConst.ChangeLanguage] = _ => contentRootList.ForEach(static shelf => shelf.Renew()) };

    public override void Awake()
    {
        // Cleared first, so that another Awake would not append the shelves twice and shift them
        // against the tabs.
        contentRootList.Clear();
        contentRootList.AddRange([supplies, gems, daily, goPackContent]);
    }

    public override void OnOpen(object[] args)
    {
        goTop.Init([MoneyType.Gem, MoneyType.Gold]);
        // The supplies tab isn't in this list: it is the one opened by default and has no lock
        // here.
        foreach ((SceneObject tab, EFunction feature) in (ReadOnlySpan<(SceneObject, EFunction)>)
            [(swCharge, EFunction.StoreCharge), (swDailyOffer, EFunction.StoreDailyOffer), (swPack, EFunction.StorePack)])
            tab.SetActive(FunctionUnlockMgr.Instance.IsUnlock(feature));
        BindRed(EFunction.StoreResource, goResRed);
        BindRed(EFunction.StoreDailyOffer, goDailyRed);
        BindRed(EFunction.StorePack, goPackRed);
        // Set before the selection below, which relies on this handler to show and fill the shelf.
        // Without a place in the arguments the first tab is taken, and no scrolling follows.
        goSwitch.OnItemSelect = OnTabSelect;
        (int tabId, Func<SceneObject?>? title) = args is [OpenStoreJumpType place, ..] ? PlaceOf(place) : (SupplyTab, null);
        goSwitch.OnSelect(tabId, true);
        // The title is a function so that it is looked up only now, after the shelf has been
        // filled. An unknown place yields null, which leaves the view at the top.
        if (title != null) MoveToTargetChild(title());
    }

    /// <summary>Somebody jumps to another shelf while the store is open.</summary>
    public override void OnRefresh(object[] args) => OnOpen(args);

    public override void Update(float elapseSeconds) => supplies.Update(elapseSeconds);

    public override void OnResume()
    {
        DLog.Log("UIStore Resume");
        supplies.RefreshPacks();
        GuideMgr.Instance.CheckGuideStart();
    }

    public override void OnClose() { }

    /// <summary>Scrolls so far that a title stands at the upper edge. A shelf that isn't shown leaves the view where it is.</summary>
    public void MoveToTargetChild(SceneObject? title)
    {
        if (title is not { IsActive: true }) return;
        // The shelf has just been shown and filled, so the layout must be brought up to date
        // before anything is measured.
        Layout.Now();
        // The distance runs from the top of the content to the top of the title; hidden is the
        // part of the content that doesn't fit into the view.
        float distance = content.Max.Y - title.Rect!.BoundsIn(content.Owner).W, hidden = content.Height - scrollRect.Owner.Rect!.Height;
        // Position 1 is the top and 0 the bottom. With content of 3000 in a view of 1000, 2000 are
        // hidden: a title 500 down gives 0.75, while one 2500 down gives -0.25 and is clamped to
        // 0. The small minimum avoids dividing by zero when everything fits.
        scrollRect.VerticalPosition = Math.Clamp(1 - distance / Math.Max(hidden, 0.001f), 0, 1);
    }

    void OnTabSelect(int id, bool isDefault)
    {
        // The selection made by OnOpen is the default one and stays silent.
        if (!isDefault) AudioMgr.Instance.PlaySound("ui_switch");
        if (id == GemTab)
            foreach (ConfigData.Recharge.Data offer in PurchaseManager.GetRechargeList()) SDKManager.TrackPurchaseShow(offer.ProductId!, PurchaseType.Store);
        for (int i = 0; i < contentRootList.Count; i++)
        {
            // Activated before Refresh, and only the chosen shelf is refreshed; the others wait
            // for their turn.
            contentRootList[i].SetActive(i == id);
            if (i == id) contentRootList[i].Refresh();
        }
        // Each change of tab starts at the top; a jump to a title scrolls after this, so its
        // position isn't overwritten.
        content.AnchoredPosition = Vector2.Zero;
    }

    /// <summary>The tab of a shelf, and its title once the tab is filled.</summary>
    (int Tab, Func<SceneObject?> Title) PlaceOf(OpenStoreJumpType place) => place switch
    {
        OpenStoreJumpType.Equip => (SupplyTab, () => supplies.equipRoot.goTitle),
        OpenStoreJumpType.Stone => (SupplyTab, () => supplies.stoneRoot.goTitle),
        OpenStoreJumpType.Material => (SupplyTab, () => supplies.materialRoot.goTitle),
        OpenStoreJumpType.Gold => (SupplyTab, () => supplies.goldRoot.goTitle),
        OpenStoreJumpType.ChapterPack => (SupplyTab, () => supplies.chapterPackRoot.goTitle),
        OpenStoreJumpType.Gem => (GemTab, () => gems.gemRoot.goTitle),
        OpenStoreJumpType.Coupon => (DailyTab, () => daily.dailyOfferRoot.goTitle),
        _ => (SupplyTab, static () => null),
    };
}
