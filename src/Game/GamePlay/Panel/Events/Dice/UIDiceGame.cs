using System.Globalization;
using ConfigData;
using Engine.Animation;
using Engine.Drawing;
using Engine.Tweens;
using Engine.UI;
using GamePlay.Battle;

namespace GamePlay.Panel;

/// <summary>
/// The dice event. The player throws dice, which its tasks and gifts bring: a piece goes round the board, and he gets what lies where it stops. One cell
/// calls a ship that crosses the board, and he gets all that lies on its way.
/// </summary>
public sealed partial class UIDiceGame : UIPanelBase
{
    const string Pictures = "Assets/Bundles/Texture/UI/DiceGame/";
    const string BTN_BIG_IDLE = Pictures + "btn_big1.png", BTN_BIG_AUTO = Pictures + "btn_big3.png";

    /// <summary>The pixels from one cell to the next.</summary>
    const int ITEM_PADDING = 104;

    /// <summary>The pictures of the button, one for each entry of <see cref="Constants.DICE_RATIOS"/>.</summary>
    static readonly string[] RATIO_IMAGE = [Pictures + "btn_small.png", Pictures + "btn_smallb.png", Pictures + "btn_smallc.png", Pictures + "btn_smalld.png"];

    /// <summary>Panels that don't cover the board.</summary>
    static readonly Type[] IGNORE_OPEN_PANEL = [typeof(UIDiceGame), typeof(UIFlyRewardPanel), typeof(UIDebugPanel), typeof(UITip), typeof(UITopTip), typeof(UIWaiting)];

    /// <summary>The ring by cell number, then the ship's way; 0 is the start beside the board.</summary>
    readonly Dictionary<int, UIDiceBoardItem> boardItemList = [];

    /// <summary>What lies over the board: rewards then come without a word.</summary>
    readonly List<Type> openUIList = [];

    [Child] UITop goTop = null!;
    [Child] UIItemGroupLogic<UIDiceBoardItem> goBoardRoot = null!;
    [Child] SceneObject goStartPoint = null!, goShip = null!, goChess = null!, goAuto = null!, effectAuto = null!, goTaskRed = null!, goGiftRed = null!;
    [Child] SceneObject goFundRed = null!;
    [Child("goSplash")] ParticleSystem splash = null!;
    [Child("goShip")] Animator animShip = null!;
    [Child("goChess")] Animator animChess = null!;
    [Child("goDiceRoll")] Animator animDice = null!;
    [Child] UIImageItem imgDiceFace = null!, imgRatio = null!, imgMoving = null!;
    [Child] Image imgAutoProgress = null!;
    [Child] Text txtRemainTime = null!, txtRatio = null!, txtDiceCount = null!, txtAutoTips = null!;
    [Child] MButton btnRatio = null!, btnMessage = null!, btnShop = null!, btnGift = null!, btnFund = null!, btnTask = null!, btnRoll = null!, btnMoving = null!;
    [Child] MButton btnClose = null!;
    int curRatioIndex;

    public override string PrefabPath => "DiceGame/UIDiceGame";
    public override EUIGroupType UIGroupType => EUIGroupType.Normal;

    protected override Dictionary<int, GlobalReceiver> MessageDic => new()
    {
        [MessageConst.PanelOpen] = OnPanelOpen,
        [MessageConst.PanelClose] = OnPanelClose,
        [MessageConst.MoneyChanged] = OnMoneyChanged,
        [MessageConst.LimitedTimeActivityRefresh] = OnNewRun,
    };

    static DiceGameManager Manager => DiceGameManager.Instance;

    /// <summary>The dice that a throw costs. It gives as many times as much.</summary>
    int Ratio => Constants.DICE_RATIOS[curRatioIndex];
    bool CanPay => MoneyManager.Instance.CheckMoney(MoneyType.Dice, Ratio);

    public override void Awake()
    {
        BindButtons();
        BindRed(EFunction.DiceTask, goTaskRed);
        BindRed(EFunction.DiceGift, goGiftRed);
        BindRed(EFunction.DiceFund, goFundRed);
        StartLoopTimer(1, RefreshRemainTime);
    }

    public override void OnOpen(object[] args)
    {
        goTop.Init([MoneyType.Gem, MoneyType.Gold, MoneyType.Pearl]);
        GenBoard();
        goShip.SetActive(false);
        splash.Owner.SetActive(false);
        effectAuto.SetActive(false);
        imgAutoProgress.Owner.SetActive(false);
        goChess.Get<AnimEventRelease>()!.SetOnEvent("fall", OnChessFall, isKeep: true);
        animDice.Owner.Get<AnimEventRelease>()!.SetOnEvent("HideFace", ShowFace);
        // The game may have ended before the piece arrived.
        CommonRewardData owed = Manager.Land();
        PutChess(Manager.BoardIndex);
        if (!owed.IsEmpty) UICommonReward.Show(owed);
        RefreshFund(true);
        RefreshRatio();
        RefreshRollStateShow();
        RefreshRemainTime();
    }

    /// <summary>Whatever takes the player elsewhere, the roll under way is paid, and nothing moves any more.</summary>
    public override void OnClose()
    {
        Tween.Kill(goChess);
        Tween.Kill(goShip);
        isAutoing = false;
        Manager.Land();
    }

    void BindButtons()
    {
        BindClick(btnRoll, StartRoll);
        btnRoll.onLongPress = OnLongPressRoll;
        btnRoll.onKeepTimeChanged = OnRollKeepTimeChanged;
        btnRoll.onTouchEnd = OnRollTouchEnd;
        BindClick(btnMoving, StopAuto);
        BindClick(btnClose, CloseSelfPanel);
        BindClick(btnRatio, OnClickRatio);
        BindClick(btnMessage, static () => UICommonMessage.Show(Utils.GetLanguage(Constants.DICE_MESSAGE_TITLE), Utils.GetLanguage(Constants.DICE_MESSAGE_DESC)));
        BindClick(btnShop, () => OpenPanel<UIExchangeStore>(EFunction.DiceShop));
        BindClick(btnGift, () => OpenPanel<UIActivityGift>(EFunction.DiceGift));
        BindClick(btnFund, () => OpenPanel<UIActivityFund>(EFunction.DiceFund));
        BindClick(btnTask, () => OpenPanel<UIDailyTask>(ETaskSystem.DiceGame));
    }

    void GenBoard()
    {
        goBoardRoot.ClearAllItem();
        boardItemList.Clear();
        DiceBoard.Data? start = DiceGameManager.GetShipStart();
        List<DiceBoard.Data> way = start == null ? [] : DiceGameManager.GetShipWay();
        // The ship's way lies under the ring.
        for (int i = 0; i < way.Count - 1; i++) AddCell(way[i], PlaceOf(start!.ID) + Inwards(DiceGameManager.GetSide(start.ID)) * (ITEM_PADDING * (i + 1)));
        for (int cell = 1; cell <= DiceGameManager.OUT_COUNT; cell++) AddCell(DiceBoard.Get(cell)!, PlaceOf(cell));

        void AddCell(DiceBoard.Data row, Vector2 place)
        {
            UIDiceBoardItem item = goBoardRoot.AddItem();
            item.Init(row, row == start);
            item.RectTrans.AnchoredPosition = place;
            boardItemList[row.ID] = item;
        }
    }

    /// <summary>Seven cells along the lower and the upper edge, nine along the others; the first is the second from the right, below.</summary>
    static Vector2 PlaceOf(int cell) => DiceGameManager.GetSide(cell) switch
    {
        0 => new(4 * ITEM_PADDING - ITEM_PADDING * cell, -4 * ITEM_PADDING),
        1 => new(-3 * ITEM_PADDING, ITEM_PADDING * (cell - 11)),
        2 => new(ITEM_PADDING * (cell - 18), 4 * ITEM_PADDING),
        _ => new(3 * ITEM_PADDING, ITEM_PADDING * (25 - cell)),
    };

    static Vector2 Inwards(int side) => side switch { 0 => new(0, 1), 1 => new(1, 0), 2 => new(0, -1), _ => new(-1, 0) };

    void OnClickRatio()
    {
        curRatioIndex = (curRatioIndex + 1) % Constants.DICE_RATIOS.Length;
        RefreshRatio();
    }

    void RefreshRatio()
    {
        txtRatio.Content = $"x{Ratio}";
        imgRatio.SetImage(RATIO_IMAGE[curRatioIndex], false);
        RefreshDiceCount();
    }

    void RefreshDiceCount()
    {
        txtDiceCount.Content = MoneyManager.Instance.GetMoneyNum(MoneyType.Dice).ToString(CultureInfo.InvariantCulture);
        btnRoll.Allow(CanPay);
        ShowTip();
    }

    /// <summary>Says that there are too few dice for the chosen number: the player could still roll with less.</summary>
    void ShowTip()
    {
        bool isTooMany = !CanPay && MoneyManager.Instance.CheckMoney(MoneyType.Dice, 1);
        if (isTooMany) Utils.SetLang(txtAutoTips, "DiceTooFew", Ratio.ToString(CultureInfo.InvariantCulture));
        else Utils.SetLang(txtAutoTips, isAutoing ? "UIDiceGame2" : "UIDiceGame1");
    }

    void RefreshRemainTime() => txtRemainTime.Content = Manager.IsOpen ? Utils.FormatTime((int)(Manager.FinishTime - Utils.GetTime())) : "--:--";

    /// <summary>Puts the piece back to its start, also for somebody who never closes the board.</summary>
    void OnNewRun(object[] args)
    {
        if (!isMoving) PutChess(Manager.BoardIndex);
    }

    void OnMoneyChanged(object[] args)
    {
        // Shells that the piece or the ship has found count when they have flown to the bar.
        if (!isMoving) RefreshFund(false);
        RefreshDiceCount();
    }
}
