namespace GamePlay.Manager;

/// <summary>The player's pets.</summary>
public sealed class PetManager : SingletonMgr<PetManager, SavePetData>, IBaseMgr
{
    public void Init() { }

    public void OnPassDays(int passDays, bool sameWeek, bool sameMonth) { }

    /// <summary>Whether the player has this pet.</summary>
    public bool CheckUnlock(int id) => GetData().petDataDict.ContainsKey(id);

    /// <summary>The pets that go into battle.</summary>
    public List<PetData> GetSeatedPetData() => [];

    public void Destroy() { }
}
