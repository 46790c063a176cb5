/*
 * Fills the bar with the player's avatar, name, experience and a row of currencies. Awake finds
 * the parts and has to run before Init, which builds the currency items and then calls the message
 * handlers once by hand. Later messages reach the same handlers, which ignore their arguments and
 * read the current values from AccountManager, so the first display and the updates can't differ.
 */
using Engine.UI;
using GamePlay.Panel.Common;
using GamePlay.Panel.Setting;

namespace GamePlay.Panel.Top;

/// <summary>The bar along the upper edge: who the player is, and how much he has.</summary>
public sealed class UITop : UIItemBase
{
    UIItemGroupLogic<UITopMoneyItem> itemGroupLogic = null!;
    UICommonAvatar goAvatar = null!;
    Text txtName = null!;
    Image imgExp = null!;

    protected override Dictionary<int, GlobalReceiver> MessageDic => new()
    {
        [MessageConst.UIPlayerExpUp] = OnPlayerExpUp,
        [MessageConst.UIAvatarChanged] = OnAvatarChanged,
        [MessageConst.UINameChanged] = OnNameChanged,
    };

    public override void Awake()
    {
        itemGroupLogic = GenItemGroupLogic<UITopMoneyItem>("itemGroupLogic")!;
        goAvatar = BindItem<UICommonAvatar>("goAvatar")!;
        txtName = MComponent.GetComp<Text>("txtName")!;
        imgExp = MComponent.GetComp<Image>("imgExp")!;
        MComponent.GetComp<MButton>("btnSetting", () => OpenPanel<UISetting>());
    }

    /// <summary>Shows these currencies, from left to right; without any the bar stays as it is.</summary>
    public void Init(MoneyType[] moneyTypes, bool inMain)
    {
        if (moneyTypes.Length == 0) return;
        // Items of an earlier call go first; otherwise a second Init would append its currencies
        // to the old ones.
        itemGroupLogic.ClearAllItem();
        foreach (MoneyType type in moneyTypes) itemGroupLogic.AddItem().SetMoneyType((int)type, inMain);
        // Messages only tell of changes, so the present state has to be fetched once here.
        OnAvatarChanged(MessageCenter.NoArgs);
        OnNameChanged(MessageCenter.NoArgs);
        OnPlayerExpUp(MessageCenter.NoArgs);
    }

    void OnAvatarChanged(object[] args) => goAvatar.SetData(AccountManager.Instance.UserHeadId, AccountManager.Instance.UserFrameId, "", false);
    void OnNameChanged(object[] args) => txtName.Content = AccountManager.Instance.UserName ?? "";
    void OnPlayerExpUp(object[] args) => imgExp.FillAmount = AccountManager.Instance.PlayerExpRate;
}
