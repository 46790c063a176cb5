using Quelto.Norvek.Storage;

/// <summary>What was bought in the shops: mostly how often, by the offers' ids. The counts of a day, a week or a month begin anew with it.</summary>
[StorageObject("SaveStoreData", false, false)]
public sealed class SaveStoreData : SaveBaseData<SaveStoreData>
{
    public Dictionary<int, int> exchangeBuyData = [];
    public Dictionary<int, int> materialBuyData = [];
    public Dictionary<int, int> goldBuyData = [];
    public Dictionary<int, int> everyDayStoreBuyCount = [];
    public Dictionary<int, int> everyWeekStoreBuyCount = [];
    public Dictionary<int, int> everyMonthStoreBuyCount = [];
    public Dictionary<int, int> storeEveryDayLimitBuyCount = [];
    public Dictionary<int, int> storeEveryDayAllBuyCount = [];
    public Dictionary<int, int> everydayStoreBuyTime = [];
    public Dictionary<int, bool> everyWeekStoreBuyState = [];
    public Dictionary<int, bool> everyMonthStoreBuyState = [];
    public Dictionary<int, int> couponBuyCount = [];
    public List<int> chapterPack = [];
    public List<int> chapterPackShown = [];
    public Dictionary<int, int> storeStoneVideoCountDic = [];
    public Dictionary<int, int> storeStoneGetCountDic = []; // draws from each box of gems since the last sure one
    public Dictionary<int, int> activityGiftData = [];
    public Dictionary<int, List<int>> activityGiftCustomData = []; // what he has chosen for a gift, one thing of each of its pools
}
