using ConfigData;
using StoneRow = ConfigData.Stone.Data;

namespace GamePlay.Manager;

// The stones of all parts in one table, and the pools and bags that new ones are drawn from.
public sealed partial class StoneManager
{
    public static readonly OrderedDictionary<int, StoneRow> Stone = [];

    // Stones by quality: those that chapters give, that boxes have, and that a random stone may be.
    public static readonly Dictionary<EQuality, List<int>> stoneStagePoolDic = [];
    public static readonly Dictionary<EQuality, List<int>> stoneStorePoolDic = [];
    public static readonly Dictionary<EQuality, List<int>> stoneRandomPoolDic = [];

    /// <summary>What a merge may give, by quality and part.</summary>
    public static readonly Dictionary<(EQuality, EEquipPart), List<int>> stoneMergePoolDic = [];

    /// <summary>By quality, a bag in which each stone lies once. Nobody fills it again.</summary>
    public Dictionary<EQuality, List<int>> StoneQualityPool => GetData().stoneQualityPool;

    /// <summary>As "Blue stone for the helmet".</summary>
    public static string GetStoneName(StoneRow stone) => Utils.FormatLanguage($"StoneFor{stone.Part}", Utils.GetLanguage(stone.Name!));

    public static StoneRow? GetStoneConfig(int stoneId)
    {
        if (Stone.TryGetValue(stoneId, out StoneRow? row)) return row;
        DLog.LogError($"不存在的宝石ID[{stoneId}]");
        return null;
    }

    public static List<int>? GetStoneStorePoolByQuality(EQuality quality) => stoneStorePoolDic.GetValueOrDefault(quality);

    /// <summary>
    /// Changes stones that were drawn by chance for others out of the bag of their quality, until it is empty: the player gets each once before any comes
    /// twice. Those that only a newer game on his other device knows stay in it.
    /// </summary>
    public void StoneExchange(List<StoneData> stones)
    {
        foreach (StoneData stone in stones)
        {
            if (GetStoneConfig(stone.id) is not { } row || !StoneQualityPool.TryGetValue(row.Quality, out List<int>? bag)) continue;
            int[] known = [.. bag.Where(Stone.ContainsKey)];
            if (known.Length == 0) continue;
            stone.id = known[Dice.Play.Int(0, known.Length)];
            bag.Remove(stone.id);
            Save();
        }
    }

    /// <summary>The stone that a token for a random one becomes; 0 when there is none.</summary>
    public static int ExchangeStone(int moneyId) =>
        MoneyConfig.Exist(moneyId) && MoneyConfig.Get(moneyId) is { Type: EMoneyType.RandomStone } row
        && stoneRandomPoolDic.TryGetValue(row.Quality, out List<int>? pool)
            ? pool[Dice.Play.Int(0, pool.Count)]
            : 0;

    public static List<StoneData> ExchangeStone(OrderedDictionary<int, int> tokens)
    {
        OrderedDictionary<int, StoneData> drawn = [];
        foreach ((int moneyId, int count) in tokens)
        {
            for (int i = 0; i < count; i++)
            {
                int id = ExchangeStone(moneyId);
                if (id != 0 && !drawn.TryAdd(id, new(id, 1))) drawn[id].count++;
            }
        }
        RedDotMgr.Instance.Refresh(EFunction.StoneUp);
        return [.. drawn.Values];
    }

    static void ReadTables()
    {
        Stone.Clear();
        stoneStagePoolDic.Clear();
        stoneMergePoolDic.Clear();
        stoneStorePoolDic.Clear();
        stoneRandomPoolDic.Clear();
        AddTable(Stone1.Keys, Stone1.Get);
        AddTable(Stone2.Keys, Stone2.Get);
        AddTable(Stone3.Keys, Stone3.Get);
        AddTable(Stone4.Keys, Stone4.Get);
        AddTable(Stone5.Keys, Stone5.Get);
        AddTable(Stone6.Keys, Stone6.Get);
    }

    static void AddTable(IEnumerable<int> keys, Func<int, StoneRow?> get)
    {
        foreach (int id in keys)
        {
            StoneRow row = get(id)!;
            Stone.Add(id, row);
            if (row.Pool1 == 1) AddTo(stoneStagePoolDic, row.Quality, id);
            if (row.Pool2 == 1) AddTo(stoneMergePoolDic, (row.Quality, row.Part), id);
            if (row.Pool3 == 1) AddTo(stoneStorePoolDic, row.Quality, id);
            if (row.Pool4 == 1) AddTo(stoneRandomPoolDic, row.Quality, id);
        }
    }

    static void AddTo<T>(Dictionary<T, List<int>> pools, T key, int id) where T : notnull
    {
        if (!pools.TryGetValue(key, out List<int>? pool)) pools[key] = pool = [];
        pool.Add(id);
    }
}
