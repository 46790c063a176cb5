using ConfigData;
using Engine.Drawing;
using Engine.Physics;
using Engine.Tweens;
using Engine.UI;
using GamePlay.Guide.Base;

namespace GamePlay.Battle;

/// <summary>A room: dark until the hero comes in, with its own light, search points and spawn points.</summary>
[StartOrder(-1)]
public sealed class MapRoom : BattleBehaviour
{
    const float FadeSeconds = 0.35f;

    readonly List<MapSearchPoint> searchPointList = [];

    public int roomId;

    /// <summary>All that shows in the light. Its own picture is as wide as the room.</summary>
    public SpriteRenderer goLight = null!;

    /// <summary>Covers the room with everything in it but the hero, until it is opened.</summary>
    public CanvasGroup? goDark;

    public Collider mCollider = null!;
    public SceneObject? goTips;

    /// <summary>Shows <see cref="goTips"/> once the room is open.</summary>
    public bool tipsStatus;

    /// <summary>Spawn points that open with the room.</summary>
    public int[] bornLinks { get; private set; } = [];
    public bool IsUnlock { get; private set; }

    /// <summary>The room lies under the open sky, where it is never dark.</summary>
    public bool IsTerrace => goDark == null;

    public static Room.Data? GetRoomConfig(int roomId, int mapId)
    {
        foreach (int id in Room.Keys)
            if (Room.Get(id) is { } row && row.RoomId == roomId && row.MapId == mapId) return row;
        return null;
    }

    /// <param name="isStart">The map begins with this room open: there is nothing to fade.</param>
    public void Unlock(bool isStart)
    {
        goTips?.SetActive(tipsStatus);
        IsUnlock = true;
        goLight.Owner.SetActive(true);
        if (isStart) goDark?.Owner.SetActive(false);
        else Brighten();
        MapObj.Instance.UnlockRoom(roomId);
        foreach (int born in bornLinks) MapObj.Instance.UnlockBorn(born);
        GuideMgr.Instance.CheckGuideStart();
    }

    public void AddSearchPoint(MapSearchPoint point) => searchPointList.Add(point);

    public void ShowAllSearchPoints()
    {
        foreach (MapSearchPoint point in searchPointList) point.OnEnterRoom();
    }

    /// <summary>The room's left and right end.</summary>
    public Float2 GetSidePos()
    {
        Vector4 bounds = goLight.WorldBounds;
        return new(bounds.X, bounds.Z);
    }

    protected override void OnStarted()
    {
        MapObj map = MapObj.Instance;
        map.AddBehaviour(this);
        Room.Data? row = GetRoomConfig(roomId, battleManager.data.MapId);
        if (row != null) bornLinks = row.BornLinks;
        if (row is { DefaultOpen: true }) Unlock(true);
        else goLight.Owner.SetActive(false);
        map.AddMapRoom(this);
        goTips?.SetActive(false);
    }

    void Brighten()
    {
        if (goDark is { } dark)
        {
            Tween.Fade(dark, 0, FadeSeconds).OnComplete(() => dark.Owner.SetActive(false));
            List<DarkEyes> eyes = [];
            dark.Owner.GetAllBelow(eyes);
            foreach (DarkEyes one in eyes) one.Shut();
        }

        SceneObject light = goLight.Owner, fade = new("Fade", Owner) { LocalPosition = light.LocalPosition, LocalAngle = light.LocalAngle, LocalScale = light.LocalScale };
        SpriteRenderer shade = fade.Add<SpriteRenderer>();
        (shade.Sprite, shade.Mode, shade.Size) = (goLight.Sprite, goLight.Mode, goLight.Size);
        shade.Color = new(0, 0, 0, 0.313f);
        Tween.Fade(shade, 0, 0.3f);
    }
}
