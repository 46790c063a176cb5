using ConfigData;
using Newtonsoft.Json;

namespace Structure;

/// <summary>A pet that the player owns. Its quality rises in steps.</summary>
public sealed class PetData : SavedItem
{
    public int id;
    public int lv;
    public EQuality quality;
    public int qualityLv;

    // Another device may have raised the pet further, by an update that this one hasn't taken: then it counts as far as this one knows.
    PetLevel.Data Level => PetLevel.Get(Math.Min(lv, PetLevel.Count))!;
    [JsonIgnore] public PetQuality.Data Step => PetQuality.Get(KnownStep)!;

    /// <summary>The pet's step of quality, but none above the highest that this program knows.</summary>
    (EQuality, int) KnownStep => PetQuality.Exist((quality, qualityLv)) ? (quality, qualityLv) : new[] { (quality, qualityLv), PetQuality.Keys.Max() }.Min();

    /// <summary>An update has taken its step of quality away.</summary>
    public bool HasLostStep() => !PetQuality.Exist(KnownStep);

    public float GetAtk() => Level.Atk + Step.Atk;

    /// <summary>The share of its attack that its owner gets too.</summary>
    public float GetInheritAtkRate() => Step.InheritAtkRate;

    public float GetSeriesNum() => Step.SeriesNum;
    public bool IsMaxLevel() => lv >= PetLevel.Keys.Max();
    public bool IsMaxQuality() => quality >= PetQuality.Keys.Max(step => step.Item1);

    public List<MoneyData> GetLvUpMoney() => CommonUtils.Int2ArrayToMoneyDataList(Level.UpgradeMoney);

    public List<MoneyData> GetQualityUpMoney() =>
        Pet.Get(id) is { } pet && PetQuality.Get(KnownStep) is { } step ? [new(pet.QualityMoney, step.CostMoneyNum)] : [];

    /// <summary>The step after this one; the same one at the top.</summary>
    public static (EQuality Quality, int Lv) GetNextQuality(PetData origin)
    {
        (EQuality, int) current = (origin.quality, origin.qualityLv);
        if (!PetQuality.Exist(current)) return current;
        PetQuality.Data row = PetQuality.Get(current)!;
        (EQuality, int) next = (row.NextQuality, row.NextQualityLv);
        return PetQuality.Exist(next) ? next : current;
    }

    /// <summary>The cards that its quality brings the pet.</summary>
    public List<int> GetUnlockChooseIds() => Unlocked(Pet.Get(id)!.GetPropertyUnlocks());

    /// <summary>The cards that the pet's quality brings the player.</summary>
    public List<int> GetUnlockOwnerChooseIds() => Unlocked(Pet.Get(id)!.GetPropertyOwnerUnlocks());

    List<int> Unlocked(List<PropertyUnlock> cards) =>
        [.. cards.Where(card => card.unlockQuality <= quality).Select(card => card.chooseId)];
}
