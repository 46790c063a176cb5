namespace GamePlay.Manager;

/// <summary>
/// Power, which every battle costs. It comes back with time up to a cap, also while the game is closed; more can be bought or
/// claimed. Times are seconds of the game's clock.
/// </summary>
public sealed partial class PowerManager : SingletonMgr<PowerManager, SavePowerData>, IBaseMgr
{
    /// <summary>The start of the interval that is running; 0 before the first start.</summary>
    public long LastAutoAddTime { get => GetData().lastAutoAddTime; set => Store(ref GetData().lastAutoAddTime, value); }

    /// <summary>Refills by video today.</summary>
    public int VideoGetTimes { get => GetData().videoGetTimes; set => Store(ref GetData().videoGetTimes, value); }

    /// <summary>Purchases for gems that are left; each day brings more.</summary>
    public int BuyRemainTimes { get => GetData().buyRemainTimes; set => Store(ref GetData().buyRemainTimes, value); }

    /// <summary>Purchases today; they raise the price.</summary>
    public int BuyTimes { get => GetData().buyTimes; set => Store(ref GetData().buyTimes, value); }

    /// <summary>All that ever came back with time.</summary>
    public int AutoAddInDay { get => GetData().autoAddInDay; set => Store(ref GetData().autoAddInDay, value); }

    /// <summary>Power beyond the cap that waits to be claimed. Nothing adds to it today.</summary>
    public List<int> OverflowList => GetData().overflowList;

    static int Power => MoneyManager.Instance.GetMoneyNum(MoneyType.Power);

    static bool HasSupremeCard => PurchaseManager.Instance.CheckSupremeOpen();

    public void Init()
    {
        OverflowList.Clear();
        if (LastSupplyTime == 0) LastSupplyTime = Utils.GetTime();
        PowerCalc();
        CheckSupply();
        CheckFirstPatrolStart();
        // Features open later than the managers start, and as the player goes on.
        MessageCenter.UnRegister(MessageConst.NewFunctionUnlock, OnNewFunctionUnlock);
        MessageCenter.Register(MessageConst.NewFunctionUnlock, OnNewFunctionUnlock);
        RedDotMgr.Instance.SetCheckFunc(EFunction.Power, HasPowerRed);
        RedDotMgr.Instance.SetMessage(EFunction.Patrol, MessageConst.CardChange);
        RedDotMgr.Instance.SetCheckFunc(EFunction.Patrol, HasPatrolRed);
    }

    /// <param name="passDays">The days since the last visit.</param>
    /// <param name="isNewer">The player is new: his record begins with the first day's purchases.</param>
    public void OnPassDays(int passDays, bool isNewer)
    {
        if (!isNewer)
        {
            int gain = MoneyManager.Product(passDays, Constants.POWER_EXCHANGE_BUY_ADD_NUM);
            BuyRemainTimes = Math.Min(MoneyManager.Sum(BuyRemainTimes, gain), Constants.POWER_EXCHANGE_BUY_ADD_MAX);
        }
        VideoGetTimes = 0;
        BuyTimes = 0;
        OverflowList.Clear();
        QuickPatrolTimes = 0;
        ShowChange();
    }

    /// <summary>Time fills the power up to here.</summary>
    public int GetPowerAutoMax() => Constants.POWER_AUTO_ADD_MAX + (HasSupremeCard ? Constants.POWER_AUTO_ADD_MONTH_CARD_EXTRA_MAX : 0);

    /// <summary>Adds what has come back since the last look. A new player begins with all of it.</summary>
    public void PowerCalc() => GameSaveManager.Instance.KeepHouse(AddWhatCameBack);

    void AddWhatCameBack()
    {
        long now = Utils.GetTime();
        int max = GetPowerAutoMax();
        if (LastAutoAddTime == 0)
        {
            LastAutoAddTime = now;
            MoneyManager.Instance.AddMoney(MoneyType.Power, max, ItemTransactionPlacement.power_auto_add);
        }
        else if (Power >= max) LastAutoAddTime = now;
        else if (now > LastAutoAddTime)
            PowerAdd(MoneyManager.Product((int)Math.Min((now - LastAutoAddTime) / Constants.POWER_AUTO_ADD_TIME, int.MaxValue), Constants.POWER_AUTO_ADD_NUM), true);
    }

    /// <summary>Power that time brought stops at the cap; what the player paid for or claimed doesn't.</summary>
    public void PowerAdd(int addPower, bool isAutoAdd)
    {
        int room = GetPowerAutoMax() - Power;
        if (addPower >= room) LastAutoAddTime = Utils.GetTime();
        if (!isAutoAdd)
        {
            Give(addPower, ItemTransactionPlacement.power_exchange);
            return;
        }
        if (addPower < room) LastAutoAddTime += addPower / Constants.POWER_AUTO_ADD_NUM * Constants.POWER_AUTO_ADD_TIME;
        int gain = Math.Min(addPower, room);
        AutoAddInDay = MoneyManager.Sum(AutoAddInDay, gain);
        MoneyManager.Instance.AddMoney(MoneyType.Power, gain, ItemTransactionPlacement.power_auto_add);
    }

    /// <summary>The price of the next purchase; it rises up to the last of the list.</summary>
    public int GetBuyNeedGem() => Constants.POWER_EXCHANGE_BUY_COST[Math.Min(BuyTimes, Constants.POWER_EXCHANGE_BUY_COST.Length - 1)];

    public int GetOverflowCount() => OverflowList.Sum();

    public void ClaimPowerOverflow()
    {
        int sum = GetOverflowCount();
        OverflowList.Clear();
        Save();
        Give(sum, ItemTransactionPlacement.power_overflow);
        MessageCenter.Announce(MessageConst.RefreshTopPower);
    }

    public void Destroy()
    {
        supplyTimer?.Destroy();
        supplyTimer = null;
        MessageCenter.UnRegister(MessageConst.NewFunctionUnlock, OnNewFunctionUnlock);
    }

    static void Give(int power, ItemTransactionPlacement placement) =>
        MoneyManager.Instance.Grant(new() { moneyList = [new(MoneyType.Power, power)] }, placement);

    void OnNewFunctionUnlock(object[] args) => CheckFirstPatrolStart();
}
