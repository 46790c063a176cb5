namespace GamePlay.Manager;

/// <summary>What the player has bought in the store.</summary>
public sealed class ShopManager : SingletonMgr<ShopManager, SaveStoreData>, IBaseMgr
{
    public void Init() { }

    public void OnPassDays(int passDays, bool sameWeek, bool sameMonth) { }

    public void Destroy() { }
}
