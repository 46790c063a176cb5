using ConfigData;

namespace GamePlay.Manager;

// What can be melted into a piece to raise its quality.
public sealed partial class EquipManager
{
    /// <summary>The pieces that will do as material for another: as good as that one and for the same part, or even the very same kind.</summary>
    /// <param name="datas">The pieces to look through.</param>
    /// <param name="targetId">The piece to be raised.</param>
    /// <param name="needIds">What has been chosen already.</param>
    public List<EquipData> FilterEquips(List<EquipData> datas, int targetId, List<int> needIds)
    {
        EquipData target = GetEquipData(targetId)!;
        bool needsSame = target.TakesOnlySameKind();
        return datas.FindAll(equip => equip.id != targetId && !needIds.Contains(equip.id) && IsLikeIt(equip));

        bool IsLikeIt(EquipData equip) => equip.Part == target.Part && equip.quality == target.quality && equip.qualityLv == target.qualityLv
            && (!needsSame || equip.equipId == target.equipId);
    }

    /// <summary>Materials that stand in for pieces, with what the player has of each.</summary>
    public static List<MoneyData> GetEquipMaterialDatas() =>
        [.. MoneyConfig.Keys.Where(static id => MoneyConfig.Get(id)!.EquipMaterial == 1).Select(static id => new MoneyData(id, MoneyManager.Instance.GetMoneyNum(id)))];

    /// <summary>The materials that will do for a piece, less what has been chosen already.</summary>
    public List<MoneyData> FilterMaterials(List<MoneyData> datas, int targetId, List<int> needIds)
    {
        EquipData target = GetEquipData(targetId)!;
        if (target.TakesOnlySameKind()) return [];
        int materialId = target.GetImproveQualityCondition().materialId;
        return
        [
            .. datas.Where(material => material.id == materialId)
                .Select(material => new MoneyData(material.id, material.num - needIds.Count(id => id == materialId))).Where(static material => material.num > 0),
        ];
    }

    /// <summary>The pieces that quick merging may raise.</summary>
    public static List<EquipData> GetAutoMergeEquip(List<EquipData> datas) =>
        datas.FindAll(static equip => (equip.quality, equip.qualityLv).CompareTo((Constants.AutoMergeEquipQuality, Constants.AutoMergeEquipQaulityLv)) < 0);

    /// <summary>Quick merging has something to do. What is worn stays out of it here.</summary>
    public bool CheckAutoMergeEquip()
    {
        List<EquipData> datas = GetUndressedEquipDatas();
        return GetAutoMergeEquip(datas).Exists(equip => FilterEquips(datas, equip.id, []).Count >= equip.QualityUpgradeConfig!.Num);
    }

    /// <summary>Raises every piece for which there are enough others, each once. Gives those that are left at the end.</summary>
    public List<EquipData> AutoMergeEquip()
    {
        List<EquipData> merged = [];
        foreach (EquipData equip in GetAutoMergeEquip(GetEquipDatas()))
        {
            if (GetEquipData(equip.id) == null) continue; // another one has taken it
            List<EquipData> others = FilterEquips(GetEquipDatas(), equip.id, []);
            int count = equip.QualityUpgradeConfig!.Num;
            if (others.Count < count) continue;
            equip.ImproveQuality([.. others.Take(count).Select(static other => other.id)]);
            merged.Add(equip);
        }
        return merged.FindAll(equip => GetEquipData(equip.id) != null);
    }
}
