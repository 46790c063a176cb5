using Engine.Behaviours;
using Engine.Paths;
using GamePlay.Battle;

namespace GamePlay.AI;

/// <summary>Leads an opponent along a path by his stick, way point after way point.</summary>
sealed class PathFollower(PlayerCharState pcs, Blackboard board)
{
    /// <summary>Seconds without getting nearer after which a walker looks for another way: he has been thrown off his own.</summary>
    const float LostAfter = 1;

    readonly List<Vector2> resuedPath = [];
    readonly PathSeeker seeker = pcs.prefab.GetOrAdd<PathSeeker>();
    Vector2 targetPos;
    float nearest, lostTime;

    /// <summary>There is a way to follow.</summary>
    public bool isToExtraction { get; private set; }

    public void Find(Vector2 targetPos)
    {
        this.targetPos = targetPos;
        SetOut();
        seeker.Find(pcs.GetPosition(), targetPos, resuedPath);
        if (resuedPath.Count > 0) resuedPath.RemoveAt(0);
        isToExtraction = resuedPath.Count > 0;
    }

    /// <summary>Goes on for a frame. True when the walker arrives with it.</summary>
    public bool Follow()
    {
        // In a fast battle a step leads past the point, and back again.
        float fac = MathF.Max(board.GetFloat("fac"), pcs.RealSpeed * BattleManager.Instance.deltaTime / 2);
        Vector2 way = resuedPath[0] - pcs.GetPosition();
        float distance = way.Length();
        // He has been knocked past the point, or has taken a long step: he doesn't turn back for it.
        bool isPast = resuedPath.Count > 1 && RoadWalk.IsPast(pcs.GetPosition(), resuedPath[0], resuedPath[1], fac);
        if (distance >= fac && !isPast)
        {
            pcs.OnMove(way.X / distance, way.Y / distance);
            if (distance < nearest)
            {
                (nearest, lostTime) = (distance, 0);
                return false;
            }
            lostTime += Time.Delta;
            if (lostTime < LostAfter) return false;
            Stop();
            Find(targetPos);
            return false;
        }
        if (resuedPath.Count == 1 && pcs.IsClimbing && way.Y != 0 && IsFloor(resuedPath[0]))
        {
            // He has arrived when he stands there, and doesn't hang on the last rung.
            pcs.OnMove(0, MathF.Sign(way.Y));
            return false;
        }
        resuedPath.RemoveAt(0);
        SetOut();
        if (resuedPath.Count > 0) return false;
        Stop();
        return true;
    }

    public void Stop()
    {
        isToExtraction = false;
        pcs.OnEndMove();
    }

    static bool IsFloor(Vector2 place)
    {
        RoadMap roads = MapObj.Instance.roadDirTileMap;
        return roads.IsFloor(roads.CellAt(place - new Vector2(0, roads.CellSize / 2)));
    }

    /// <summary>Begins the way to the next point.</summary>
    void SetOut() => (nearest, lostTime) = (float.MaxValue, 0);
}
