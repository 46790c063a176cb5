using Engine.UI;
using GamePlay.Guide.Base;

namespace GamePlay.Panel;

/// <summary>The lobby: the player's chapters, the way into battle, and a button for every feature.</summary>
public sealed partial class UIMain : UIPanelBase
{
    [Child] UITop goTop = null!;
    [Child] UIMainBtn btnPvp = null!, btnVersionTips = null!, btnVipCard = null!, btnLevelPass = null!, btnGift3D = null!, btnCollect = null!;
    [Child] UIMainBtn btnDailyTask = null!, btnWeaponSupply = null!, btnLottery = null!;
    [Child] UIMainLimitedTimeActivityBtn btnDice = null!, btnCustomGift = null!, btnPetLottery = null!;
    [Child] UIMainCombatSupplyBoxBtn btnCombatSupplyBoxA = null!, btnCombatSupplyBoxB = null!;
    [Child] UIMainSkinBtn btnSkin = null!;
    [Child] UIMainChapterChestBtn btnChapterChest = null!;
    [Child] UIMainSurvivorBtn btnSurvivor = null!;
    [Child] UIMainPatrolBtn btnPatrol = null!;
    [Child] UIMainModTaskBtn btnModTask = null!;
    [Child] UIDavuvazuriGiftBtn btnDavuvazuriGift = null!;
    [Child] UIMainFestivalActivityBtn? btnFestivalActivity = null;
    [Child] UIMainTutorialTask goTutorialTask = null!;
    [Child] Text txtCostPower = null!;
    [Child] SpineInternalSkinSwapper goHero = null!;
    [Child] MButton btnPlay = null!, btnPlayElite = null!, btnLeft = null!, btnRight = null!;

    public override string PrefabPath => "Main/UIMain";
    public override EUIGroupType UIGroupType => EUIGroupType.Bottom;

    protected override Dictionary<int, GlobalReceiver> MessageDic => new()
    {
        [MessageConst.ChapterChange] = OnChapterChange,
        [MessageConst.ContinuePop] = OnContinuePop,
        [MessageConst.Gift3DChanged] = OnGift3DChanged,
        [MessageConst.UIPlayerLvUp] = OnFeaturesChange,
        [MessageConst.NewFunctionUnlock] = OnFeaturesChange,
        [MessageConst.OnWeaponSupplyActivityChange] = OnFeaturesChange,
        [MessageConst.LimitedTimeActivityRefresh] = OnLimitedTimeActivityRefresh,
        [MessageConst.CardChange] = OnFeaturesChange,
        [MessageConst.LevelPassChanged] = OnFeaturesChange,
        [MessageConst.DavuvazuriGiftChanged] = OnFeaturesChange,
        [MessageConst.CombatSupplyChanged] = OnFeaturesChange,
        [MessageConst.CombatSupplyBoxGroupChanged] = OnFeaturesChange,
        [MessageConst.FestivalActivityChanged] = OnFeaturesChange,
        [MessageConst.ChangeLanguage] = OnAnyChange,
        [MessageConst.DressSkin] = _ => DressHero(AccountManager.Instance),
    };

    public override void Awake()
    {
        UIMainBtn.InitStatic();
        BindClick(btnPlay, () => OnClickPlay(EDiff.Normal));
        BindClick(btnPlayElite, () => OnClickPlay(EDiff.Elite));
        BindClick(btnLeft, OnClickLeft);
        BindClick(btnRight, OnClickRight);
        txtCostPower.Content = $"{Constants.POWER_BATTLE_COST}";
        InitMainBtns();
    }

    public override void OnOpen(object[] args)
    {
        goTop.Init([MoneyType.Gem, MoneyType.Gold, MoneyType.Power], inMain: true);
        DressHero(AccountManager.Instance);
        goTutorialTask.Refresh();
        // Who comes back wants to play, whatever he has only looked at.
        ChapterManager chapters = ChapterManager.Instance;
        if (chapters.ViewChapter > chapters.ChapterId) chapters.ViewChapter = chapters.ChapterId;
        RefreshBtns();
        // The news waits until the player comes back from the screen that opens above.
        if (args is [true]) return;
        if (GuideMgr.Instance.IsFinish(GuideConst.GuideId.Battle)) CheckAutoShow();
        else GuideMgr.Instance.CheckGuideStart();
    }

    public override void OnResume()
    {
        DLog.Log("UIMain Resume");
        CheckAutoShow();
    }

    public override void OnClose() => ReleaseMap();

    public override UIRect? GetGuideTarget(int param) => param switch
    {
        GuideConst.MainPlay => btnPlay.Rect,
        GuideConst.MainPlayChapter1Tips => goChapter1Tips.Rect,
        _ => base.GetGuideTarget(param),
    };

    /// <summary>Where the icon of a newly opened feature flies.</summary>
    public SceneObject? GetFuncFlyTarget(EFunction func) => ChildItems.OfType<UIMainBtn>().FirstOrDefault(button => button.FuncType == func)?.GetFlyTo();

    public void RefreshBtns()
    {
        Refresh<UIMainBtn>();
        btnSkin.SetActive(false); // outfits hang in the gear's screen
        btnPlayElite.Owner.SetActive(false);
        ChapterManager chapters = ChapterManager.Instance;
        ChapterChange(chapters.ViewChapter == -1 ? chapters.ChapterId : chapters.ViewChapter);
    }

    public void RefreshLimitedTimeActivities() => Refresh<UIMainLimitedTimeActivityBtn>();

    /// <summary>Starts a run of the chapter that is shown.</summary>
    public void OnClickPlay(EDiff diff)
    {
        int chapter = ChapterManager.Instance.ViewChapter;
        if (chapter > ChapterManager.Instance.ChapterId)
        {
            TellLock(chapter);
            return;
        }
        string name = Utils.FormatLanguage("mapName", chapter);
        if (!MoneyManager.Pay(static () => new(MoneyType.Power, Constants.POWER_BATTLE_COST), name, ItemTransactionPlacement.power_battle_cost, SetOut))
            OpenPanel<UIPowerExchange>();

        void SetOut()
        {
            CloseSelfPanel();
            ClosePanel<UIBottom>();
            OpenPanel<UILoadBattlePanel>(new UILoadBattlePanel.OpenData(chapter, diff: diff, power: Constants.POWER_BATTLE_COST));
        }
    }

    /// <summary>Features whose screens are yet to come have a row that keeps them locked, and nothing to open.</summary>
    void InitMainBtns()
    {
        btnSkin.Init(EFunction.Skin, () => OpenPanel<UISkinSelect>());
        btnPvp.Init(EFunction.PVP, () => OpenPanel<UIPvp>());
        btnVersionTips.Init(EFunction.VersionTips, () => OpenPanel<UIVersionTips>());
        btnChapterChest.Init(EFunction.ChapterChest, () => OpenPanel<UIChapterChest>());
        btnSurvivor.Init(EFunction.Survivor, () => OpenPanel<UISurvivorPanel>());
        btnPatrol.Init(EFunction.Patrol, () => OpenPanel<UIPatrolPanel>());
        btnVipCard.Init(EFunction.VipCard, () => OpenPanel<UINoAds>());
        btnDavuvazuriGift.Init(EFunction.DavuvazuriGift, () => OpenPanel<UIDavuvazuriGift>());
        btnLevelPass.Init(EFunction.LevelPass, () => OpenPanel<UILevelPass>());
        btnGift3D.Init(EFunction.Gift3D, () => OpenPanel<UIGift3D>());
        btnCollect.Init(EFunction.Collect);
        btnDailyTask.Init(EFunction.DailyTask, () => OpenPanel<UIDailyTask>(ETaskSystem.DailyTask));
        btnPetLottery.Init(EFunction.PetLottery, () => OpenPanel<UIPetLottery>());
        btnModTask.Init(EFunction.ModTask, () => OpenPanel<UIModTaskPanel>());
        btnWeaponSupply.Init(EFunction.WeaponSupply, () => OpenPanel<UIWeaponSupply>());
        btnDice.Init(EFunction.DiceGame, () => OpenPanel<UIDiceGame>());
        btnCustomGift.Init(EFunction.CustomFund, () => OpenPanel<UIActivityGiftDiy>(EFunction.CustomFund));
        btnCombatSupplyBoxA.Init(EFunction.CombatSupplyBoxA, () => OpenPanel<UICombatSupplyBox>(EFunction.CombatSupplyBoxA));
        btnCombatSupplyBoxB.Init(EFunction.CombatSupplyBoxB, () => OpenPanel<UICombatSupplyBox>(EFunction.CombatSupplyBoxB));
        btnLottery.Init(EFunction.ActivityLottery, () => OpenPanel<UIActivityLottery>());
        btnFestivalActivity?.Init(EFunction.FestivalActivity, () => OpenPanel<UIFestivalActivityPanel>());
    }

    void DressHero(AccountManager account) =>
        goHero.Dress(account.SkinDressed, account.GetWeaponSkinId(EWeaponType.MACHINE_GUN), account.IsHalloweenSkinUsed(account.SkinDressed));

    void Refresh<T>() where T : UIMainBtn
    {
        foreach (T button in ChildItems.OfType<T>()) button.Refresh();
    }

    void OnAnyChange(object[] args)
    {
        RefreshBtns();
        DressHero(AccountManager.Instance);
    }

    void OnChapterChange(object[] args) => ChapterChange((int)args[0]);
    void OnContinuePop(object[] args) => CheckAutoShow();
    void OnGift3DChanged(object[] args) => btnGift3D.Refresh();
    void OnFeaturesChange(object[] args) => RefreshBtns();
    void OnLimitedTimeActivityRefresh(object[] args) => RefreshLimitedTimeActivities();
}
