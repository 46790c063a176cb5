/*
 * Keeps one balance per id in the save data and answers whether a price can be paid. Typed, single
 * and list overloads all narrow down to the methods that take an int id. A cost is a gain with its
 * sign turned, so each CostMoney ends in AddMoney too. Checking and paying are separate calls, and
 * the check has to come first.
 */
namespace GamePlay.Manager;

/// <summary>All currencies and countable items of the player; every gain and every cost goes through here.</summary>
public sealed partial class MoneyManager : SingletonMgr<MoneyManager, SaveMoneyData>, IBaseMgr
{
    /// <summary>
    /// Only assigning a whole dictionary reaches Save; changing an entry through the getter does
    /// not.
    /// </summary>
    public Dictionary<int, int> moneys
    {
        get => GetData().moneys;
        set
        {
            GetData().moneys = value;
            Save();
        }
    }

    public void Init() { }

    /// <summary>Turns tokens that were stored by mistake into real pieces.</summary>
    public void LaterInit() { }

    public int GetMoneyNum(MoneyType id) => GetMoneyNum((int)id);
    /// <summary>
    /// An id without an entry counts as 0, so callers need not ask whether it exists.
    /// </summary>
    public int GetMoneyNum(int id) => moneys.GetValueOrDefault(id);

    /// <summary>
    /// A price of 0 passes whatever the balance, even one below 0; the list overloads have no such
    /// exception.
    /// </summary>
    public bool CheckMoney(int id, int num) => num == 0 || GetMoneyNum(id) >= num;
    public bool CheckMoney(MoneyType id, int num) => CheckMoney((int)id, num);
    /// <summary>
    /// Each entry is compared with the full balance by itself, so an id should appear once: with
    /// 100 owned, two entries of 60 both pass. An empty list passes.
    /// </summary>
    public bool CheckMoney(List<Int2> originMoneyList) => originMoneyList.TrueForAll(money => GetMoneyNum(money.x) >= money.y);
    public bool CheckMoney(List<MoneyData> originMoneyList) => originMoneyList.TrueForAll(money => GetMoneyNum(money.id) >= money.num);

    /// <summary>
    /// Costs arrive here with a negative num: CostMoney(id, 30, placement) calls AddMoney(id, -30,
    /// placement).
    /// </summary>
    public void AddMoney(int id, int num, ItemTransactionPlacement placement, bool record = true) { }
    public void AddMoney(MoneyType id, int num, ItemTransactionPlacement placement, bool record = true) => AddMoney((int)id, num, placement, record);
    public void AddMoney(MoneyData money, ItemTransactionPlacement placement, bool record = true) => AddMoney(money.id, money.num, placement, record);

    public void AddMoney(List<MoneyData> originMoneyList, ItemTransactionPlacement placement, bool record = true)
    {
        foreach (MoneyData money in originMoneyList) AddMoney(money, placement, record);
    }

    /// <summary>Never refuses: ask <see cref="CheckMoney(int, int)"/> first.</summary>
    public void CostMoney(int id, int num, ItemTransactionPlacement placement, bool record = true) => AddMoney(id, -num, placement, record);
    public void CostMoney(MoneyType id, int num, ItemTransactionPlacement placement, bool record = true) => AddMoney(id, -num, placement, record);

    public void CostMoney(List<MoneyData> originMoneyList, ItemTransactionPlacement placement, bool record = true)
    {
        foreach (MoneyData money in originMoneyList) CostMoney(money.id, money.num, placement, record);
    }

    public void Destroy() { }
}
