using Engine.UI;

namespace GamePlay.Panel;

/// <summary>The bar along the upper edge: who the player is, and how much he has.</summary>
public sealed class UITop : UIItemBase
{
    /// <summary>All bars that are open. The one that was filled last lies on top, and the money of the others would shine through beside its own.</summary>
    static readonly List<UITop> bars = [];

    [Child] UIItemGroupLogic<UITopMoneyItem> itemGroupLogic = null!;
    [Child] UICommonAvatar goAvatar = null!;
    [Child] Text txtName = null!;
    [Child] Image imgExp = null!;
    [Child] MButton btnSetting = null!, btnAvatar = null!;

    protected override Dictionary<int, GlobalReceiver> MessageDic => new()
    {
        [MessageConst.UIPlayerExpUp] = OnPlayerExpUp,
        [MessageConst.UIAvatarChanged] = OnAvatarChanged,
        [MessageConst.UINameChanged] = OnNameChanged,
        [MessageConst.ChangeLanguage] = ShowPlayer,
    };

    public override void Awake()
    {
        BindClick(btnSetting, () => OpenPanel<UISetting>());
        BindClick(btnAvatar, () => OpenPanel<UIAvatar>());
    }

    /// <summary>Shows these currencies, from left to right; without any the bar stays as it is.</summary>
    public void Init(MoneyType[] moneyTypes, bool inMain = false)
    {
        if (moneyTypes.Length == 0) return;
        itemGroupLogic.ClearAllItem();
        bars.Remove(this);
        bars.Add(this);
        ShowHighest();
        foreach (MoneyType type in moneyTypes) itemGroupLogic.AddItem().SetMoneyType((int)type, inMain);
        ShowPlayer(MessageCenter.NoArgs);
    }

    /// <summary>Lets a cell of the bar wait with its count for the icons that fly there.</summary>
    public static void PlayFlyMoneyAnim(int moneyType) =>
        bars.LastOrDefault()?.itemGroupLogic.GetAllItem().FindLast(item => (int)item.Type == moneyType)?.RefreshByFly();

    public override void Destroy()
    {
        bars.Remove(this);
        ShowHighest();
    }

    static void ShowHighest()
    {
        foreach (UITop bar in bars) bar.itemGroupLogic.Comp.Owner.SetActive(bar == bars[^1]);
    }

    void ShowPlayer(object[] args)
    {
        OnAvatarChanged(args);
        OnNameChanged(args);
        OnPlayerExpUp(args);
    }

    void OnAvatarChanged(object[] args) => goAvatar.SetData(AccountManager.Instance.UserHeadId, AccountManager.Instance.UserFrameId, "", false);
    void OnNameChanged(object[] args) => txtName.Content = AccountManager.Instance.UserName ?? "";
    void OnPlayerExpUp(object[] args) => imgExp.FillAmount = AccountManager.Instance.PlayerExpRate;
}
