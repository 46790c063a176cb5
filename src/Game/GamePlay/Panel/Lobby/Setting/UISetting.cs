/*
 * Runs the settings window: device switches, language, account, purchases, privacy and support
 * details. Awake fetches the account service and binds the buttons; each opening then redraws the
 * switches and the account row. Messages keep the row current when the user id changes, and hide
 * the window while the language panel is open.
 */
using Engine.Assets;
using Engine.UI;

namespace GamePlay.Panel;

/// <summary>Sound, music, shaking and language, and what support asks for.</summary>
public sealed partial class UISetting : UIPanelBase
{
    IAccountService _accountService = null!;
    [Child] DeviceSwitches switches = null!;
    [Child] Text txt_pid = null!, txtVersion = null!;
    [Child] MButton btnLanguage = null!, btnCopy = null!, btnPp = null!, btnRp = null!, btnDel = null!;

    public override string PrefabPath => "Setting/UISetting";
    public override EUIGroupType UIGroupType => EUIGroupType.Normal;

    /// <summary>
    /// Opening and closing a panel share one handler, since ShowWindow asks afresh whether
    /// UILanguagePanel is open.
    /// </summary>
    protected override Dictionary<int, GlobalReceiver> MessageDic => new()
    {
        [MessageConst.UserIdChanged] = OnUserIdChanged,
        [MessageConst.PanelOpen] = ShowWindow,
        [MessageConst.PanelClose] = ShowWindow,
    };

    public override void Awake()
    {
        _accountService = ServiceLocator.Get<IAccountService>();
        BindClick(btnLanguage, () => OpenPanel<UILanguagePanel>());
        BindClick(btnCopy, OnCopyPidBtnClick);
        BindClick(btnPp, SDKManager.ShowGDPR);
        BindClick(btnRp, SDKManager.RestorePurchases);
        BindClick(btnDel, OnDeleteBtnClick);
        BindAccountButtons();
        Utils.SetLang(txtVersion, "VersionNum", $"{typeof(UISetting).Assembly.GetName().Version!.ToString(3)}-{AssetLoader.Default!.Version}");
    }

    public override void OnOpen(object[] args)
    {
        switches.Refresh();
        // Returns at its first wait, so the window opens with the known link state and is
        // corrected once the server answers.
        RefreshAccount();
    }

    public override void OnClose() { }

    /// <summary>The languages take its place: one window on another looks like a mistake.</summary>
    void ShowWindow(object[] args) => goWindow.SetActive(!UIManager.Instance.IsPanelOpen<UILanguagePanel>());

    void OnUserIdChanged(object[] args) => RefreshAccount();

    /// <summary>
    /// Copies the text on show, which RefreshAccount leaves empty when there is no user id.
    /// </summary>
    public void OnCopyPidBtnClick() => UIUserId.Copy(txt_pid.Content);
}
