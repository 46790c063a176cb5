namespace GamePlay.Battle;

/// <summary>Finds room for the numbers of many hits on one place: they fan out over the head instead of lying in a heap.</summary>
static class HitNumFan
{
    /// <summary>Seconds for which a number keeps its place.</summary>
    const double Stay = 0.5;

    /// <summary>A character's width, and the height of a line.</summary>
    static readonly Vector2 NormalSize = new(0.27f, 0.42f), CritSize = new(0.42f, 0.66f);

    /// <summary>Where to look from the number's own place on, nearest first, in its own widths and heights.</summary>
    static readonly Vector2[] Steps = [new(0, 0), new(0, 1), new(-1, 0.5f), new(1, 0.5f), new(0, 2), new(-1, 1.5f), new(1, 1.5f)];

    static readonly (Vector2 Middle, Vector2 Size, double Until)[] taken = new (Vector2, Vector2, double)[32];
    static int next;

    /// <summary>Moves a number to a place that no other covers. False when there is none.</summary>
    public static bool Find(ref Vector2 place, int length, bool isCrit)
    {
        Vector2 size = (isCrit ? CritSize : NormalSize) * new Vector2(length + 0.5f, 1);
        foreach (Vector2 step in Steps)
        {
            if (IsTaken(place + step * size, size)) continue;
            place += step * size;
            taken[next] = (place, size, Time.Elapsed + Stay);
            next = (next + 1) % taken.Length;
            return true;
        }
        return false;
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
