using Engine.UI;

namespace GamePlay.Panel;

/// <summary>The bar along the upper edge: who the player is, and how much he has.</summary>
public sealed class UITop : UIItemBase
{
    /// <summary>The cells of the bar that was filled last: it is the one that the player sees.</summary>
    static List<UITopMoneyItem> moneyItems = [];

    UIItemGroupLogic<UITopMoneyItem> itemGroupLogic = null!;
    [Child] UICommonAvatar goAvatar = null!;
    [Child] Text txtName = null!;
    [Child] Image imgExp = null!;

    protected override Dictionary<int, GlobalReceiver> MessageDic => new()
    {
        [MessageConst.UIPlayerExpUp] = OnPlayerExpUp,
        [MessageConst.UIAvatarChanged] = OnAvatarChanged,
        [MessageConst.UINameChanged] = OnNameChanged,
    };

    public override void Awake()
    {
        itemGroupLogic = GenItemGroupLogic<UITopMoneyItem>("itemGroupLogic")!;
        MComponent.GetComp<MButton>("btnSetting", () => OpenPanel<UISetting>());
        MComponent.GetComp<MButton>("btnAvatar", () => OpenPanel<UIAvatar>());
    }

    /// <summary>Shows these currencies, from left to right; without any the bar stays as it is.</summary>
    public void Init(MoneyType[] moneyTypes, bool inMain)
    {
        if (moneyTypes.Length == 0) return;
        itemGroupLogic.ClearAllItem();
        moneyItems = [];
        foreach (MoneyType type in moneyTypes)
        {
            UITopMoneyItem item = itemGroupLogic.AddItem();
            item.SetMoneyType((int)type, inMain);
            moneyItems.Add(item);
        }
        OnAvatarChanged(MessageCenter.NoArgs);
        OnNameChanged(MessageCenter.NoArgs);
        OnPlayerExpUp(MessageCenter.NoArgs);
    }

    /// <summary>For money that flies to the bar: its cell counts when the icons arrive.</summary>
    public static void PlayFlyMoneyAnim(int moneyType) => moneyItems.FindLast(item => item.ItemObj.Exists() && (int)item.Type == moneyType)?.RefreshByFly();

    void OnAvatarChanged(object[] args) => goAvatar.SetData(AccountManager.Instance.UserHeadId, AccountManager.Instance.UserFrameId, "", false);
    void OnNameChanged(object[] args) => txtName.Content = AccountManager.Instance.UserName ?? "";
    void OnPlayerExpUp(object[] args) => imgExp.FillAmount = AccountManager.Instance.PlayerExpRate;
}
