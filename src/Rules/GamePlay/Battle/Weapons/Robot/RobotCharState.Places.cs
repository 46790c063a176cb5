namespace GamePlay.Battle;

// Where a robot stands among the others of its hero: one should see how many there are.
public sealed partial class RobotCharState
{
    /// <summary>The distance from the hero to his first robot.</summary>
    const float Aside = 1.2f;

    /// <summary>The distance from an enemy to the first robot that fights him.</summary>
    const float Arm = 0.5f;

    /// <summary>The distance from one fighting robot to the next behind it.</summary>
    const float FightSpacing = 0.6f;

    /// <summary>The least distance for which a robot takes a step in a fight.</summary>
    const float Step = 0.25f;

    /// <summary>The most robots one behind the other in a fight whose steam all reaches the enemy. Further ones stand in the gaps between them.</summary>
    const int Ranks = 4;

    internal Companion companion = null!;

    public override void SetSummonIndex(int index, int allCount)
    {
        TakeRank();
        if (player != null && companion.Call() is { } spot && IsWayFree(spot)) SetPosition(spot);
        if (IsOnLadder()) ShowStep(Vector2.UnitY, "idle");
    }

    /// <summary>Where it goes for an enemy: the first one up to him, for its shots do most at close quarters, the others to behind it.</summary>
    Vector2 Before(Vector2 prey)
    {
        float arm = Arm + Behind();
        return FindRoadBeside(prey, GetPosition().X < prey.X ? -arm : arm) ?? prey;
    }

    /// <summary>How far behind the first one it stands in a fight. Once each gap is taken there are twice as many, half as wide.</summary>
    float Behind()
    {
        if (Rank < Ranks) return Rank * FightSpacing;
        int place = Rank - Ranks;
        float gap = FightSpacing;
        for (int gaps = Ranks - 1; place >= gaps; gaps *= 2)
        {
            place -= gaps;
            gap /= 2;
        }
        return (place + 0.5f) * gap;
    }
}
