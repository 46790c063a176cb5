using ConfigData;
using StoneRow = ConfigData.Stone.Data;

namespace GamePlay.Manager;

/// <summary>The player's gems, and the bags and pools that new ones are drawn from.</summary>
public sealed class StoneManager : SingletonMgr<StoneManager, SaveStoneData>, IBaseMgr
{
    /// <summary>The gems of all parts in one table.</summary>
    public static readonly OrderedDictionary<int, StoneRow> Stone = [];

    // Gems by quality: those that chapters give, and those that a random gem may be.
    public static readonly Dictionary<EQuality, List<int>> stoneStagePoolDic = [];
    public static readonly Dictionary<EQuality, List<int>> stoneRandomPoolDic = [];

    public Dictionary<int, StoneData> stoneDatas => GetData().stoneDatas;

    /// <summary>By quality, the gems that will come before any of them comes twice.</summary>
    public Dictionary<EQuality, List<int>> StoneQualityPool => GetData().stoneQualityPool;

    /// <summary>The slots of the plan in use: 0 is empty, below 0 is locked.</summary>
    public Dictionary<EEquipPart, int[]> dressedStones => GetData().dressedStonesDic[GetData().stonePlan];

    public void Init()
    {
        if (GetData().EnsureStoneQualityPool()) Save();
        Stone.Clear();
        stoneStagePoolDic.Clear();
        stoneRandomPoolDic.Clear();
        AddTable(Stone1.Keys, Stone1.Get);
        AddTable(Stone2.Keys, Stone2.Get);
        AddTable(Stone3.Keys, Stone3.Get);
        AddTable(Stone4.Keys, Stone4.Get);
        AddTable(Stone5.Keys, Stone5.Get);
        AddTable(Stone6.Keys, Stone6.Get);
    }

    public static StoneRow? GetStoneConfig(int stoneId)
    {
        if (Stone.TryGetValue(stoneId, out StoneRow? row)) return row;
        DLog.LogError($"不存在的宝石ID[{stoneId}]");
        return null;
    }

    public StoneData? GetStoneData(int id) => stoneDatas.GetValueOrDefault(id);

    public void AddStone(StoneData stoneData)
    {
        // A copy: rewards are shown after they were given, and may be given again.
        if (GetStoneData(stoneData.id) is { } owned) owned.count = MoneyManager.Sum(owned.count, stoneData.count);
        else stoneDatas[stoneData.id] = new(stoneData.id, stoneData.count, true, stoneData.isLock, stoneData.noShadow);
        Save();
        RedDotMgr.Instance.Refresh(EFunction.StoneMerge);
        RedDotMgr.Instance.Refresh(EFunction.StoneUp);
    }

    public void AddStone(List<StoneData>? stones)
    {
        foreach (StoneData stone in stones ?? []) AddStone(stone);
    }

    /// <summary>The best gem of the same kind in the slots of its part; 0 when there is none.</summary>
    public EQuality GetStoneMaxQualityByType(int id)
    {
        if (GetStoneConfig(id) is not { } row || !dressedStones.TryGetValue(row.Part, out int[]? slots)) return 0;
        EQuality best = 0;
        foreach (int slot in slots)
            if (slot > 0 && GetStoneConfig(slot) is { } dressed && dressed.Type == row.Type && dressed.Quality > best) best = dressed.Quality;
        return best;
    }

    /// <summary>The player looks at one of his gems, which is no longer new then. False when he has none of that kind.</summary>
    public bool DetailStone(int id)
    {
        if (GetStoneData(id) is not { } stone)
        {
            DLog.LogFormat("不存在宝石{0}", id);
            return false;
        }
        stone.isNew = false;
        Save();
        MessageCenter.Broadcast(MessageConst.UIStoneNewChanged, MessageCenter.NoArgs);
        return true;
    }

    /// <summary>Puts gems from the bag of their quality in the place of those that were drawn; an empty bag leaves them.</summary>
    public void StoneExchange(List<StoneData> stones)
    {
        foreach (StoneData stone in stones)
        {
            if (GetStoneConfig(stone.id) is not { } row || !StoneQualityPool.TryGetValue(row.Quality, out List<int>? bag) || bag.Count == 0) continue;
            stone.id = bag[Dice.Play.Int(0, bag.Count)];
            bag.Remove(stone.id);
            Save();
        }
    }

    /// <summary>The gem that a token for a random one becomes; 0 when there is none.</summary>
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

    /// <summary>The gems of a quality that the store's boxes may give.</summary>
    public static List<int> GetStoneStorePoolByQuality(EQuality quality) =>
        [.. Stone.Values.Where(row => row.Pool3 == 1 && row.Quality == quality).Select(static row => row.Id)];

    /// <summary>What the gems in the slots add up to.</summary>
    public CommonProperty GetAllStoneProperty()
    {
        CommonProperty sum = new();
        foreach (StoneRow row in Dressed())
        {
            sum.Atk += row.Atk;
            sum.Hp += row.Hp;
            sum.CritRatio += row.CritRatio;
            sum.Crit += row.Crit;
            sum.Speed += row.Speed;
            sum.BombAtk += row.BombAtk;
            sum.TrapAtk += row.TrapAtk;
            sum.AddSeries(row.SeriesType, row.SeriesDmgDelta);
            for (int i = 0; i < row.WeaponType.Length; i++) sum.AddWeapon(row.WeaponType[i], row.WeaponDmgDelta[i]);
        }
        return sum;
    }

    /// <summary>The cards that the gems in the slots bring into battle.</summary>
    public List<int> GetStoneChooseIds() => [.. Dressed().Select(row => row.ChooseId)];

    public void Destroy() { }

    IEnumerable<StoneRow> Dressed() => dressedStones.Values.SelectMany(slots => slots).Where(id => id > 0 && Stone.ContainsKey(id)).Select(id => Stone[id]);

    static void AddTable(IEnumerable<int> keys, Func<int, StoneRow?> get)
    {
        foreach (int id in keys)
        {
            StoneRow row = get(id)!;
            Stone.Add(id, row);
            if (row.Pool1 == 1) AddTo(stoneStagePoolDic, row);
            if (row.Pool4 == 1) AddTo(stoneRandomPoolDic, row);
        }
    }

    static void AddTo(Dictionary<EQuality, List<int>> pools, StoneRow row)
    {
        if (!pools.TryGetValue(row.Quality, out List<int>? pool)) pools[row.Quality] = pool = [];
        pool.Add(row.Id);
    }
}
