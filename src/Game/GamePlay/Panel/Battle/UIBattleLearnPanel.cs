using System.Globalization;
using ConfigData;
using Engine.Animation;
using Engine.Input;
using Engine.UI;
using Engine.UI.Events;
using GamePlay.Battle;

namespace GamePlay.Panel;

/// <summary>Lets the player choose a card for this battle: a new weapon, or an upgrade. Choices that come up meanwhile wait, the last one first.</summary>
public sealed class UIBattleLearnPanel : UIPanelBase
{
    /// <summary>The number of cards that fit into one row.</summary>
    const int OneRow = 3;

    /// <summary>How often a card is drawn anew that a reroll has brought back. There may be no others.</summary>
    const int MaxRedraws = 20;

    static readonly Dictionary<EQuality, string> CARD_PREFAB_DIC = new()
    {
        [EQuality.Quality2] = "CardQuality2",
        [EQuality.Quality3] = "CardQuality3",
        [EQuality.Quality4] = "CardQuality4",
        [EQuality.Quality5] = "CardQuality5",
    };

    readonly List<UIBattleLearnItem> itemList = [];
    readonly Stack<Data> stack = new();

    /// <summary>One for each quality of cards.</summary>
    [Child("goTop1", "goTop2", "goTop3", "goTop4", "goTop5", "goTop6", "goTop7")] SceneObject[] goTopList = [];
    [Child("goRoot")] CanvasGroup cgRoot = null!;
    [Child] SceneObject goTopLearn = null!, goBottom = null!, goTouch = null!;
    [Child] UICustomGroupLogic goCardGroup1 = null!, goCardGroup2 = null!;
    [Child("goTouch")] UIPointerDown touchDown = null!;
    [Child("goTouch")] UIPointerUp touchUp = null!;
    [Child] AnimationClip animChoose = null!;
    HitArea shield = null!;
    [Child] Text txtRefreshRemain = null!, txtChoose = null!;
    [Child] UINoAdItem btnNoAd = null!;
    [Child] MButton btnRefresh = null!, btnPvpRefresh = null!;
    List<BattleLearn.Data> learnList = [];
    Data data;
    BattleManager battleManager = null!;
    PlayerCharState? player;
    bool isPicked;

    /// <summary>The player looks at the battle behind.</summary>
    bool isHeld;

    public override string PrefabPath => "Battle/Learn/UIBattleLearnPanel";
    public override EUIGroupType UIGroupType => EUIGroupType.Normal;

    /// <summary>In a match nobody waits for a player who chooses.</summary>
    public override bool HoldsBattle => BattleManager.Instance.battleType != EBattleType.PVP;

    /// <summary>The cards to choose from, a new list each time.</summary>
    public IReadOnlyList<BattleLearn.Data> Offer => learnList;

    bool IsPvp => battleManager.battleType == EBattleType.PVP;

    /// <summary>A match goes on meanwhile. When the hero falls in it or the last opponent does, the player sees that, and no cards.</summary>
    bool IsDecided => player is { dead: true } || battleManager.IsOver;

    public override void Awake()
    {
        shield = PanelObj!.Get<HitArea>()!;
        BindClick(btnRefresh, OnClickRefresh);
        BindClick(btnPvpRefresh, Reroll);
        touchDown.SetPointerDown(() => isHeld = true);
        touchUp.SetPointerUp(() => isHeld = false);
    }

    public override void OnOpen(object[] args)
    {
        battleManager = BattleManager.Instance;
        player = battleManager.units.GetPlayerChar();
        isHeld = false;
        // All other battles wait for him.
        Utils.SetLang(txtChoose, IsPvp ? "UIBattleLearn6" : "UIBattleLearn3");
        Show((Data)args[0]);
    }

    public override void OnRefresh(object[] args)
    {
        Data next = (Data)args[0];
        if (next.fromDebug) Show(next);
        else stack.Push(next);
    }

    public override void Update(float elapseSeconds) => cgRoot.Alpha = isHeld || IsDecided || Device.IsHeld(Key.Space) ? 0 : 1;

    /// <summary>Each card has its number. Escape pauses as in the fight below; once too often it opens nothing.</summary>
    public override bool OnKey(Key key)
    {
        if (key == Key.Escape)
        {
            if (!PointerEvents.HoldsClicks && !IsDecided) OpenPanel<UIBattlePausePanel>();
            return true;
        }
        int index = key - Key.Digit1;
        return index >= 0 && index < itemList.Count ? itemList[index].PressByKey() : base.OnKey(key);
    }

    public override void OnClose() { }

    void Show(Data data, bool isReroll = false)
    {
        if (player == null || !battleManager.inBattle) return;
        this.data = data;
        isPicked = false;
        txtChoose.Alpha = 1;
        goBottom.SetActive(true);
        SetTouchable(true);
        // A stone in the gear may open the battle with a choice among so many cards.
        int showCount = player.data.InitRerollCount >= 1 ? player.data.InitRerollCount : Constants.LEARN_SHOW_COUNT;
        BattleLearnWeight.Data? weights = data.isNewSkill ? null : BattleLearnWeight.Get(data.itemId);
        List<BattleLearn.Data> offer = Draw();
        for (int i = 0; i < MaxRedraws && isReroll && offer.TrueForAll(learnList.Contains); i++) offer = Draw();
        learnList = offer;
        EQuality quality = data.isNewSkill ? 0 : BattleMoney.Get(data.itemId)!.Quality;
        goTopLearn.SetActive(data.isNewSkill);
        for (int i = 0; i < goTopList.Length; i++) goTopList[i].SetActive(i + 1 == (int)quality);
        if (learnList.Count == 0)
        {
            UITip.Show(Utils.GetLanguage("prompt3"));
            ShowNext();
            return;
        }
        ShowCards(showCount);
        ShowReroll(player.data);

        List<BattleLearn.Data> Draw() => player.unitLearn.GetLearnChoose(showCount, data.isNewSkill, weights, excludes: data.isNewSkill ? learnList : null);
    }

    void ShowCards(int showCount)
    {
        goCardGroup2.SetActive(showCount > OneRow);
        goCardGroup1.ClearAllItem();
        goCardGroup2.ClearAllItem();
        itemList.Clear();
        for (int i = 0; i < learnList.Count; i++)
        {
            UICustomGroupLogic row = showCount <= OneRow || i < (showCount + 1) / 2 ? goCardGroup1 : goCardGroup2;
            UIBattleLearnItem item = row.AddItem<UIBattleLearnItem>(CARD_PREFAB_DIC[learnList[i].Quality])!;
            item.SetData(learnList[i], i, learnList.Count, OnLearn);
            itemList.Add(item);
        }
    }

    /// <summary>Other cards cost a video, in a match nothing. Neither is on offer in the first battle.</summary>
    void ShowReroll(UnitData unitData)
    {
        btnRefresh.Owner.SetActive(false);
        btnPvpRefresh.Owner.SetActive(false);
        txtRefreshRemain.Owner.SetActive(false);
        btnNoAd.SetActive(false);
        int left = unitData.LearnRerollMax - unitData.CurLearnReroll;
        if (left <= 0 || AccountManager.Instance.PlayerLv < Constants.BATTLE_LEARN_AD_UNLOCK_LEVEL) return;
        SDKManager.PreLoadVideoReward(ERewardVideoType.LearnRefresh);
        bool isFirstBattle = battleManager.data.ChapterId == 0;
        bool isOffered = data.isNewSkill
            ? player!.unitLearn.GetRemainPoolCount(EBattleLearnType.Learn) > Constants.LEARN_SHOW_COUNT
            : !isFirstBattle && !battleManager.data.DebugMap;
        (IsPvp ? btnPvpRefresh : btnRefresh).Owner.SetActive(isOffered);
        txtRefreshRemain.Owner.SetActive(isOffered);
        Utils.SetLang(txtRefreshRemain, "UIEdit6", left.ToString(CultureInfo.InvariantCulture), unitData.LearnRerollMax.ToString(CultureInfo.InvariantCulture));
        btnNoAd.SetActive(!isFirstBattle && (isOffered || !data.isNewSkill));
    }

    void OnLearn(int index)
    {
        if (isPicked) return;
        isPicked = true;
        SDKManager.TriggerInterstitial(InterstitialType.FirstBattleLearn, static _ => { });
        AudioMgr.Instance.PlaySound("select");
        player!.unitLearn.Learn(learnList[index].ID, false);
        // The larger first choice comes once.
        player.data.InitRerollCount = 0;
        goBottom.SetActive(false);
        // The chosen card grows over it.
        txtChoose.Alpha = 0;
        for (int i = 0; i < itemList.Count; i++) itemList[i].PlayAnim(i == index ? $"choose{(int)itemList[i].Quality}" : "die");
        // While the last card still shows itself off, the finger is back at the stick.
        if (stack.Count == 0) SetTouchable(false);
        StartSingleTimer(animChoose.Length, ShowNext);
    }

    void SetTouchable(bool isTouchable)
    {
        shield.Raycast = isTouchable;
        goTouch.SetActive(isTouchable);
        isHeld &= isTouchable;
    }

    void ShowNext()
    {
        if (stack.TryPop(out Data next)) Show(next);
        else CloseSelfPanel();
    }

    void OnClickRefresh() => SDKManager.ShowRewardVideo(isWatched =>
    {
        if (isWatched && isOpen && battleManager.inBattle) Reroll();
    }, ERewardVideoType.LearnRefresh);

    void Reroll()
    {
        if (isPicked) return;
        AudioMgr.Instance.PlaySound("ui_reroll");
        player!.data.CurLearnReroll++;
        Show(data, isReroll: true);
    }

    /// <param name="isNewSkill">New weapons are on offer, not upgrades.</param>
    /// <param name="itemId">The item that opened the choice.</param>
    /// <param name="fromDebug">A developer opened it.</param>
    public readonly record struct Data(bool isNewSkill, int itemId, bool fromDebug);
}
