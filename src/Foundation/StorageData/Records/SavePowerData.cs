using Quelto.Norvek.Storage;

/// <summary>How power comes back, which every battle costs, and the patrol that earns while nobody plays.</summary>
[StorageObject("SavePowerData", false, false)]
public sealed class SavePowerData : SaveBaseData<SavePowerData>, IHasStamps
{
    public long lastAutoAddTime; // Unix seconds, like all times here
    public int videoGetTimes; // refills by video today
    public int buyRemainTimes = Constants.POWER_EXCHANGE_BUY_ADD_NUM; // refills for gems that are left
    public int buyTimes; // refills for gems today, which raise the price
    public List<long> supplyTimeList = []; // free supplies that wait to be claimed
    public long lastSupplyTime; // up to here supplies were handed out
    public long patrolStartTime;
    public int quickPatrolTimes; // today
    public int autoAddInDay; // all that ever came back with time
    public List<int> overflowList = [];
    public bool patrolUseCardSkin; // the patrol shows the look of the privilege card

    public void SetBackStamps(DateTime now, long seconds)
    {
        lastAutoAddTime = Math.Min(lastAutoAddTime, seconds);
        lastSupplyTime = Math.Min(lastSupplyTime, seconds);
        patrolStartTime = Math.Min(patrolStartTime, seconds);
        supplyTimeList.RemoveAll(time => time > seconds);
    }
}
