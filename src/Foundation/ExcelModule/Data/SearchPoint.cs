namespace ConfigData;

/// <summary>Places to search.</summary>
public class SearchPoint : Table<SearchPoint, int, SearchPoint.Data>
{
    public class Data : Row
    {
        [Label("id")] public int ID;
        [Label("搜索点ID")] public int PointId;
        [Label("地图ID")] public int MapId;
        [Label("房间ID")] public int RoomId;
        [Label("是否是广告搜索点")] public int IsRv; // 1 asks for a video first
        [Label("产出银币")] public Int2 SilverNum; // from, to
        [Label("掉落配件物品ID"), Key<BattleMoney>] public int WeaponModId;
        [Label("列表模板1")] public int[] PoolIndex1 = []; // the map's pools, search by search; 0 is silver, 999 the mod
    }
}
