using Quelto.Norvek.Storage;

/// <summary>Levels and mods of the weapons.</summary>
[StorageObject("SaveWeaponData", false, false)]
public sealed class SaveWeaponData : SaveBaseData<SaveWeaponData>
{
    public Dictionary<int, int> levelDic = []; // a weapon that is missing has level 1
    public Dictionary<int, bool> modDic = [];
}
