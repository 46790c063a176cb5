using Quelto.Norvek.Storage;

/// <summary>Equipment: owned, worn, and the levels of the parts, which are its slots.</summary>
[StorageObject("SaveEquipData", false, false)]
public sealed class SaveEquipData : SaveBaseData<SaveEquipData>
{
    public Dictionary<int, EquipData> equipDatas = []; // by item id
    public Dictionary<EEquipPart, int> equipPartLvs = []; // a part that is missing has level 0
    public Dictionary<EEquipPart, int> dressedEquips = []; // part and item id
    public int equipSort;
}
