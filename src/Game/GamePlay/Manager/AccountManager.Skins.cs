namespace GamePlay.Manager;

// Suits: owned, worn, and what they give.
public sealed partial class AccountManager
{
    public const int SKIN_USE_NONE = 0;
    public const int SKIN_USE_HALLOWEEN = 1;

    public Dictionary<int, int> UnlockSkinStar => GetData().unlockSkinStar;

    /// <summary>The suit that he wears.</summary>
    public int SkinDressed { get => GetData().skinDressed; set => GetData().skinDressed = value; }

    /// <summary>The suit whose cards count in battle.</summary>
    public int SkillDressed { get => GetData().skillDressed; set => GetData().skillDressed = value; }

    public bool CheckSkinUnlock(int skinId) => UnlockSkinStar.ContainsKey(skinId);
    public int GetSkinStar(int skinId) => UnlockSkinStar.GetValueOrDefault(skinId);
    public int[]? GetSkinLearnIds(int skinId) => null;
    public int GetSkinUseType(int skinId) => GetData().skinUseDic.GetValueOrDefault(skinId);
    public bool IsHalloweenSkinUsed(int skinId) => GetSkinUseType(skinId) == SKIN_USE_HALLOWEEN;
    public CommonProperty GetAllSkinProperty() => new();
}
