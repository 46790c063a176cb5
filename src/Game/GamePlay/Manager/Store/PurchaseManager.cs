namespace GamePlay.Manager;

/// <summary>What the player has bought for money.</summary>
public sealed class PurchaseManager : SingletonMgr<PurchaseManager, SavePurchaseData>, IBaseMgr
{
    public void Init() { }

    public void OnPassDays(int passDays, bool sameWeek, bool sameMonth) { }

    /// <summary>A card with all the comforts is active.</summary>
    public bool CheckSupremeOpen() => false;

    /// <summary>The same, for good.</summary>
    public bool CheckLifeSupremeOpen() => false;

    /// <summary>The packs of three days that are on offer.</summary>
    public List<ConfigData.Gift3D.Data> GetUnlockGift3Ds() => [];

    public void Destroy() { }
}
