namespace GamePlay.Battle;

// Where a robot stands among the others of its hero: one should see how many there are.
public sealed partial class RobotCharState
{
    /// <summary>From the hero to the first one.</summary>
    const float Aside = 1.2f;

    /// <summary>In a fight from an enemy to the first one, and from there to each further one.</summary>
    const float Arm = 0.5f, FightSpacing = 0.6f;

    /// <summary>In a fight nobody takes a step for less.</summary>
    const float Step = 0.25f;

    /// <summary>So many go for places one behind the other in a fight; further ones share them.</summary>
    const int Ranks = 4;

    internal Companion place = null!;

    public override void SetSummonIndex(int index, int allCount)
    {
        TakeRank();
        if (player != null && place.Call() is { } spot && IsWayFree(spot)) SetPosition(spot);
        if (IsOnLadder()) ShowStep(Vector2.UnitY, "idle");
    }

    /// <summary>Where it goes for an enemy: the first one up to him, for its shots do most at close quarters, the others to behind it.</summary>
    Vector2 Before(Vector2 prey)
    {
        float arm = Arm + Rank % Ranks * FightSpacing;
        return FindRoadBeside(prey, GetPosition().X < prey.X ? -arm : arm) ?? prey;
    }
}
