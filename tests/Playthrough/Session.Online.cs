using Engine;
using FrameWork;
using GamePlay.Panel;

namespace Playthrough;

// At an account server his progress is his own wherever he plays, once his platform has told who he is.
sealed partial class Session
{
    /// <summary>The answers of a server take real time.</summary>
    bool IsOnline => options.Account != "local";

    /// <summary>The first device on which he signs in gives its progress to the account; each other takes over what is there.</summary>
    public async Task SignIn()
    {
        Visitor visitor = await EnterLobby();
        await Await(() => GameSaveManager.Instance.CloudReady);
        await visitor.GoHome();
        await visitor.Open<UISetting>("btnSetting");
        if (visitor.Sees("btnBindGoogle"))
        {
            await visitor.Open<UILogin>("btnBindGoogle");
            await visitor.Tap("btn_google");
            await Await(() => !UIManager.Instance.IsPanelOpen<UILogin>() || UIManager.Instance.IsPanelOpen<UIMessageBox>());
            if (UIManager.Instance.IsPanelOpen<UIMessageBox>()) await visitor.Tap("btn_yes");
            await Await(() => !UIManager.Instance.IsPanelOpen<UILogin>() && GameSaveManager.Instance.CloudReady);
        }
        await visitor.GoHome();
    }

    async Task Await(Func<bool> condition)
    {
        for (double latest = Time.Elapsed + StartSeconds; !condition(); await Look())
        {
            await TakeProgressAlong();
            if (Time.Elapsed > latest) throw new TimeoutException("The account server doesn't answer.");
        }
    }

    /// <summary>The server no longer knows his account, and asks what becomes of it.</summary>
    async Task TakeProgressAlong()
    {
        if (GameSaveManager.Instance.HasNewAccount && UIManager.Instance.IsPanelOpen<UIMessageBox>()) await new Visitor(Look).Tap("btn_yes");
    }
}
