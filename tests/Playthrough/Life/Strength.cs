using System.Globalization;
using System.Reflection;
using ConfigData;
using GamePlay;
using GamePlay.Battle;
using GamePlay.Manager;
using Structure;

namespace Playthrough.Life;

/// <summary>All numbers that something one buys can raise: so a purchase tells what it was for.</summary>
static class Strength
{
    public const string Nothing = "no number yet";

    /// <summary>The bonuses that are told by a name of their own.</summary>
    static readonly string[] Named =
    [
        nameof(CommonProperty.Atk), nameof(CommonProperty.Hp), nameof(CommonProperty.Speed), nameof(CommonProperty.CritRatio), nameof(CommonProperty.Crit),
        nameof(CommonProperty.fixDoorDelta), nameof(CommonProperty.doorHpMaxDelta), nameof(CommonProperty.survivorAtkDelta),
    ];

    /// <summary>All others.</summary>
    static readonly FieldInfo[] Bonuses =
        [.. typeof(CommonProperty).GetFields().Where(static field => field.FieldType == typeof(float) && !Named.Contains(field.Name))];

    /// <summary>Does it, and tells each number that has changed: before, after, and by how much.</summary>
    public static string Raise(Action buy)
    {
        Dictionary<string, double> before = Measure();
        buy();
        string[] changes = [.. Measure().Where(now => now.Value != before.GetValueOrDefault(now.Key))
            .Select(now => Describe(now.Key, before.GetValueOrDefault(now.Key), now.Value))];
        return changes.Length > 0 ? string.Join(", ", changes) : Nothing;
    }

    static string Describe(string name, double before, double now) =>
        string.Create(CultureInfo.InvariantCulture, $"{name} {before:0.###} > {now:0.###}{(before > 0 ? $" ({(now / before - 1) * 100:+0.0;-0.0} %)" : "")}");

    static Dictionary<string, double> Measure()
    {
        NumericalManager.Instance.ReCalcSilently();
        UnitNumerical hero = NumericalManager.Instance.unitNumerical;
        WeaponManager weapons = WeaponManager.Instance;
        Dictionary<string, double> numbers = new()
        {
            ["attack"] = hero.Atk, ["health"] = hero.hp, ["speed"] = hero.Speed, ["critical chance"] = hero.CritRatio, ["critical damage"] = hero.Crit,
            ["sockets"] = EquipManager.PartList.Sum(static part => StoneManager.Instance.GetStone(part).Count(static slot => slot >= 0)),
            ["outfits"] = SkinSuit.Keys.Count(AccountManager.Instance.CheckSkinUnlock),
            ["repair of doors"] = BattleData.DoorFactor(hero.AllCommonProperty.fixDoorDelta),
            ["doors' health"] = BattleData.DoorFactor(hero.AllCommonProperty.doorHpMaxDelta),
            ["survivors' attack"] = 1 + hero.AllCommonProperty.survivorAtkDelta,
        };
        foreach (FieldInfo bonus in Bonuses) numbers[bonus.Name] = (float)bonus.GetValue(hero.AllCommonProperty)!;
        foreach ((ESeriesType series, float bonus) in hero.AllCommonProperty.seriesAtk) numbers[$"damage of {series} weapons"] = 1 + bonus;
        CommonProperty all = hero.AllCommonProperty;
        int rare = all.MoneySkillWeight3 + all.MoneySkillWeight4;
        if (rare > 0) numbers["chance that an upgrade found is purple or orange"] = (double)rare / (all.MoneySkillWeight2 + rare);
        foreach (int id in Weapon.Keys.Where(weapons.IsWeaponUnlock))
        {
            string weapon = Utils.GetLanguage(Weapon.Get(id)!.Name!);
            numbers[$"{weapon}'s damage"] = WeaponLevel.Get((id, weapons.GetWeaponLevel(id)))!.AtkDelta;
            int level = weapons.GetWeaponLevel(id);
            IEnumerable<BattleLearn.Data> cards = BattleLearn.Keys.Select(static card => BattleLearn.Get(card)!).Where(card => card.GroupType == id);
            numbers[$"{weapon}'s cards in battles"] = cards.Count(card => card.WeaponLv > 0 && card.WeaponLv <= level);
        }
        foreach (PetData pet in PetManager.Instance.GetUnlockPet())
        {
            string name = Utils.GetLanguage(Pet.Get(pet.id)!.Name!);
            numbers[$"{name}'s attack"] = pet.GetAtk();
            numbers[$"{name}'s share of the hero's attack"] = pet.GetInheritAtkRate();
        }
        foreach (int room in Shelter.Keys)
            numbers[$"{Utils.GetLanguage(Shelter.Get(room)!.Name!)}'s income an hour"] = ShelterManager.Instance.GetShelterCurUnlockConfig(room)?.MoneyNum ?? 0;
        return numbers;
    }
}
