using System.Numerics;
using Engine.Paths;
using GamePlay.Battle;

namespace Playthrough;

/// <summary>Goes along the roads to a place. Ladders are left at their very end.</summary>
public sealed class Legs
{
    /// <summary>So far beside the middle of a cell one still stands on it, and can climb from it.</summary>
    const float Arrived = 0.315f;
    const float Foothold = 0.06f;

    readonly List<Vector2> path = [];
    int next;

    public void Go(PlayerCharState hero, Vector2 goal)
    {
        RoadMap.Current!.FindPath(hero.GetPosition(), goal, path);
        // The first point is the road next to him: whoever is on his way already doesn't turn back to it.
        next = path.Count > 1 && Vector2.Dot(path[0] - hero.GetPosition(), path[1] - path[0]) < 0 ? 1 : 0;
    }

    public void Stop() => path.Clear();

    /// <summary>Where to push the stick now; zero when he is there.</summary>
    public Vector2 Step(PlayerCharState hero)
    {
        Vector2 place = hero.GetPosition();
        for (; next < path.Count; next++)
        {
            Vector2 way = path[next] - place;
            bool isAside = MathF.Abs(way.X) > Arrived;
            if (isAside && !hero.IsOnLadder()) return new(MathF.Sign(way.X), 0);
            // Nobody gets off a ladder a finger's breadth above the floor. What hangs above its end is reached from there.
            if ((isAside || MathF.Abs(way.Y) > Foothold) && (way.Y < 0 || hero.GetOpenWays().HasFlag(Directions.Up))) return new(0, MathF.Sign(way.Y));
        }
        return Vector2.Zero;
    }
}
