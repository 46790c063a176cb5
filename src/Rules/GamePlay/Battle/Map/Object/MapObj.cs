using Engine.Paths;
using Engine.Physics;

namespace GamePlay.Battle;

/// <summary>The map of a battle: its roads and bounds, and everything on it that lives in battle time.</summary>
[StartOrder(-3)]
public sealed partial class MapObj : SingletonMono<MapObj>
{
    readonly List<BattleBehaviour> behaviourList = [];

    // Whoever comes or goes waits here until the running update is over.
    readonly List<BattleBehaviour> addBehaviourList = [];
    readonly List<BattleBehaviour> removeBehaviourList = [];

    CameraFollow2D? cameraFollow;
    BattleManager battleManager = null!;

    /// <summary>Where one can walk and climb.</summary>
    public RoadMap roadDirTileMap = null!;

    /// <summary>Lower left and upper right corner of the map.</summary>
    public SceneObject minBounds = null!;
    public SceneObject maxBounds = null!;

    public List<BGLayer> bgLayerList = [];

    /// <summary>Keeps heroes from climbing while the map is locked.</summary>
    public SceneObject? goTopLadderLock;

    /// <summary>A vault or gate that opens for things which lie about; most maps have none.</summary>
    public MapHandIn? goHandIn;

    /// <summary>How many greetings the survivors have.</summary>
    public int survivorDialogueCount = 6;

    public List<GuidePoint> GuidePoints = [];

    /// <summary>Updates an object from the next frame on.</summary>
    public void AddBehaviour(BattleBehaviour behaviour) => addBehaviourList.Add(behaviour);

    /// <summary>Lets an object go at the end of the running or the next update.</summary>
    public void RemoveBehaviour(BattleBehaviour behaviour) => removeBehaviourList.Add(behaviour);

    public void OnUpdate(float deltaTime)
    {
        for (int i = 0; i < behaviourList.Count; i++)
        {
            BattleBehaviour behaviour = behaviourList[i];
            try { behaviour.OnUpdate(deltaTime); }
            catch (Exception exception) { DLog.LogError($"[MapObj] {behaviour}: {exception}"); }
        }
        TakeChanges();
    }

    void TakeChanges()
    {
        behaviourList.AddRange(addBehaviourList);
        addBehaviourList.Clear();
        for (int i = 0; i < removeBehaviourList.Count; i++)
        {
            Release(removeBehaviourList[i]);
            behaviourList.Remove(removeBehaviourList[i]);
        }
        removeBehaviourList.Clear();
    }

    public void OnPause()
    {
        foreach (BattleBehaviour behaviour in behaviourList) behaviour.OnPause();
        foreach (BattleBehaviour behaviour in removeBehaviourList) behaviour.OnPause();
    }

    public void OnResume()
    {
        foreach (BattleBehaviour behaviour in behaviourList) behaviour.OnResume();
        foreach (BattleBehaviour behaviour in removeBehaviourList) behaviour.OnResume();
    }

    public void ExitBattle()
    {
        foreach (BattleBehaviour behaviour in behaviourList) Release(behaviour);
        behaviourList.Clear();
        foreach (BattleBehaviour behaviour in removeBehaviourList) Release(behaviour);
        removeBehaviourList.Clear();
        RoomUnlockCount = 0;
    }

    public bool IsInMap(Vector2 pos)
    {
        Vector2 min = minBounds.Position, max = maxBounds.Position;
        return pos.X >= min.X && pos.X <= max.X && pos.Y >= min.Y && pos.Y <= max.Y;
    }

    public void SetCameraPos(Vector2 pos) => cameraFollow!.SetPosition(pos);

    /// <summary>The object that a tutorial points at; null when the map has none.</summary>
    public SceneObject? GetGuidePoint(GuideConst.MapGuidePoint guideType) => GuidePoints.Find(point => point.guideType == guideType)?.goGuide;

    /// <summary>What a wave waits for is to be handed in here.</summary>
    public void CheckHandIn((int[]? ids, int[]? counts, int conditionId) data) => goHandIn?.SetMoneyIds(data.ids, data.conditionId);

    /// <summary>Whether a thing isn't for the bag, but belongs to where things are handed in.</summary>
    public bool IsMoneyWaitHandIn(int moneyId) => goHandIn is { IsFinish: false } && goHandIn.IsMoneyWaitHandIn(moneyId);

    /// <summary>From now on nobody can flee up the ladders.</summary>
    public void LadderLock() => goTopLadderLock?.SetActive(true);

    public void LadderUnlock() => goTopLadderLock?.SetActive(false);

    /// <summary>The floor under a point, or what the point lies in.</summary>
    public static bool FindGround(Vector2 from, out Vector2 ground)
    {
        bool isFound = Space.Cast(from, -Vector2.UnitY, 100, out RayHit hit, Layers.Mask(Constants.LAYER_GROUP_GROUND));
        ground = hit.Point;
        return isFound;
    }

    /// <summary>Whether somebody in this place hangs on a ladder.</summary>
    public static bool IsLadder(Vector2 place) => Instance.roadDirTileMap.IsLadder(Instance.roadDirTileMap.CellAt(place));

    /// <summary>
    /// Where something bursts that comes down here: on the floor below. On a ladder it does so where it is, or everybody would be safe there.
    /// </summary>
    public static Vector2 FindImpact(Vector2 place) => !IsLadder(place) && FindGround(place, out Vector2 ground) ? ground : place;

    protected override void OnStarted()
    {
        MapSurvivor.InitDialogueList(survivorDialogueCount);
        battleManager = BattleManager.Instance;
        cameraFollow = battleManager.cameraFollow;
        cameraFollow.SetBounds(minBounds.Position, maxBounds.Position);
        goTopLadderLock?.SetActive(false);
        PrepareExtraction();
        foreach (GuidePoint point in GuidePoints) point.goGuide?.SetActive(false);
    }

    /// <summary>Moves the background with the camera: what is far away passes more slowly.</summary>
    protected override void OnLateFrame()
    {
        if (!cameraFollow.Exists()) return;
        float cameraX = cameraFollow.Owner.Position.X;
        foreach (BGLayer layer in bgLayerList) layer.transLayer.LocalPosition = new(-cameraX * layer.speed, 0);
    }

    static void Release(BattleBehaviour behaviour)
    {
        if (!behaviour.Exists()) return;
        try { behaviour.OnRelease(); }
        catch (Exception exception) { DLog.LogError($"[MapObj] {behaviour}: {exception}"); }
    }
}
