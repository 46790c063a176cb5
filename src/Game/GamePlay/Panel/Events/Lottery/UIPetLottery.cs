/*
 * Draws the lottery afresh from the managers each time and keeps no copy of their numbers. Awake
 * ties the buttons, the red dots and a timer that runs each second; OnOpen then fills the screen,
 * and the messages in MessageDic fill it again when something changes. A draw goes through
 * Lottery, which checks the event and the tickets and leaves the rest to PetManager. Nothing is
 * redrawn after that call itself, so the new numbers appear only when a message brings OnChange or
 * RefreshCost.
 */
using System.Globalization;
using ConfigData;
using Engine.UI;

namespace GamePlay.Panel;

/// <summary>
/// The pets' lottery, an event. The player draws for tickets, one or ten at a time. A grand prize comes at the latest after so many draws, and many draws bring
/// presents.
/// </summary>
public sealed class UIPetLottery : UIPanelBase
{
    const int Many = 10;

    /// <summary>The lottery's number among the lists of odds.</summary>
    const int OddsOfLottery = 4;

    [Child] UITop goTop = null!;
    [Child] Text txt_time = null!, txtLuckyValue = null!, txtCostOne = null!, txtCostTen = null!;
    [Child("goProgressBar")] UIStageProgressBar progressBar = null!;
    [Child] SceneObject goRedOne = null!, goRedTen = null!, goGiftRed = null!, goFundRed = null!, goTaskRed = null!;
    [Child] MButton btnOne = null!, btnTen = null!, btnRule = null!, btn_money = null!, btnTask = null!, btnPass = null!, btnGift = null!, btnExchange = null!;

    public override string PrefabPath => "ActivityLottery/UIPetLottery";
    public override EUIGroupType UIGroupType => EUIGroupType.Normal;

    /// <summary>
    /// A change of money touches only prices and dots, so it skips rebuilding the bar. A change of
    /// language needs the whole OnChange, since the luck line is put together in code.
    /// </summary>
    protected override Dictionary<int, GlobalReceiver> MessageDic => new()
    {
        [MessageConst.PetLotteryDataChanged] = OnChange,
        [MessageConst.LimitedTimeActivityRefresh] = OnChange,
        [MessageConst.ChangeLanguage] = OnChange,
        [MessageConst.MoneyChanged] = _ => RefreshCost(),
    };

    static PetManager Pets => PetManager.Instance;
    static MoneyData Cost => Constants.PetLotteryCostMoney;

    public override void Awake()
    {
        BindClick(btnExchange, () => OpenPanel<UIExchangeStore>(EFunction.PetLotteryShop));
        BindClick(btnOne, () => Lottery(1));
        BindClick(btnTen, () => Lottery(Many));
        BindClick(btnRule, () => OpenPanel<UIGachaPetLotteryInfo>(OddsOfLottery));
        BindClick(btn_money, () => UIMoneyInfo.Show((int)MoneyType.PetSoul));
        BindClick(btnTask, () => OpenPanel<UIDailyTask>(ETaskSystem.PetLottery));
        BindClick(btnPass, () => OpenPanel<UIActivityFund>(EFunction.PetLotteryPass));
        BindClick(btnGift, () => OpenPanel<UIActivityGift>(EFunction.PetLotteryGift));
        BindRed(EFunction.PetLotteryGift, goGiftRed);
        BindRed(EFunction.PetLotteryPass, goFundRed);
        BindRed(EFunction.PetLotteryTask, goTaskRed);
        StartLoopTimer(1, RefreshRemainTime);
    }

    public override void OnOpen(object[] args)
    {
        goTop.Init([MoneyType.PetEventDrawTicket, MoneyType.PetEventPoints, MoneyType.PetSoul]);
        // OnChange doesn't read its arguments, so those of the opening can be passed on as they
        // are.
        OnChange(args);
        // Called here as well, so that the time is right at once and doesn't wait for the timer's
        // next tick.
        RefreshRemainTime();
    }

    public override void OnClose() { }

    void OnChange(object[] args)
    {
        btnExchange.Owner.SetActive(PetManager.IsPetLotteryOpen);
        txtLuckyValue.Content = $"{Utils.GetLanguage("petEeventDesc1")}  <color=#FFDA34>{Pets.PetLotteryLuckyValue}</color>/{Constants.PetLotteryMaxRewardNum}";
        // Steps without a reward are left out, because the bar shows the first reward of each, and
        // Money[0] would throw on an empty array.
        IEnumerable<PetLotteryPoint.Data> steps = PetLotteryPoint.Keys.Select(static id => PetLotteryPoint.Get(id)!).Where(static row => row.Money.Length > 0);
        progressBar.SetData(
            [.. steps.OrderBy(static row => row.Point).Select(static row => new UIStageProgressBar.StageData(row.Id, row.Point, new(row.Money[0]), StateOf(row)))],
            Pets.PetLotteryTotalNum, static id => Pets.ClaimPetLotteryPointReward(id));
        RefreshCost();
    }

    void RefreshCost()
    {
        int tickets = MoneyManager.Instance.GetMoneyNum(Cost.id);
        // Each dot means that the tickets suffice for that button. If a draw cost 2, 19 tickets
        // would light the first dot but not the second, which needs 20.
        goRedOne.SetActive(tickets >= Cost.num);
        goRedTen.SetActive(tickets >= Cost.num * Many);
        txtCostOne.Content = Cost.num.ToString(CultureInfo.InvariantCulture);
        txtCostTen.Content = (Cost.num * Many).ToString(CultureInfo.InvariantCulture);
    }

    void RefreshRemainTime() =>
        txt_time.Content = PetManager.IsPetLotteryOpen ? Utils.FormatTime((int)(PetManager.PetLotteryFinishTime - Utils.GetTime())) : "--:--";

    /// <summary>
    /// The order decides what the player learns: a closed event ends it first, then missing tickets
    /// bring up their notice, and only then is the draw tried. A draw that PetManager turns down
    /// gives just a sound.
    /// </summary>
    static void Lottery(int num)
    {
        if (!GameUISwitch.IsOffered(PetManager.IsPetLotteryOpen)) return;
        if (!MoneyManager.Instance.CheckMoney(Cost.id, Cost.num * num)) UIMoneyInfo.ShowMissing(Cost.id);
        else if (!Pets.PetLottery(num)) AudioMgr.Instance.PlaySound("ui_error");
    }

    /// <summary>
    /// Claimed has to be tested first, as a claimed step still has enough draws and would otherwise
    /// show as claimable. With 30 draws in all, an unclaimed step at 30 can be claimed and one at
    /// 31 is locked.
    /// </summary>
    static UIStageProgressBar.EStageState StateOf(PetLotteryPoint.Data row) =>
        Pets.IsPetLotteryPointClaimed(row.Id) ? UIStageProgressBar.EStageState.Claimed
        : Pets.PetLotteryTotalNum >= row.Point ? UIStageProgressBar.EStageState.CanClaim : UIStageProgressBar.EStageState.Locked;
}
