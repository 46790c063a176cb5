/*
 * Raises part levels, merges stones and puts them in through the game's own screens, while the
 * managers tell beforehand whether a step has work. Visit runs the steps in that order. Each one
 * starts on UIEquip and goes back there, so that the next finds its button.
 */
using FrameWork;
using GamePlay.Manager;
using GamePlay.Panel;
using Structure;
using EFunction = ConfigData.EFunction;

namespace Playthrough;

/// <summary>Turns what the player has brought home into better gear, tap by tap.</summary>
static class Outfitter
{
    static EquipManager Parts => EquipManager.Instance;
    static StoneManager Stones => StoneManager.Instance;

    /// <summary>There is something to buy, to merge or to put in.</summary>
    public static bool HasWork =>
        FunctionUnlockMgr.Instance.IsUnlock(EFunction.Equip) && (Parts.AnyPartCanLvUp() || Stones.HasStoneMergeRed() || Stones.HasStoneCanUpRed());

    public static async Task Visit(Visitor visitor)
    {
        await visitor.Open<UIEquip>("ButtonEquip");
        if (Parts.AnyPartCanLvUp()) await RaiseLevels(visitor);
        if (Stones.HasStoneMergeRed()) await Merge(visitor);
        while (Stones.HasStoneCanUpRed()) await PutIn(visitor);
    }

    static async Task RaiseLevels(Visitor visitor)
    {
        // Read before the tap, as the wait below compares with it: no part may be left to raise,
        // and attack must have grown.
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

    /// <summary>The first one that is marked.</summary>
    static async Task PutIn(Visitor visitor)
    {
        // The index found in this list also picks the StoneItem to tap, so its order has to match
        // the screen's.
        List<StoneData> list = StoneManager.SortStones(Stones.GetUndressedStoneDatas(), Stones.StoneSort);
        // If the third stone is the first that fits, number is 2; with none it would be -1 and the
        // indexer would throw, hence Visit's check before each call.
        int number = list.FindIndex(DataExtensions.CanUp), id = list[number].id;
        await visitor.Open<UIStoneDetail>("StoneItem", number);
        await visitor.Tap("btn_up");
        await visitor.Until(() => Stones.GetDressedStoneIds().Contains(id), $"stone {id} didn't go in");
        await visitor.BackTo<UIEquip>();
    }
}
