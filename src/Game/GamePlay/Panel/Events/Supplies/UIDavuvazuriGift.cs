using ConfigData;
using Engine.UI;

namespace GamePlay.Panel;

/// <summary>An outfit and what comes with it, for a short time. Whoever has the outfit gets something else in its place.</summary>
public sealed class UIDavuvazuriGift : UIPanelBase
{
    [Child] Text txtTime = null!;

    public override string PrefabPath => "ActivityGift/UILightsmith";
    public override EUIGroupType UIGroupType => EUIGroupType.Normal;

    static int SkinId => ABConfig.davuvazuriGiftABConfig.DavuvazuriSkinId;

    public override void Awake()
    {
        MComponent.GetComp<MButton>("btn_buy", static () =>
        {
            if (GameUISwitch.IsOffered(ActivityManager.Instance.IsDavuvazuriGiftOpen)) SDKManager.Purchase(Constants.DAVUVAZURI_GIFT_PRODUCTID);
        });
        MComponent.GetComp<MButton>("btnDetail", ShowSkin);
        StartLoopTimer(1, RefreshTime);
    }

    public override void OnOpen(object[] args)
    {
        RefreshTime();
        MComponent.GetComp<Text>("txt_price")!.Content = SDKManager.GetLocalizedProductPrice(Constants.DAVUVAZURI_GIFT_PRODUCTID, PurchaseType.DavuvazuriGift);
        SkinSuit.Data skin = SkinSuit.Get(SkinId)!;
        MComponent.GetComp<Text>("txtName")!.Content = Utils.GetLanguage(skin.Name!);
        MComponent.GetComp<Text>("txtSkill")!.Content = string.Join(" · ", (AccountManager.GetSkinLearnIds(SkinId, 0) ?? []).Select(static card => ExcelUtils.GetLine(BattleLearn.Get(card)!)));
        MComponent.GetComp<SpineInternalSkinSwapper>("skinSwapper")!.Dress(SkinId, AccountManager.Instance.GetWeaponSkinId(EWeaponType.MACHINE_GUN), false);
        BindItem<UIImageItem>("imgHead")!.SetImage(skin.Icon, false);
        bool isOwned = AccountManager.Instance.CheckSkinUnlock(SkinId);
        foreach (string outfit in (string[])["go_head", "go_outfit"]) MComponent.GetObj<SceneObject>(outfit)!.SetActive(!isOwned);
        for (int i = 0; i < 3; i++)
        {
            UICommonItem cell = BindItem<UICommonItem>($"item{i + 1}")!;
            cell.Show(Constants.DAVUVAZURI_GIFT_REWARD[i]);
            cell.SetActive(isOwned || i > 0);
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
        txtTime.Content = ABConfig.davuvazuriGiftABConfig.Open ? Utils.FormatTime((int)Math.Max(0, ActivityManager.Instance.DavuvazuriGiftEndTime - Utils.GetTime())) : "--:--";
}
