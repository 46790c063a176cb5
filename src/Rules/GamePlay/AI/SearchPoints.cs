using Engine.Behaviours;
using Engine.Paths;
using GamePlay.Battle;

namespace GamePlay.AI;

/// <summary>Chooses what an opponent searches next.</summary>
sealed class SearchPoints(PlayerCharState opponent, Blackboard board)
{
    readonly PathSeeker seeker = opponent.prefab.GetOrAdd<PathSeeker>();
    readonly List<Vector2> path = [];

    /// <summary>Notes the point that an opponent reaches soonest of those he knows about; false when there is none.</summary>
    public bool Choose()
    {
        SearchPointBase? best = null;
        float lowest = float.MaxValue;
        Vector2 size = board.GetVector("PerceptionRange");
        foreach (SearchPointBase point in MapObj.Instance.searchPointList)
        {
            if (point.IsFinish || !Utils.InRange(point.Owner.Position, opponent.GetPosition(), size) || IsTaken(point)) continue;
            float cost = GetDistance(point);
            if (cost >= lowest) continue;
            (best, lowest) = (point, cost);
        }
        if (best == null) return false;
        board.Set("curSearchPointId", best.Index);
        board.Set("targetPos", best.Owner.Position);
        return true;
    }

    /// <summary>Somebody else stands there, if only to fight, or searches it from beside. Whoever went there would stand in him.</summary>
    bool IsTaken(SearchPointBase point)
    {
        if (opponent.IsTaken(point.Owner.Position)) return true;
        foreach (UnitState unit in BattleManager.Instance.units.units.Values)
            if (unit is PlayerCharState { dead: false } other && other != opponent && other.IsAt(point)) return true;
        return false;
    }

    /// <summary>What lies where no way leads is out of reach.</summary>
    float GetDistance(SearchPointBase point)
    {
        seeker.Find(opponent.GetPosition(), point.Owner.Position, path);
        if (path.Count == 0) return float.MaxValue;
        float distance = PathSeeker.Length(path);
        return point.Type == SearchPointType.Box ? distance * opponent.unitNumerical.RobotProperty!.BoxDistanceDelta : distance;
    }
}
