using ConfigData;

namespace Structure;

/// <summary>A weapon mod as cells show it.</summary>
public sealed class WeaponModData(int modId, bool isUnlock, bool showDetail, bool canJump)
{
    public int modId = modId;
    public bool isUnlock = isUnlock;
    public bool showDetail = showDetail;
    public bool canJump = canJump;
    public bool isAdvanced = WeaponMod.Get(modId) is { } mod && BattleMoney.Get(mod.MoneyId)?.Type == EBattleMoneyType.AdvancedWeaponMods;
}
