using System.Globalization;
using Engine.Assets;
using GamePlay.Battle;
using GamePlay.Guide.Base;
using GamePlay.Panel;
using GamePlay.Services;
using NorvekLoginType = Quelto.Norvek.Services.NorvekLoginType;

namespace GamePlay;

// The start: records first, then every manager at its place, then the lobby or the first battle.
public sealed partial class GameManager
{
    const int DefaultInitTimeoutSeconds = 30;

    // The figures of the shelter, so that its screen opens without a wait.
    internal static readonly List<string> LobbyPool = [.. Enumerable.Range(1, 5).Select(number => $"Assets/Bundles/Prefabs/UI/Shelter/UISurvivorPlayer{number}.prefab")];

    static bool _initInProgress;
    static bool _secondaryManagersReady;

    // The cloud has brought other records before the managers were ready to take them over.
    static bool _pendingCloudMerge;

    /// <summary>All managers are at work for the player who is here.</summary>
    public static bool HasStarted => _secondaryManagersReady;

    /// <summary>Where new players begin; 0 is the first battle that teaches the game.</summary>
    public static int FirstChapter { get; set; }

    /// <summary>The launcher's way in: when the start fails, the player may try again or quit.</summary>
    /// <param name="callback">The game has started.</param>
    /// <param name="excuseContent">
    /// Called each time that the account server or the saves keep the player from his game: then new content isn't the cause.
    /// </param>
    public static async void Init(Action? callback, Action? excuseContent = null)
    {
        _excuseContent = excuseContent;
        while (!await InitAsync(callback, DefaultInitTimeoutSeconds) && _initError != null)
        {
            string reason = IsHisToFree(_initError) ? $"\n\n{_initError.Message}" : "";
            if (!await AskAsync("Kestrune", Utils.GetLanguage("sign23") + reason, static () => true))
            {
                App.Quit(1);
                return;
            }
            ClearStatus();
        }
    }

    /// <summary>True when the game has started. The time limit is for the figures that are loaded ahead, nothing else.</summary>
    public static async Task<bool> InitAsync(Action? callback, int timeoutSeconds)
    {
        if (_initInProgress)
        {
            DLog.LogWarning("GameManager is already initializing; ignoring duplicate call");
            return false;
        }
        BootTimer.Mark("GameManager.InitAsync start");
        _pendingCloudMerge = _secondaryManagersReady = false;
        _initInProgress = true;
        _initError = null;
        UIManager.Instance.OpenPanelSync<UILoadingWaiting>();
        MessageCenter.UnRegister(MessageConst.CloudDataMerged, OnCloudDataMerged);
        MessageCenter.Register(MessageConst.CloudDataMerged, OnCloudDataMerged);
        bool hasSaves = false;
        try
        {
            if (!await LoadSaves()) return false;
            hasSaves = true;
            // All at once, the start would halt the picture.
            await MainThread.NextFrame();
            GameSaveManager.Instance.KeepHouse(InitBasics);
            GameSaveManager.Instance.KeepHouse(InitCoreManagers);
            await MainThread.NextFrame();
            GameSaveManager.Instance.KeepHouse(InitSecondaryManagers);
            _secondaryManagersReady = true;
            if (_pendingCloudMerge || GameSaveManager.Instance.CloudReady) OnCloudDataMerged(MessageCenter.NoArgs);
            _pendingCloudMerge = false;
            ScanLogic();
            await PreLoadAsync(LobbyPool, EPoolType.Main, timeoutSeconds);
            OpenFirstScreen();
            if (GameSaveManager.Instance.TakeGameChange() == EGameChange.SignedOut && ChapterManager.Instance.ChapterId != 0) TellOfSignOut();
            TimerMgr.Instance.RegisterPeriodically(0, 0, OnMidnight);
            callback?.Invoke();
            return true;
        }
        catch (Exception exception)
        {
            _initError = exception;
            DLog.LogError($"GameManager.InitAsync [{exception}]");
            if (!hasSaves && IsHisToFree(exception)) _excuseContent?.Invoke();
            return false;
        }
        finally
        {
            UIManager.Instance.ClosePanel<UILoadingWaiting>();
            _initInProgress = false;
        }
    }

    static Exception? _initError;
    static Action? _excuseContent;

    /// <summary>Files that can't be read now, by their rights or because another program holds them.</summary>
    static bool IsHisToFree(Exception failure) => failure is IOException or UnauthorizedAccessException;

    /// <summary>False when the player would rather quit than wait for the cloud, or begin anew.</summary>
    static async Task<bool> LoadSaves()
    {
        // New records take numbers from here. Should the tables be unreadable, the proper call reports it.
        try { Constants.Init(); }
        catch (Exception) { }
        BootTimer.Mark("InitLocal start");
        string user = GameSaveManager.Instance.FindUser();
        // Saves that were put aside because another key was set then may be those that this one opens.
        if (LocalSaveService.IsLocked(user) && !LocalSaveService.TakeBack(user))
        {
            if (!await AskAsync("Kestrune", Utils.GetLanguage("SavesLocked"), static () => true, "BeginAnew"))
            {
                App.Quit(1);
                return false;
            }
            LocalSaveService.PutAside(user);
        }
        GameSaveManager.Instance.InitLocal();
        BootTimer.Mark("InitLocal done");
        bool isNewDevice = GameSaveManager.Instance.UsedDefaults;
        if (isNewDevice)
        {
            DLog.Log("[GameManager] 本地无数据，阻塞等待云端拉取");
            if (!await WaitForCloud()) return false;
        }
        // Who has asked for his account's deletion doesn't want to see its game again: the server gets a few seconds to tell whether it is gone. Without an
        // answer the game is still his, and starts.
        else if (GameSaveManager.AwaitsDeletion) await Task.WhenAny(InitCloudAsync(), Task.Delay(SilenceLimit));
        if (LocalSaveService.HasLostRecords) await TellOfLostRecords();
        if (!GameSaveManager.Instance.CloudReady) _ = RetryInitCloudAsync();
        return true;
    }

    /// <summary>Tells the player by what he is signed in. Nobody waits for it.</summary>
    static async void ShowPlatformTip()
    {
        try
        {
            if (!ServiceLocator.TryGet(out IAccountService? service) || !await service.IsPlatformLinkedAsync()) return;
            UITopTip.Show(ExcelUtils.GetLang(service.PlatformLoginType switch
            {
                NorvekLoginType.Apple => "LoginDesc3",
                NorvekLoginType.GooglePlayGames => "LoginDesc4",
                _ => "LoginDesc5",
            }));
        }
        catch (Exception exception)
        {
            DLog.LogWarning($"[GameManager] IsPlatformLinkedAsync: {exception.Message}");
        }
    }

    static void InitBasics()
    {
        PurchaseManager.Instance.Init();
        ApplySwitches();
        AudioMgr.Instance.PlayMusic("bg1");
        if (ExcelManager.Instance.HasLoadFailure)
        {
            DLog.LogWarning("[GameManager] 检测到配置表提前加载失败，重新加载全部配置表");
            if (ExcelManager.Instance.ReloadAll())
            {
                ExcelManager.Instance.ClearLoadFailure();
                AccountManager.Instance.SettleLevelUpByExp();
            }
        }
        Constants.Init();
        UIBase.RefreshStatic();
        InitSetting();
        BootTimer.Mark("Basic init (Purchase/Audio/Constants/Setting)");
    }

    static void InitSetting()
    {
        CultureInfo.DefaultThreadCurrentCulture = CultureInfo.DefaultThreadCurrentUICulture = CultureInfo.GetCultureInfo("en-US");
        Log.Info($"Screen width {Screen.Width} height {Screen.Height}");
    }

    internal static void InitCoreManagers()
    {
        // A screen that closed after the last game's end may have called a manager to life, with that game's record.
        SingletonMgrBase.RefreshAllSaveData();
        SetBackStamps();
        AccountManager.Instance.Init();
        LevelPassManager.Instance.Init();
        ChapterManager.Instance.Init();
        MoneyManager.Instance.Init();
        EquipManager.Instance.Init();
        StoneManager.Instance.Init();
        PowerManager.Instance.Init();
        SurvivorManager.Instance.Init();
        WeaponManager.Instance.Init();
        ShelterManager.Instance.Init();
        RewardVideoManager.Instance.Init();
        ActivityManager.Instance.Init();
        ShopManager.Instance.Init();
        RobotDataManager.Instance.Init();
        DiceGameManager.Instance.Init();
        BootTimer.Mark("Core managers init");
    }

    internal static void InitSecondaryManagers()
    {
        TaskManager.Instance.Init();
        ModTaskManager.Instance.Init();
        FunctionUnlockWrapper.Init();
        // Before a new season gives its players names in this language.
        LocalizationManager.Init();
        FollowProgress();
        CheckPassDays();
        GameUISwitch.Init();
        NumericalManager.Instance.Init();
        GuideMgr.Instance.Init();
        RedDotMgr.Instance.Init();
        SDKManager.Init();
        LiveRewards.Init();
        BootTimer.Mark("Secondary managers init");
    }

    /// <summary>
    /// What the player's progress decides: his features, which aren't saved, and all that can only begin or go on when they are known.
    /// Comes again whenever the cloud has brought other progress.
    /// </summary>
    static void FollowProgress()
    {
        // Another game may have come less far.
        FunctionUnlockMgr.Instance.Init();
        FunctionUnlockMgr.Instance.CheckAll(true);
        // Matches that are closed forget how far the player has come.
        LevelPassManager.Instance.PayWhereClosed();
        RobotDataManager.Instance.LaterInit();
        PowerManager.Instance.CheckFirstPatrolStart();
        LimitedTimeActivityManager.Instance.Init();
        FestivalActivityManager.Instance.Init();
        MoneyManager.Instance.LaterInit();
        ModTaskManager.Instance.LaterInit();
        LevelPassManager.Instance.LaterInit();
        PetManager.Instance.Init();
    }

    /// <summary>Runs beside the rest; a battle that comes first waits for it.</summary>
    static async void ScanLogic()
    {
        try { await Logic.InitializeAsync(); }
        catch (Exception exception) { DLog.LogError($"GameManager.InitAsync [{exception}]"); }
    }

    /// <summary>Loads templates for a pool. When it takes too long the game goes on, and so do the loads.</summary>
    static async Task PreLoadAsync(List<string> paths, EPoolType poolType, int timeoutSeconds)
    {
        BootTimer.Mark("PreLoadAsync start");
        TaskCompletionSource done = new(TaskCreationOptions.RunContinuationsAsynchronously);
        PoolManager.PreLoad(paths, done.SetResult, poolType);
        try { await Utils.TimeoutAfter(done.Task, timeoutSeconds); }
        catch (TimeoutException exception) { DLog.LogWarning($"[GameManager] PreLoadAsync: {exception.Message}"); }
        BootTimer.Mark("PreLoadAsync done");
    }

    static void OpenFirstScreen()
    {
        // New content is kept only when the start succeeds. It fails without these two screens: the player couldn't go on, now or after his first battle.
        foreach (UIPanelBase screen in (UIPanelBase[])[new UIMain(), new UILoadBattlePanel()])
            if (!AssetLoader.Default!.Has(UIManager.TemplateOf(screen))) throw new InvalidOperationException($"The content has no {screen.PrefabPath}.");
        UIManager.Instance.ClosePanel<UIDefaultBg>();
        if (ChapterManager.Instance.ChapterId != 0)
        {
            UIManager.Instance.OpenPanelSync<UIMain>();
            UIManager.Instance.OpenPanel<UIBottom>();
        }
        else
        {
            if (FirstChapter != 0) ChapterManager.Instance.ChangeChapter(FirstChapter);
            UIManager.Instance.OpenPanelSync<UILoadBattlePanel>(new UILoadBattlePanel.OpenData(ChapterManager.Instance.ChapterId));
        }
        BootTimer.Mark("Main UI opened");
    }
}
