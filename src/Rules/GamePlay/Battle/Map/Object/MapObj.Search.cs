using ConfigData;

namespace GamePlay.Battle;

// What the map hides, and what lies around on it.
public sealed partial class MapObj
{
    /// <summary>The most pieces into which a heap falls apart.</summary>
    const int ONCE_DROP_MAX_COUNT = 6;

    public readonly List<SearchPointBase> searchPointList = [];

    /// <summary>All loot that lies around or flies, but what has fallen in this very frame.</summary>
    public IEnumerable<MapSearchDrop> Drops => behaviourList.OfType<MapSearchDrop>();

    /// <summary>The fight is won: what comes later isn't marked either.</summary>
    bool areOffersHidden;

    public void AddSearchPoint(SearchPointBase point)
    {
        searchPointList.Add(point);
        if (areOffersHidden) point.goAnim.SetActive(false);
    }

    public List<SearchPointBase> GetSearchPoints() => searchPointList;

    public SearchPointBase? GetSearchPointById(int id) => searchPointList.Find(point => point.Index == id);

    /// <summary>What the points that count have given so far.</summary>
    public int GetSearchPointDropCount() => searchPointList.Where(point => point.IsProgressPoint).Sum(point => point.DropCount);

    /// <summary>How many points have been searched, of all that count.</summary>
    public (int searched, int total) GetChapterSearchProgress() => Count(searchPointList);

    /// <summary>How many points have been searched, of all that ask for a video, or that don't.</summary>
    public (int searched, int total) GetChapterSearchPointCount(bool isRv) =>
        Count(searchPointList.FindAll(point => point is MapSearchPoint search && search.config.IsRv == (isRv ? 1 : 0)));

    /// <summary>Nothing is for sale any more, and nothing to be searched.</summary>
    public void HideOffers()
    {
        areOffersHidden = true;
        foreach (MapBlock block in blockList) block.Picture?.SetActive(false);
        foreach (SearchPointBase point in searchPointList) point.goAnim.SetActive(false);
    }

    /// <summary>Gives the hero all coins that lie about, and takes what flies to him out of the air: the battle stands still from now on.</summary>
    public void GatherCoins()
    {
        TakeChanges();
        foreach (MapSearchDrop drop in Drops)
            if (drop.IsSilver) drop.GetItem();
            else if (drop.IsTaken) drop.Remove();
        TakeChanges();
    }

    /// <summary>Lets loot fall. A heap comes as several pieces.</summary>
    /// <param name="itemId">What it is.</param>
    /// <param name="itemCount">How much of it.</param>
    /// <param name="createPos">Where it comes from.</param>
    /// <param name="caster">Whose it is; the hero's when nobody's.</param>
    /// <param name="animType">How it falls.</param>
    /// <param name="groupInfo">Whether it is one of several that lie side by side, and which.</param>
    public static List<MapSearchDrop> CreateDrop(
        int itemId, int itemCount, Vector2 createPos, UnitState? caster, MapSearchDrop.EAnimType animType, (bool isGrouped, int index) groupInfo = default)
    {
        List<MapSearchDrop> drops = [];
        int share = itemCount <= ONCE_DROP_MAX_COUNT ? 1 : (itemCount + ONCE_DROP_MAX_COUNT - 1) / ONCE_DROP_MAX_COUNT;
        for (int left = itemCount; left > 0; left -= share)
        {
            MapSearchDrop drop = Take<MapSearchDrop>(Constants.SEARCH_DROP_PREFAB, EBattleLayer.SearchDrop);
            drop.Init(createPos, itemId, Math.Min(left, share), caster, animType, groupInfo);
            drops.Add(drop);
        }
        if (drops.Count > 0 && animType != MapSearchDrop.EAnimType.JustDown) AudioMgr.Instance.PlaySound3D("drop", createPos);
        return drops;
    }

    /// <summary>Leaves a box where somebody has died, with what he has lost.</summary>
    public static void CreateBox(int id, Vector2 pos, List<int> ids)
    {
        MapBox box = Take<MapBox>(Constants.PLAYER_BOX_PREFAB, EBattleLayer.SearchDrop);
        box.Owner.Position = FindGround(pos, out Vector2 ground) ? ground : pos;
        box.Init(id, ids);
    }

    /// <summary>Puts a vehicle on the map for whoever gets in.</summary>
    public static VehicleObj AddVehicle(int id, Vector2 addPos)
    {
        Vehicle.Data row = Vehicle.Get(id)!;
        VehicleObj vehicle = Take<VehicleObj>(row.Prefab!, VehicleObj.FreeOrder);
        vehicle.Owner.Position = addPos;
        vehicle.Owner.LocalScale = new(row.Scale);
        vehicle.SetConfig(row);
        Instance.AddBehaviour(vehicle);
        return vehicle;
    }

    public static void AddFlyMoney(MapFlyMoney.Data data) => Take<MapFlyMoney>(Constants.MAP_FLY_PREFAB, EBattleLayer.FlyMoney).StartFly(data);

    static T Take<T>(string path, EBattleLayer layer) where T : Component
    {
        SceneObject thing = PoolManager.Get(path, EPoolType.Battle)!;
        thing.SetParent(BattleRoot.GetLayer(layer), false);
        return thing.Get<T>()!;
    }

    static (int searched, int total) Count(List<SearchPointBase> points) => (points.Count(point => point.IsProgressSearched), points.Count(point => point.IsProgressPoint));
}
