/*
 * Checks how the player's bag finds room, pushes things out, opens cells and tells safe cells from
 * unsafe ones. The tests share the bag of the battle that BattleWorld starts, so Dispose must end
 * that world after each test. Tests about other starting conditions build a fresh PlayerBagState
 * and call Init once the conditions are set.
 */
using GamePlay.Battle;

namespace Game.Tests.Battle;

/// <summary>The bag of six columns, of which the first fifteen cells are open.</summary>
public sealed class GridTests : IDisposable
{
    const int Purse = 1101, TallStack = 1102, Safe = 1103;

    readonly BattleWorld world = new();
    readonly PlayerBagState bag = (PlayerBagState)BattleWorld.Battle.units.GetPlayerChar()!.bagState;

    public void Dispose() => world.Dispose();

    /// <summary>
    /// Fifteen open cells are two full rows of six and three cells of the third. So 1x3 fits at the
    /// left edge, 4x3 lacks the fourth cell of row three, and 7x1 is wider than the bag.
    /// </summary>
    [Theory]
    [InlineData(1, 1, 0, 0)]
    [InlineData(6, 2, 0, 0)]
    [InlineData(1, 3, 0, 0)]
    [InlineData(4, 3, -1, -1)]
    [InlineData(7, 1, -1, -1)]
    public void Things_lie_where_they_first_fit(int width, int height, int x, int y)
    {
        Assert.Equal(x >= 0, bag.CheckCanPlace(width, height));
        bag.MoneyPlaceFlyToBag(new() { ID = Purse, Width = width, Height = height });
        Assert.Equal(x >= 0 ? [new Int2(x, y)] : [], bag.placedList.Keys);
    }

    [Fact]
    public void A_big_thing_pushes_out_what_lies_below_it()
    {
        bag.BagPlace(new(0, 0), 1, 1, Purse, false);
        bag.BagPlace(new(1, 0), 1, 2, TallStack, false);
        bag.BagPlace(new(4, 0), 1, 1, Purse, false);
        Assert.False(bag.CanPlacedPos(0, 0, 2, 1, false));
        Assert.True(bag.CanPlacedPos(0, 0, 2, 1, true));

        // The 2x1 covers both (0, 0) and (1, 0), so two things come out, each with its old corner.
        List<(MapSearchDrop? drop, Int2 pos)> out1 = bag.BagPlace(new(0, 0), 2, 1, Safe, true);
        Assert.Equal([(Purse, new(0, 0)), (TallStack, new(1, 0))], out1.Select(one => (one.drop!.ItemId, one.pos)));
        Assert.Equal((1, 0, 0), (bag.GetMoneyCount(Purse), bag.GetMoneyCount(TallStack), bag.GetMoneyCount(Safe)));
        Assert.Equal((1, 1), (bag.GetCostCount(Purse), bag.GetCostCount(TallStack)));
        // The tall stack also held (1, 1), which must be free again though the new thing does not
        // cover it.
        Assert.True(bag.CanPlacedPos(1, 1, 1, 1, false));

        bag.BagRemove(Purse);
        Assert.Equal([new(0, 0)], bag.placedList.Keys);
        Assert.Empty(world.Errors);
        // Nothing lies at (9, 9): the answer is the default and one error is logged.
        Assert.Equal(default, bag.BagUnPlace(new(9, 9), false));
        Assert.Single(world.Errors);
    }

    [Fact]
    public void Opening_the_whole_bag_leaves_one_cell_more_open_for_good()
    {
        Assert.False(bag.CheckCanPlace(6, 5));
        // More calls than needed, to show that the account's count stops at BAG_ADD_MAX.
        for (int i = 0; i < 9; i++) bag.UnlockAllGrid();
        Assert.True(bag.CheckCanPlace(6, 5));
        Assert.Equal(Constants.BAG_ADD_MAX, AccountManager.Instance.BattleBagMoreUnlock);
        PlayerBagState next = new();
        next.Init(BattleWorld.Battle.units.GetPlayerChar()!);
        Assert.Equal(Constants.BAG_DEFAULT_COUNT + Constants.BAG_ADD_MAX, next.BagUnlockCount);
    }

    /// <summary>A match opens the bag for itself alone, and keeps its corner safe.</summary>
    [Fact]
    public void In_a_match_only_the_corner_is_safe()
    {
        BattleWorld.Battle.data.BattleType = EBattleType.PVP;
        PlayerBagState match = new();
        match.Init(BattleWorld.Battle.units.GetPlayerChar()!);
        Assert.Equal(0, AccountManager.Instance.BattleBagMoreUnlock);
        match.BagPlace(new(0, 0), 1, 2, TallStack, true);
        match.BagPlace(new(1, 1), 1, 2, Safe, true);
        match.BagPlace(new(5, 4), 1, 1, Purse, true);
        // The tall stack on (0, 0) and (0, 1) is safe. The one at (1, 1) reaches down to (1, 2)
        // and is not.
        Assert.Equal([Safe, Purse], match.GetUnSafeMoneyIds());
    }
}
