using Quelto.Norvek.Storage;

/// <summary>Offers that come and go: the weapon supply, a gift with a skin, and help after lost battles.</summary>
[StorageObject("ServerActivityData", false, false)]
public sealed class ServerActivityData : SaveBaseData<ServerActivityData>, IHasStamps
{
    // The weapon supply.
    public bool isOpen;
    public string? lastTime; // when it opened or closed, a date in the form "o"
    public int groupId; // the offers of this time
    public List<int> gotIds = []; // what was taken of them

    public long davuvazuriGiftEndTime = -1; // of the gift's offer, in Unix seconds; -1 until it is made
    public bool davuvazuriGiftBuy;

    public int todayFailCount; // battles given up today, or since the last box came
    public Dictionary<EFunction, long> combatSupplyEndTime = []; // Unix seconds
    public Dictionary<int, List<int>> combatSupplyCustomData = []; // what the player has picked for each pack
    public Dictionary<int, int> combatSupplyData = []; // packs bought today
    public Dictionary<EFunction, int> combatSupplyAutoOpen = []; // how often a box has opened by itself

    public void SetBackStamps(DateTime now, long seconds) => Stamps.SetBack(ref lastTime, now);

    public override void InitFromDefaults() => groupId = Constants.WEAPON_SUPPLY_DEFAULT_GROUP_ID;
}
