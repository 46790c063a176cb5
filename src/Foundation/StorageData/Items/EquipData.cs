using ConfigData;
using Newtonsoft.Json;

namespace Structure;

/// <summary>A piece of equipment that the player owns, and all that follows from its level, tier and quality.</summary>
public sealed class EquipData : SavedItem
{
    public int id; // -1 for one that is only shown
    public int equipId;
    public int level;
    public int tier;
    [JsonIgnore] public bool fromTemplate;
    public EQuality quality;
    public int qualityLv;
    public bool S; // carries the special property

    [JsonIgnore] public Equip.Data? Config => Equip.Get(equipId);
    [JsonIgnore] public EEquipPart Part => Config!.Part;

    // Another device may have raised the piece further, by an update that this one hasn't taken: then it counts as far as this one knows.
    [JsonIgnore] public EquipStage.Data? TierConfig => EquipStage.Get(Math.Min(tier, EquipStage.Count));
    [JsonIgnore] public int MaxLv => TierConfig!.MaxLevel;
    [JsonIgnore] public int MaxTier => EquipStage.Count;
    [JsonIgnore] public EquipUpgrade.Data? UpgradeConfig => EquipUpgrade.Get(Math.Min(level, EquipUpgrade.Count));
    [JsonIgnore] public QualityUpgrade.Data? QualityUpgradeConfig => QualityUpgrade.Get(QualityUpgrade.Exist(Step) ? Step : QualityUpgrade.Keys.Max());
    (int, int) Step => ((int)quality, qualityLv);
    [JsonIgnore] public int Atk => UpgradeConfig!.Atk + TierConfig!.Atk + (QualityUpgradeConfig?.Atk ?? 0);

    public bool CheckMaxLv() => level >= MaxLv;
    public bool CheckMaxTier() => tier >= MaxTier;
    public bool CheckLevelMaxAndTierMax() => CheckMaxLv() && CheckMaxTier();

    /// <summary>Can it be split?</summary>
    public bool CheckLowerQuality() => QualityUpgradeConfig!.Split != 0;

    /// <summary>Can its level be taken back?</summary>
    public bool CheckLowerLevel() => level >= 2 || tier > 1;

    /// <summary>What taking back its level returns: all that its levels, then its tiers, have cost, as far as the tables know them.</summary>
    public List<MoneyData> GetLevelDownMaterial()
    {
        List<MoneyData> refund = [];
        for (int paid = 1; paid < Math.Min(level, EquipUpgrade.Count + 1); paid++)
        {
            EquipUpgrade.Data row = EquipUpgrade.Get(paid)!;
            Add(refund, row.MoneyId, row.MoneyNum);
            Add(refund, row.MoneyId2, row.MoneyNum2);
        }
        for (int paid = 1; paid < Math.Min(tier, EquipStage.Count + 1); paid++)
        {
            EquipStage.Data row = EquipStage.Get(paid)!;
            Add(refund, row.MoneyId, row.MoneyNum);
        }
        return refund;
    }

    public List<MoneyData> GetSplitMaterials() =>
        QualityUpgradeConfig is { Split: not 0 } row ? [new(row.SplitMaterials[(int)Part - 1], row.SplitNum)] : [];

    public ImproveQualityCondition GetImproveQualityCondition()
    {
        QualityUpgrade.Data row = QualityUpgradeConfig!;
        return new()
        {
            part = Part,
            nextQuality = (EQuality)row.NextQuality,
            nextQualityLv = row.NextLevel,
            mergeQuality = (EQuality)row.MergeQuality,
            mergeQualityLv = row.MergeLevel,
            count = row.Num,
            materialId = row.SplitMaterials.Length > 0 ? row.SplitMaterials[(int)Part - 1] : -1,
        };
    }

    public static EquipData GetEquipByTemplateId(int tid)
    {
        EquipTemplate.Data row = EquipTemplate.Get(tid)!;
        return new()
        {
            id = -1, fromTemplate = true, equipId = row.EquipId, level = row.Level, tier = row.Tier,
            quality = (EQuality)row.Quality, qualityLv = row.QualityLv, S = row.S == 1,
        };
    }

    public EquipData Clone() => new() { id = id, equipId = equipId, level = level, tier = tier, quality = quality, qualityLv = qualityLv, S = S };

    static void Add(List<MoneyData> refund, int moneyId, int num)
    {
        if (moneyId == 0) return;
        if (refund.Find(money => money.id == moneyId) is { } known) known.num += num;
        else refund.Add(new(moneyId, num));
    }
}

/// <summary>What raising the quality takes: other pieces, or the part's own material.</summary>
public sealed class ImproveQualityCondition
{
    public EEquipPart part;
    public EQuality nextQuality;
    public int nextQualityLv;
    public EQuality mergeQuality;
    public int mergeQualityLv;
    public int count;
    public int materialId; // -1 when only pieces will do
}

/// <summary>A line of a piece's properties, and the quality that it comes with.</summary>
public sealed class EquipQualityProperty
{
    public EQuality type;
    public int Func;
    public string? Desc;
}
