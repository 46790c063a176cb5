using ConfigData;
using Engine.Assets;
using Engine.Audio;
using Task = System.Threading.Tasks.Task;

namespace GamePlay.Battle;

// How a battle begins.
public sealed partial class BattleManager
{
    Scene? mapScene;

    /// <summary>Loads the screens of a battle before it begins.</summary>
    public static Func<BattleArgs, Task>? LoadScreens { get; set; }

    /// <summary>For repeating battles, and how they look: the seed of all that begin from now on. Chance decides when there is none.</summary>
    public static int? FixedSeed { get; set; }

    /// <summary>A battle is loading.</summary>
    public bool IsStarting { get; private set; }

    /// <summary>
    /// Starts a battle; <see cref="MessageConst.BattleInited"/> tells when it runs. One that fails leads back to the lobby and gives its power back, or the
    /// day's attempt.
    /// </summary>
    public async void StartBattle(BattleArgs args)
    {
        if (IsStarting || inBattle)
        {
            DLog.LogWarning("StartBattle 重复调用，已忽略");
            return;
        }
        IsStarting = true;
        GameSaveManager.Instance.BeginBattle();
        try
        {
            ChapterManager.Instance.AddChapterAttemptCount(args.chapterId);
            // The loading screen shows first.
            await MainThread.NextFrame();
            await Load(args);
            Begin(args);
        }
        catch (Exception exception)
        {
            if (!this.Exists()) return;
            DLog.LogError($"StartBattle Exception: {exception}");
            inBattle = false;
            if (args.battleType == EBattleType.PVP) RobotDataManager.Instance.TakeBackPvpCount();
            if (args.power > 0) MoneyManager.Instance.AddMoney(MoneyType.Power, args.power, ItemTransactionPlacement.power_battle_cost);
            Leave();
        }
        finally
        {
            IsStarting = false;
        }
    }

    async Task Load(BattleArgs args)
    {
        modules.Clear();
        addModules.Clear();
        int seed = FixedSeed ?? Dice.Looks.Int(0, int.MaxValue);
        DLog.LogFormat("Battle seed {0}", seed);
        Dice.Play.Seed(seed);

        data = new();
        data.Start(args);
        IsFinish = IsPause = false;
        holders.Clear();
        holdTime = 0;
        BattleTimerMgr.Init();
        UnitState.InitStatic();
        SkillObj.InitStatic();
        BombObj.InitStatic();
        BulletState.InitStatic();
        BuffObj.InitStatic();
        TrapObj.InitStatic();
        SummonerState.InitStatic();
        EnemyCharState.InitStatic();
        BattleBehaviour.InitStatic();

        AddModule<UnitManager>();
        AddModule<BulletManager>();
        AddModule<BombManager>();
        AddModule<TrapManager>();
        AddModule<DamageManager>();
        AddModule<PropertyManager>();
        if (args.battleType == EBattleType.PVE) AddModule<PVEManager>();
        else AddModule<PVPManager>();
        // What has changed until now would else be written in the middle of the battle.
        GameSaveManager.Instance.FlushAllToLocal();
        // The loading bar moves on between the parts.
        await MainThread.NextFrame();
        if (LoadScreens != null) await LoadScreens(args);
        cameraFollow = sceneCamera.Owner.GetOrAdd<CameraFollow2D>();

        ChapterTemplate.Data chapter = data.chapterConfig;
        MapDoorCheckFix.NoDoorFix = chapter.NoDoorFix;
        data.SetChapterData(chapter);
        AudioMgr.Instance.PlayMusic(data.mapConfig.BGM!);
        await MainThread.NextFrame();
        mapScene = await AssetLoader.FindOrCreate("DefaultPackage").LoadScene(data.mapConfig.Prefab!, SceneMode.Additive);

        mapObj = MapObj.Instance;

        // Modules join at a physics step, and there may have been none while the map loaded.
        MergeModules();
        foreach (IBattleModule module in modules) module.Init(args);
        TaskCompletionSource loaded = new(TaskCreationOptions.RunContinuationsAsynchronously);
        PoolManager.PreLoad(data.GetPreloadList(), loaded.SetResult, EPoolType.Battle);
        await loaded.Task;
        // Loading leaves much behind. Cleared away now, it doesn't halt the fight.
        App.CleanUp();
    }

    void Begin(BattleArgs args)
    {
        DLog.Log("PoolManager.PreLoadBattle finish");
        // Loading takes as many frames as it needs, each with its own chance: looks repeat from here on.
        if (FixedSeed is { } seed) Dice.Looks.Seed(seed);
        foreach (int id in data.chapterConfig.UnlockBorn) mapObj.UnlockBorn(id);
        UnitNumerical numerical = NumericalManager.Instance.unitNumerical;
        numerical.RobotProperty = RobotProperty.Get(args.battleType == EBattleType.PVE ? 0 : 1);
        inBattle = true;
        UnitState player = units.AddChar(Character.Get(args.charId)!, new() { bornId = args.bornId, camp = (int)Camp.Player, numerical = numerical })!;
        cameraFollow.target = player.prefab;
        if (AudioMgr.Instance.audioListener is { } listener) listener.Enabled = false;
        player.prefab.Add<AudioListener>();

        // Modules may add others on the way.
        IBattleModule[] all = [.. modules, .. addModules];
        foreach (IBattleModule module in all) module.PreLoadEnd();
        MessageCenter.Broadcast(MessageConst.BattleInited, MessageCenter.NoArgs);
    }

    /// <summary>Reports that the battle has begun. To be called when the player sees it: what is slow until then is the loading screen.</summary>
    public void ReportStart()
    {
        BattleArgs args = data.args;
        ChapterManager chapters = ChapterManager.Instance;
        ChapterTemplate.Data? chapter = ChapterTemplate.Get(ABConfig.chapter.GetChapterName(), args.chapterId);
        SDKManager.OnGameStarted(args.chapterId, chapter == null ? 0 : MapConfig.Get(chapter.MapConfigId)?.MapId ?? 0, AccountManager.Instance.PlayerLv, new()
        {
            ["macro_level"] = args.chapterId,
            ["attempt_count"] = chapters.GetChapterAttemptCount(args.chapterId),
            ["max_level"] = chapters.ChapterId,
            ["mode"] = args.mode,
            ["game_mode"] = args.battleType == EBattleType.PVE ? "PvE" : "PVP",
        });
    }
}
