using FrameWork;
using GamePlay.Manager;
using GamePlay.Panel;
using Structure;
using EFunction = ConfigData.EFunction;
using Weapon = ConfigData.Weapon;

namespace Playthrough;

/// <summary>Turns what the player has brought home into better gear, tap by tap.</summary>
static class Outfitter
{
    const int StonesInSight = 10;

    static EquipManager Parts => EquipManager.Instance;
    static StoneManager Stones => StoneManager.Instance;
    static WeaponManager Weapons => WeaponManager.Instance;

    /// <summary>Those in the armory for which he has gold and pieces, as long as they cost no more than a part would.</summary>
    static IEnumerable<int> RipeWeapons =>
        from id in Weapon.Keys
        where FunctionUnlockMgr.Instance.IsUnlock(EFunction.Weapon) && Weapons.IsWeaponUnlock(id) && !Weapons.IsWeaponMaxLevel(id)
        let price = Weapons.GetWeaponLevelProgress(id)
        where price.Cost1.x >= price.Cost1.y && price.Cost2.x >= price.Cost2.y && price.Cost2.y <= PriceOfPart
        select id;

    /// <summary>The gold for the cheapest next level of a part.</summary>
    static int PriceOfPart => EquipManager.PartList.Min(static part => Parts.GetEquipPartLvUpCost(part) is [var gold, ..] ? gold.num : int.MaxValue);

    /// <summary>He doesn't look for those that lie further down.</summary>
    static bool SeesMarkedStone => FirstMarkedStone() is >= 0 and < StonesInSight;

    /// <summary>There is something to buy, to merge or to put in.</summary>
    public static bool HasWork =>
        FunctionUnlockMgr.Instance.IsUnlock(EFunction.Equip) && (Parts.AnyPartCanLvUp() || Stones.HasStoneMergeRed() || SeesMarkedStone || RipeWeapons.Any());

    public static async Task Visit(Visitor visitor)
    {
        while (RipeWeapons.FirstOrDefault() is > 0 and var weapon) await Improve(visitor, weapon);
        await visitor.Open<UIEquip>("ButtonEquip");
        await visitor.Learn();
        await visitor.BackTo<UIEquip>();
        if (Parts.AnyPartCanLvUp()) await RaiseLevels(visitor);
        if (Stones.HasStoneMergeRed()) await Merge(visitor);
        while (SeesMarkedStone) await PutIn(visitor);
    }

    static async Task Improve(Visitor visitor, int weapon)
    {
        int level = Weapons.GetWeaponLevel(weapon);
        await visitor.Open<UIWeapon>("ButtonArmory");
        await visitor.Open<UIWeaponInfo>("UIWeaponItem", NumberOf(weapon));
        await visitor.Tap("btnLevelUp");
        await visitor.Until(() => Weapons.GetWeaponLevel(weapon) > level, $"weapon {weapon} kept its level");
        await visitor.BackTo<UIWeapon>();
    }

    /// <summary>The armory shows the weapons in rows, in the order in which they open. The first ones of all rows lie below the others.</summary>
    static int NumberOf(int weapon)
    {
        const int inRow = 3;
        int shown = Weapon.Keys.Count(), place = Weapon.Keys.Count(id => Weapon.Get(id)!.Sort < Weapon.Get(weapon)!.Sort), row = place / inRow;
        return place % inRow == 0 ? row : (shown - 1) / inRow + place - row;
    }

    static async Task RaiseLevels(Visitor visitor)
    {
        float attack = NumericalManager.Instance.Atk;
        await visitor.Open<UIEquipPartLevelUp>("btn_equippartLvUp");
        await visitor.Tap("btnQuickLvUp");
        await visitor.Until(() => !Parts.AnyPartCanLvUp() && NumericalManager.Instance.Atk > attack, "gold didn't make the hero stronger");
        await visitor.BackTo<UIEquip>();
    }

    static async Task Merge(Visitor visitor)
    {
        await visitor.Open<UIStoneMerge>("btn_quickMerge");
        await visitor.Open<UICommonReward>("btn_merge");
        await visitor.BackTo<UIEquip>();
    }

    static List<StoneData> ShownStones() => StoneManager.SortStones(Stones.GetUndressedStoneDatas(), Stones.StoneSort);
    static int FirstMarkedStone() => ShownStones().FindIndex(DataExtensions.CanUp);

    /// <summary>The first one that is marked.</summary>
    static async Task PutIn(Visitor visitor)
    {
        int number = FirstMarkedStone(), id = ShownStones()[number].id;
        await visitor.Open<UIStoneDetail>("StoneItem", number);
        await visitor.Tap("btn_up");
        await visitor.Until(() => Stones.GetDressedStoneIds().Contains(id), $"stone {id} didn't go in");
        await visitor.BackTo<UIEquip>();
    }
}
