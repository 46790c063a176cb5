using Engine.UI;
using NorvekLoginType = Quelto.Norvek.Services.NorvekLoginType;

namespace GamePlay.Panel;

// The player's account: he links it with his platform's, or signs out of it.
public sealed partial class UISetting
{
    const int LogoutTimeoutSeconds = 12, LogoutWaitingSeconds = 15;
    const float HeightWithAccount = 1200;

    readonly Dictionary<NorvekLoginType, MButton> bindButtons = [];
    [Child] SceneObject goBind = null!, goWindow = null!;
    [Child] Text txtBindInfo = null!;
    [Child] MButton btnBindApple = null!, btnBindGoogle = null!, btnBindEmail = null!, btnLogout = null!;

    void BindAccountButtons()
    {
        (bindButtons[NorvekLoginType.Apple], bindButtons[NorvekLoginType.GooglePlayGames], bindButtons[NorvekLoginType.Mock]) = (btnBindApple, btnBindGoogle, btnBindEmail);
        foreach (MButton button in bindButtons.Values) BindClick(button, OnBindBtnClick);
        BindClick(btnLogout, OnLogoutBtnClick);
    }

    /// <summary>Shows what is known, and again when the server has answered.</summary>
    async void RefreshAccount()
    {
        txt_pid.Content = UIUserId.GetAvailableUserId() ?? "";
        ShowAccount(_accountService.IsPlatformLinked);
        bool isLinked = await IsLinked();
        if (isOpen) ShowAccount(isLinked);
    }

    void ShowAccount(bool isLinked)
    {
        foreach ((NorvekLoginType type, MButton button) in bindButtons) button.Owner.SetActive(!isLinked && _accountService.IsLoginTypeSupported(type));
        // Without either there is nothing to show in the account's row.
        if (isLinked || bindButtons.Keys.Any(_accountService.IsLoginTypeSupported)) goWindow.Rect!.Height = HeightWithAccount;
        btnLogout.Owner.SetActive(isLinked);
        goBind.SetActive(isLinked);
        if (isLinked) Utils.SetLang(txtBindInfo, UILogin.LinkedText(_accountService.PlatformLoginType));
    }

    async Task<bool> IsLinked()
    {
        try { return await _accountService.IsPlatformLinkedAsync(); }
        catch (Exception exception)
        {
            DLog.LogError("UISetting IsPlatformLinkedAsync failed: " + exception.Message);
            return _accountService.IsPlatformLinked;
        }
    }

    /// <summary>The login screen does the linking.</summary>
    public void OnBindBtnClick()
    {
        UIMgr.CloseAllPanel();
        UIMgr.OpenPanel<UILogin>();
    }

    /// <summary>Says why it failed. In the first seconds after a start the server hasn't answered yet, though the line is good.</summary>
    static void TellFailure(Exception exception) => UITip.Show(Utils.GetLanguage(exception is TimeoutException ? "sign22" : "UIMessageBoxScript2"));

    public async void OnLogoutBtnClick()
    {
        if (!GameManager.IsOnDisk()) return;
        UIWaiting.WaitTime(LogoutWaitingSeconds, null);
        try
        {
            if (!await GameManager.IsHisAccount(OwnerWaitingSeconds)) return;
            await _accountService.LogoutAsync().WaitAsync(TimeSpan.FromSeconds(LogoutTimeoutSeconds));
        }
        catch (Exception exception)
        {
            DLog.LogError("登出失败: " + exception.Message);
            TellFailure(exception);
            return;
        }
        finally { UIMgr.ClosePanel<UIWaiting>(); }
        _accountService.ClearLocalGameData(false, null);
        GameManager.ClearStatus();
        UIMgr.CloseAllPanel();
        UIMgr.OpenPanel<UILogin>();
    }
}
