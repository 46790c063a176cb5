using Quelto.Norvek.Storage;

/// <summary>What was bought for money.</summary>
[StorageObject("SavePurchaseData", false, false)]
public sealed class SavePurchaseData : SaveBaseData<SavePurchaseData>
{
    public Dictionary<EPrivilegeCardType, PrivilegeCard> cards = NewCards();
    public List<int> passOpened = []; // passes that were paid for; one that was paid ahead stands here twice
    public List<int> moneyPackIds = []; // packs that are sold once
    public Dictionary<int, int> gift3D = []; // packs for three days, and how many of the days were claimed
    public Dictionary<int, int> gift3DStatus = []; // how many of their days have come
    public List<int> firstChargeIds = []; // what has given its bonus for the first purchase
    public int buyConsumableProductCount;
    public List<string> deliveredPurchases = []; // the newest, by their payment's id: each gives its goods once
    public Dictionary<string, string> paidProducts = []; // what the last of these payments were for

    public static Dictionary<EPrivilegeCardType, PrivilegeCard> NewCards() => new() { [EPrivilegeCardType.EveryDay] = new() { endTime = -1 } };
}
