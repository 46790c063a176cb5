namespace GamePlay.Manager;

// Free power at fixed hours, which waits a few days for the player.
public sealed partial class PowerManager
{
    const float CheckInterval = 10;

    Timer? supplyTimer;

    /// <summary>The hours whose supplies wait, oldest first.</summary>
    public List<long> SupplyTimeList => GetData().supplyTimeList;
    public long LastSupplyTime { get => GetData().lastSupplyTime; set => Store(ref GetData().lastSupplyTime, value); }

    /// <summary>Looks for due supplies, and goes on every ten seconds.</summary>
    public void CheckSupply()
    {
        supplyTimer?.Destroy();
        supplyTimer = TimerMgr.Instance.AddLoopTimer(CheckInterval, AddDueSupplies, nameof(CheckSupply));
        AddDueSupplies();
    }

    public void SupplyClaim(long time)
    {
        if (!SupplyTimeList.Remove(time)) return;
        Save();
        GiveSupplies(1);
    }

    public void SupplyClaimAll()
    {
        int count = SupplyTimeList.Count;
        if (count == 0)
        {
            AudioMgr.Instance?.PlaySound("ui_error");
            Notice.Say(Utils.GetLanguage("UIPowerExchangeS6"));
            return;
        }
        SupplyTimeList.Clear();
        Save();
        GiveSupplies(count);
    }

    public bool HasPowerRed() => SupplyTimeList.Count > 0;

    /// <summary>Adds the supplies of the hours since the last check and drops those that have waited too long.</summary>
    void AddDueSupplies()
    {
        DateTime now = Utils.GetTimeNow(), last = Utils.ToLocalTime(LastSupplyTime), limit = now.AddDays(-Constants.POWER_SUPPLY_REMOVE_DAYS);
        LastSupplyTime = Utils.ToSeconds(now);
        // A clock that was set back earns nothing, and takes nothing away.
        if (last > now) return;
        long oldest = Utils.ToSeconds(limit);
        bool isChanged = SupplyTimeList.RemoveAll(time => time <= oldest) > 0;
        DateTime from = last > limit ? last : limit;
        for (DateTime day = from.Date; day <= now; day = day.AddDays(1))
        {
            foreach (int hour in Constants.POWER_SUPPLY_HOURS)
            {
                DateTime due = day.AddHours(hour);
                if (due <= from || due > now) continue;
                SupplyTimeList.Add(Utils.ToSeconds(due));
                isChanged = true;
            }
        }
        if (!isChanged) return;
        Save();
        ShowChange();
    }

    void GiveSupplies(int count)
    {
        Give(MoneyManager.Product(count, Constants.POWER_SUPPLY_GET), ItemTransactionPlacement.power_exchange);
        ShowChange();
    }

    static void ShowChange()
    {
        MessageCenter.Announce(MessageConst.PowerExchangeChanged);
        RedDotMgr.Instance.Refresh(EFunction.Power);
    }
}
