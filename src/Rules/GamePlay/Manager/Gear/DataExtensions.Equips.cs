using ConfigData;

namespace GamePlay.Manager;

// Pieces: levels, tiers and qualities with their prices.
public static partial class DataExtensions
{
    public static bool Dressed(this EquipData data) => EquipManager.Instance.dressedEquips.GetValueOrDefault(data.Part) == data.id;

    /// <summary>
    /// The piece has a higher quality than the one that is worn in its slot, or more steps within its quality, even if that is a lower one.
    /// It always does for an empty slot.
    /// </summary>
    public static bool BeatsWorn(this EquipData data) =>
        EquipManager.Instance.GetEquipDataByDressedPart(data.Part) is not { } worn || worn.quality < data.quality || worn.qualityLv < data.qualityLv;

    /// <summary>The piece beats the worn one, and the hero will hit harder with it.</summary>
    public static bool IsWorthWearing(this EquipData data) =>
        data.BeatsWorn() && data.WhenWorn().Atk > (EquipManager.Instance.GetEquipDataByDressedPart(data.Part)?.Atk ?? 0);

    /// <summary>What the piece will be once it is worn.</summary>
    public static EquipData WhenWorn(this EquipData data)
    {
        EquipData worn = data.Clone();
        if (EquipManager.Instance.GetLevelGiver(data) is { } old) (worn.level, worn.tier) = (old.level, old.tier);
        return worn;
    }

    /// <summary>What the next step costs: a level, or at the top of a tier the next tier. Nothing at the very top.</summary>
    public static List<MoneyData> GetUpCost(this EquipData data)
    {
        if (data.CheckLevelMaxAndTierMax()) return [];
        if (data.CheckMaxLv()) return [new(data.TierConfig!.MoneyId, data.TierConfig.MoneyNum)];
        EquipUpgrade.Data row = data.UpgradeConfig!;
        List<MoneyData> cost = [new(row.MoneyId, row.MoneyNum)];
        if (row.MoneyId2 != 0) cost.Add(new(row.MoneyId2, row.MoneyNum2));
        return cost;
    }

    /// <summary>The piece after that step.</summary>
    public static EquipData NextStep(this EquipData data)
    {
        EquipData next = data.Clone();
        if (data.CheckMaxLv()) next.tier++;
        else next.level++;
        return next;
    }

    /// <summary>The piece is full in its tier, and the next tier can be paid.</summary>
    public static bool CheckTier(this EquipData data) => data.CheckMaxLv() && !data.CheckMaxTier() && MoneyManager.Instance.CheckMoney(data.GetUpCost());

    /// <summary>The tier has room for another level, and it can be paid.</summary>
    public static bool CheckLevelUpByTier(this EquipData data) => !data.CheckMaxLv() && MoneyManager.Instance.CheckMoney(data.GetUpCost());

    /// <summary>There is enough to merge into this piece. Each spare part stands in for a piece.</summary>
    public static bool CheckUpQuality(this EquipData data)
    {
        EquipManager equips = EquipManager.Instance;
        ImproveQualityCondition condition = data.GetImproveQualityCondition();
        if (condition.nextQuality <= 0) return false;
        int pieces = equips.FilterEquips(equips.GetEquipDatas(), data.id, []).Count;
        int spareParts = equips.FilterMaterials(EquipManager.GetEquipMaterialDatas(), data.id, []).Sum(static material => material.num);
        return pieces + spareParts >= condition.count;
    }

    /// <summary>The next quality takes pieces of the very same kind, not just for the same part of the body.</summary>
    public static bool TakesOnlySameKind(this EquipData data) => data.QualityUpgradeConfig!.Equality == 1;

    /// <summary>What the next quality takes, as "2x Purple+1 Helmet", with the quality in its colour.</summary>
    public static string GetMergeContentInfo(this EquipData data)
    {
        ImproveQualityCondition condition = data.GetImproveQualityCondition();
        string? name = data.TakesOnlySameKind() ? data.Config!.Name : Part.Get(data.Part)!.Name;
        Quality.Data quality = Quality.Get(condition.mergeQuality)!;
        string level = condition.mergeQualityLv > 0 ? $"+{condition.mergeQualityLv}" : "";
        return Utils.FormatLanguage("UIEquipMergeScript3", condition.count,
            Utils.FormatLanguage(quality.Color!, Utils.GetLanguage(quality.Name!) + level), Utils.GetLanguage(name!));
    }

    /// <summary>Pays for a level, and answers whether it could. Who takes several in a row tells of the change after the last.</summary>
    public static bool LevelUp(this EquipData data, bool refreshAll)
    {
        if (data.CheckMaxLv() || !MoneyManager.Pay(data.GetUpCost(), ItemTransactionPlacement.gear_level_up, () => data.level++)) return false;
        TaskManager.Instance.DoneTaskType(ETaskType.UpgradeEquip, 1);
        EquipManager.Instance.Save();
        if (refreshAll) MessageCenter.Announce(MessageConst.EquipDataChange, data);
        return true;
    }

    /// <summary>Pays for a tier, which has room for more levels, and answers whether it could.</summary>
    public static bool TierUp(this EquipData data)
    {
        bool hasNext = data.CheckMaxLv() && !data.CheckMaxTier();
        if (!hasNext || !MoneyManager.Pay(data.GetUpCost(), ItemTransactionPlacement.gear_tier_up, () => data.tier++)) return false;
        TaskManager.Instance.DoneTaskType(ETaskType.UpgradeEquip, 1);
        Changed(data);
        return true;
    }

    /// <summary>
    /// Raises the quality and takes the materials: pieces by their number, anything else by its money id.
    /// Gives back what the levels of those pieces had cost. What takes in a worn piece is worn in its place.
    /// </summary>
    public static List<MoneyData> ImproveQuality(this EquipData data, List<int> materials)
    {
        ImproveQualityCondition condition = data.GetImproveQualityCondition();
        if (condition.nextQuality < EQuality.Quality1)
        {
            DLog.Log("已经提升到顶级了");
            return [];
        }
        IEnumerable<int> standIns = materials.Where(static id => EquipManager.Instance.GetEquipData(id) == null);
        List<MoneyData> price = [.. standIns.CountBy(static id => id).Select(static one => new MoneyData(one.Key, one.Value))];
        if (!MoneyManager.Pay(price, ItemTransactionPlacement.quality_up)) return [];
        (data.quality, data.qualityLv) = (condition.nextQuality, condition.nextQualityLv);
        CommonRewardData refund = new();
        foreach (int id in materials)
        {
            if (EquipManager.Instance.GetEquipData(id) is not { } piece) continue;
            if (piece.Dressed()) EquipManager.Instance.DressedEquip(data.id); // with its levels
            refund.Merge(new() { moneyList = piece.GetLevelDownMaterial() });
            EquipManager.Instance.RemoveEquip(id);
        }
        MoneyManager.Instance.AddMoney(refund.moneyList, ItemTransactionPlacement.quality_up);
        Changed(data);
        return refund.moneyList;
    }

    /// <summary>Takes the steps within a quality back. Who calls it gives the material.</summary>
    public static void LowerQuality(this EquipData data)
    {
        data.qualityLv = 0;
        Changed(data);
    }

    /// <summary>Takes level and tier back. Who calls it gives what they had cost.</summary>
    public static void LowerLevel(this EquipData data)
    {
        data.level = data.tier = 1;
        Changed(data);
    }

    static void Changed(EquipData data)
    {
        EquipManager.Instance.Save();
        MessageCenter.Announce(MessageConst.EquipDataChange, data);
    }
}
