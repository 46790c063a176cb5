using Engine.Physics;

namespace GamePlay.Battle;

// Whom a robot goes for.
public sealed partial class RobotCharState
{
    /// <summary>Ways that it looks at for one decision.</summary>
    const int MostWays = 6;

    /// <summary>So far above the floor it looks along a way.</summary>
    const float Eyes = 0.5f;

    static readonly List<Vector2> way = [];

    /// <summary>The nearest whom it can get at.</summary>
    UnitState? FindTarget()
    {
        List<UnitState> list = BattleManager.units.ListTargets(mainSkill);
        for (int i = 0; i < Math.Min(list.Count, MostWays); i++)
            if (CanGetAt(list[i].GetPosition())) return list[i];
        return null;
    }

    /// <summary>Who hovers high above the road is out of its reach, and what still bars the way to the hero bars it to his robots.</summary>
    bool CanGetAt(Vector2 prey) => IsWayFree(prey) && way is [.., var end] && Vector2.Distance(end, prey) <= mainSkill.Data.AtkRange;

    bool IsWayFree(Vector2 goal)
    {
        charObj!.seeker!.Find(GetPosition(), goal, way);
        for (int i = 1; i < way.Count; i++)
        {
            Vector2 step = way[i] - way[i - 1];
            float length = step.Length();
            if (length > 0 && Space.Cast(way[i - 1] + new Vector2(0, Eyes), step / length, length, out _, Layers.Mask(Constants.LAYER_BLOCK_TO_PLAYER))) return false;
        }
        return true;
    }
}
