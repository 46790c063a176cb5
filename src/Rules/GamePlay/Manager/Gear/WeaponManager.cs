using ConfigData;

namespace GamePlay.Manager;

/// <summary>Levels and mods of the weapons.</summary>
public sealed class WeaponManager : SingletonMgr<WeaponManager, SaveWeaponData>, IBaseMgr
{
    /// <summary>Mods found in battle that the lobby has yet to show.</summary>
    public readonly List<int> UnlockModList = [];

    /// <summary>A weapon that is missing has level 1.</summary>
    public Dictionary<int, int> LevelDic => GetData().levelDic;

    /// <summary>A mod that is here is unlocked.</summary>
    public Dictionary<int, bool> ModDic => GetData().modDic;

    public void Init() => RedDotMgr.Instance.SetCheckFunc(EFunction.Weapon, IsWeaponRed);

    public int GetWeaponLevel(int weaponId) => GetKnownLevel(weaponId, LevelDic.GetValueOrDefault(weaponId, 1));

    /// <summary>The levels of the record itself: whoever gets them mustn't change them.</summary>
    public Dictionary<int, int> GetWeaponLevels() => LevelDic;
    public Dictionary<int, int> CopyWeaponLevel() => new(LevelDic);

    public bool IsWeaponUnlock(int weaponId) => Weapon.Exist(weaponId) && AccountManager.Instance.PlayerLv >= Weapon.Get(weaponId)!.Unlock;
    public bool IsWeaponMaxLevel(int weaponId) => !WeaponLevel.Exist((weaponId, GetWeaponLevel(weaponId) + 1));

    /// <summary>What the player has of the two prices of the next level (x), and what it takes (y).</summary>
    public (Int2 Cost1, Int2 Cost2) GetWeaponLevelProgress(int weaponId)
    {
        WeaponLevel.Data row = WeaponLevel.Get((weaponId, GetWeaponLevel(weaponId)))!;
        MoneyManager money = MoneyManager.Instance;
        return (new(money.GetMoneyNum(row.Cost1.x), row.Cost1.y), new(money.GetMoneyNum(row.Cost2.x), row.Cost2.y));
    }

    /// <summary>The price of the next level.</summary>
    public List<MoneyData> GetWeaponLevelUpCost(int weaponId)
    {
        WeaponLevel.Data row = WeaponLevel.Get((weaponId, GetWeaponLevel(weaponId)))!;
        return row.Cost2.x > 0 ? [new(row.Cost1), new(row.Cost2)] : [new(row.Cost1)];
    }

    /// <summary>Pays for a level.</summary>
    public void WeaponLevelUp(int weaponId)
    {
        if (IsWeaponMaxLevel(weaponId)) return;
        int next = GetWeaponLevel(weaponId) + 1;
        if (!MoneyManager.Pay(GetWeaponLevelUpCost(weaponId), ItemTransactionPlacement.weapon_level_up, () => LevelDic[weaponId] = next)) return;
        Save();
        TaskManager.Instance.DoneTaskType(ETaskType.WeaponAllLevel, 1);
        MessageCenter.Announce(MessageConst.WeaponLevelUp);
        SDKManager.OnUpgrade("weapon", Weapon.Get(weaponId)?.Name, GetWeaponLevel(weaponId));
    }

    public float GetWeaponAtkDelta(int weaponId) => GetWeaponAtkDelta(weaponId, GetWeaponLevel(weaponId));

    /// <summary>The sum of the levels of all weapons that the player may use, with or without the first of each.</summary>
    public int GetWeaponAllLevel(bool onlyLevelUp)
    {
        int sum = 0;
        foreach (int id in Weapon.Keys)
            if (Weapon.Get(id)!.IsShow && IsWeaponUnlock(id)) sum += GetWeaponLevel(id) - (onlyLevelUp ? 1 : 0);
        return sum;
    }

    public void UnlockMod(int modId)
    {
        ModDic.TryAdd(modId, true);
        SaveImmediate();
        UnlockModList.Add(modId);
    }

    public bool IsModUnlock(int modId) => ModDic.ContainsKey(modId);

    /// <summary>Some weapon can rise.</summary>
    public bool IsWeaponRed()
    {
        foreach (int id in Weapon.Keys)
        {
            if (IsWeaponUnlock(id) && !IsWeaponMaxLevel(id) && MoneyManager.Instance.CheckMoney(GetWeaponLevelUpCost(id))) return true;
        }
        return false;
    }

    public static float GetWeaponAtkDelta(int weaponId, int level) =>
        Weapon.Exist(weaponId) && WeaponLevel.Exist((weaponId, level)) ? Weapon.Get(weaponId)!.AtkDelta * WeaponLevel.Get((weaponId, level))!.AtkDelta : 1;

    public static List<WeaponLevel.Data> GetWeaponAllLevelConfig(int weaponId) =>
        [.. WeaponLevel.Keys.Where(key => key.WeaponId == weaponId).Select(key => WeaponLevel.Get(key)!).OrderBy(row => row.Level)];

    /// <summary>The weapons that come with this very level.</summary>
    public static List<Weapon.Data> GetUnlockWeaponConfigs(int playerLv) => [.. Weapon.Keys.Select(id => Weapon.Get(id)!).Where(row => row.Unlock == playerLv)];

    /// <summary>The mod for which a battle item stands; 0 when it is none.</summary>
    public static int GetWeaponModByBattleMoney(int moneyId)
    {
        foreach (int id in WeaponMod.Keys)
            if (WeaponMod.Get(id)!.MoneyId == moneyId) return WeaponMod.Get(id)!.ID;
        return 0;
    }

    public static int GetWeaponIdByModId(int modId)
    {
        foreach (int id in Weapon.Keys)
            if (Weapon.Get(id)!.Mods.Contains(modId)) return id;
        return 0;
    }

    public static string? GetWeaponIcon(int weaponId) => Skin(weaponId) is { } skin ? skin.Image : Weapon.Get(weaponId)?.Icon;

    public static string? GetWeaponUnlockPrefab(int weaponId) => Skin(weaponId) is { } skin ? skin.UnlockPrefab : Weapon.Get(weaponId)?.UnlockPrefab;

    public void Destroy() => UnlockModList.Clear();

    static WeaponSkin.Data? Skin(int weaponId)
    {
        int skin = AccountManager.Instance.GetWeaponSkinId((EWeaponType)weaponId);
        return WeaponSkin.Exist(skin) ? WeaponSkin.Get(skin) : null;
    }

    /// <summary>A weapon's level, as far as this game knows the levels: a newer one on the player's other device may have raised it further.</summary>
    static int GetKnownLevel(int weaponId, int level)
    {
        while (level > 1 && !WeaponLevel.Exist((weaponId, level))) level--;
        return level;
    }
}
