using Quelto.Norvek.Storage;

/// <summary>Power, its supplies, and the idle patrol.</summary>
[StorageObject("SavePowerData", false, false)]
public sealed class SavePowerData : SaveBaseData<SavePowerData>
{
    public int lastAutoAddTime;
    public int videoGetTimes;
    public int buyRemainTimes = Constants.POWER_EXCHANGE_BUY_ADD_NUM;
    public int buyTimes;
    public List<int> supplyTimeList = [];
    public int lastSupplyTime;
    public int patrolStartTime;
    public int quickPatrolTimes;
    public int autoAddInDay;
    public List<int> overflowList = [];
    public bool patrolUseCardSkin;

    public override void InitFromDefaults()
    {
        supplyTimeList = [];
        overflowList = [];
    }
}
