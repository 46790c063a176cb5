/*
 * Keeps a level for each equipment part in the saved data and lists the parts in a fixed order.
 * Levels are looked up by part.
 */
using ConfigData;

namespace GamePlay.Manager;

/// <summary>The levels of the six parts; they are what makes the hero's attack grow.</summary>
public sealed class EquipManager : SingletonMgr<EquipManager, SaveEquipData>, IBaseMgr
{
    /// <summary>
    /// Shared by all callers, and readonly guards only the reference, so treat the list as fixed
    /// and don't add to it or sort it.
    /// </summary>
    public static readonly List<EEquipPart> PartList = [EEquipPart.Helmet, EEquipPart.Belt, EEquipPart.HandGuard, EEquipPart.Armor, EEquipPart.Panes, EEquipPart.Shoes];

    public Dictionary<EEquipPart, int> equipPartLvs => GetData().equipPartLvs;

    public void Init() { }
    /// <summary>
    /// A part without an entry has level 0.
    /// </summary>
    public int GetPartLv(EEquipPart part) => equipPartLvs.GetValueOrDefault(part);
    public bool PartLvMax(EEquipPart part) => false;
    public List<MoneyData> GetEquipPartLvUpCost(EEquipPart part) => [];
    public bool CheckPartLvUpCostEnough(EEquipPart part) => false;
    public bool CheckPartLvUp(EEquipPart part) => false;
    public bool AnyPartCanLvUp() => false;
    public bool HasPartLvUpRed() => false;
    public PartLevel.Data? GetPartLevelData(EEquipPart part, int lv) => null;
    public void PartLvUp(EEquipPart part, bool changeNumerical) { }
    public void QuickLvUp() { }
    public int GetAllPartAtk() => 0;

    public void Destroy() { }
}
