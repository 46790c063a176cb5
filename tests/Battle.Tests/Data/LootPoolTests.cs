/*
 * Checks what BattleData hands out when something drops: items from the map's pools, gold by plan,
 * and mods. No battle is needed, as the tests work on a bare BattleData with a small map config.
 */
using GamePlay.Battle;

namespace Game.Tests.Battle;

public sealed class LootPoolTests
{
    const int Gold = Constants.BATTLE_EXC_PLAN_GOLD_ITEM_ID, Mod = Constants.BATTLE_MOD_DROP_POOL_INDEX;

    readonly BattleData data = new() { mapConfig = new() { ItemPool1 = [1002, 1002], GoldExc2 = [1102], GoldExc3 = [1103] } };

    [Fact]
    public void A_pool_hands_out_what_it_has_and_then_nothing()
    {
        Assert.Equal([1002, 1002, 0], Draw(3, () => data.GetItemFromPool(1, 0)));
        // Drawing uses up a copy; the map's own list must stay whole for the next battle.
        Assert.Equal([1002, 1002], data.mapConfig.ItemPool1);
    }

    [Fact]
    public void A_plan_rations_gold_by_its_worth()
    {
        data.excPlanGoldData = new() { Exc1 = 5, Exc2 = 3, Exc3 = 1, Exc5 = 9 };
        int[] drawn = Draw(60, () => data.CheckItemPoolId(Gold));
        // The plan allows three of worth 2 and one of worth 3. Worths 1 and 5 have no items on
        // this map, so their shares stay unspent.
        Assert.Equal([1102, 1102, 1102, 1103], drawn.Where(id => id > 0).Order());
        Assert.Equal(5, data.excPlanGoldData.Exc1);
        Assert.Equal(1021, data.CheckItemPoolId(1021));
    }

    [Fact]
    public void One_mod_drops_in_a_battle()
    {
        data.modPool.AddRange([901, 902]);
        data.modDrop.AddRange([-1, 1]);
        // The two lists go by position: 901 has -1 and never drops, 902 has 1 and drops once. 903
        // is not in the pool.
        Assert.Equal(0, data.GetItemFromPool(Mod, 901));
        Assert.Equal(0, data.GetItemFromPool(Mod, 903));
        Assert.Equal(902, data.GetItemFromPool(Mod, 902));
        Assert.Equal(0, data.GetItemFromPool(Mod, 902));
    }

    /// <summary>In the bag the second one would be worth nothing.</summary>
    [Fact]
    public void A_missions_prize_does_not_drop_as_well()
    {
        data.modPool.Add(901);
        data.modDrop.Add(1);
        data.takenMods.Add(901);
        Assert.Equal(0, data.GetItemFromPool(Mod, 901));
    }

    static int[] Draw(int times, Func<int> draw) => [.. Enumerable.Range(0, times).Select(_ => draw())];
}
