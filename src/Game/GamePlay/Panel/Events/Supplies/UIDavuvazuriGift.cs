using ConfigData;
using Engine.UI;

namespace GamePlay.Panel;

/// <summary>Sells an outfit and what comes with it, for a short time. Whoever has the outfit gets something else in its place.</summary>
public sealed class UIDavuvazuriGift : UIPanelBase
{
    [Child] Text txtTime = null!, txt_price = null!, txtName = null!, txtSkill = null!;
    [Child] MButton btn_buy = null!, btnDetail = null!;
    [Child] SpineInternalSkinSwapper skinSwapper = null!;
    [Child] UIImageItem imgHead = null!;
    [Child] SceneObject go_head = null!, go_outfit = null!;
    [Child("item1", "item2", "item3")] UICommonItem[] items = [];

    public override string PrefabPath => "ActivityGift/UILightsmith";
    public override EUIGroupType UIGroupType => EUIGroupType.Normal;

    protected override Dictionary<int, GlobalReceiver> MessageDic => new() { [MessageConst.ChangeLanguage] = OnOpen };

    static int SkinId => ABConfig.davuvazuriGiftABConfig.DavuvazuriSkinId;

    public override void Awake()
    {
        BindClick(btn_buy, static () =>
        {
            if (GameUISwitch.IsOffered(ActivityManager.Instance.IsDavuvazuriGiftOpen)) SDKManager.Purchase(Constants.DAVUVAZURI_GIFT_PRODUCTID);
        });
        BindClick(btnDetail, ShowSkin);
        StartLoopTimer(1, RefreshTime);
    }

    public override void OnOpen(object[] args)
    {
        RefreshTime();
        txt_price.Content = SDKManager.GetLocalizedProductPrice(Constants.DAVUVAZURI_GIFT_PRODUCTID, PurchaseType.DavuvazuriGift);
        SkinSuit.Data skin = SkinSuit.Get(SkinId)!;
        txtName.Content = Utils.GetLanguage(skin.Name!);
        txtSkill.Content = string.Join(" · ", (AccountManager.GetSkinLearnIds(SkinId, 0) ?? []).Select(static card => ExcelUtils.GetLine(BattleLearn.Get(card)!)));
        skinSwapper.Dress(SkinId, AccountManager.Instance.GetWeaponSkinId(EWeaponType.MACHINE_GUN), false);
        imgHead.SetImage(skin.Icon, false);
        bool isOwned = AccountManager.Instance.CheckSkinUnlock(SkinId);
        go_head.SetActive(!isOwned);
        go_outfit.SetActive(!isOwned);
        for (int i = 0; i < items.Length; i++)
        {
            items[i].Show(Constants.DAVUVAZURI_GIFT_REWARD[i]);
            items[i].SetActive(isOwned || i > 0);
        }
    }

    public override void OnClose() { }

    /// <summary>
    /// Shows the outfit on the hero: on the screen below, when the gift was opened there. A payment may be confirmed while the game or a battle
    /// starts, or in the midst of a fight: there is no lobby then that could lead to it.
    /// </summary>
    public static void ShowSkin()
    {
        UIManager panels = UIManager.Instance;
        if (!panels.IsPanelOpen<UIBottom>()) return;
        if (panels.IsPanelOpen<UISkinSelect>())
        {
            panels.ClosePanel<UIDavuvazuriGift>();
            return;
        }
        panels.CloseAllPanel();
        panels.OpenPanel<UIEquip>();
        panels.OpenPanel<UIBottom>(EFunction.Equip);
        panels.OpenPanel<UISkinSelect>(SkinId);
    }

    void RefreshTime() =>
        txtTime.Content = ABConfig.davuvazuriGiftABConfig.Open
            ? Utils.FormatTime((int)Math.Max(0, ActivityManager.Instance.DavuvazuriGiftEndTime - Utils.GetTime()))
            : "--:--";
}
