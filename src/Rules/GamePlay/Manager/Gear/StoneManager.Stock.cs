namespace GamePlay.Manager;

// The stones that lie in the list, and their order.
public sealed partial class StoneManager
{
    /// <summary>Copies of the player's stones without those in the sockets of the set in use.</summary>
    public List<StoneData> GetUndressedStoneDatas() => Without(GetDressedStoneIds());

    public static List<StoneData> FilterStones(List<StoneData> stones, EEquipPart part) =>
        part == EEquipPart.All ? stones : stones.FindAll(stone => GetStoneConfig(stone.id)!.Part == part);

    public static List<StoneData> SortStones(List<StoneData> stones, int sort) => (StoneSortType)sort switch
    {
        StoneSortType.Quality => [.. stones.OrderByDescending(QualityOf).ThenByDescending(PartOf).ThenBy(static stone => stone.id)],
        StoneSortType.Part => [.. stones.OrderBy(PartOf).ThenByDescending(QualityOf).ThenBy(static stone => stone.id)],
        _ => stones,
    };

    /// <summary>Some stone in the list would make its part better.</summary>
    public bool HasStoneCanUpRed() => GetUndressedStoneDatas().Exists(DataExtensions.CanUp);

    static EQuality QualityOf(StoneData stone) => GetStoneConfig(stone.id)!.Quality;
    static EEquipPart PartOf(StoneData stone) => GetStoneConfig(stone.id)!.Part;

    /// <summary>What is left of the player's stones when one is taken away for each of these. Those that only newer content knows wait for it.</summary>
    List<StoneData> Without(List<int> used)
    {
        Dictionary<int, int> counts = [];
        foreach (int id in used) counts[id] = counts.GetValueOrDefault(id) + 1;
        List<StoneData> left = [];
        foreach (StoneData stone in stoneDatas.Values)
        {
            int count = stone.count - counts.GetValueOrDefault(stone.id);
            if (count > 0 && Stone.ContainsKey(stone.id)) left.Add(new(stone.id, count, stone.isNew, stone.isLock, stone.noShadow));
        }
        return left;
    }
}
