using ConfigData;
using Engine.UI;

namespace GamePlay.Panel;

/// <summary>Pieces for some weapons, as long as the supply is there: for each a few for a video, and many for money.</summary>
public sealed class UIWeaponSupply : UIPanelBase
{
    [Child] UIItemGroupLogic<UICommonItem> FreeItemGroup = null!, PurchaseItemGroup = null!;
    [Child] UIItemGroupLogic<UIOfferTab> SelectItemGroup = null!;
    [Child] UISwitch SwitchGroup = null!;
    [Child] Text txtTime = null!, txtPurchase = null!;
    [Child] SceneObject CommonRedDot = null!, goMax = null!;
    [Child] UIImageItem imgIcon = null!;
    [Child] MButton btnPurchase = null!, btnFree = null!;
    List<ActivityManager.WeaponSupplyData> data = [];
    ActivityManager.WeaponSupplyData selectData = null!;
    int group;

    public override string PrefabPath => "WeaponSupply/UIWeaponSupply";
    public override EUIGroupType UIGroupType => EUIGroupType.Normal;

    protected override Dictionary<int, GlobalReceiver> MessageDic => new() { [MessageConst.OnWeaponSupplyActivityChange] = OnActivityChange };

    static ActivityManager Activities => ActivityManager.Instance;
    WeaponSupplyItem.Data FreeOffer => selectData.items[0];
    WeaponSupplyItem.Data PaidOffer => selectData.items[1];

    /// <summary>The screen may have been open when the supply closed, and when the next one came.</summary>
    bool IsThere => Activities.IsOpen && Activities.GroupId == group;

    public override void Awake()
    {
        BindClick(btnPurchase, OnPurchaseBtnClick);
        BindClick(btnFree, OnFreeBtnClick);
    }

    public override void OnOpen(object[] args)
    {
        group = Activities.GroupId;
        data = ActivityManager.GetWeaponSupplyByGroup(group);
        SelectItemGroup.ClearAllItem();
        foreach (ActivityManager.WeaponSupplyData supply in data)
            SelectItemGroup.AddItem().Set(SwitchGroup, supply.tag.Id, WeaponManager.GetWeaponIcon(supply.tag.WeaponId), Utils.GetLanguage(supply.tag.TagName!));
        SwitchGroup.OnItemSelect = OnSwitchGroupSelect;
        SwitchGroup.OnSelect(data[0].tag.Id, true);
        StartLoopTimer(1, LoopTimer);
        LoopTimer();
    }

    public override void OnClose() { }

    void LoopTimer() => txtTime.Content = IsThere ? Utils.GetLanguage("Endsin") + Utils.FormatTime(Utils.TimeUntil(Activities.SupplyEnd)) : "--:--";

    void OnSwitchGroupSelect(int id, bool isDefault)
    {
        if (!isDefault) AudioMgr.Instance.PlaySound("ui_select");
        selectData = data.Find(supply => supply.tag.Id == id)!;
        imgIcon.SetImage(WeaponManager.GetWeaponIcon(selectData.tag.WeaponId), false);
        goMax.SetActive(WeaponManager.Instance.IsWeaponMaxLevel(selectData.tag.WeaponId)); // it has no use for more pieces
        txtPurchase.Content = SDKManager.GetLocalizedProductPrice(PaidOffer.ProductId!);
        if (Activities.CheckGet(FreeOffer.Id)) SDKManager.PreLoadVideoReward(ERewardVideoType.WeaponSupply);
        UICommonItem.Show(FreeItemGroup, CommonUtils.Int2ArrayToMoneyDataList(FreeOffer.Rewards));
        UICommonItem.Show(PurchaseItemGroup, CommonUtils.Int2ArrayToMoneyDataList(PaidOffer.Rewards));
        OnActivityChange(MessageCenter.NoArgs);
    }

    void OnActivityChange(object[] args)
    {
        btnFree.UpdateGray(!Activities.CheckGet(FreeOffer.Id));
        btnPurchase.UpdateGray(!Activities.CheckGet(PaidOffer.Id));
        CommonRedDot.SetActive(Activities.CheckGet(FreeOffer.Id));
        for (int i = 0; i < data.Count; i++) SelectItemGroup.GetItem(i)!.SetRed(Activities.CheckGet(data[i].items[0].Id));
    }

    void OnFreeBtnClick()
    {
        int offer = FreeOffer.Id;
        if (!Activities.CheckGet(offer) || !GameUISwitch.IsOffered(IsThere)) return;
        SDKManager.ShowRewardVideo(isWatched =>
        {
            if (isWatched) Activities.GetReward(offer);
        }, ERewardVideoType.WeaponSupply);
    }

    void OnPurchaseBtnClick()
    {
        if (Activities.CheckGet(PaidOffer.Id) && GameUISwitch.IsOffered(IsThere)) SDKManager.Purchase(PaidOffer.ProductId!);
    }
}
