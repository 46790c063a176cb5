using ConfigData;

namespace GamePlay.Manager;

// Looks of the weapons.
public sealed partial class AccountManager
{
    /// <summary>The skin that each weapon wears.</summary>
    public Dictionary<int, int> WeaponSkinsDic => GetData().weaponSkinsDic;
    public List<int> WeaponUnlockSkins => GetData().weaponUnlockSkins;

    public bool CheckWeaponSkinUnlock(int skinId) => WeaponUnlockSkins.Contains(skinId);

    /// <summary>A weapon that wears nothing yet gets its first skin by being looked at.</summary>
    public int GetWeaponSkinId(EWeaponType weaponType)
    {
        if (WeaponSkinsDic.TryGetValue((int)weaponType, out int skin)) return skin;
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
        foreach (int skin in WeaponUnlockSkins) sum += WeaponSkin.Get(skin)?.Crit ?? 0;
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

    /// <summary>Some skin can be bought.</summary>
    public bool OnCheckWeaponSkinUnlock()
    {
        foreach (int skin in WeaponSkin.Keys)
        {
            WeaponSkin.Data row = WeaponSkin.Get(skin)!;
            if (CheckWeaponSkinUnlock(skin) || Weapon.Get(row.WeaponId)?.DefaultSkin == skin) continue;
            if (MoneyManager.Instance.CheckMoney(row.UnlockMoneyId, row.UnlockNum)) return true;
        }
        return false;
    }
}
