namespace GamePlay.Manager;

/// <summary>The rooms of the shelter and what they bring.</summary>
public sealed class ShelterManager : SingletonMgr<ShelterManager, SaveShelterData>, IBaseMgr
{
    public void Init() { }

    public void OnPassDays() { }

    /// <summary>What the rooms add to the player's numbers.</summary>
    public CommonProperty GetAllShelterProperty() => new();

    /// <summary>The battle cards that the rooms bring.</summary>
    public List<int> GetUnlockShelterChooseIds() => [];

    public void Destroy() { }
}
