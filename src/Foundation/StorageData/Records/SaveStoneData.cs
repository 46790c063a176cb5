using ConfigData;
using Quelto.Norvek.Storage;

/// <summary>Gems: owned, set into the parts of the gear in five plans, and the bags that new ones are drawn from.</summary>
[StorageObject("SaveStoneData", false, false)]
public sealed class SaveStoneData : SaveBaseData<SaveStoneData>
{
    const int PlanCount = 5;

    public static readonly List<EQuality> QUALITY_LIST =
        [EQuality.Quality1, EQuality.Quality2, EQuality.Quality3, EQuality.Quality4, EQuality.Quality5, EQuality.Quality6, EQuality.Quality7];

    /// <summary>Six sockets for each part: 0 is open and empty, below 0 is locked.</summary>
    public static readonly Dictionary<EEquipPart, int[]> INIT_DRESSED_STONES =
        ((EEquipPart[])[EEquipPart.Helmet, EEquipPart.Belt, EEquipPart.HandGuard, EEquipPart.Panes, EEquipPart.Armor, EEquipPart.Shoes])
        .ToDictionary(part => part, _ => (int[])[0, 0, 0, 0, -1, -1]);

    public Dictionary<int, StoneData> stoneDatas = [];
    public Dictionary<EEquipPart, int[]> dressedStones = []; // from the time of a single plan
    public int stoneLoginDayCount = 1;
    public bool isTrans; // there are several plans
    public bool firstCanMergeTag; // the player was told that gems can be merged
    public int stonePlan = 1; // the one in use
    public Dictionary<EQuality, List<int>> stoneQualityPool = []; // what is left in the bag of each quality
    public Dictionary<int, Dictionary<EEquipPart, int[]>> dressedStonesDic = []; // by plan
    public int stoneSort;
    public bool stoneFixFlag; // counts that an early version let grow without end were put right

    public static Dictionary<EEquipPart, int[]> GetTemplate() => INIT_DRESSED_STONES.ToDictionary(slots => slots.Key, slots => (int[])slots.Value.Clone());

    public override void InitFromDefaults()
    {
        stoneLoginDayCount = 1;
        dressedStones = GetTemplate();
        dressedStonesDic.Clear();
        for (int plan = 1; plan <= PlanCount; plan++) dressedStonesDic.Add(plan, GetTemplate());
        isTrans = true;
        stoneQualityPool.Clear();
        EnsureStoneQualityPool();
        stoneSort = 0;
    }

    /// <summary>Fills the bags of qualities that have none yet; true when there was one.</summary>
    public bool EnsureStoneQualityPool()
    {
        bool isAdded = false;
        foreach (EQuality quality in QUALITY_LIST)
        {
            if (stoneQualityPool.ContainsKey(quality)) continue;
            if (!Quality.Exist(quality))
            {
                DLog.LogWarning($"[SaveStoneData] EnsureStoneQualityPool 时 Quality 配置未就绪: {quality}");
                continue;
            }
            stoneQualityPool.Add(quality, [.. Quality.Get(quality)!.RandomPool]);
            isAdded = true;
        }
        return isAdded;
    }
}
