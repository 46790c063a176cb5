/*
 * Checks how stones go into the sockets of equipment, merge, get locked, are sorted and change the
 * hero's numbers. xUnit builds a new instance for each test, so each begins with a Session of its
 * own. Give fills the bag, and the effect of what follows is read from StoneManager,
 * NumericalManager or the red dots. StonePlan picks the set that later calls work on, so its place
 * among the steps matters.
 */
using ConfigData;
using Structure;

namespace Game.Tests.Managers;

public sealed class StoneTests : IDisposable
{
    readonly Session session = new();

    static StoneManager Stones => StoneManager.Instance;

    public void Dispose() => session.Dispose();

    [Fact]
    public void A_set_has_sockets_of_its_own_and_shares_the_stones()
    {
        int bonuses = 0;
        MessageCenter.Register(MessageConst.UIStonDataChange, _ => bonuses++);
        Give(1201, 1);
        float health = NumericalManager.Instance.Hp;
        Assert.True(Stones.UpStone(1201));
        Assert.Equal((health + 30, 1), (NumericalManager.Instance.Hp, bonuses));
        Assert.Empty(Stones.GetUndressedStoneDatas());

        Stones.StonePlan = 2;
        Assert.Equal((health, 1), (NumericalManager.Instance.Hp, Stones.GetUndressedStoneDatas().Count));
        Assert.False(Stones.CheckStoneWash(1201));
        // Opened while set 2 is chosen, yet set 1 shows it: index 4 reads 0 (open and empty),
        // index 5 stays -1 (locked). Sets differ in their stones, not in their open sockets.
        Stones.UnlockStoneSlot(EEquipPart.Helmet, 4);
        Stones.StonePlan = 1;
        Assert.Equal([1201, 0, 0, 0, 0, -1], Stones.GetStone(EEquipPart.Helmet));
        Stones.DownStone(EEquipPart.Helmet, 0);
        Assert.Equal(health, NumericalManager.Instance.Hp);
    }

    /// <summary>
    /// A part takes one stone of a kind, so 1203 finds no place beside another 1203 or the better
    /// 1204, even with sockets empty. When the open sockets are full it can replace the weaker
    /// 1202, but none of four other kinds that are as good as itself.
    /// </summary>
    [Theory]
    [InlineData(new[] { 0, 0, 0, 0, -1, -1 }, 1203, true)]
    [InlineData(new[] { 1203, 0, 0, 0, -1, -1 }, 1203, false)]
    [InlineData(new[] { 1204, 0, 0, 0, -1, -1 }, 1203, false)]
    [InlineData(new[] { 1202, 1103, 1303, 1403, -1, -1 }, 1203, true)]
    [InlineData(new[] { 1503, 1103, 1303, 1403, -1, -1 }, 1203, false)]
    public void A_stone_is_marked_when_it_makes_its_part_better(int[] sockets, int stone, bool isBetter)
    {
        // GetStone hands out the manager's own array, so this fills the sockets without UpStone.
        sockets.CopyTo(Stones.GetStone(EEquipPart.Helmet), 0);
        Give(stone, 2);
        Assert.Equal((isBetter, isBetter), (new StoneData(stone, 1).CanUp(), Stones.HasStoneCanUpRed()));
    }

    [Fact]
    public void Three_free_stones_of_a_part_and_quality_become_one_of_the_next()
    {
        Assert.False(Stones.HasStoneMergeRed() || Stones.FirstCanMergeTag);
        Give(4202, 2);
        Give(2101, 4);
        Give(2301, 3);
        Give(1107, 9);
        Give(6102, 3);
        Stones.LockStone(6102);
        // The belt goes into set 3 but the merge is asked for from set 1, so use in another set
        // must count.
        Stones.StonePlan = 3;
        Stones.UpStone(2101);
        Stones.StonePlan = 1;

        // Six belts of seven: one is in a set. Locked ones, the highest quality and two of a kind stay.
        List<List<StoneData>> batches = Stones.GetMergeStoneDataList();
        Assert.Equal([[2101, 2101, 2101], [2301, 2301, 2301]], batches.Select(static batch => batch.Select(static stone => stone.id)));
        Assert.True(Stones.HasStoneMergeRed() && Stones.FirstCanMergeTag);
        List<StoneData> merged = Stones.MergeStone(batches);
        Assert.Equal(2, merged.Count);
        Assert.All(merged, static stone => Assert.Equal((EEquipPart.Belt, EQuality.Quality2),
            (StoneManager.GetStoneConfig(stone.id)!.Part, StoneManager.GetStoneConfig(stone.id)!.Quality)));
        Assert.Equal((1, null), (Stones.GetStoneData(2101)!.count, Stones.GetStoneData(2301)));
        // Both results may share an id and then one entry with count 2; without DistinctBy that
        // entry would be added twice.
        Assert.Equal(2, merged.DistinctBy(static stone => stone.id).Sum(stone => Stones.GetStoneData(stone.id)!.count));
        Assert.False(Stones.HasStoneMergeRed());
    }

    [Fact]
    public void Dots_go_out_when_another_set_or_a_lock_leaves_nothing_to_do()
    {
        Give(1203, 1);
        // The only copy fills set 1. Set 2 still has an empty helmet, so there the stone has
        // somewhere to go.
        Stones.GetStone(EEquipPart.Helmet)[0] = 1203;
        Stones.StonePlan = 2;
        Assert.True(RedDotMgr.Instance.IsRed(EFunction.StoneUp));
        Stones.StonePlan = 1;
        Assert.False(RedDotMgr.Instance.IsRed(EFunction.StoneUp));

        Give(2101, 3);
        Assert.True(RedDotMgr.Instance.IsRed(EFunction.StoneMerge));
        Stones.LockStone(2101);
        Assert.False(RedDotMgr.Instance.IsRed(EFunction.StoneMerge));
    }

    [Fact]
    public void Lists_are_sorted_by_quality_or_by_part()
    {
        foreach (int id in (int[])[1102, 6101, 1101, 6102, 3105]) Give(id, 1);
        List<StoneData> all = Stones.GetUndressedStoneDatas();
        Assert.Equal([3105, 6102, 1102, 6101, 1101], StoneManager.SortStones(all, (int)StoneSortType.Quality).Select(static stone => stone.id));
        Assert.Equal([1102, 1101, 3105, 6102, 6101], StoneManager.SortStones(all, (int)StoneSortType.Part).Select(static stone => stone.id));
        Assert.Equal([1102, 1101], StoneManager.FilterStones(all, EEquipPart.Helmet).Select(static stone => stone.id));
    }

    [Fact]
    public void Every_kind_of_stone_is_seen_in_the_heros_numbers()
    {
        string bare = NumericalManager.Instance.ShowDetail();
        foreach (Stone.Data row in StoneManager.Stone.Values.Where(static row => row.Quality == EQuality.Quality7))
        {
            Give(row.Id, 1);
            Stones.UpStone(row.Id);
            Assert.NotEqual(bare, NumericalManager.Instance.ShowDetail());
            // Frees socket 0 for the next stone. The stones stay in the bag, so the last check
            // also shows that free ones add nothing.
            Stones.DownStone(row.Part, 0);
        }
        Assert.Equal(bare, NumericalManager.Instance.ShowDetail());
    }

    [Fact]
    public void Every_part_has_a_kind_for_each_socket_and_something_to_recast_into()
    {
        foreach (EEquipPart part in EquipManager.PartList)
        {
            int kinds = StoneManager.Stone.Values.Where(row => row.Part == part).DistinctBy(static row => row.Type).Count();
            // The length of the price list serves as the number of sockets; with fewer kinds, a
            // socket could not be filled.
            Assert.InRange(kinds, Constants.STONE_SLOT_UNLOCK_PRICE.Length, int.MaxValue);
            for (EQuality quality = EQuality.Quality5; quality <= EQuality.Quality7; quality++)
                Assert.NotEmpty(StoneManager.GetWashStones(StoneManager.Stone.Values.First(row => row.Part == part && row.Quality == quality), false));
        }
    }

    static void Give(int id, int count) => Stones.AddStone(new StoneData(id, count));
}
