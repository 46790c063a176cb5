using ConfigData;
using Engine.Physics;
using Engine.Templates;

namespace GamePlay.Battle;

/// <summary>A locker, a crate, a body: gives a few things, one after the other, to a hero who takes his time.</summary>
public sealed class MapSearchPoint : SearchPointBase
{
    /// <summary>The point's number within the map.</summary>
    public int Id;
    public Collider mCollider = null!;

    /// <summary>Where loot comes out.</summary>
    public SceneObject transFlyOut = null!;

    /// <summary>Marks it while a gem makes the search faster.</summary>
    public SceneObject goSpeedUp = null!;
    public List<HidePair> hidePairList = [];

    /// <summary>What shows while there is something in it.</summary>
    public SceneObject goFull = null!;

    /// <summary>What shows when all is taken.</summary>
    public SceneObject goEmpty = null!;

    /// <summary>A gem has made the search faster.</summary>
    [NotInTemplate] public bool IsSpeedUpFromDrop;

    /// <summary>What that gem adds to the factor on the time of the search: a number below 0.</summary>
    [NotInTemplate] public float ExtraSpeedDelta;

    /// <summary>The battle's pools from which the point gives, search by search; 0 is silver.</summary>
    int[] poolIndexes = [];
    int index;
    int itemId, itemCount;
    Quality.Data? quality;

    public int roomId { get; private set; }
    public SearchPoint.Data config { get; private set; } = null!;
    public MapSearchPointCheckArea? area { get; private set; }

    /// <summary>How good the next thing is.</summary>
    public EQuality ItemQuality => quality?.Quality ?? EQuality.Quality2;
    public override int Index => Id;
    public override bool IsFinish => index >= poolIndexes.Length;
    public override SearchPointType Type => SearchPointType.SearchPoint;

    public static SearchPoint.Data? GetConfig(int pointId, int mapId, int roomId)
    {
        foreach (int key in SearchPoint.Keys)
            if (SearchPoint.Get(key) is { } row && row.PointId == pointId && row.MapId == mapId && row.RoomId == roomId) return row;
        return null;
    }

    public void SetArea(MapSearchPointCheckArea area) => this.area = area;

    public void SetActive(bool active) => goAnim.SetActive(active && !IsFinish);

    public void SetAnimActive(bool isActive)
    {
        if (goAnim.IsOn != isActive) SetActive(isActive);
    }

    public void OnEnterRoom() => SetActive(true);

    /// <summary>Seconds until the next thing comes out.</summary>
    public float GetMaxBarTime()
    {
        // With a supreme card the player searches faster in chapters that he has won.
        bool isKnown = battleManager.battleType == EBattleType.PVE && battleManager.data.ChapterId <= ChapterManager.Instance.FinishedChapters;
        bool isFaster = isKnown && PurchaseManager.Instance.CheckSupremeOpen();
        return quality!.Time * ((isFaster ? 1 + Constants.LIFE_SUPREME_SEARCH_SPEED_DELTA : 1) + ExtraSpeedDelta);
    }

    /// <summary>Gives the next thing.</summary>
    public void GetItem(UnitState player)
    {
        DLog.LogFormat("获得物品[{0}][{1}]x{2}", itemId, BattleMoney.Get(itemId)!.Name, itemCount);
        MapObj.CreateDrop(itemId, itemCount, transFlyOut.Position, player, MapSearchDrop.EAnimType.Fly);
        foreach (HidePair pair in hidePairList)
            if (pair.itemId == itemId) pair.hideObj.SetActive(false);
        DropCount++;
        index++;
        RefreshItem();
        MessageCenter.Broadcast(MessageConst.BattleSearchPointFinish, [Id]);
        if (IsFinish) SDKManager.TriggerInterstitial(InterstitialType.FirstSearchAllFinish, static _ => { });
    }

    protected override void OnStarted()
    {
        JoinRoom();
        BattleData data = battleManager.data;
        if (GetConfig(Id, data.MapId, roomId) is not { } row)
        {
            DLog.LogError($"地图[{data.MapId}]房间[{roomId}]搜索点[{Id}]在表中无法找到");
            Owner.SetActive(false);
            return;
        }
        config = row;
        poolIndexes = FrameUtils.GetFieldValue<int[]>(row, $"PoolIndex{data.SearchPointPoolIndex}") ?? [];
        RefreshItem();
        goSpeedUp.SetActive(false);
        SetAnimActive(false);
        IsProgressPoint = poolIndexes.Length > 0;
        MapObj.Instance.AddSearchPoint(this);
    }

    void JoinRoom()
    {
        if (MapObj.GetRoom(mCollider) is not { } room) return;
        roomId = room.roomId;
        room.AddSearchPoint(this);
    }

    /// <summary>Chooses the next thing beforehand, since the bar shows how good it is. Pools that are used up give nothing.</summary>
    void RefreshItem()
    {
        for (; !IsFinish; index++)
        {
            int pool = poolIndexes[index];
            itemId = pool == 0 ? (int)EBattleMoneyId.Silver : battleManager.data.GetItemFromPool(pool, config.WeaponModId);
            if (itemId == 0) continue;
            itemCount = pool == 0 ? Dice.Play.Int(config.SilverNum.x, config.SilverNum.y + 1) : 1;
            quality = Quality.Get(BattleMoney.Get(itemId)!.Quality);
            break;
        }
        goFull.SetActive(!IsFinish);
        goEmpty.SetActive(IsFinish);
        if (IsFinish) goSpeedUp.SetActive(false);
        if (area is not { IsStaying: true }) SetActive(true);
    }
}
