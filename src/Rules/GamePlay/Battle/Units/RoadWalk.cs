using Engine.Paths;

namespace GamePlay.Battle;

/// <summary>A way along the roads, and how far somebody has come on it.</summary>
public sealed class RoadWalk
{
    /// <summary>The distance beside a straight way within which a walker is still on it.</summary>
    const float Aside = 0.05f;

    readonly List<Vector2> points = [];
    int next;

    public bool IsOver => next >= points.Count;

    /// <summary>Where the way leads; null when there is none.</summary>
    public Vector2? End => points is [.., var last] ? last : null;

    /// <summary>The length that is left of the way from a place on it.</summary>
    public float LengthFrom(Vector2 place)
    {
        float length = 0;
        for (int i = next; i < points.Count; i++)
        {
            length += Vector2.Distance(place, points[i]);
            place = points[i];
        }
        return length;
    }

    /// <param name="endsAtBars">It leads up to the first locked door; else through all of them.</param>
    /// <returns>Whether it leads to the goal.</returns>
    public bool Find(PathSeeker seeker, Vector2 from, Vector2 to, bool endsAtBars = true)
    {
        bool isWhole = seeker.Find(from, to, points, endsAtBars);
        next = 0;
        // A way begins on the road itself: a walker who is there, or has passed that point already, goes on to the next one.
        if (points.Count > 1 && (Vector2.Distance(points[0], from) < 0.02f || Vector2.Dot(points[0] - from, points[1] - points[0]) < 0)) next = 1;
        return isWhole;
    }

    /// <summary>Goes on by a length, round all corners on it.</summary>
    /// <param name="place">Where the walker is.</param>
    /// <param name="length">How far he gets.</param>
    /// <param name="dir">Where the walker went last; zero when there was nowhere to go.</param>
    public Vector2 Step(Vector2 place, float length, out Vector2 dir)
    {
        dir = Vector2.Zero;
        // Others may have pushed the walker on: he doesn't turn back.
        while (next + 1 < points.Count && IsPast(place, points[next], points[next + 1], Aside)) next++;
        while (!IsOver && length > 0)
        {
            Vector2 way = points[next] - place;
            float distance = way.Length();
            if (distance > 0.00001f) dir = way / distance;
            if (distance > length) return place + dir * length;
            place = points[next++];
            length -= distance;
        }
        return place;
    }

    /// <summary>Whether a place on a straight way lies behind a point of it.</summary>
    /// <param name="after">The point that follows.</param>
    /// <param name="aside">The distance beside the way within which one is still on it.</param>
    public static bool IsPast(Vector2 place, Vector2 point, Vector2 after, float aside)
    {
        Vector2 way = point - place, onwards = Vector2.Normalize(after - point);
        return Vector2.Dot(way, onwards) < 0 && MathF.Abs(way.X * onwards.Y - way.Y * onwards.X) < aside;
    }
}
