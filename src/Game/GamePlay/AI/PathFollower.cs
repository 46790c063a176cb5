using Engine.Behaviours;
using Engine.Paths;
using GamePlay.Battle;

namespace GamePlay.AI;

/// <summary>Leads an opponent along a path by his stick, way point after way point.</summary>
sealed class PathFollower(PlayerCharState pcs, Blackboard board)
{
    readonly List<Vector2> resuedPath = [];
    readonly PathSeeker seeker = pcs.prefab.GetOrAdd<PathSeeker>();

    /// <summary>There is a way to follow.</summary>
    public bool isToExtraction { get; private set; }

    public void Find(Vector2 targetPos)
    {
        seeker.Find(pcs.GetPosition(), targetPos, resuedPath);
        if (resuedPath.Count > 0) resuedPath.RemoveAt(0);
        isToExtraction = resuedPath.Count > 0;
    }

    /// <summary>A frame of the walk. True when he arrives with it.</summary>
    public bool Follow()
    {
        float fac = board.GetFloat("fac");
        Vector2 way = resuedPath[0] - pcs.GetPosition();
        if (way.Length() >= fac)
        {
            Vector2 dir = Vector2.Normalize(way);
            pcs.OnMove(dir.X, dir.Y);
            return false;
        }
        resuedPath.RemoveAt(0);
        if (resuedPath.Count > 0) return false;
        Stop();
        return true;
    }

    public void Stop()
    {
        isToExtraction = false;
        pcs.OnEndMove();
    }
}
