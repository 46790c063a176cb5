/*
 * Fills the profile panel on opening and handles its buttons and name field. Awake binds the three
 * buttons; OnOpen loads the current values, hooks the end of name editing and selects the heads
 * tab, with View as the callback for tab changes. AvatarSelect and MoneyChanged messages come in
 * through MessageDic.
 */
using Engine.UI;
using Engine.UI.Controls;

namespace GamePlay.Panel;

/// <summary>The player's profile: his name, and the heads and frames that he can wear.</summary>
public sealed partial class UIAvatar : UIPanelBase
{
    /// <summary>
    /// Compared with the trimmed length, so " ab " counts as 2 and is refused, while "abc" passes.
    /// </summary>
    const int ShortestName = 3;

    [Child] UICommonAvatar goAvatar = null!;
    [Child] InputField inputName = null!;
    [Child] Text txtPID = null!, txtChapter = null!, txtLock = null!;
    [Child] UISwitch switchBtns = null!;
    [Child] SceneObject redHead = null!, redFrame = null!, goUsed = null!, goCondition = null!;
    [Child("goUse")] MButton btnUse = null!;
    [Child] UISuperGridLogic chooseLoopView = null!;
    [Child] MButton btnCopy = null!, btnName = null!;

    public override string PrefabPath => "Main/UIAvatar";
    public override EUIGroupType UIGroupType => EUIGroupType.Normal;

    protected override Dictionary<int, GlobalReceiver> MessageDic => new()
    {
        [MessageConst.AvatarSelect] = OnAvatarSelect,
        [MessageConst.MoneyChanged] = OnProgress,
    };

    public override void Awake()
    {
        BindClick(btnUse, OnClickUse);
        BindClick(btnCopy, OnClickCopyPID);
        BindClick(btnName, OnClickChangeName);
    }

    public override void OnOpen(object[] args)
    {
        CheckAll();
        inputName.Text = AccountManager.Instance.UserName ?? "";
        inputName.Ended = OnInputNameEndEdit;
        txtPID.Content = UIUserId.GetAvailableUserId() ?? "";
        Utils.SetLang(txtChapter, "mapName", $"{ChapterManager.Instance.ChapterId}");
        // Set before OnSelect, so that the first selection already finds its callback.
        switchBtns.OnItemSelect = View;
        switchBtns.OnSelect((int)ETagType.Head, true);
    }

    /// <summary>
    /// OnOpen attaches the handler again; without it an edit that ends after closing saves no name.
    /// </summary>
    public override void OnClose() => inputName.Ended = null;

    public void OnClickChangeName() => inputName.Focus();

    public void OnInputNameEndEdit(string name)
    {
        if (name.Trim().Length < ShortestName)
        {
            // Puts the saved name back, so that the field doesn't keep the refused text.
            inputName.Text = AccountManager.Instance.UserName ?? "";
            UITip.Show(Utils.GetLanguage("UIProfile19"));
            return;
        }
        // The account gets the trimmed name before the broadcast, so listeners that read it find
        // the new one.
        inputName.Text = AccountManager.Instance.UserName = name.Trim();
        MessageCenter.Broadcast(MessageConst.UINameChanged, []);
    }

    public void OnClickCopyPID() => UIUserId.Copy(txtPID.Content);
}
