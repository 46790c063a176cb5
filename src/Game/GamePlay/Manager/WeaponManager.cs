using ConfigData;

namespace GamePlay.Manager;

/// <summary>Levels and mods of the weapons.</summary>
public sealed class WeaponManager : SingletonMgr<WeaponManager, SaveWeaponData>, IBaseMgr
{
    /// <summary>Mods found in battle that the lobby has yet to show.</summary>
    public List<int> UnlockModList = [];

    public Dictionary<int, int> LevelDic => GetData().levelDic;
    public Dictionary<int, bool> ModDic => GetData().modDic;

    public void Init() { }
    public int GetWeaponLevel(int weaponId) => LevelDic.GetValueOrDefault(weaponId, 1);
    public Dictionary<int, int> GetWeaponLevels() => LevelDic;
    public Dictionary<int, int> CopyWeaponLevel() => new(LevelDic);
    public bool IsWeaponUnlock(int weaponId) => false;
    public bool IsWeaponMaxLevel(int weaponId) => false;
    public (Int2 Cost1, Int2 Cost2) GetWeaponLevelProgress(int weaponId) => default;
    public void WeaponLevelUp(int weaponId) { }
    public float GetWeaponAtkDelta(int weaponId) => GetWeaponAtkDelta(weaponId, GetWeaponLevel(weaponId));
    public int GetWeaponAllLevel(bool onlyLevelUp) => 0;
    public void UnlockMod(int modId) { }
    public bool IsModUnlock(int modId) => ModDic.ContainsKey(modId);
    public bool IsWeaponRed() => false;

    public static float GetWeaponAtkDelta(int weaponId, int level) => 1;
    public static List<WeaponLevel.Data> GetWeaponAllLevelConfig(int weaponId) => [];
    public static List<Weapon.Data> GetUnlockWeaponConfigs(int playerLv) => [];
    public static int GetWeaponModByBattleMoney(int moneyId) => 0;
    public static int GetWeaponIdByModId(int modId) => 0;
    public static string? GetWeaponIcon(int weaponId) => null;
    public static string? GetWeaponUnlockPrefab(int weaponId) => null;

    public void Destroy() => UnlockModList.Clear();
}
