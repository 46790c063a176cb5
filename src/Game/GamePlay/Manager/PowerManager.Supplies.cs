namespace GamePlay.Manager;

// Free power at fixed hours, which waits a few days for the player.
public sealed partial class PowerManager
{
    public List<int> SupplyTimeList => GetData().supplyTimeList;
    public int LastSupplyTime { get => GetData().lastSupplyTime; set => GetData().lastSupplyTime = value; }

    public void CheckSupply() { }
    public void SupplyClaim(int time) { }
    public void SupplyClaimAll() { }
    public bool HasPowerRed() => false;
}
