using System.Globalization;
using ConfigData;
using Engine.Animation;
using Engine.Input;
using Engine.UI;
using GamePlay.Battle;

namespace GamePlay.Panel;

/// <summary>What the player sees and steers with during a battle.</summary>
public sealed partial class UIBattlePanel : UIPanelBase
{
    /// <summary>The wave countdown never shows more.</summary>
    const int MostWaveSeconds = 10;

    /// <summary>Seconds for which the chapter's name shows. For longer it would lie on ladders and lamps, and later on the mission's board.</summary>
    const float ChapterSeconds = 6;

    [Child("goJoystick")] Joystick joystick = null!;
    [Child] Text txtChapter = null!, txtSpeed = null!, txtDangerLv = null!, txtWave = null!, txtExtraction = null!;
    [Child("txtPlayer")] Text txtPVP = null!;
    [Child] SceneObject goNoClick = null!, goEdgeWarning = null!, goDanger = null!, goPVP = null!, goDangerEff = null!, goDangerEff1 = null!;
    [Child] SceneObject goDangerEff2 = null!, goDangerLevel = null!, goWave = null!, goExtraction = null!;
    [Child] UIImageItem imgDangerProgress = null!;
    [Child("btnBag")] UIBattleBagRoot goBag = null!;
    [Child] UIBattleBatteryRoot goBattery = null!;
    [Child] UIBattleBossHp goBossHp = null!;
    [Child("goSkill")] UIBattleSkillRoot goSkillRoot = null!;
    [Child] UIBattleArrowRoot goArrowRoot = null!;
    [Child] UIBattleBagTipRoot goBagTip = null!;
    [Child] UIBattleBuffRoot goBuffRoot = null!;
    [Child] UIBattleVehicleRoot goVehicle = null!;
    [Child] UIBattleModTaskRoot goModTask = null!;
    BattleCountdown wave = null!, extraction = null!;
    FighterCount fighters = null!;

    /// <summary>The stick's picture. It comes to the finger, also where the hero is, and pales there.</summary>
    ScreenSign stick = null!;

    /// <summary>The edge of the picture, which pulses with the heart of a hero in danger.</summary>
    Animator edgePulse = null!;
    BattleManager battleManager = null!;
    PlayerCharState? playerUnit;

    public override string PrefabPath => "Battle/Main/UIBattlePanel";
    public override EUIGroupType UIGroupType => EUIGroupType.Normal;
    public override bool LeavesPicture => false;

    [Child("goCoin")] public UIBattleCoin GoCoin { get; private set; } = null!;
    [Child("goKey")] public UIBattleKeyRoot GoKey { get; private set; } = null!;
    [Child] MButton btnSpeed = null!, btnPause = null!;

    protected override Dictionary<int, GlobalReceiver> MessageDic => new()
    {
        [MessageConst.RefreshBattleBattery] = OnRefreshBattery,
        [MessageConst.PlayerDead] = OnReadyResult,
        [MessageConst.ExtractionArrive] = OnReadyResult,
        [MessageConst.PlayerAlive] = OnReady,
        [MessageConst.StartExtraction] = OnStartExtraction,
        [MessageConst.WaveBorn] = OnWaveBorn,
        [MessageConst.BattleDangerChanged] = OnDangerChanged,
        [MessageConst.WaveHint] = OnWaveHint,
        [MessageConst.BattleChangeArea] = OnWaveHint,
        [MessageConst.BossBorned] = OnBossBorned,
        [MessageConst.BossKilled] = OnBossKilled,
        [MessageConst.BattleUnitDead] = OnUnitDead,
        [MessageConst.BattleResume] = OnBattleResume,
        [MessageConst.BattleOperationPause] = OnOperationPause,
        [MessageConst.BattleOperationResume] = OnOperationResume,
    };

    public override void Awake()
    {
        edgePulse = goEdgeWarning.Get<Animator>()!;
        PanelObj!.GetOrAdd<UIBattleArrowRoot.FrameEnd>().Root = goArrowRoot;
        joystick.onMove = OnJoystickMove;
        joystick.onEndMove = OnJoystickEndMove;
        joystick.onTap = goSkillRoot.Explain;
        BindClick(btnSpeed, OnClickSpeed);
        BindClick(btnPause, OnClickPause);
        wave = new(goWave, txtWave, "UIBattlePanel 1");
        extraction = new(goExtraction, txtExtraction, "UIBattlePanel", heardSeconds: 10);
        fighters = new(goPVP, txtPVP);
        stick = new(ESign.Control, joystick.transBG);
        BindDebug();
    }

    public override void OnOpen(object[] args)
    {
        battleManager = BattleManager.Instance;
        BattleManager.FightWon += HideFight;
        playerUnit = battleManager.units.GetPlayerChar();
        BattleData data = battleManager.data;
        goNoClick.SetActive(false);
        extraction.Stop();
        wave.Stop();
        goBossHp.SetActive(false);
        goBag.Init();
        Utils.SetLang(txtChapter, "mapName", data.ChapterId.ToString(CultureInfo.InvariantCulture));
        txtChapter.Owner.SetActive(!data.DebugMap && data.ChapterId != 0 && data.BattleType == EBattleType.PVE);
        StartSingleTimer(ChapterSeconds, () => txtChapter.Owner.SetActive(false));
        GoCoin.Init();
        goSkillRoot.Init();
        goBuffRoot.Init();
        goBattery.Init();
        goArrowRoot.Init();
        goDanger.SetActive(battleManager.battleType == EBattleType.PVE);
        foreach (UIItemBase part in (UIItemBase[])[goBuffRoot, goSkillRoot, goArrowRoot]) part.SetActive(true);
        ShowSpeed();
        OnDangerChanged(args);
        goDangerEff.SetActive(false);
        goBagTip.SetActive(false);
        goVehicle.SetActive(false);
        goModTask.SetActive(false);
        ShowDebug();
        fighters.Refresh();
        // A stone in the gear may open the battle with a choice of cards.
        if (playerUnit?.data.InitRerollCount >= 1)
            OpenPanel<UIBattleLearnPanel>(new UIBattleLearnPanel.Data(isNewSkill: false, (int)EBattleMoneyId.SkillUpgrade2, fromDebug: false));
        foreach (UIRect row in (ReadOnlySpan<UIRect>)[goBuffRoot.RectTrans!, GoKey.Row]) new ScreenSign(ESign.Control, row, isRow: true).Add();
        foreach (UIRect part in goBossHp.Parts) new ScreenSign(ESign.Bar, part).Add();
        battleManager.ReportStart();
        PauseForAbsent();
    }

    public override void Update(float elapseSeconds)
    {
        goEdgeWarning.SetActive(!battleManager.IsOver && playerUnit is { IsInDanger: true });
        edgePulse.Speed = battleManager.IsPause ? 0 : 1;
        goBossHp.Update(elapseSeconds);
        goSkillRoot.Update(elapseSeconds);
        goBuffRoot.Update(elapseSeconds);
        fighters.Update(elapseSeconds);
        Signs.Fade(stick.Picture.GetOrAdd<CanvasGroup>(), playerUnit is { dead: false } hero && stick.Hides(hero), elapseSeconds);
    }

    /// <summary>There is no main button: Enter must not pause.</summary>
    public override bool OnKey(Key key) => key != Key.Enter && base.OnKey(key);

    public override void OnClose()
    {
        BattleManager.FightWon -= HideFight;
        playerUnit = null;
    }

    public override UIRect? GetGuideTarget(int param) => param == GuideConst.BattleMove ? joystick.transBG : base.GetGuideTarget(param);

    /// <summary>Where a new mission's mod flies.</summary>
    public SceneObject GetModTaskFlyTarget() => goModTask.GetFlyTarget();

    void OnJoystickMove(float x, float y)
    {
        if (!battleManager.IsFinish) playerUnit?.OnMove(x, y);
    }

    void OnJoystickEndMove()
    {
        if (!battleManager.IsFinish) playerUnit?.OnEndMove();
    }

    void OnClickSpeed()
    {
        battleManager.ChangeSpeed();
        ShowSpeed();
        wave.SetSpeed(battleManager.data.Speed);
        extraction.SetSpeed(battleManager.data.Speed);
    }

    void ShowSpeed() => txtSpeed.Content = string.Create(CultureInfo.InvariantCulture, $"X{battleManager.data.Speed}");

    void OnClickPause() => OpenPanel<UIBattlePausePanel>();

    void OnRefreshBattery(object[] args) => goBattery.RefreshShow();

    void SetControls(bool isOn)
    {
        // Nobody would hear a finger leave the stick meanwhile, and he would run on by himself.
        if (!isOn) OnJoystickEndMove();
        joystick.Owner.SetActive(isOn);
        goNoClick.SetActive(!isOn);
    }

    void OnReadyResult(object[] args)
    {
        SetControls(false);
        ShowCountdowns(false);
    }

    /// <summary>What changes only with the fight, and what steers it: once that is over, it would stand still.</summary>
    void HideFight()
    {
        foreach (SceneObject part in (SceneObject[])[goDanger, btnPause.Owner, btnSpeed.Owner]) part.SetActive(false);
        foreach (UIItemBase part in (UIItemBase[])[goBuffRoot, goSkillRoot, goArrowRoot, goBossHp, goModTask, goVehicle]) part.SetActive(false);
    }

    void ShowCountdowns(bool isShown)
    {
        wave.SetActive(isShown);
        extraction.SetActive(isShown);
    }

    /// <summary>The hero stands up again. Without a video before that, the tune of his defeat would play on into the fight, and hold the music back.</summary>
    void OnReady(object[] args)
    {
        AudioMgr.Instance.StopSound(UIBattleResultPanel.DefeatTune);
        SetControls(true);
        fighters.Refresh();
        ShowCountdowns(true);
    }

    /// <summary>Hides the controls while the hero flies through a portal, or has won a match.</summary>
    void OnOperationPause(object[] args) => SetControls(false);

    void OnOperationResume(object[] args) => SetControls(true);

    /// <summary>A video has ended, or whatever else held the battle: nobody may be there to fight on. All others hear of it first.</summary>
    static void OnBattleResume(object[] args) => GameUtils.CoroutineManager.CallNextFrame(PauseForAbsent);

    static void PauseForAbsent()
    {
        if (!App.IsFocused) GameManager.PauseBattle();
    }

    void OnStartExtraction(object[] args)
    {
        wave.Stop();
        extraction.Start((int)Constants.EXTRACTION_WAIT_TIME);
    }

    void OnWaveBorn(object[] args) => goArrowRoot.OnWaveBorn((int)args[0]);

    /// <summary>The next wave is near, or the hero has changed to an area with waves of its own.</summary>
    void OnWaveHint(object[] args)
    {
        if (battleManager.data.isWaitExtraction) return;
        float remain = battleManager.units.ActiveAreaIndex == 0 ? battleManager.GetModule<WaveManager>()!.GetNextWaveRemainTime() : float.MaxValue;
        if (remain is >= 1 and < MostWaveSeconds + 1) wave.Start((int)MathF.Floor(remain));
        else wave.Stop();
    }

    /// <summary>The longer the battle lasts, the stronger new enemies are: shows their level, and that it rises no further at last.</summary>
    void OnDangerChanged(object[] args)
    {
        if (battleManager.GetModule<DangerManager>() is not { } danger) return;
        bool isMax = danger.IsMaxStage;
        txtDangerLv.Content = isMax ? Utils.GetLanguage("UIBattlePanelScript1") : danger.showEnemyLv.ToString(CultureInfo.InvariantCulture);
        goDangerLevel.SetActive(!isMax);
        goDangerEff1.SetActive(isMax);
        goDangerEff2.SetActive(isMax);
        imgDangerProgress.SetImage(DangerStage.Get(danger.curStage)!.BgImage, true);
        goDangerEff.Restart();
    }

    void OnBossBorned(object[] args) => goBossHp.SetBoss((EnemyCharState)args[0]);
    void OnBossKilled(object[] args) => goBossHp.BossKilled();

    void OnUnitDead(object[] args) => fighters.Refresh();
}
