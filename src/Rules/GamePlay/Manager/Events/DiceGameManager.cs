using ConfigData;

namespace GamePlay.Manager;

/// <summary>
/// The dice game, an event of some days: a roll costs a die, and brings what is on the cell that the player's piece reaches. Each run of the event begins
/// anew.
/// </summary>
public sealed partial class DiceGameManager : SingletonMgr<DiceGameManager, SaveDiceGameData>, IBaseMgr
{
    /// <summary>The event's passes. The shells that the player finds on the board are his progress in them.</summary>
    public static readonly List<int> LEVEL_PASS_IDS = [10, 11];

    /// <summary>The piece's cell; 0 before the first roll of a run.</summary>
    public int BoardIndex { get => GetData().boardIndex; set => Store(ref GetData().boardIndex, value); }

    public bool IsOpen => LimitedTimeActivityManager.Instance.GetActivityOpenStatus(EFunction.DiceGame);

    /// <summary>In Unix seconds.</summary>
    public long FinishTime => LimitedTimeActivityManager.Instance.GetFinishTime(EFunction.DiceGame);

    static int Shells => MoneyManager.Instance.GetMoneyNum(MoneyType.Shell);

    public void Init()
    {
        RedDotMgr dots = RedDotMgr.Instance;
        dots.SetCheckFunc(EFunction.DiceTask, () => IsOpen && TaskManager.Instance.IsRed(ETaskSystem.DiceGame));
        dots.SetCheckFunc(EFunction.DiceGift, () => IsOpen && ShopManager.HasFreeActivityGift(EFunction.DiceGift));
        dots.SetMessage(EFunction.DiceGift, MessageConst.ActivityGiftDataChanged);
        dots.SetCheckFunc(EFunction.DiceFund, () => IsOpen && LevelPassManager.Instance.HasReward(LEVEL_PASS_IDS, Shells));
        dots.SetMessage(EFunction.DiceFund, MessageConst.MoneyChanged);
        dots.SetMessage(EFunction.DiceFund, MessageConst.LevelPassChanged);
        foreach (EFunction dot in (EFunction[])[EFunction.DiceTask, EFunction.DiceGift, EFunction.DiceFund]) dots.SetMessage(dot, MessageConst.LimitedTimeActivityRefresh);
    }

    public static DiceBoard.Data[] GetDiceBoardData() => [.. DiceBoard.Keys.Select(static id => DiceBoard.Get(id)!)];

    public void NewUnlock()
    {
        DLog.Log("骰子活动刚解锁完成登录任务");
        TaskManager.Instance.DoneTaskType(ETaskSystem.DiceGame, ETaskType.Login, 1, false);
    }

    /// <summary>A new run begins from the start.</summary>
    public void ReOpen()
    {
        DLog.Log("骰子活动重开");
        // Somebody may have rolled on after its end.
        LevelPassManager.Instance.TellLater(Land());
        LevelPassManager.Instance.PayLeftovers(LEVEL_PASS_IDS, Shells);
        PurchaseManager.Instance.ResetFundData(LEVEL_PASS_IDS);
        MoneyManager.Instance.CostMoney(MoneyType.Shell, Shells, ItemTransactionPlacement.dice_activity);
        GetData().owedRatio = 0;
        BoardIndex = 0;
        TaskManager.Instance.ResetTask(ETaskSystem.DiceGame);
        ShopManager.Instance.ResetActivityGiftData(EFunction.DiceGift);
        RedDotMgr.Instance.Refresh(EFunction.DiceGift);
        RedDotMgr.Instance.Refresh(EFunction.DiceTask);
        RedDotMgr.Instance.Refresh(EFunction.DiceFund);
    }

    /// <summary>Pays, when a run is over, what the player has reached in its passes and tasks, and the cell to which his piece was on its way.</summary>
    public void PayLeftovers()
    {
        LevelPassManager.Instance.TellLater(Land());
        LevelPassManager.Instance.PayLeftovers(LEVEL_PASS_IDS, Shells);
        LevelPassManager.Instance.TellLater(TaskManager.Instance.ClaimAll(ETaskSystem.DiceGame));
    }

    public void Destroy() { }
}
