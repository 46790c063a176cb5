namespace GamePlay.Panel;

// The way out: the player deletes his account with all progress.
public sealed partial class UISetting
{
    const int DeleteWaitingSeconds = 20;

    // The account service takes 15 between them.
    const int OwnerWaitingSeconds = 3, ClearWaitingSeconds = 2;

    public void OnDeleteBtnClick()
    {
        DLog.Log("Open Delete");
        UIMessageBox.Open(new()
        {
            title = Utils.GetLanguage("sign7"),
            content = Utils.GetLanguage("sign10"),
            btnNameList = ["btn_no", "btn_yes"],
            btnDesList = [Utils.GetLanguage("sign17"), Utils.GetLanguage("sign16")],
            callback = OnDeleteAnswer,
            hasPrice = true,
            isYesRed = true,
        });
    }

    void OnDeleteAnswer(string button)
    {
        ClosePanel<UIMessageBox>();
        if (button == "btn_yes") DeleteAccount();
        else DLog.Log("cancel delete");
    }

    /// <summary>
    /// Once the account is gone nothing here may be saved any more: the game ends, whatever else the server has to say, and the next start begins another one.
    /// </summary>
    async void DeleteAccount()
    {
        DLog.Log($"delete account platform = {_accountService.PlatformLoginType}");
        UIWaiting.WaitTime(DeleteWaitingSeconds, null);
        try
        {
            if (!await GameManager.IsHisAccount(OwnerWaitingSeconds)) return;
            if (await IsDeleted() is not { } isDeleted) UITip.Show(Utils.GetLanguage("DeletionOpen"));
            else if (isDeleted)
            {
                GameManager.ClearStatus();
                await ClearDevice();
                SayGoodbye();
            }
            else UITip.Show(Utils.GetLanguage("UIMessageBoxScript2"));
        }
        catch (Exception exception)
        {
            DLog.LogError($"删除账号流程异常: {exception}");
            TellFailure(exception);
        }
        finally { UIManager.Instance.ClosePanel<UIWaiting>(); }
    }

    /// <summary>The player reads that it is done, and the game ends.</summary>
    static void SayGoodbye()
    {
        UIMgr.CloseAllPanel();
        UIMgr.OpenPanelSync<UIDefaultBg>();
        UIMessageBox.Open(new()
        {
            title = Utils.GetLanguage("sign7"),
            content = Utils.GetLanguage("AccountDeleted"),
            btnNameList = ["btn_yes"],
            btnDesList = [Utils.GetLanguage("UIEdit3")],
            showBtnClose = true,
            callback = static _ => App.Quit(1),
        });
    }

    /// <summary>Null when nobody knows yet.</summary>
    async Task<bool?> IsDeleted()
    {
        try { return await _accountService.DeleteAccountAsync(); }
        catch (TimeoutException) { return null; }
    }

    async Task ClearDevice()
    {
        try
        {
            await _accountService.UnbindAllAndLogoutAsync(allowOrphan: true, resetDeviceIdentity: true).WaitAsync(TimeSpan.FromSeconds(ClearWaitingSeconds));
        }
        catch (Exception exception) { DLog.LogWarning($"删除账号后的本地清理失败(忽略): {exception.Message}"); }
    }
}
