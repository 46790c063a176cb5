using GamePlay.Panel;
using Quelto.Norvek.Storage;

namespace GamePlay;

// What the player reads when another account is signed in than the one whose game he sees. A device can't know whether he has deleted the old one elsewhere or the
// server has lost it, so it tells only what is there:
//
//   the account that is signed in       he reads                                        yes                           no
//   is new and empty                    he gets a new one: keep the progress?           this game goes on there       he begins anew
//   is new and has this very game,      nothing: the game that is further goes on, as always between his devices
//     or he has hardly begun here
//   is new and has another game         how far each is: which one does he keep?        this one replaces that one    that one goes on
//   is his own, whose game lies here    he is signed out, and how he gets back          -                             -
//   comes after a deletion he asked for nothing
//
// Who closes a question plays on as he is, and is asked again at the next start, or when he wants to do something with his account.
public sealed partial class GameManager
{
    /// <summary>Asks the player when he is in the lobby.</summary>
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

    /// <param name="goOn">What the player was about to do with the progress that comes along.</param>
    internal static void AskAboutNewAccount(Action? goOn = null)
    {
        GameSaveManager saves = GameSaveManager.Instance;
        bool hasGame = saves.HasGameInNewAccount;
        (string content, string no, string yes) = hasGame
            ? (AskBetween(saves.BothGames), "LoginDesc12", "LoginDesc13")
            : (Utils.GetLanguage("LoginDesc8"), "LoginDesc9", "LoginDesc10");
        UIMessageBox.Open(new()
        {
            title = Utils.GetLanguage("LoginDesc7"),
            content = content,
            btnNameList = ["btn_no", "btn_yes"],
            btnDesList = [Utils.GetLanguage(no), Utils.GetLanguage(yes)],
            showBtnClose = true,
            hasPrice = hasGame,
            callback = button =>
            {
                if (button != "btn_close" && !IsOnDisk()) return;
                UIManager.Instance.ClosePanel<UIMessageBox>();
                if (button != "btn_close") saves.EnterNewAccount(button == "btn_yes");
                if (button != "btn_yes") return;
                // What lies below the question was made from records of the old account.
                if (goOn == null) GoOnInNewAccount();
                else goOn();
            },
        });
    }

    /// <summary>The question which of two games he keeps, with what tells them apart.</summary>
    internal static string AskBetween((IReadOnlyDictionary<Type, IStorageObject> There, IReadOnlyDictionary<Type, IStorageObject> Here) games) =>
        $"{Utils.GetLanguage("LoginDesc11")}\n\n{Describe("LoginDesc12", games.There)}\n{Describe("LoginDesc13", games.Here)}";

    /// <summary>By what its player knows a game: how far he is there, and when he has last played it, which older saves don't tell.</summary>
    static string Describe(string name, IReadOnlyDictionary<Type, IStorageObject> game)
    {
        int chapter = Math.Max(1, GameSaveManager.Find<SaveChapterData>(game).chapterId), level = GameSaveManager.Find<ServerAccountData>(game).playerLv;
        long playedAt = GameSaveManager.Find<GuideData>(game).playedAt;
        TimeSpan since = TimeSpan.FromSeconds(Math.Max(0, App.Now.ToUnixTimeSeconds() - playedAt));
        return Utils.FormatLanguage(playedAt == 0 ? "LoginDesc19" : "LoginDesc20", Utils.GetLanguage(name), chapter, level, Utils.FormatTime(since));
    }

    /// <summary>The old account's link has gone with it, and without one his other devices don't find the game.</summary>
    static async void GoOnInNewAccount()
    {
        await ShowFirstScreen();
        IAccountService accounts = ServiceLocator.Get<IAccountService>();
        if (!accounts.IsLoginTypeSupported(accounts.PlatformLoginType)) return;
        try
        {
            if (await accounts.IsPlatformLinkedAsync() || !HasStarted) return;
        }
        catch (OperationCanceledException) { return; }
        UIMessageBox.Open(new()
        {
            title = Utils.GetLanguage("LoginDesc14"),
            content = Utils.GetLanguage("LoginDesc15"),
            btnNameList = ["btn_no", "btn_yes"],
            btnDesList = [Utils.GetLanguage("sign17"), Utils.GetLanguage("sign16")],
            callback = button =>
            {
                UIManager.Instance.ClosePanel<UIMessageBox>();
                if (button == "btn_yes") UILogin.Link(accounts.PlatformLoginType);
            },
        });
    }

    /// <summary>Tells the player that he was signed out: he would take it for lost progress.</summary>
    internal static void TellOfSignOut() => UIMessageBox.Open(new()
    {
        title = Utils.GetLanguage("LoginDesc16"),
        content = Utils.GetLanguage("LoginDesc17"),
        btnNameList = ["btn_yes"],
        btnDesList = [Utils.GetLanguage("UIEdit3")],
        showBtnClose = true,
        callback = static _ => UIManager.Instance.ClosePanel<UIMessageBox>(),
    });
}
