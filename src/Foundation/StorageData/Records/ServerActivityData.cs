using Quelto.Norvek.Storage;

/// <summary>Offers that come and go: the weapon supply, an outfit that is offered once, and the boxes after battles that were given up.</summary>
[StorageObject("ServerActivityData", false, false)]
public sealed class ServerActivityData : SaveBaseData<ServerActivityData>, IHasStamps
{
    public bool isOpen; // the weapon supply
    public string? lastTime; // when that last opened or closed, a date in the form "o"
    public int groupId; // of the weapons that it has
    public List<int> gotIds = []; // its offers that were taken
    public long davuvazuriGiftEndTime = -1; // of the outfit's offer, in Unix seconds; -1 until it is made
    public bool davuvazuriGiftBuy;
    public int todayFailCount; // battles given up today, or since the last box opened
    public Dictionary<EFunction, long> combatSupplyEndTime = []; // Unix seconds
    public Dictionary<int, List<int>> combatSupplyCustomData = [];
    public Dictionary<int, int> combatSupplyData = [];
    public Dictionary<EFunction, int> combatSupplyAutoOpen = [];

    public void SetBackStamps(DateTime now, long seconds) => Stamps.SetBack(ref lastTime, now);

    public override void InitFromDefaults() => groupId = Constants.WEAPON_SUPPLY_DEFAULT_GROUP_ID;
}
