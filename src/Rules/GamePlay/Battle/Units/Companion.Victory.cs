namespace GamePlay.Battle;

// The last steps of those who go with a hero: the battle is won, and stands still.
public sealed partial class Companion
{
    /// <summary>Whoever is caught in somebody on his way goes on, away from the hero, to where one sees him.</summary>
    public static void Settle(PlayerCharState hero)
    {
        List<(float nearest, Vector2 place)> settled = [];
        foreach (Companion one in Others.Where(static one => one.self is { dead: false, isReleased: false } and not PlayerCharState)
            .OrderBy(one => MathF.Abs(one.Feet.X - hero.GetPosition().X))) settled.Add((one.nearest, one.Settle(hero, settled)));
    }

    /// <summary>Lets the companion go his last steps, and look at the hero. Gives the place where he will stand.</summary>
    Vector2 Settle(PlayerCharState hero, List<(float nearest, Vector2 place)> settled)
    {
        Vector2 middle = hero.GetPosition();
        bool climbs = !CanFly && self.IsClimbing;
        Vector2 feet = climbs ? self.FindLadderEnd() : Feet;
        // Who waits to be freed or is still in the air stays where he is.
        if (self is SurvivorState { CanBoard: false } || !CanFly && !climbs && !self.IsOnFloor()) return feet;
        float way = FindWayOut(hero, feet, settled);
        Vector2? free = way == 0 ? null : self.FindRoadBeside(feet, way);
        if (climbs) self.LeaveLadder(feet, Go);
        else Go();
        return free ?? feet;

        void Go()
        {
            if (free is { } goal) self.StepTo(goal + new Vector2(0, Height), middle);
            // With his back to the hero he would seem to leave, and his wings would look like the hero's.
            else self.TurnTo(middle);
        }
    }

    /// <summary>
    /// How far the companion has to go to stand neither in the hero nor in anybody who has settled: out of the hero, then out of each whom that
    /// brings him into, always the same way.
    /// </summary>
    float FindWayOut(PlayerCharState hero, Vector2 feet, List<(float nearest, Vector2 place)> settled)
    {
        Vector2 middle = hero.GetPosition(), place = feet;
        float side = feet.X < middle.X ? -1 : 1, besideHero = hero.Girth + nearest;
        if (IsIn(besideHero, middle, place)) place.X = middle.X + side * besideHero;
        while (settled.FindIndex(other => IsIn(Between(nearest, other.nearest), other.place, place)) is >= 0 and var taken)
            place.X = settled[taken].place.X + side * Between(nearest, settled[taken].nearest);
        return place.X - feet.X;
    }
}
