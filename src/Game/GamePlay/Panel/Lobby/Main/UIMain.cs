using Engine.UI;
using GamePlay.Guide.Base;

namespace GamePlay.Panel;

/// <summary>The lobby: the player's chapters, the way into battle, and a button for every feature.</summary>
public sealed partial class UIMain : UIPanelBase
{
    readonly List<UIMainBtn> mainBtnList = [];
    [Child] UITop goTop = null!;
    MButton btnPlay = null!, btnPlayElite = null!;
    MButton btnLeft = null!, btnRight = null!;
    UIMainBtn btnVipCard = null!, btnLevelPass = null!, btnGift3D = null!, btnCollect = null!, btnDailyTask = null!, btnWeaponSupply = null!, btnPvp = null!, btnLottery = null!;
    UIMainBtn btnChapterChest = null!, btnSurvivor = null!, btnPatrol = null!, btnDavuvazuriGift = null!, btnModTask = null!;
    UIMainBtn btnDice = null!, btnCustomGift = null!, btnPetLottery = null!, btnCombatSupplyBoxBtnA = null!, btnCombatSupplyBoxBtnB = null!;
    UIMainBtn? btnFestivalActivity;
    [Child] UIMainTutorialTask goTutorialTask = null!;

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
        [MessageConst.ChangeLanguage] = OnFeaturesChange,
        [MessageConst.DressSkin] = _ => DressHero(AccountManager.Instance),
    };

    public override void Awake()
    {
        UIMainBtn.InitStatic();
        btnPlay = MComponent.GetComp<MButton>("btnPlay", () => OnClickPlay(EDiff.Normal))!;
        btnPlayElite = MComponent.GetComp<MButton>("btnPlayElite", () => OnClickPlay(EDiff.Elite))!;
        btnLeft = MComponent.GetComp<MButton>("btnLeft", OnClickLeft)!;
        btnRight = MComponent.GetComp<MButton>("btnRight", OnClickRight)!;
        MComponent.GetComp<Text>("txtCostPower")!.Content = $"{Constants.POWER_BATTLE_COST}";
        BindMainBtns();
    }

    public override void OnOpen(object[] args)
    {
        goTop.Init([MoneyType.Gem, MoneyType.Gold, MoneyType.Power], true);
        DressHero(AccountManager.Instance);
        goTutorialTask.Refresh();
        // Who comes back wants to play, whatever he has only looked at.
        ChapterManager chapters = ChapterManager.Instance;
        if (chapters.ViewChapter > chapters.ChapterId) chapters.ViewChapter = chapters.ChapterId;
        RefreshBtns();
        RefreshLimitedTimeActivities();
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
        0 => btnPlay.Rect,
        5 => goChapter1Tips.Rect,
        _ => base.GetGuideTarget(param),
    };

    /// <summary>Where the icon of a newly opened feature flies.</summary>
    public SceneObject? GetFuncFlyTarget(EFunction func) => mainBtnList.Find(button => button.FuncType == func)?.GetFlyTo();

    public void RefreshBtns()
    {
        ReadOnlySpan<UIMainBtn?> buttons =
        [
            btnChapterChest, btnSurvivor, btnPatrol, btnVipCard, btnDavuvazuriGift, btnLevelPass, btnGift3D, btnCollect, btnDailyTask, btnModTask, btnWeaponSupply,
            btnPvp, btnLottery, btnCombatSupplyBoxBtnA, btnCombatSupplyBoxBtnB, btnFestivalActivity,
        ];
        foreach (UIMainBtn? button in buttons) button?.Refresh();
        btnPlayElite.Owner.SetActive(false);
        ChapterManager chapters = ChapterManager.Instance;
        ChapterChange(chapters.ViewChapter == -1 ? chapters.ChapterId : chapters.ViewChapter);
    }

    public void RefreshLimitedTimeActivities()
    {
        btnDice.Refresh();
        btnCustomGift.Refresh();
        btnPetLottery.Refresh();
        btnLottery.Refresh();
    }

    /// <summary>Starts a run of the chapter that is shown.</summary>
    public void OnClickPlay(EDiff diff)
    {
        int chapter = ChapterManager.Instance.ViewChapter;
        if (chapter > ChapterManager.Instance.ChapterId)
        {
            TellLock(chapter);
            return;
        }
        if (MoneyManager.Instance.GetMoneyNum(MoneyType.Power) < Constants.POWER_BATTLE_COST)
        {
            OpenPanel<UIPowerExchange>();
            return;
        }
        MoneyManager.Instance.CostMoney(MoneyType.Power, Constants.POWER_BATTLE_COST, ItemTransactionPlacement.power_battle_cost);
        CloseSelfPanel();
        ClosePanel<UIBottom>();
        OpenPanel<UILoadBattlePanel>(new UILoadBattlePanel.OpenData(chapter, diff: diff));
    }

    /// <summary>Features whose screens are yet to come have a row that keeps them locked, and nothing to open.</summary>
    void BindMainBtns()
    {
        BindMainBtn<UIMainSkinBtn>("btnSkin", EFunction.Skin, () => OpenPanel<UISkinSelect>()).SetActive(false);
        btnPvp = BindMainBtn<UIMainBtn>("btnPvp", EFunction.PVP, () => OpenPanel<UIPvp>());
        BindMainBtn<UIMainBtn>("btnVersionTips", EFunction.VersionTips, () => OpenPanel<UIVersionTips>());
        btnChapterChest = BindMainBtn<UIMainChapterChestBtn>("btnChapterChest", EFunction.ChapterChest, () => OpenPanel<UIChapterChest>());
        btnSurvivor = BindMainBtn<UIMainSurvivorBtn>("btnSurvivor", EFunction.Survivor, () => OpenPanel<UISurvivorPanel>());
        btnPatrol = BindMainBtn<UIMainPatrolBtn>("btnPatrol", EFunction.Patrol, () => OpenPanel<UIPatrolPanel>());
        btnVipCard = BindMainBtn<UIMainBtn>("btnVipCard", EFunction.VipCard, () => OpenPanel<UINoAds>());
        btnDavuvazuriGift = BindMainBtn<UIDavuvazuriGiftBtn>("btnDavuvazuriGift", EFunction.DavuvazuriGift, () => OpenPanel<UIDavuvazuriGift>());
        btnLevelPass = BindMainBtn<UIMainBtn>("btnLevelPass", EFunction.LevelPass, () => OpenPanel<UILevelPass>());
        btnGift3D = BindMainBtn<UIMainBtn>("btnGift3D", EFunction.Gift3D, () => OpenPanel<UIGift3D>());
        btnCollect = BindMainBtn<UIMainBtn>("btnCollect", EFunction.Collect);
        btnDailyTask = BindMainBtn<UIMainBtn>("btnDailyTask", EFunction.DailyTask, () => OpenPanel<UIDailyTask>(ETaskSystem.DailyTask));
        btnPetLottery = BindMainBtn<UIMainLimitedTimeActivityBtn>("btnPetLottery", EFunction.PetLottery, () => OpenPanel<UIPetLottery>());
        btnModTask = BindMainBtn<UIMainModTaskBtn>("btnModTask", EFunction.ModTask, () => OpenPanel<UIModTaskPanel>());
        btnWeaponSupply = BindMainBtn<UIMainBtn>("btnWeaponSupply", EFunction.WeaponSupply, () => OpenPanel<UIWeaponSupply>());
        btnDice = BindMainBtn<UIMainLimitedTimeActivityBtn>("btnDice", EFunction.DiceGame, () => OpenPanel<UIDiceGame>());
        btnCustomGift = BindMainBtn<UIMainLimitedTimeActivityBtn>("btnCustomGift", EFunction.CustomFund, () => OpenPanel<UIActivityGiftDiy>(EFunction.CustomFund));
        btnCombatSupplyBoxBtnA = BindMainBtn<UIMainCombatSupplyBoxBtn>("btnCombatSupplyBoxA", EFunction.CombatSupplyBoxA, () => OpenPanel<UICombatSupplyBox>(EFunction.CombatSupplyBoxA));
        btnCombatSupplyBoxBtnB = BindMainBtn<UIMainCombatSupplyBoxBtn>("btnCombatSupplyBoxB", EFunction.CombatSupplyBoxB, () => OpenPanel<UICombatSupplyBox>(EFunction.CombatSupplyBoxB));
        btnLottery = BindMainBtn<UIMainBtn>("btnLottery", EFunction.ActivityLottery, () => OpenPanel<UIActivityLottery>());
        if (MComponent.GetObject("btnFestivalActivity") != null)
            btnFestivalActivity = BindMainBtn<UIMainFestivalActivityBtn>("btnFestivalActivity", EFunction.FestivalActivity, () => OpenPanel<UIFestivalActivityPanel>());
    }

    T BindMainBtn<T>(string key, EFunction funcType, Action? onClick = null) where T : UIMainBtn, new()
    {
        T button = BindItem<T>(key)!;
        button.Init(funcType, onClick);
        mainBtnList.Add(button);
        return button;
    }

    void DressHero(AccountManager account) => MComponent.GetComp<SpineInternalSkinSwapper>("goHero")!
        .Dress(account.SkinDressed, account.GetWeaponSkinId(EWeaponType.MACHINE_GUN), account.IsHalloweenSkinUsed(account.SkinDressed));

    void OnChapterChange(object[] args) => ChapterChange((int)args[0]);
    void OnContinuePop(object[] args) => CheckAutoShow();
    void OnGift3DChanged(object[] args) => btnGift3D.Refresh();
    void OnFeaturesChange(object[] args) => RefreshBtns();
    void OnLimitedTimeActivityRefresh(object[] args) => RefreshLimitedTimeActivities();
}
