/*
 * Joins two kinds of gem state. The static tables hold configuration shared by the whole game,
 * while the instance properties read the player's own gems, bags and slots from the save data. The
 * plan number selects which set of slots dressedStones returns.
 */
namespace GamePlay.Manager;

/// <summary>The player's gems, and the bags and pools that new ones are drawn from.</summary>
public sealed class StoneManager : SingletonMgr<StoneManager, SaveStoneData>, IBaseMgr
{
    /// <summary>
    /// These three start empty, and readonly protects only the references, so their contents can
    /// still be filled or cleared.
    /// </summary>
    public static readonly OrderedDictionary<int, ConfigData.Stone.Data> Stone = [];
    public static readonly Dictionary<EQuality, List<int>> stoneStagePoolDic = [];
    public static readonly Dictionary<EQuality, List<int>> stoneRandomPoolDic = [];

    public Dictionary<int, StoneData> stoneDatas => GetData().stoneDatas;
    public Dictionary<EQuality, List<int>> StoneQualityPool => GetData().stoneQualityPool;
    /// <summary>
    /// Must be a key of dressedStonesDic, or reading dressedStones throws.
    /// </summary>
    public int StonePlan => GetData().stonePlan;

    /// <summary>The slots of the plan in use.</summary>
    public Dictionary<EEquipPart, int[]> dressedStones => GetData().dressedStonesDic[StonePlan];

    public void Init() { }
    public static ConfigData.Stone.Data? GetStoneConfig(int stoneId) => null;
    /// <summary>
    /// Returns null for a gem the player has no entry for.
    /// </summary>
    public StoneData? GetStoneData(int id) => stoneDatas.GetValueOrDefault(id);
    public void AddStone(StoneData stoneData) { }
    public void AddStone(List<StoneData>? stones) { }
    public void StoneExchange(List<StoneData> stones) { }
    public static int ExchangeStone(int moneyId) => 0;
    public static List<StoneData> ExchangeStone(OrderedDictionary<int, int> tokens) => [];
    public CommonProperty GetAllStoneProperty() => new();
    public List<int> GetStoneChooseIds() => [];

    public void Destroy() { }
}
