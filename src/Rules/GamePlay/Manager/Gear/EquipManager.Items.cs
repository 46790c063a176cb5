using ConfigData;

namespace GamePlay.Manager;

// The pieces that the player owns, and which of them he wears.
public sealed partial class EquipManager
{
    /// <summary>
    /// Owned pieces by their number. The lists below leave out those that only a newer game on the player's other device knows.
    /// </summary>
    public Dictionary<int, EquipData> equipDatas => GetData().equipDatas;

    /// <summary>The number of the piece on each part; 0 or nothing on a bare one.</summary>
    public Dictionary<EEquipPart, int> dressedEquips => GetData().dressedEquips;

    /// <summary>The order in which the pieces are listed, a <see cref="SortType"/>.</summary>
    public int EquipSort { get => GetData().equipSort; set => Store(ref GetData().equipSort, value); }

    public void AddNewEquip(EquipData newEquip)
    {
        newEquip.id = GetNextAvailableId();
        newEquip.fromTemplate = false;
        equipDatas[newEquip.id] = newEquip;
        Save();
        MessageCenter.Announce(MessageConst.EquipDataChange, newEquip);
    }

    /// <summary>The lowest number that no piece has.</summary>
    public int GetNextAvailableId()
    {
        int id = 1;
        while (equipDatas.ContainsKey(id)) id++;
        return id;
    }

    public void RemoveEquip(int id)
    {
        if (GetEquipData(id) is { } equip && CheckEquipDressed(id))
        {
            UndressedEquip(id);
            MessageCenter.Announce(MessageConst.EquipDataChange, equip);
        }
        equipDatas.Remove(id);
        Save();
    }

    /// <summary>This very object is the player's piece: what changes in it counts.</summary>
    public bool Owns(EquipData piece) => GetEquipData(piece.id) == piece;

    public EquipData? GetEquipData(int id) => equipDatas.TryGetValue(id, out EquipData? equip) && IsKnown(equip) ? equip : null;
    public List<EquipData> GetEquipDatas() => [.. equipDatas.Values.Where(IsKnown)];
    public List<EquipData> GetEquipDatasByPart(EEquipPart part) => GetEquipDatas().FindAll(equip => equip.Part == part);
    public List<EquipData> GetUndressedEquipDatas() => GetEquipDatas().FindAll(static equip => !equip.Dressed());

    public List<EquipData> GetDressedEquipDatas() => [.. dressedEquips.Values.Select(GetEquipData).OfType<EquipData>()];

    public EquipData? GetEquipDataByDressedPart(EEquipPart part) => GetEquipData(dressedEquips.GetValueOrDefault(part));

    public bool CheckEquipDressed(int id) => dressedEquips.GetValueOrDefault(GetEquipData(id)!.Part) == id;

    /// <summary>The parts for which neither the player nor the given list has a piece.</summary>
    public List<EEquipPart> GetEquipNoPartList(List<EquipData> extEquipList) =>
        [.. PartList.Except(GetEquipDatas().Concat(extEquipList).Select(static equip => equip.Part))];

    /// <summary>The worn piece that hands its higher level over to one in its place; null when there is none.</summary>
    public EquipData? GetLevelGiver(EquipData piece) => GetEquipDataByDressedPart(piece.Part) is { } worn && worn.level > piece.level ? worn : null;

    /// <summary>Puts a piece on.</summary>
    public void DressedEquip(int id)
    {
        if (CheckEquipDressed(id)) return;
        EquipData piece = GetEquipData(id)!;
        if (GetLevelGiver(piece) is { } old)
        {
            (old.level, piece.level) = (piece.level, old.level);
            (old.tier, piece.tier) = (piece.tier, old.tier);
        }
        dressedEquips[piece.Part] = id;
        Save();
        MessageCenter.Announce(MessageConst.DressEquipDataChange, id);
    }

    public void UndressedEquip(int id)
    {
        if (!CheckEquipDressed(id)) return;
        dressedEquips[GetEquipData(id)!.Part] = 0;
        Save();
        MessageCenter.Announce(MessageConst.DressEquipDataChange, id);
    }

    /// <summary>A new list in the wanted order.</summary>
    /// <param name="equips">The pieces.</param>
    /// <param name="sort">By what they are ordered first.</param>
    /// <param name="equipped">Those that are worn come before all others.</param>
    public static List<EquipData> SortEquips(List<EquipData> equips, SortType sort, bool equipped) => sort switch
    {
        SortType.Level =>
        [
            .. equips.OrderByDescending(static equip => equip.level).ThenByDescending(QualityKey)
                .ThenBy(static equip => equip.Part).ThenBy(static equip => equip.equipId),
        ],
        SortType.Part =>
        [
            .. equips.OrderBy(static equip => equip.Part).ThenByDescending(QualityKey)
                .ThenByDescending(static equip => equip.level).ThenBy(static equip => equip.equipId),
        ],
        _ =>
        [
            .. equips.OrderByDescending(equip => equipped && equip.Dressed()).ThenByDescending(QualityKey)
                .ThenByDescending(static equip => equip.level).ThenBy(static equip => equip.Part).ThenBy(static equip => equip.equipId),
        ],
    };

    /// <summary>A new list of materials in the wanted order; they have no levels.</summary>
    public static List<MoneyData> SortMaterial(List<MoneyData> materials, SortType sort)
    {
        IEnumerable<MoneyData> newest = materials.OrderByDescending(static material => material.id);
        return sort switch
        {
            SortType.Level => [.. newest],
            SortType.Part => [.. newest.OrderBy(static material => RowOf(material).Part).ThenByDescending(static material => RowOf(material).Quality)],
            _ => [.. newest.OrderByDescending(static material => RowOf(material).Quality)],
        };
    }

    static MoneyConfig.Data RowOf(MoneyData material) => MoneyConfig.Get(material.id)!;

    static int QualityKey(EquipData equip) => 100 * (int)equip.quality + equip.qualityLv;

    static bool IsKnown(EquipData equip) => Equip.Exist(equip.equipId);
}
