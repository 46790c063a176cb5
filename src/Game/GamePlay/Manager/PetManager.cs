namespace GamePlay.Manager;

/// <summary>The player's pets.</summary>
public sealed class PetManager : SingletonMgr<PetManager, SavePetData>, IBaseMgr
{
    public void Init() { }

    /// <summary>Whether the player has this pet.</summary>
    public bool CheckUnlock(int id) => GetData().petDataDict.ContainsKey(id);

    public void Destroy() { }
}
