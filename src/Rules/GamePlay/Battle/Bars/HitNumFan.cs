namespace GamePlay.Battle;

/// <summary>Finds room for the numbers of many hits on one place: they fan out over the head instead of lying in a heap.</summary>
public sealed class HitNumFan
{
    /// <summary>Seconds for which a number keeps its place.</summary>
    const double Stay = 0.5;

    /// <summary>A character's width, and the height of a line.</summary>
    static readonly Vector2 NormalSize = new(0.27f, 0.42f), CritSize = new(0.42f, 0.66f);

    /// <summary>Characters that a sum may still need, and a gap.</summary>
    const float Growth = 1.5f;

    /// <summary>Where to look from the number's own place on, nearest first, in its own widths and heights.</summary>
    static readonly Vector2[] Steps = [new(0, 0), new(0, 1), new(-1, 0.5f), new(1, 0.5f), new(0, 2), new(-1, 1.5f), new(1, 1.5f)];

    /// <summary>The hero's face and health, and how high over his feet.</summary>
    static readonly Vector2 HeroMiddle = new(0, 3.3f), HeroSize = new(2, 3.4f);

    readonly (Vector2 Middle, Vector2 Size, double Until)[] taken = new (Vector2, Vector2, double)[32];
    int next;

    /// <summary>Moves a number to a place where it covers neither others nor the hero. False when there is none.</summary>
    /// <param name="place">Where it would rise.</param>
    /// <param name="length">Of its text.</param>
    /// <param name="isCrit">It is larger.</param>
    /// <param name="hero">Who mustn't be covered: nobody if it is his own.</param>
    public bool Find(ref Vector2 place, int length, bool isCrit, UnitState? hero)
    {
        Vector2 size = (isCrit ? CritSize : NormalSize) * new Vector2(length + Growth, 1);
        Vector2 face = hero?.GetPosition() + HeroMiddle ?? new(float.NaN);
        foreach (Vector2 step in Steps)
        {
            Vector2 free = place + step * size;
            if (Overlap(free, size, face, HeroSize)) free.X = face.X + MathF.CopySign((size.X + HeroSize.X) / 2, free.X - face.X);
            if (IsTaken(free, size)) continue;
            place = free;
            taken[next] = (place, size, Time.Elapsed + Stay);
            next = (next + 1) % taken.Length;
            return true;
        }
        return false;
    }

    bool IsTaken(Vector2 middle, Vector2 size)
    {
        foreach ((Vector2 Middle, Vector2 Size, double Until) other in taken)
            if (Time.Elapsed < other.Until && Overlap(middle, size, other.Middle, other.Size)) return true;
        return false;
    }

    static bool Overlap(Vector2 middle, Vector2 size, Vector2 otherMiddle, Vector2 otherSize)
    {
        Vector2 apart = Vector2.Abs(otherMiddle - middle), reach = (otherSize + size) / 2;
        return apart.X < reach.X && apart.Y < reach.Y;
    }
}
