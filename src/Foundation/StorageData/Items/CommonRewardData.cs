namespace Structure;

/// <summary>Money, equipment and gems that are shown and given in one go.</summary>
public sealed class CommonRewardData
{
    public List<MoneyData> moneyList = [];
    public List<EquipData> equipList = [];
    public List<StoneData> stoneList = [];

    public bool IsEmpty => moneyList.Count + equipList.Count + stoneList.Count == 0;

    /// <summary>Adds another bundle. An empty list takes over the other one itself: hand in lists of your own.</summary>
    public void Merge(CommonRewardData mergeData)
    {
        moneyList = Merged(moneyList, mergeData.moneyList, static (mine, other) => mine.id == other.id, static (mine, other) => mine.num += other.num);
        equipList = Merged(equipList, mergeData.equipList, static (_, _) => false, static (_, _) => { });
        stoneList = Merged(stoneList, mergeData.stoneList, static (mine, other) => mine.id == other.id, static (mine, other) => mine.count += other.count);
    }

    static List<T> Merged<T>(List<T>? mine, List<T>? others, Func<T, T, bool> isSame, Action<T, T> add)
    {
        if (mine == null || mine.Count == 0) return others ?? [];
        foreach (T other in others ?? [])
        {
            int index = mine.FindIndex(one => isSame(one, other));
            if (index < 0) mine.Add(other);
            else add(mine[index], other);
        }
        return mine;
    }
}
