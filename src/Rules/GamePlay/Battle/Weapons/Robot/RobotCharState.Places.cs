namespace GamePlay.Battle;

// Where a robot stands among the others of its hero: one should see how many there are.
public sealed partial class RobotCharState
{
    /// <summary>From the hero, or an enemy, to the first one, and from there to each further one.</summary>
    const float Aside = 1.2f, Spacing = 0.8f, Arm = 0.5f, FightSpacing = 0.6f;

    /// <summary>In a fight nobody takes a step for less.</summary>
    const float Step = 0.25f;

    /// <summary>Those who come on a ladder may miss its middle by so much.</summary>
    const float LadderRoom = 0.16f;

    /// <summary>So many go for places one behind the other in a fight; further ones share them.</summary>
    const int Ranks = 4;

    /// <summary>The first one that no other robot of the hero had when it came. They come one at a time, and from several skills.</summary>
    int place;

    public override void SetSummonIndex(int index, int allCount)
    {
        for (place = 0; IsTaken(place); place++) { }
        Vector2 spot = player is { } hero && hero.IsOnLadder() ? GetPosition() + new Vector2(Dice.Play.Float(-LadderRoom, LadderRoom), 0) : Beside(GetPosition());
        if (IsWayFree(spot)) SetPosition(spot);
    }

    bool IsTaken(int place)
    {
        foreach (SkillObj skill in player?.skills ?? [])
            foreach (UnitState unit in skill.summoner?.summonCharList ?? [])
                if (unit is RobotCharState { dead: false } other && other != this && other.place == place) return true;
        return false;
    }

    /// <summary>Its place beside the hero: to his right and to his left in turn.</summary>
    Vector2 Beside(Vector2 hero) => FindPlaceBeside(hero, (place % 2 == 0 ? 1 : -1) * (Aside + place / 2 * Spacing));

    /// <summary>Where it goes for an enemy: the first one up to him, for its shots do most at close quarters, the others to behind it.</summary>
    Vector2 Before(Vector2 prey)
    {
        float arm = Arm + place % Ranks * FightSpacing;
        return FindPlaceBeside(prey, GetPosition().X < prey.X ? -arm : arm);
    }
}
