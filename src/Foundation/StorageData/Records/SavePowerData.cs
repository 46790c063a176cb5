using Quelto.Norvek.Storage;

/// <summary>Power, its supplies, and the idle patrol.</summary>
[StorageObject("SavePowerData", false, false)]
public sealed class SavePowerData : SaveBaseData<SavePowerData>, IHasStamps
{
    public long lastAutoAddTime; // Unix seconds, like all times here
    public int videoGetTimes;
    public int buyRemainTimes = Constants.POWER_EXCHANGE_BUY_ADD_NUM;
    public int buyTimes;
    public List<long> supplyTimeList = [];
    public long lastSupplyTime;
    public long patrolStartTime;
    public int quickPatrolTimes;
    public int autoAddInDay;
    public List<int> overflowList = [];
    public bool patrolUseCardSkin;

    public void SetBackStamps(DateTime now, long seconds)
    {
        lastAutoAddTime = Math.Min(lastAutoAddTime, seconds);
        lastSupplyTime = Math.Min(lastSupplyTime, seconds);
        patrolStartTime = Math.Min(patrolStartTime, seconds);
        supplyTimeList.RemoveAll(time => time > seconds);
    }
}
