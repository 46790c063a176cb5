using Quelto.Norvek.Storage;

/// <summary>Offers that come and go.</summary>
[StorageObject("ServerActivityData", false, false)]
public sealed class ServerActivityData : SaveBaseData<ServerActivityData>, IHasStamps
{
    public bool isOpen;
    public string? lastTime; // date in the form "o"
    public int groupId;
    public List<int> gotIds = [];
    public long davuvazuriGiftEndTime = -1; // -1 until offered
    public bool davuvazuriGiftBuy;
    public int todayFailCount;
    public Dictionary<EFunction, long> combatSupplyEndTime = []; // Unix seconds
    public Dictionary<int, List<int>> combatSupplyCustomData = [];
    public Dictionary<int, int> combatSupplyData = [];
    public Dictionary<EFunction, int> combatSupplyAutoOpen = [];

    public void SetBackStamps(DateTime now, long seconds) => Stamps.SetBack(ref lastTime, now);

    public override void InitFromDefaults() => groupId = Constants.WEAPON_SUPPLY_DEFAULT_GROUP_ID;
}
