using ConfigData;
using Engine.Animation;
using Engine.Skeletons;
using Engine.UI;

namespace GamePlay.Panel;

/// <summary>Gifts that are bought once and opened on three days. Opened with the id of one, or with nothing.</summary>
public sealed class UIGift3D : UIPanelBase
{
    const int Days = 3;

    [Child("template1", "template2", "template3")] SceneObject[] go_templates = [];
    [Child("transRoot1", "transRoot2", "transRoot3")] UIGiftDay[] goListGroups = [];
    [Child] UISwitch sw_menu = null!;
    [Child] SkeletonRenderer skeleton = null!;
    [Child] UIItemGroupLogic<UIOfferTab> trans_swParent = null!;
    [Child] Text txt_price = null!, txt_time = null!, txt_desc = null!;
    [Child] SceneObject go_done = null!, go_eff = null!, goMax = null!;
    [Child("goWeapon")] SceneObject transWeapon = null!;
    [Child] MButton go_buy = null!, go_get = null!, go_tomorrow = null!;
    SceneObject? weapon;
    Gift3D.Data? gift;

    public override string PrefabPath => "Gift3D/UIGift3D";
    public override EUIGroupType UIGroupType => EUIGroupType.Normal;

    protected override Dictionary<int, GlobalReceiver> MessageDic =>
        new() { [MessageConst.Gift3DChanged] = OnGift3DChanged, [MessageConst.ChangeLanguage] = _ => RefreshAll(gift!.Id) };

    static PurchaseManager Purchases => PurchaseManager.Instance;

    public override void Awake()
    {
        skeleton.Event += (_, name) =>
        {
            if (name == "atk") go_eff.SetActive(true);
        };
        BindClick(go_buy, OnBuyBtnClick);
        BindClick(go_get, OnGetBtnClick);
        BindClick(go_tomorrow, static () => UITip.Show(Utils.GetLanguage("UITipScript13")));
    }

    public override void OnOpen(object[] args)
    {
        PurchaseManager.OpenedGift3D = true;
        RefreshAll(args is [int id, ..] ? id : -1);
        if (!isOpen) return;
        go_eff.SetActive(false);
        AccountManager account = AccountManager.Instance;
        skeleton.Get<SpineInternalSkinSwapper>()!.Dress(account.SkinDressed, account.GetWeaponSkinId(EWeaponType.MACHINE_GUN), account.IsHalloweenSkinUsed(account.SkinDressed));
        skeleton.Play(0, "fire");
        skeleton.Queue(0, "idle1", true);
    }

    public override void Update(float elapseSeconds) => txt_time.Content = UIVipCardEveryDay.GetRemainingTimeFormatted();

    /// <summary>Lets the lobby show what else it has to tell.</summary>
    public override void OnClose()
    {
        ReleaseWeapon();
        MessageCenter.Announce(MessageConst.ContinuePop);
    }

    /// <summary>Makes the tabs anew, and chooses the one asked for, else the gift that still gives something, else the first.</summary>
    public void RefreshAll(int selectId)
    {
        List<Gift3D.Data> gifts = Purchases.GetGift3Ds();
        if (gifts.Count == 0)
        {
            CloseSelfPanel();
            return;
        }
        trans_swParent.ClearAllItem();
        foreach (Gift3D.Data row in gifts)
        {
            UIOfferTab tab = trans_swParent.AddItem();
            tab.Set(sw_menu, row.Id, MoneyConfig.Get(row.MoneyIDs1[0])!.Icon,
                Purchases.CheckGiftBuy(row.Id) ? Utils.GetLanguage(row.Name!) : SDKManager.GetLocalizedProductPrice(row.ProductId!));
            tab.SetRed(Purchases.CheckGiftGet(row.Id));
        }
        sw_menu.OnItemSelect = (id, _) => Select(Gift3D.Get(id)!);
        if (!gifts.Exists(row => row.Id == selectId))
            selectId = gift != null && Purchases.CheckGiftBuy(gift.Id) && Purchases.GetGiftReward(gift.Id) < Days ? gift.Id : gifts[0].Id;
        sw_menu.OnSelect(selectId, false);
    }

    void Select(Gift3D.Data row)
    {
        if (row != gift) AudioMgr.Instance.PlaySound("ui_select");
        gift = row;
        SDKManager.TrackPurchaseShow(row.ProductId!, PurchaseType.Gift3D);
        txt_desc.Content = Utils.GetLanguage(row.Desc!);
        txt_price.Content = SDKManager.GetLocalizedProductPrice(row.ProductId!);
        // A weapon at its highest level has no use for more pieces.
        goMax.SetActive(MoneyConfig.Get(row.MoneyIDs1[0]) is { Type: EMoneyType.WeaponPiece } piece && WeaponManager.Instance.IsWeaponMaxLevel(piece.WeaponId));
        bool isBought = Purchases.CheckGiftBuy(row.Id), canGet = Purchases.CheckGiftGet(row.Id);
        int claimed = Purchases.GetGiftReward(row.Id);
        for (int i = 0; i < Days; i++)
        {
            go_templates[i].SetActive(row.Template == i + 1);
            goListGroups[i].SetData(ExcelUtils.GetCommonRewardData(row, i + 1), i + 1, isBought && claimed > i, Purchases.CheckGiftGet(row.Id, i));
        }
        go_buy.Owner.SetActive(!isBought);
        go_get.Owner.SetActive(canGet);
        bool waits = isBought && !canGet && claimed < Days;
        go_tomorrow.Owner.SetActive(waits);
        // Above a price it would say that the offer ends.
        txt_time.Owner.SetActive(waits);
        go_done.SetActive(isBought && !canGet && claimed >= Days);
        ShowWeapon(row);
    }

    void OnBuyBtnClick()
    {
        if (gift != null && !Purchases.CheckGiftBuy(gift.Id)) SDKManager.Purchase(gift.ProductId!);
    }

    void OnGetBtnClick()
    {
        if (gift == null || !Purchases.CheckGiftGet(gift.Id)) return;
        CommonRewardData day = ExcelUtils.GetCommonRewardData(gift, Purchases.GetGiftReward(gift.Id) + 1);
        CommonRewardData reward = MoneyManager.ExchangeRewards(day.moneyList);
        reward.stoneList.AddRange(day.stoneList);
        reward.equipList = day.equipList;
        Purchases.AddGiftReward(gift.Id);
        MoneyManager.Instance.Grant(reward, ItemTransactionPlacement.gift_3d, areStonesDrawn: false);
    }

    void ShowWeapon(Gift3D.Data row)
    {
        ReleaseWeapon();
        if (string.IsNullOrEmpty(row.WeaponPrefab)) return;
        weapon = PoolManager.Get(row.WeaponPrefab, EPoolType.Main);
        weapon?.SetParent(transWeapon, false);
        weapon?.ResetPlace();
        transWeapon.LocalPosition = new(row.WeaponPrefabPos.x, row.WeaponPrefabPos.y);
        transWeapon.LocalScale = new(row.WeaponPrefabScale.x, row.WeaponPrefabScale.y);
        transWeapon.LocalAngle = row.WeaponPrefabRotate;
        if (!string.IsNullOrEmpty(row.WeaponPrefabAnim)) weapon?.Get<Animator>()?.Play(row.WeaponPrefabAnim);
    }

    /// <summary>The model belongs to its pool and must not end with the screen.</summary>
    void ReleaseWeapon()
    {
        PoolManager.Release(weapon);
        weapon = null;
    }

    void OnGift3DChanged(object[] args) => RefreshAll(-1);
}
