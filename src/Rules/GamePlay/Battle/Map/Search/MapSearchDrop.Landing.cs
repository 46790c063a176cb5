using Engine.Animation;
using Engine.Paths;
using Engine.Tweens;

namespace GamePlay.Battle;

// How loot flies and where it comes to lie.
public partial class MapSearchDrop
{
    const float DROP_FULL_TIME_DEFAULT = 1;
    const float DROP_FULL_TIME_SILVER = 0.7f;
    const float GROUP_DROP_SPACING = 0.7f;
    const float DeepestFall = 5;

    /// <summary>Seconds until a boss's or an elite's things come: first one sees him fall.</summary>
    const float GROUP_DROP_DELAY = 1.2f;

    /// <summary>The number of a developer's chapter in which nobody has to fetch what can be sold.</summary>
    const int GatheringChapter = 9999;

    /// <summary>The number of points of an arc.</summary>
    const int ArcPoints = 20;

    public bool IsSilver => ItemId == (int)EBattleMoneyId.Silver;

    void Land(Vector2 start, EAnimType animType, (bool isGrouped, int index) groupInfo)
    {
        MapRoom? room = animType == EAnimType.Fly ? MapObj.GetRoom(start) : null;
        noPickUp = room == null && animType != EAnimType.ModTask;
        Vector2 target;
        if (room != null)
        {
            anim?.Play(groupInfo.isGrouped ? "late" : "born");
            target = FindPlace(start, room.GetSidePos(), groupInfo) ?? Below(start);
        }
        else if (animType == EAnimType.ModTask && battleManager.units.GetPlayerChar() is { } hero)
        {
            player = hero;
            target = FindFloor(hero.PointAt(Constants.BATTLE_POINT_MIDDLE_KEY), out Vector2 ground) ? Beside(ground) : start;
        }
        else
        {
            target = Below(start);
        }
        Fly(start, target, IsSilver ? DROP_FULL_TIME_SILVER : DROP_FULL_TIME_DEFAULT, room != null && groupInfo.isGrouped ? GROUP_DROP_DELAY : 0);
    }

    /// <summary>The place straight below a thing; below its owner when it is over nothing, and where it is when he is as well.</summary>
    Vector2 Below(Vector2 start)
    {
        if (FindFloor(start, out Vector2 ground) || caster != null && FindFloor(caster.GetPosition(), out ground)) return Beside(ground);
        DLog.LogError($"掉落物无法找到一个合适的掉落点 位置[{start}]");
        return start;
    }

    static Vector2 Beside(Vector2 ground)
    {
        Vector2 place = ground with { X = ground.X + Dice.Play.Float(-0.5f, 0.5f) };
        return IsRoad(place) ? place : ground;
    }

    /// <summary>A place on the room's floor, to either side; null when it has none nearby.</summary>
    static Vector2? FindPlace(Vector2 start, Float2 room, (bool isGrouped, int index) groupInfo)
    {
        float toLeft = MathF.Abs(start.X - room.x), toRight = MathF.Abs(start.X - room.y);
        int near = (int)(MathF.Min(toLeft, toRight) / GROUP_DROP_SPACING), far = (int)(MathF.Max(toLeft, toRight) / GROUP_DROP_SPACING);
        bool isInRow = groupInfo.isGrouped && groupInfo.index <= near + far;
        for (int attempt = 0; attempt < 3; attempt++)
        {
            float offset = isInRow ? PlaceInRow(groupInfo.index, near, toLeft > toRight) : AnyOffset(start.X, room);
            if (IsFloor(start, offset, out Vector2 place) || IsFloor(start, -offset, out place)) return place;
        }
        return null;
    }

    /// <summary>
    /// The distance to the side at which one of several things lies: to the right and left by turns, and behind each other where a wall is near.
    /// </summary>
    static float PlaceInRow(int index, int near, bool toTheLeft)
    {
        if (index > 2 * near) return (index - near) * (toTheLeft ? -GROUP_DROP_SPACING : GROUP_DROP_SPACING);
        return (index + 1) / 2 * (index % 2 == 1 ? GROUP_DROP_SPACING : -GROUP_DROP_SPACING);
    }

    static float AnyOffset(float x, Float2 room)
    {
        if (x < room.x + 2) return room.x - x + Dice.Play.Float(1, 2);
        if (x > room.y - 2) return room.y - x - Dice.Play.Float(1, 2);
        return Dice.Play.Float(1, 2) * (CommonUtils.CheckRatio(0.5f) ? 1 : -1);
    }

    static bool IsFloor(Vector2 start, float offset, out Vector2 place) =>
        FindFloor(start with { X = start.X + offset }, out place) && start.Y - place.Y <= DeepestFall;

    /// <summary>The floor below; false in a wall. Whoever climbs through a floor drops things that are level with it: they come to lie on it.</summary>
    static bool FindFloor(Vector2 from, out Vector2 place)
    {
        RoadMap roads = MapObj.Instance.roadDirTileMap;
        Cell cell = roads.CellAt(from);
        if (roads.IsFloor(cell)) from.Y = roads.CenterOf(cell).Y + roads.CellSize / 2;
        return MapObj.FindGround(from, out place) && IsRoad(place);
    }

    static bool IsRoad(Vector2 place)
    {
        RoadMap roads = MapObj.Instance.roadDirTileMap;
        return roads.TileAt(roads.CellAt(place - new Vector2(0, roads.CellSize / 2))) != null;
    }

    /// <summary>Lets a thing fly in three bows, each lower than the last.</summary>
    void Fly(Vector2 start, Vector2 target, float seconds, float wait)
    {
        float width = target.X - start.X, height = MathF.Max(start.Y - target.Y, 0);
        Vector2 first = new(start.X + 0.6f * width, target.Y + MathF.Min(0.1f * height, 0.2f));
        Vector2 second = first + new Vector2(0.32f * width, 0), third = second + new Vector2(0.08f * width, 0);
        Tween.Sequence(Owner).Delay(wait).Ease(Ease.Linear)
            .Then(Bow(start, new(start.X + 0.3f * width, start.Y + MathF.Min(0.8f * height, 1.6f)), first, 0.43f * seconds).Ease(Ease.InOutQuad))
            .Then(Bow(first, (first + second) / 2 + new Vector2(0, MathF.Min(0.4f * height, 0.8f)), second, 0.36f * seconds).Ease(Ease.Linear))
            .Then(Bow(second, (second + third) / 2 + new Vector2(0, MathF.Min(0.05f * height, 0.1f)), third, 0.21f * seconds).Ease(Ease.Linear))
            .OnComplete(flyEnd);
    }

    Tween Bow(Vector2 from, Vector2 over, Vector2 to, float seconds) =>
        Tween.Follow(Owner, Utils.GetBezier2PathPoints(from, over, to, ArcPoints), seconds);

    void FlyEnd()
    {
        if (anim == null) return;
        anim.Play("idle");
        if (IsSilver || config.Type == EBattleMoneyType.MoneyExchange && battleManager.data.ChapterId == GatheringChapter)
        {
            BattleTimerMgr.AddSingleTimer(CollectDelay, getItem, debugKey: "MapSearchDrop");
            return;
        }
        isAnim = false;
        mCollider.Enabled = true;
    }
}
