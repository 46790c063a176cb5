using Quelto.Norvek.Storage;

/// <summary>What was bought in the shops: how often, by the row of the shop's table.</summary>
[StorageObject("SaveStoreData", false, false)]
public sealed class SaveStoreData : SaveBaseData<SaveStoreData>
{
    public Dictionary<int, int> exchangeBuyData = []; // event shops
    public Dictionary<int, int> materialBuyData = []; // today
    public Dictionary<int, int> goldBuyData = []; // today
    public Dictionary<int, int> everyDayStoreBuyCount = []; // today
    public Dictionary<int, int> everyWeekStoreBuyCount = []; // this week
    public Dictionary<int, int> everyMonthStoreBuyCount = []; // this month
    public Dictionary<int, int> storeEveryDayLimitBuyCount = []; // daily offers, today
    public Dictionary<int, int> storeEveryDayAllBuyCount = []; // all daily offers in one, today

    // No shop writes into these three: they are only set back.
    public Dictionary<int, int> everydayStoreBuyTime = [];
    public Dictionary<int, bool> everyWeekStoreBuyState = [];
    public Dictionary<int, bool> everyMonthStoreBuyState = [];

    public Dictionary<int, int> couponBuyCount = [];
    public List<int> chapterPack = []; // bought
    public List<int> chapterPackShown = []; // offered to the player already
    public Dictionary<int, int> storeStoneVideoCountDic = []; // videos for each box of gems, today
    public Dictionary<int, int> storeStoneGetCountDic = []; // draws from each box of gems since its sure prize
    public Dictionary<int, int> activityGiftData = []; // packs of the events
    public Dictionary<int, List<int>> activityGiftCustomData = []; // what the player has picked for each of these packs
}
