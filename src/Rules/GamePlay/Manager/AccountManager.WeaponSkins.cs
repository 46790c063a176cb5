using ConfigData;

namespace GamePlay.Manager;

// Looks of the weapons.
public sealed partial class AccountManager
{
    /// <summary>The skin that each weapon wears.</summary>
    public Dictionary<int, int> WeaponSkinsDic => GetData().weaponSkinsDic;
    public List<int> WeaponUnlockSkins => GetData().weaponUnlockSkins;

    public bool CheckWeaponSkinUnlock(int skinId) => WeaponUnlockSkins.Contains(skinId);

    /// <summary>
    /// The skin that a weapon wears. While it has none it gets its first one with this question, which also stands in for a skin that only a newer game on
    /// the player's other device knows.
    /// </summary>
    public int GetWeaponSkinId(EWeaponType weaponType)
    {
        if (WeaponSkinsDic.TryGetValue((int)weaponType, out int skin) && WeaponSkin.Exist(skin)) return skin;
        skin = Weapon.Get((int)weaponType)?.DefaultSkin ?? 0;
        UnlockWeaponSkin(weaponType, skin);
        return skin;
    }

    public void UnlockWeaponSkin(EWeaponType weaponType, int skinId)
    {
        if (!WeaponSkin.Exist(skinId) || CheckWeaponSkinUnlock(skinId)) return;
        DressWeaponSkin(weaponType, skinId);
        WeaponUnlockSkins.Add(skinId);
        Save();
        MessageCenter.Announce(MessageConst.UIWeaponSkinUnlock, weaponType);
        RedDotMgr.Instance.Refresh(EFunction.WeaponSkin);
    }

    public void DressWeaponSkin(EWeaponType weaponType, int skinId)
    {
        WeaponSkinsDic[(int)weaponType] = skinId;
        Save();
        MessageCenter.Announce(MessageConst.UIWeaponSkinDress, weaponType);
    }

    /// <summary>Every owned skin counts, worn or not.</summary>
    public float GetAllWeaponSkinCrit()
    {
        float sum = 0;
        foreach (int skin in WeaponUnlockSkins)
            if (WeaponSkin.Exist(skin)) sum += WeaponSkin.Get(skin)!.Crit;
        return sum;
    }

    /// <summary>Cards that the worn skins bring into battle.</summary>
    public List<int> GetAllDressWeaponSkinChooseIds()
    {
        List<int> ids = [];
        foreach (int skin in WeaponSkinsDic.Values)
            if (WeaponSkin.Exist(skin)) ids.AddRange(WeaponSkin.Get(skin)!.ChooseId);
        return ids;
    }

    public List<WeaponSkin.Data> GetAllWeaponSkins(EWeaponType weaponType) =>
        [.. WeaponSkin.Keys.Select(static id => WeaponSkin.Get(id)!).Where(row => row.WeaponId == (int)weaponType)];

    /// <summary>Some skin of the weapon can be bought.</summary>
    public bool CheckWeaponSkinWaitUnlock(EWeaponType weaponType)
    {
        foreach (int skin in WeaponSkin.Keys)
            if (WeaponSkin.Get(skin)!.WeaponId == (int)weaponType && CheckWeaponSkinWaitUnlockSkin(weaponType, skin)) return true;
        return false;
    }

    /// <summary>A locked skin that can be bought. The first one of a weapon comes by itself.</summary>
    public bool CheckWeaponSkinWaitUnlockSkin(EWeaponType weaponType, int skinId) =>
        !CheckWeaponSkinUnlock(skinId) && Weapon.Get((int)weaponType)?.DefaultSkin != skinId
        && WeaponSkin.Get(skinId) is { } row && MoneyManager.Instance.CheckMoney(row.UnlockMoneyId, row.UnlockNum);

    /// <summary>Some skin can be bought.</summary>
    public bool OnCheckWeaponSkinUnlock()
    {
        foreach (int skin in WeaponSkin.Keys)
            if (CheckWeaponSkinWaitUnlockSkin((EWeaponType)WeaponSkin.Get(skin)!.WeaponId, skin)) return true;
        return false;
    }
}
