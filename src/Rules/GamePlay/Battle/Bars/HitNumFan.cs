namespace GamePlay.Battle;

/// <summary>Finds room for the numbers of many hits on one place: they fan out instead of lying in a heap.</summary>
static class HitNumFan
{
    /// <summary>Seconds until a number has risen out of the way.</summary>
    const double Stay = 0.5;

    static readonly Vector2 NormalSize = new(0.95f, 0.4f);
    static readonly Vector2 CritSize = new(1.5f, 0.65f);

    /// <summary>Where to look from the number's own place on, nearest first.</summary>
    static readonly Vector2[] Steps =
    [
        new(0, 0), new(0, 0.45f), new(-0.9f, 0.2f), new(0.9f, 0.2f), new(0, 0.9f), new(-0.9f, 0.65f), new(0.9f, 0.65f),
        new(0, 1.35f), new(-0.9f, 1.1f), new(0.9f, 1.1f), new(-1.8f, 0.4f), new(1.8f, 0.4f), new(-1.8f, 0.85f), new(1.8f, 0.85f),
    ];

    static readonly (Vector2 Middle, Vector2 Size, double Until)[] taken = new (Vector2, Vector2, double)[32];
    static int next;

    /// <summary>The step from there to a place that no other number covers; none when all is full.</summary>
    public static Vector2 FindStep(Vector2 from, bool isCrit)
    {
        Vector2 size = isCrit ? CritSize : NormalSize, found = Vector2.Zero;
        foreach (Vector2 step in Steps)
        {
            if (IsTaken(from + step, size)) continue;
            found = step;
            break;
        }
        taken[next] = (from + found, size, Time.Elapsed + Stay);
        next = (next + 1) % taken.Length;
        return found;
    }

    static bool IsTaken(Vector2 middle, Vector2 size)
    {
        foreach ((Vector2 Middle, Vector2 Size, double Until) other in taken)
        {
            if (Time.Elapsed >= other.Until) continue;
            Vector2 apart = Vector2.Abs(other.Middle - middle), reach = (other.Size + size) / 2;
            if (apart.X < reach.X && apart.Y < reach.Y) return true;
        }
        return false;
    }
}
