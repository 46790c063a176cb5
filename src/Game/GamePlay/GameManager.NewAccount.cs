using GamePlay.Panel;

namespace GamePlay;

// The server no longer knows the player's account.
public sealed partial class GameManager
{
    /// <summary>Asks him when he is in the lobby.</summary>
    /// <param name="pull">Of the game that the question is about.</param>
    static async Task AskInLobby(int pull)
    {
        UIManager screens = UIManager.Instance;
        // It would lie over a cover, and the game change while a purchase or the like is under way.
        while (!screens.IsPanelOpen<UIMain>() || screens.IsPanelOpen<UIMessageBox>() || screens.IsPanelOpen<UIWaiting>())
        {
            await MainThread.Delay(1);
            // He may have answered already, when he wanted to link it.
            if (pull != backgroundPull || !GameSaveManager.Instance.IsMergeWaiting) return;
        }
        AskAboutNewAccount();
    }

    /// <summary>Who closes the question plays on as he is, and is asked again at the next start, or when he wants to link his account.</summary>
    /// <param name="goOn">What he was about to do with the progress that comes along.</param>
    internal static void AskAboutNewAccount(Action? goOn = null) => UIMessageBox.Open(new()
    {
        title = Utils.GetLanguage("LoginDesc7"),
        content = Utils.GetLanguage("LoginDesc8"),
        btnNameList = ["btn_no", "btn_yes"],
        btnDesList = [Utils.GetLanguage("LoginDesc9"), Utils.GetLanguage("LoginDesc10")],
        showBtnClose = true,
        callback = button =>
        {
            if (button != "btn_close" && !IsOnDisk()) return;
            UIManager.Instance.ClosePanel<UIMessageBox>();
            if (button != "btn_close") GameSaveManager.Instance.EnterNewAccount(button == "btn_yes");
            if (button != "btn_yes") return;
            // What lies below the question was made from records of the old account.
            if (goOn == null) _ = ShowFirstScreen();
            else goOn();
        },
    });
}
