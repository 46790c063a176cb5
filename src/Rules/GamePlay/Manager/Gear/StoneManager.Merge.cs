using StoneRow = ConfigData.Stone.Data;

namespace GamePlay.Manager;

// Stones that become other stones.
public sealed partial class StoneManager
{
    const int FixedCount = 5;

    /// <summary>The player could merge stones once.</summary>
    public bool FirstCanMergeTag { get => GetData().firstCanMergeTag; private set => Store(ref GetData().firstCanMergeTag, value); }

    bool StoneFixFlag => GetData().stoneFixFlag;

    /// <summary>All that can be merged now, in batches of one part and quality. Stones in the sockets of any set stay out.</summary>
    public List<List<StoneData>> GetMergeStoneDataList() =>
        Batches(Without([.. GetData().dressedStonesDic.Values.SelectMany(plan => plan.Values).SelectMany(slots => slots).Where(id => id > 0)]));

    /// <summary>The list shows enough stones for a merge, but other sets need them.</summary>
    public bool AreMergesInOtherSets() => GetMergeStoneDataList().Count == 0 && Batches(GetUndressedStoneDatas()).Count > 0;

    public bool HasStoneMergeRed()
    {
        bool can = GetMergeStoneDataList().Count > 0;
        if (can && !FirstCanMergeTag) FirstCanMergeTag = true;
        return can;
    }

    /// <summary>A stone of the same part and the next quality, by chance; null when there is none.</summary>
    public static StoneRow? GetMergeStone(int stoneId) => MergePool(GetStoneConfig(stoneId)!) is { } pool ? Stone[pool[Dice.Play.Int(0, pool.Count)]] : null;

    /// <summary>One new stone for each batch.</summary>
    public List<StoneData> MergeStone(List<List<StoneData>> batches)
    {
        List<StoneData> merged = [];
        foreach (List<StoneData> batch in batches)
        {
            StoneData stone = new(GetMergeStone(batch[0].id)!.Id, 1);
            batch.ForEach(MinusStone);
            AddStone(stone);
            merged.Add(stone);
        }
        TaskManager.Instance.DoneTaskType(ETaskType.MergeStone, 1);
        MessageCenter.Announce(MessageConst.StoneDataChanged, true);
        RedDotMgr.Instance.Refresh(EFunction.StoneUp);
        return merged;
    }

    /// <summary>What a stone may be recast into.</summary>
    public static List<StoneRow> GetWashStones(StoneRow stone, bool addSelf) =>
        [.. Stone.Values.Where(row => row.Part == stone.Part && row.Quality == stone.Quality && row.Pool5 == 1 && (addSelf || row != stone))];

    /// <summary>Whether the player has one of these that no set needs.</summary>
    public bool CheckStoneWash(int id) =>
        GetStoneData(id) is { } stone && GetData().dressedStonesDic.Values.Sum(plan => plan.Values.Sum(slots => slots.Count(slot => slot == id))) < stone.count;

    public StoneData WashStone(StoneData stoneData, StoneRow stone)
    {
        DLog.LogFormat("用{0}洗炼结果{1}", stoneData.id, stone.Id);
        MinusStone(new(stoneData.id, 1));
        StoneData washed = new(stone.Id, 1);
        AddStone(washed);
        MessageCenter.Announce(MessageConst.StoneDataChanged, true);
        RedDotMgr.Instance.Refresh(EFunction.StoneUp);
        return washed;
    }

    static List<List<StoneData>> Batches(List<StoneData> free)
    {
        List<List<StoneData>> batches = [];
        IEnumerable<IGrouping<(EEquipPart Part, EQuality Quality), StoneData>> alike = free.Where(CanMerge).GroupBy(stone => (PartOf(stone), QualityOf(stone)));
        foreach (IGrouping<(EEquipPart Part, EQuality Quality), StoneData> group in alike.OrderBy(group => group.Key))
        {
            IEnumerable<StoneData> units = group.SelectMany(static stone => Enumerable.Repeat(stone, stone.count))
                .Select(static stone => new StoneData(stone.id, 1, stone.isNew, false, false));
            int size = Constants.STONE_QUALITY_MERGE_COUNT[group.Key.Quality];
            batches.AddRange(units.Chunk(size).Where(batch => batch.Length == size).Select(static batch => batch.ToList()));
        }
        return batches;
    }

    static bool CanMerge(StoneData stone) => !stone.isLock && (int)QualityOf(stone) < Constants.QUALITY_MAX && MergePool(GetStoneConfig(stone.id)!) != null;

    static List<int>? MergePool(StoneRow row) => stoneMergePoolDic.GetValueOrDefault((row.Quality + 1, row.Part));

    /// <summary>Once for each player: an early version let counts grow without end.</summary>
    void FixCounts()
    {
        DLog.Log("用于修复宝石0.0.23-59版本,战斗结束打点报错导致的宝石数量指数上升的bug");
        foreach (StoneData stone in stoneDatas.Values) stone.count = Math.Min(stone.count, FixedCount);
        GetData().stoneFixFlag = true;
        Save();
    }
}
