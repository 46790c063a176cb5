using Quelto.Norvek.Storage;

/// <summary>What was bought for money.</summary>
[StorageObject("SavePurchaseData", false, false)]
public sealed class SavePurchaseData : SaveBaseData<SavePurchaseData>
{
    public Dictionary<EPrivilegeCardType, PrivilegeCard> cards = NewCards();
    public List<int> passOpened = [];
    public List<int> moneyPackIds = [];
    public Dictionary<int, int> gift3D = []; // gifts of several days, and how many of these were claimed
    public Dictionary<int, int> gift3DStatus = []; // how many of their days have come
    public List<int> firstChargeIds = [];
    public int buyConsumableProductCount;
    public List<string> deliveredPurchases = []; // the newest, by their payment's id: each gives its goods once
    public Dictionary<string, string> paidProducts = []; // what the last of these payments were for

    public static Dictionary<EPrivilegeCardType, PrivilegeCard> NewCards() => new() { [EPrivilegeCardType.EveryDay] = new() { endTime = -1 } };
}
