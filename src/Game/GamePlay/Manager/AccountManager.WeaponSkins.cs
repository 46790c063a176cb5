namespace GamePlay.Manager;

// Looks of the weapons.
public sealed partial class AccountManager
{
    public Dictionary<int, int> WeaponSkinsDic => GetData().weaponSkinsDic;
    public List<int> WeaponUnlockSkins => GetData().weaponUnlockSkins;

    public bool CheckWeaponSkinUnlock(int skinId) => WeaponUnlockSkins.Contains(skinId);
    public int GetWeaponSkinId(EWeaponType weaponType) => 0;
    public void UnlockWeaponSkin(EWeaponType weaponType, int skinId) { }
    public void DressWeaponSkin(EWeaponType weaponType, int skinId) { }
    public float GetAllWeaponSkinCrit() => 0;
    public List<int> GetAllDressWeaponSkinChooseIds() => [];
}
