/*
 * Holds the power counters as thin properties over SavePowerData, so the save data is their only
 * store. The other partial halves of the class add the patrol and the supplies on the same data
 * object.
 */
namespace GamePlay.Manager;

/// <summary>Power, which a battle costs: it comes back with time, and can be bought or claimed.</summary>
public sealed partial class PowerManager : SingletonMgr<PowerManager, SavePowerData>, IBaseMgr
{
    /// <summary>
    /// Like the counters below, this is set without a Save; several can be changed together and
    /// saved once.
    /// </summary>
    public int LastAutoAddTime { get => GetData().lastAutoAddTime; set => GetData().lastAutoAddTime = value; }
    public int VideoGetTimes { get => GetData().videoGetTimes; set => GetData().videoGetTimes = value; }
    public int BuyRemainTimes { get => GetData().buyRemainTimes; set => GetData().buyRemainTimes = value; }
    public int BuyTimes { get => GetData().buyTimes; set => GetData().buyTimes = value; }
    public int AutoAddInDay { get => GetData().autoAddInDay; set => GetData().autoAddInDay = value; }
    /// <summary>
    /// Has no setter: entries are changed in the list itself.
    /// </summary>
    public List<int> OverflowList => GetData().overflowList;

    public void Init() { }
    public void OnPassDays(int passDays, bool isNewer) { }
    public int GetPowerAutoMax() => 0;
    public void PowerCalc() { }
    public void PowerAdd(int addPower, bool isAutoAdd) { }
    public int GetBuyNeedGem() => 0;
    public int GetOverflowCount() => 0;
    public void ClaimPowerOverflow() { }

    public void Destroy() { }
}
