using ConfigData;

namespace GamePlay.Manager;

/// <summary>The levels of the six parts and the pieces worn on them, which make the hero's attack grow.</summary>
public sealed partial class EquipManager : SingletonMgr<EquipManager, SaveEquipData>, IBaseMgr
{
    public static readonly List<EEquipPart> PartList =
        [EEquipPart.Helmet, EEquipPart.Belt, EEquipPart.HandGuard, EEquipPart.Armor, EEquipPart.Panes, EEquipPart.Shoes];

    readonly Dictionary<EEquipPart, List<PartLevel.Data>> partLevelsConfig = [];

    /// <summary>A part that is missing has level 0.</summary>
    public Dictionary<EEquipPart, int> equipPartLvs => GetData().equipPartLvs;

    public void Init()
    {
        partLevelsConfig.Clear();
        foreach (int key in PartLevel.Keys)
        {
            PartLevel.Data row = PartLevel.Get(key)!;
            if (!partLevelsConfig.TryGetValue(row.Part, out List<PartLevel.Data>? rows)) partLevelsConfig[row.Part] = rows = [];
            rows.Add(row);
        }
        RedDotMgr.Instance.SetCheckFunc(EFunction.PartLvUp, HasPartLvUpRed);
    }

    /// <summary>The part's level, as far as this game knows the levels: a newer one on the player's other device may have raised it further.</summary>
    public int GetPartLv(EEquipPart part)
    {
        int level = equipPartLvs.GetValueOrDefault(part), known = 0;
        if (!partLevelsConfig.TryGetValue(part, out List<PartLevel.Data>? rows)) return level;
        foreach (PartLevel.Data row in rows)
            if (row.Lv <= level) known = Math.Max(known, row.Lv);
        return known;
    }

    public bool PartLvMax(EEquipPart part)
    {
        int lv = GetPartLv(part);
        foreach (PartLevel.Data row in partLevelsConfig[part])
            if (row.Lv > lv) return false;
        return true;
    }

    /// <summary>The price of the next level; it stands in that level's row.</summary>
    public List<MoneyData> GetEquipPartLvUpCost(EEquipPart part) =>
        GetPartLevelData(part, GetPartLv(part) + 1) is { } next ? CostOf(next) : [];

    public bool CheckPartLvUpCostEnough(EEquipPart part) => MoneyManager.Instance.CheckMoney(GetEquipPartLvUpCost(part));

    public bool CheckPartLvUp(EEquipPart part) => !PartLvMax(part) && CheckPartLvUpCostEnough(part);

    public bool AnyPartCanLvUp() => PartList.Exists(CheckPartLvUp);

    public bool HasPartLvUpRed() => AnyPartCanLvUp();

    public PartLevel.Data? GetPartLevelData(EEquipPart part, int lv) => partLevelsConfig[part].Find(row => row.Lv == lv);

    /// <summary>Pays for one level. Who takes several in a row asks for the new numbers after the last.</summary>
    public void PartLvUp(EEquipPart part, bool changeNumerical)
    {
        if (PartLvMax(part))
        {
            DLog.Log("已满级");
            return;
        }
        if (!MoneyManager.Pay(GetEquipPartLvUpCost(part), ItemTransactionPlacement.part_level_up, () => equipPartLvs[part] = GetPartLv(part) + 1))
        {
            DLog.Log("材料不足");
            return;
        }
        Save();
        MessageCenter.Announce(MessageConst.UIEquipPartLvUp, part);
        if (changeNumerical) MessageCenter.Announce(MessageConst.EquipPartNumericalChanged, part);
        TaskManager.Instance.DoneTaskType(ETaskType.WeaponAllLevel, 1);
        TaskManager.Instance.DoneTaskType(ETaskType.UpgradeEquip, 1);
        SDKManager.OnUpgrade("equipment", Part.Get(part)?.Name, GetPartLv(part));
    }

    /// <summary>The attack of the parts' levels and of the pieces worn on them.</summary>
    public int GetAllPartAtk()
    {
        int sum = 0;
        foreach (EEquipPart part in PartList) sum += LevelAtk(part, GetPartLv(part)) + (GetEquipDataByDressedPart(part)?.Atk ?? 0);
        return sum;
    }

    public void Destroy() => partLevelsConfig.Clear();

    static List<MoneyData> CostOf(PartLevel.Data level) => [.. level.CostIds.Select((id, i) => new MoneyData(id, level.CostNums[i]))];

    /// <summary>Battles ask for it whenever a buff changes.</summary>
    int LevelAtk(EEquipPart part, int lv)
    {
        foreach (PartLevel.Data row in partLevelsConfig[part])
            if (row.Lv == lv) return row.Atk;
        return 0;
    }
}
