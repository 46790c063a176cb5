using Engine.Assets;
using Engine.UI;

namespace GamePlay.Panel;

/// <summary>Sound, music, vibration and language, and what support asks for.</summary>
public sealed partial class UISetting : UIPanelBase
{
    IAccountService _accountService = null!;
    DeviceSwitches switches = null!;
    [Child] Text txt_pid = null!;

    public override string PrefabPath => "Setting/UISetting";
    public override EUIGroupType UIGroupType => EUIGroupType.Normal;

    public override void Awake()
    {
        _accountService = ServiceLocator.Get<IAccountService>();
        switches = new(MComponent);
        MComponent.GetComp<MButton>("btnLanguage", () => OpenPanel<UILanguagePanel>());
        MComponent.GetComp<MButton>("btnCopy", OnCopyPidBtnClick);
        MComponent.GetComp<MButton>("btnPp", SDKManager.ShowGDPR);
        MComponent.GetComp<MButton>("btnRp", SDKManager.RestorePurchases);
        MComponent.GetComp<MButton>("btnDel", OnDeleteBtnClick);
        BindAccountButtons();
        Utils.SetLang(MComponent.GetComp<Text>("txtVersion")!, "VersionNum", $"{typeof(UISetting).Assembly.GetName().Version!.ToString(3)}-{AssetLoader.Default!.Version}");
    }

    public override void OnOpen(object[] args)
    {
        txt_pid.Content = UIUserId.GetAvailableUserId() ?? "";
        switches.Refresh();
        RefreshAccount();
    }

    public override void OnClose() { }

    public void OnCopyPidBtnClick() => UIUserId.Copy(txt_pid.Content);
}
