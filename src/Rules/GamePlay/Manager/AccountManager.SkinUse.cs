namespace GamePlay.Manager;

// What the player has done for a suit, and the other heads that it can wear.
public sealed partial class AccountManager
{
    public const int SKIN_USE_NONE = 0;
    public const int SKIN_USE_HALLOWEEN = 1;

    /// <summary>Videos watched for it.</summary>
    public int GetSkinProgressCount(int skinId) => GetData().skinProgressCount.GetValueOrDefault(skinId);

    public void AddSkinProgressCount(int skinId)
    {
        GetData().skinProgressCount[skinId] = GetSkinProgressCount(skinId) + 1;
        RedDotMgr.Instance.Refresh(EFunction.Skin);
        Save();
    }

    public int GetSkinUseType(int skinId) => GetData().skinUseDic.GetValueOrDefault(skinId);

    /// <summary>One bit for each head but the suit's own.</summary>
    public int GetSkinUnlockMask(int skinId) => GetData().skinUnlockDic.GetValueOrDefault(skinId);

    public bool IsSkinUseUnlocked(int skinId, int useType) => useType == SKIN_USE_NONE || (GetSkinUnlockMask(skinId) & Bit(useType)) != 0;

    public void UnlockSkinUseType(int skinId, int useType)
    {
        if (useType == SKIN_USE_NONE) return;
        GetData().skinUnlockDic[skinId] = GetSkinUnlockMask(skinId) | Bit(useType);
        Save();
    }

    /// <summary>Nothing happens as long as that head is locked.</summary>
    public void SetSkinUseType(int skinId, int useType)
    {
        if (!IsSkinUseUnlocked(skinId, useType)) return;
        GetData().skinUseDic[skinId] = useType;
        Save();
        MessageCenter.Announce(MessageConst.DressSkin);
    }

    public bool IsHalloweenSkinLocked(int skinId) => !IsSkinUseUnlocked(skinId, SKIN_USE_HALLOWEEN);
    public bool IsHalloweenSkinUsed(int skinId) => GetSkinUseType(skinId) == SKIN_USE_HALLOWEEN;

    static int Bit(int useType) => 1 << (useType - 1);
}
