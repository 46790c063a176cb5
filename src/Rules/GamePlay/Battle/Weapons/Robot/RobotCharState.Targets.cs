using Engine.Physics;

namespace GamePlay.Battle;

// Whom a robot goes for.
public sealed partial class RobotCharState
{
    /// <summary>The most ways that a robot looks at for one decision.</summary>
    const int MostWays = 6;

    /// <summary>The height above the floor at which a robot looks along a way.</summary>
    const float Eyes = 0.5f;

    static readonly List<Vector2> way = [];

    /// <summary>Whether the robot would go for an enemy if he were the nearest.</summary>
    public bool CanFight(UnitState prey) => !IsOverhead(prey) && CanGetAt(prey.GetPosition());

    /// <summary>The nearest enemy whom the robot can get at.</summary>
    UnitState? FindTarget()
    {
        int ways = 0;
        foreach (UnitState one in BattleManager.units.ListTargets(mainSkill))
        {
            if (CanFight(one)) return one;
            // A flock of bats would hide all others from it.
            if (!IsOverhead(one)) ways++;
            if (ways == MostWays) break;
        }
        return null;
    }

    /// <summary>Whether an enemy flies so high that no way needs looking for.</summary>
    bool IsOverhead(UnitState prey) =>
        prey.GetChar()?.GetTileDir() == null && MapObj.FindGround(prey.GetPosition(), out Vector2 ground)
        && prey.GetPosition().Y - ground.Y > mainSkill.Data.AtkRange;

    /// <summary>Who hovers high above the road is out of its reach, and what still bars the way to the hero bars it to his robots.</summary>
    bool CanGetAt(Vector2 prey) => IsWayFree(prey) && way is [.., var end] && Vector2.Distance(end, prey) <= mainSkill.Data.AtkRange;

    bool IsWayFree(Vector2 goal)
    {
        charObj!.seeker!.Find(GetPosition(), goal, way);
        for (int i = 1; i < way.Count; i++)
        {
            Vector2 step = way[i] - way[i - 1];
            float length = step.Length();
            if (length == 0) continue;
            if (Space.Cast(way[i - 1] + new Vector2(0, Eyes), step / length, length, out _, Layers.Mask(Constants.LAYER_BLOCK_TO_PLAYER))) return false;
        }
        return true;
    }
}
