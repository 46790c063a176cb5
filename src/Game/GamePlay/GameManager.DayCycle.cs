using System.Globalization;
using GamePlay.Guide.Base;
using GamePlay.Panel;

namespace GamePlay;

// What happens between two starts: new days, other accounts, merges with the cloud.
public sealed partial class GameManager
{
    /// <summary>
    /// The messages that tell together that anything of the player may be different. Of money, levels and what is bought many small parts hear alone.
    /// With the last one each open screen shows all that it has anew, as in another language.
    /// </summary>
    static readonly int[] AnyChange =
    [
        MessageConst.MoneyChanged, MessageConst.UIPlayerLvUp,
        MessageConst.CardChange, MessageConst.LevelPassChanged, MessageConst.ChapterPackChanged, MessageConst.ActivityGiftDataChanged,
        MessageConst.ChangeLanguage,
    ];

    /// <summary>
    /// Begins a day while the game is running: events that begin today do so before the day counts the player's visit for them, and a season of
    /// matches may be over.
    /// </summary>
    internal static void OnMidnight() => GameSaveManager.Instance.KeepHouse(static () =>
    {
        LimitedTimeActivityManager.Instance.CheckActiveActivities();
        CheckPassDays();
        RobotDataManager.Instance.LaterInit();
    });

    /// <summary>Tells everybody that a day has passed, once for each new date.</summary>
    public static void CheckPassDays()
    {
        AccountManager account = AccountManager.Instance;
        DateTime now = Utils.GetTimeNow();
        string? last = account.LastRefreshTime;
        if (last == null || !DateTimeOffset.TryParse(last, CultureInfo.InvariantCulture, out DateTimeOffset refreshed))
        {
            if (last == null) DLog.Log("首次启动 执行刷新 1天");
            else DLog.LogWarning($"CheckPassDays: LastRefreshTime 格式无法解析({last})，重置为当前时间");
            account.LastRefreshTime = now.ToString("o");
            OnPassDays(1, true, true, true);
            return;
        }
        // Whoever has come to another time zone meets a new day there as well as at home: the earlier of its two dates counts.
        DateTime stored = refreshed.DateTime < refreshed.LocalDateTime ? refreshed.DateTime : refreshed.LocalDateTime;
        int passed = (now.Date - stored.Date).Days;
        // A clock that was once ahead brings no day now, and none is missed until then.
        if (passed < 0) account.LastRefreshTime = now.ToString("o");
        if (passed < 1) return;
        account.PlayDays++;
        // But a week or a month that has begun for him begins only once.
        OnPassDays(passed, Utils.IsAtSameWeek(now, refreshed.DateTime), Utils.IsAtSameMonth(now, refreshed.DateTime), false);
        account.LastRefreshTime = now.ToString("o");
    }

    /// <summary>One manager's failure must not bring the others their day twice.</summary>
    static void OnPassDays(int passDays, bool sameWeek, bool sameMonth, bool isNewer)
    {
        DLog.Log($"检测到 {passDays} 天未刷新，执行每日刷新！ 同一周[{sameWeek}] 同一个月[{sameMonth}] 新玩家[{isNewer}]");
        Action[] calls =
        [
            () => ChapterManager.Instance.OnPassDays(),
            () => TaskManager.Instance.OnPassDays(),
            () => ModTaskManager.Instance.OnPassDays(sameWeek),
            () => PowerManager.Instance.OnPassDays(passDays, isNewer),
            () => PurchaseManager.Instance.OnPassDays(passDays, sameWeek, sameMonth),
            () => RewardVideoManager.Instance.OnPassDays(),
            () => ActivityManager.Instance.OnPassDays(passDays),
            () => ShopManager.Instance.OnPassDays(passDays, sameWeek, sameMonth),
            () => RobotDataManager.Instance.OnPassDays(),
            () => ShelterManager.Instance.OnPassDays(),
            () => PetManager.Instance.OnPassDays(passDays, sameWeek, sameMonth),
        ];
        foreach (Action call in calls)
        {
            try { call(); }
            catch (Exception exception) { Log.Exception(exception, nameof(OnPassDays)); }
        }
        // Free things are back: nobody pays, so nothing else would tell the dots and the shops that are open.
        RedDotMgr.Instance.RefreshAll(MessageCenter.NoArgs);
        MessageCenter.Announce(MessageConst.MoneyChanged);
    }

    /// <summary>Ends everything that belongs to the signed-in player, so that a new start builds it afresh.</summary>
    public static void ClearStatus()
    {
        SingletonMgrBase.DestroyAll();
        FestivalActivityManager.Instance.Destroy();
        FunctionUnlockWrapper.waitShowUnlockList.Clear();
        if (TimerMgr.Instance.Exists()) TimerMgr.Instance.DestroyAllTimer();
        MessageCenter.Instance.Destroy();
        SDKManager.DeletePurchaseDelegate();
        _secondaryManagersReady = _pendingCloudMerge = false;
        // Who has signed out isn't signed in again.
        backgroundPull++;
    }

    /// <summary>The records are other objects now: every manager must fetch its own again.</summary>
    static void OnCloudDataMerged(object[] args)
    {
        if (!_secondaryManagersReady)
        {
            _pendingCloudMerge = true;
            DLog.Log("[GameManager] CloudDataMerged: Manager 未就绪，延迟刷新");
            return;
        }
        DLog.Log("[GameManager] CloudDataMerged: 刷新 Manager 数据缓存");
        GameSaveManager.Instance.KeepHouse(TakeOverRecords);
        if (!_initInProgress && GameSaveManager.Instance.TakeGameChange() is var change and not EGameChange.None) ShowOtherGame(change);
    }

    static void TakeOverRecords()
    {
        SingletonMgrBase.RefreshAllSaveData();
        SetBackStamps();
        FollowProgress();
        ChapterManager.Instance.Init();
        ShelterManager.Instance.Init();
        // These records may not have seen today yet.
        CheckPassDays();
        RedDotMgr.Instance.RefreshAll(MessageCenter.NoArgs);
        NumericalManager.Instance.ReCalcSilently();
        UIManager.Instance.CloseOutdated();
        foreach (int message in AnyChange) MessageCenter.Announce(message);
    }

    /// <summary>Whatever is open, or on its way, shows a game that has made way. The player begins again where a start would lead him.</summary>
    static async void ShowOtherGame(EGameChange change)
    {
        ChapterManager.Instance.ViewChapter = ChapterManager.Instance.ChapterId;
        GuideMgr.Instance.ClearCurGuide();
        ForgetNews();
        await ShowFirstScreen();
        if (!HasStarted || ChapterManager.Instance.ChapterId == 0) return;
        if (change == EGameChange.SignedOut) TellOfSignOut();
        else if (change != EGameChange.Wanted) UITopTip.Show(Utils.GetLanguage(change == EGameChange.Chosen ? "GameChosen" : "GameChanged"));
    }

    /// <summary>A cover stays until its answer has come, and nobody can touch what lies below. It may have ended this player's game.</summary>
    static async Task ShowFirstScreen()
    {
        UIManager screens = UIManager.Instance;
        while (screens.IsPanelOpen<UIWaiting>()) await MainThread.NextFrame();
        if (!HasStarted) return;
        for (screens.CloseAllPanel(); screens.IsOpening; screens.CloseAllPanel()) await MainThread.NextFrame();
        OpenFirstScreen();
    }

    /// <summary>What the lobby has yet to tell is of a game that is no longer here.</summary>
    static void ForgetNews()
    {
        AccountManager.Instance.PlayerShowLvUp = false;
        FunctionUnlockWrapper.waitShowUnlockList.Clear();
        WeaponManager.Instance.UnlockModList.Clear();
    }
}
