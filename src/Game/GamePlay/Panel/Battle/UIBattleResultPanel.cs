using System.Globalization;
using ConfigData;
using Engine.Animation;
using Engine.Tweens;
using Engine.UI;
using Engine.UI.Layouts;
using GamePlay.Battle;

namespace GamePlay.Panel;

/// <summary>The end of a run: what it brought, and perhaps another chance.</summary>
public sealed partial class UIBattleResultPanel : UIPanelBase
{
    internal const string DefeatTune = "ChaFailed";

    /// <summary>The part of its headline's animation after which the screen appears.</summary>
    const float RevealAt = 0.4f;
    const float FadeTime = 0.2f, AfterFlights = 0.8f;
    const float FrameHeight = 40;

    Animator animator = null!;
    [Child] AnimationClip clipVictory = null!;
    [Child("goRoot")] CanvasGroup cgRoot = null!;
    [Child] Text txtResult = null!, txtChapter = null!, txtDoubleRemain = null!, txtReviveRemain = null!, txtTrophies = null!, txtPlace = null!, txtFelled = null!;
    [Child] SceneObject goChapter = null!, goBag = null!, goDamage = null!, goBottom = null!, goNoClick = null!, goBottom2 = null!, goFailQuitHint = null!;
    [Child] SceneObject goTrophies = null!, goSingle = null!;
    [Child("goRewardAnim")] SceneObject transRewardAnim = null!;
    [Child("goGrid")] GridLayout goGridLayout = null!;
    [Child] UIItemGroupLogic<UIBattleBagGridItem> goGrid = null!;
    [Child] UIItemGroupLogic<UIBattleResultDamageItem> goDamageGroup = null!;
    [Child("goPlaced")] UIBattleResultPlacedRoot goPlacedRoot = null!;
    [Child] UIBattleResultRewardRoot goReward = null!;
    [Child("btnNoAd")] UINoAdItem goNoAd = null!;
    [Child] MButton btnGet = null!, btnDouble = null!, btnGiveUp = null!, btnExfiltrate = null!, btnRevive = null!;
    BattleManager battleManager = null!;
    PlayerCharState player = null!;
    OpenData openData;
    int survivorNum;

    /// <summary>The size of a cell in a bag with the usual rows.</summary>
    Vector2 cellSize;

    public override string PrefabPath => "Battle/Result/UIBattleResultPanel";
    public override EUIGroupType UIGroupType => EUIGroupType.Normal;
    public override bool HoldsBattle => true;

    public override void Awake()
    {
        animator = PanelObj!.Get<Animator>()!;
        cellSize = goGridLayout.CellSize;
        goGridLayout.Columns = Constants.BAG_WIDTH;
        BindClick(btnGet, OnClickGet);
        BindClick(btnDouble, OnClickDouble);
        BindClick(btnGiveUp, OnClickGiveUp);
        BindClick(btnExfiltrate, OnClickExfiltrate);
        BindClick(btnRevive, OnClickRevive);
    }

    public override void OnOpen(object[] args)
    {
        battleManager = BattleManager.Instance;
        if (!battleManager.inBattle || battleManager.units.GetPlayerChar() is not { } hero)
        {
            CloseSelfPanel();
            return;
        }
        player = hero;
        openData = (OpenData)args[0];
        bool isHome = openData.isWin || openData.isBattery;
        AudioMgr.Instance.PlaySound(openData.isWin ? "ChaCompleted" : DefeatTune);
        AudioMgr.Instance.PlayMusic("bg1");
        ShowHead(openData.isWin ? "UIBattleResult1" : openData.isBattery ? "UIBattleResult9b" : "UIBattleResult2", isHome);
        survivorNum = openData.isWin ? player.data.SurvivorNum : 0;
        if (openData.isWin) TaskManager.Instance.DoneTaskType(ETaskType.PlayChapter, 1, true);
        goChapter.SetActive(battleManager.data.ChapterId != 0 && battleManager.battleType == EBattleType.PVE);
        ShowMatch(battleManager.GetModule<PVPManager>());
        Utils.SetLang(txtChapter, "mapName", battleManager.data.ChapterId.ToString(CultureInfo.InvariantCulture));

        PlayerBagState bag = (PlayerBagState)player.bagState;
        ShowBag(bag);
        ShowDamage();
        animator.Enabled = false;
        goBag.SetActive(true);
        goDamage.SetActive(false);
        goBottom.SetActive(false);
        goNoClick.SetActive(true);
        ShowOffers(isHome);
        goReward.SetActive(isHome);
        Layout.Now();
        transRewardAnim.Rect!.Height = goBag.Rect!.Height - FrameHeight;
        Reveal(isHome);
        CloseOthers();
    }

    public override void OnClose() { }

    /// <summary>What a match did for the ladder, the hero's place in it, and who has felled him with what.</summary>
    void ShowMatch(PVPManager? match)
    {
        goTrophies.SetActive(match != null);
        txtFelled.Owner.SetActive(player.dead && match?.LastHit != null);
        if (match == null) return;
        txtTrophies.Content = RobotDataManager.Instance.LastChange.ToString("+0;-0;0", CultureInfo.InvariantCulture);
        Utils.SetLang(txtPlace, "UIBattleResult18", $"{match.Place}", $"{match.Fighters.Count()}");
        if (match.LastHit is var (by, weapon)) Utils.SetLang(txtFelled, "UIBattleResult21", by.PlayerName, Utils.GetLanguage(Weapon.Get(weapon)!.Name!));
    }

    /// <summary>The screen has room for the usual rows: with more of them everything in the bag gets smaller.</summary>
    void ShowBag(PlayerBagState bag)
    {
        // Says that stones and mods aren't doubled.
        goSingle.SetActive(bag.placedList.Values.Any(static id => BattleMoney.Get(id)!.Type != EBattleMoneyType.MoneyExchange));
        float scale = (float)Constants.BASE_BAG_HEIGHT / BattleData.BAG_HEIGHT;
        goGridLayout.CellSize = cellSize;
        goPlacedRoot.Init(bag, goGridLayout);
        goPlacedRoot.ItemObj!.LocalScale = new(scale);
        goGridLayout.CellSize = cellSize * scale;
        goGrid.ClearAllItem();
        for (int i = 0; i < bag.BagMaxCount; i++)
        {
            UIBattleBagGridItem cell = goGrid.AddItem();
            cell.ShowMask(i >= bag.BagUnlockCount);
            cell.ShowSafe(false);
        }
    }

    void Reveal(bool isHome)
    {
        cgRoot.Alpha = 0;
        StartSingleTimer(RevealAt * clipVictory.Length, () => Tween.Fade(cgRoot, 1, FadeTime).OnComplete(() =>
        {
            if (isHome) StartExchange();
            else goNoClick.SetActive(false);
        }));
    }

    /// <summary>Whatever still lies open above the battle.</summary>
    void CloseOthers()
    {
        ClosePanel<UIBattleBagPanel>();
        ClosePanel<UIBattleLearnPanel>();
        ClosePanel<UIBattlePausePanel>();
        ClosePanel<UIBattleBatteryMessage>();
    }

    /// <summary>Turns what is in the bag into rewards, before the player's eyes.</summary>
    void StartExchange()
    {
        goFailQuitHint.SetActive(false);
        goNoClick.SetActive(true);
        animator.Enabled = true;
        animator.Play("idle1");
        // "run" brings the buttons and takes the cover away.
        goPlacedRoot.StartExchange(Constants.BATTLE_ADD_PLAYER_EXP_PREFAB, survivorNum, goReward, () => StartSingleTimer(AfterFlights, () => animator.Play("run")));
    }

    /// <summary>The hero's weapons by what they have done.</summary>
    void ShowDamage()
    {
        goDamageGroup.ClearAllItem();
        List<UIBattleResultDamageItem.Data> weapons = [];
        foreach ((int id, float learnTime) in player.data.learnTimeDic)
            if (Weapon.Exist(id)) weapons.Add(new(id, battleManager.data.totalTime - learnTime, player.data.GetDamageRecorded(id)));
        int index = 0;
        foreach (UIBattleResultDamageItem.Data weapon in weapons.OrderByDescending(one => one.value).ThenByDescending(one => one.useTime))
            goDamageGroup.AddItem().SetData(weapon, index++);
    }

    /// <param name="isWin">The hero got away.</param>
    /// <param name="isBattery">The hero left by the battery gauge.</param>
    /// <param name="batteryFull">The gauge was full.</param>
    public readonly record struct OpenData(bool isWin, bool isBattery, bool batteryFull);
}
