using Quelto.Norvek;
using NorvekLoginType = Quelto.Norvek.Services.NorvekLoginType;

namespace GamePlay.Panel;

/// <summary>The way to another account: after a logout, or for a player who wants his progress on other devices, too.</summary>
public sealed class UILogin : UIPanelBase
{
    const int NetworkTimeoutSeconds = 12, InitTimeoutSeconds = 25, PlatformAuthTimeoutSeconds = 120;

    readonly Dictionary<NorvekLoginType, MButton> buttons = [];
    [Child] UIUserId UIUserId { get; set; } = null!;
    [Child] MButton btn_apple = null!, btn_google = null!, btn_email = null!, btn_back = null!;
    IAccountService _accountService = null!;
    bool _loginInProgress;

    // When the player has waited long enough for what he has pressed.
    double waitsUntil;

    public override string PrefabPath => "Login/UILogin";
    public override EUIGroupType UIGroupType => EUIGroupType.Top;
    public override int SortingOrder => 9000;

    public override void Awake()
    {
        _accountService = ServiceLocator.Get<IAccountService>();
        (buttons[NorvekLoginType.Apple], buttons[NorvekLoginType.GooglePlayGames], buttons[NorvekLoginType.Mock]) = (btn_apple, btn_google, btn_email);
        foreach ((NorvekLoginType type, MButton button) in buttons) BindClick(button, () => OnLoginBtnClick(type));
        BindClick(btn_back, () => Run("Back", EnterGame));
    }

    public override void OnOpen(object[] args)
    {
        foreach ((NorvekLoginType type, MButton button) in buttons) button.Owner.SetActive(_accountService.IsLoginTypeSupported(type));
    }

    public override void OnClose() { }

    /// <summary>Links the game with an account, as if the player had come here and pressed the button.</summary>
    public static void Link(NorvekLoginType type)
    {
        UIManager.Instance.CloseAllPanel();
        UIManager.Instance.OpenPanelSync<UILogin>()!.OnLoginBtnClick(type);
    }

    public void OnLoginBtnClick(NorvekLoginType type) => RunAsOwner(type, async () =>
    {
        // A game that runs belongs to an account, also before the server has answered. Only after a sign-out there is none.
        if (!GameManager.HasStarted && string.IsNullOrEmpty(_accountService.UserId)) await SwitchTo(type);
        else if (await _accountService.IsPlatformLinkedAsync().WaitAsync(TimeSpan.FromSeconds(NetworkTimeoutSeconds))) await EnterGame();
        else await Bind(type);
    });

    /// <summary>
    /// As long as the running game isn't the account's, a link would save nothing of it, and who goes over to another game wouldn't find it again.
    /// Questions stay open for long, so each answer looks anew.
    /// </summary>
    void RunAsOwner(NorvekLoginType type, Func<Task> road) => Run(type.ToString(), async () =>
    {
        if (!GameManager.HasStarted || await GameManager.IsHisAccount(InitTimeoutSeconds, () => RunAsOwner(type, road))) await road();
    });

    async Task Bind(NorvekLoginType type, bool takesIn = false)
    {
        Task<LinkResult> linking = _accountService.BindAsync(type, takesIn);
        await Utils.TimeoutAfter(linking, SecondsLeft);
        LinkResult result = await linking;
        DLog.Log($"Bind {result} {type}");
        if (result == LinkResult.AnotherAccountAlreadyExists) AskAboutOtherAccount(type, _accountService.HasMetAccountWithoutGame);
        else Tip(result switch
        {
            LinkResult.Success => LinkedText(type),
            LinkResult.Cancel => "sign21",
            _ => "sign18",
        });
        if (result == LinkResult.Success) await EnterGame();
    }

    /// <summary>
    /// Asks whether the player goes over to the game of another account. Where none is saved that account becomes a part of his, and another device
    /// that has signed in there finds this game.
    /// </summary>
    void AskAboutOtherAccount(NorvekLoginType type, bool isEmpty) => UIMessageBox.Open(new()
    {
        title = Utils.GetLanguage("LoginDesc1"),
        content = Utils.GetLanguage(isEmpty ? "LoginDesc18" : "LoginDesc2"),
        btnNameList = ["btn_no", "btn_yes"],
        btnDesList = [Utils.GetLanguage("sign17"), Utils.GetLanguage("sign16")],
        callback = button =>
        {
            ClosePanel<UIMessageBox>();
            if (button == "btn_yes" && GameManager.IsOnDisk()) RunAsOwner(type, () => isEmpty ? Bind(type, true) : SwitchTo(type));
        },
    });

    /// <summary>The game that runs ends, and the other account's begins.</summary>
    async Task SwitchTo(NorvekLoginType type)
    {
        bool hasBegun = false, isLate = false;
        Task<bool> switching = _accountService.SwitchToPlatformAsync(type, () =>
        {
            // The player has gone on without it: nobody may end his game now.
            if (isLate) throw new TimeoutException("The player no longer waits.");
            hasBegun = true;
            GameManager.ClearStatus();
        });
        if (await Task.WhenAny(switching, MainThread.Delay(SecondsLeft)) != switching && !hasBegun)
        {
            isLate = true;
            throw new TimeoutException("The platform doesn't answer.");
        }
        Tip(await switching ? LinkedText(type) : "sign18");
        if (switching.Result) await EnterGame();
    }

    /// <summary>Back to the game that runs, or to a new start of it. The start has waits and questions of its own.</summary>
    async Task EnterGame()
    {
        UIMgr.ClosePanel<UIWaiting>();
        if (GameManager.HasStarted)
        {
            OpenPanel<UIMain>();
            OpenPanel<UIBottom>();
        }
        else if (!await GameManager.InitAsync(null, InitTimeoutSeconds))
        {
            Tip("sign23");
            return;
        }
        CloseSelfPanel();
    }

    /// <summary>One thing at a time, and the player can't touch anything meanwhile. So each wait has to have an end.</summary>
    async void Run(string what, Func<Task> road)
    {
        if (_loginInProgress) return;
        _loginInProgress = true;
        waitsUntil = Time.Elapsed + PlatformAuthTimeoutSeconds;
        UIWaiting.Show(null);
        try { await road(); }
        catch (Exception exception)
        {
            Tip(exception is TimeoutException ? "sign22" : "sign18");
            DLog.LogError($"Login exception type={what} ex={exception}");
        }
        finally
        {
            UIMgr.ClosePanel<UIWaiting>();
            _loginInProgress = false;
        }
    }

    int SecondsLeft => Math.Max(1, (int)Math.Ceiling(waitsUntil - Time.Elapsed));

    public static string LinkedText(NorvekLoginType type) => type switch
    {
        NorvekLoginType.Apple => "sign13",
        NorvekLoginType.Mock => "sign14",
        _ => "sign12",
    };

    static void Tip(string key) => UITip.Show(Utils.GetLanguage(key));
}
