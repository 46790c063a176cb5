using ConfigData;
using Engine.Assets;
using GamePlay.Battle;

namespace GamePlay.Manager;

// What a festival changes in a battle.
public sealed partial class FestivalActivityManager
{
    const string PackageName = "DefaultPackage";

    /// <summary>The doors of the battle that pay candy.</summary>
    readonly HashSet<int> eventDoorIds = [];

    /// <summary>The doors of the battle that have paid candy.</summary>
    readonly HashSet<int> rewardedDoorIds = [];

    /// <summary>The survivor as he looks during the festival; as always when it has no such look.</summary>
    public string ProcessSurvivorPrefabPath(string path) => IsOpen ? FindIn(Current!.Dir, path) : path;

    /// <summary>A picture as it looks during the festival: one of the same name in its own folder. As always when there is none.</summary>
    public string ProcessPicturePath(string path) => Current == null ? path : FindIn(Current.Name, path);

    /// <summary>A thing of the same name in a folder beside it; itself where there is none.</summary>
    static string FindIn(string? folder, string path)
    {
        int name = path.LastIndexOf('/') + 1;
        if (name == 0) return path;
        string festive = path.Insert(name, $"{folder}/");
        return IsAssetExist(festive) ? festive : path;
    }

    public static bool IsAssetExist(string path) => AssetLoader.Find(PackageName) is { IsReady: true } package && package.Has(path);

    /// <summary>The battle is one in which candy lies about.</summary>
    public bool CheckDropCandy(out FestivalActivity.Data? config)
    {
        config = Current;
        return IsOpen && config!.CandyMoneyId > 0 && BattleMoney.Exist(config.CandyMoneyId) && IsPve;
    }

    static bool IsPve => BattleManager.Instance.Exists() && BattleManager.Instance.battleType == EBattleType.PVE;

    void StopListening()
    {
        MessageCenter.UnRegister(MessageConst.BattleInited, OnBattleInited);
        MessageCenter.UnRegister(MessageConst.BattleSurvivorRescued, OnSurvivorRescued);
        MessageCenter.UnRegister(MessageConst.BattleDoorFixFromBroken, OnDoorFixFromBroken);
    }

    void OnBattleInited(object[] args)
    {
        if (!IsOpen || !IsPve) return;
        MarkDoors(MapObj.Instance);
        string map = Path.GetFileNameWithoutExtension(BattleManager.Instance.data.mapConfig.Prefab!);
        string decoration = $"Assets/Bundles/Prefabs/MapActivity/{Current!.Dir}/{map}.prefab";
        if (!IsAssetExist(decoration) || PoolManager.Get(decoration, EPoolType.Battle) is not { } festoons) return;
        festoons.SetParent(MapObj.Instance.Owner, false);
        festoons.ResetPlace();
    }

    void MarkDoors(MapObj map)
    {
        eventDoorIds.Clear();
        rewardedDoorIds.Clear();
        List<MapBlockDoor> broken = [.. map.blockList.OfType<MapBlockDoor>().Where(static door => door.DoorState.resource.hp < 1)];
        for (int left = Math.Min(Current!.EventDoorCount, broken.Count); left > 0; left--)
        {
            MapBlockDoor door = broken[Dice.Play.Int(0, broken.Count)];
            broken.Remove(door);
            door.SetEventMark(true);
            eventDoorIds.Add(door.id);
        }
    }

    /// <summary>The festival has ended during the battle: no door pays any more.</summary>
    void UnmarkDoors()
    {
        if (!MapObj.Instance.Exists()) return;
        foreach (MapBlockDoor door in MapObj.Instance.blockList.OfType<MapBlockDoor>())
            if (eventDoorIds.Contains(door.id)) door.SetEventMark(false);
    }

    void OnSurvivorRescued(object[] args)
    {
        if (args is [MapSurvivor survivor, ..] && CheckDropCandy(out FestivalActivity.Data? config))
            DropCandy(config!, config!.SurvivorCandyNum, survivor.transDropPos.Position);
    }

    void OnDoorFixFromBroken(object[] args)
    {
        if (args is not [MapBlockDoor door, ..] || !CheckDropCandy(out FestivalActivity.Data? config)) return;
        if (!eventDoorIds.Contains(door.id) || !rewardedDoorIds.Add(door.id)) return;
        DropCandy(config!, config!.DoorCandyNum, door.Owner.Position);
        door.SetEventMark(false);
    }

    static void DropCandy(FestivalActivity.Data config, int count, Vector2 from) =>
        MapObj.CreateDrop(config.CandyMoneyId, count, from, BattleManager.Instance.units.GetPlayerChar(), MapSearchDrop.EAnimType.Fly);
}
