namespace GamePlay.Battle;

/// <summary>Finds room for the numbers of many hits on one place: they fan out over the head instead of lying in a heap.</summary>
public sealed class HitNumFan
{
    /// <summary>Seconds for which a number keeps its place: until half of it has faded.</summary>
    const double NormalStay = 0.55, CritStay = 0.66;

    /// <summary>A character's width, and the height of a line.</summary>
    static readonly Vector2 NormalSize = new(0.27f, 0.42f), CritSize = new(0.42f, 0.66f);

    /// <summary>Characters that a sum may still need, and a gap.</summary>
    const float Growth = 1.5f;

    /// <summary>Where to look from the number's own place on, nearest first, in its own widths and heights.</summary>
    static readonly Vector2[] Steps = [new(0, 0), new(0, 1), new(-1, 0.5f), new(1, 0.5f), new(0, 2), new(-1, 1.5f), new(1, 1.5f)];

    /// <summary>The hero's face and health, and how high over his feet.</summary>
    static readonly Vector2 HeroMiddle = new(0, 3.3f), HeroSize = new(2, 3.4f);

    /// <summary>The same with all that he sits in.</summary>
    static readonly Vector2 DriverMiddle = new(0, 3), DriverSize = new(4.2f, 6);

    /// <summary>His whole bar with its heart and what he has just lost, from the bar's own middle.</summary>
    static readonly Vector2 BarMiddle = new(-1.3f, 0), BarSize = new(6, 0.5f);

    /// <summary>A boss's face, and how far below his top.</summary>
    static readonly Vector2 BossMiddle = new(0, -1.5f), BossSize = new(2.4f, 2);

    /// <summary>The same of an elite.</summary>
    static readonly Vector2 EliteMiddle = new(0, -1.2f), EliteSize = new(2, 1.4f);

    /// <summary>Between a face and a number beside it.</summary>
    const float Gap = 0.02f;

    readonly List<(Vector2 Middle, Vector2 Size)> faces = [];

    readonly (Vector2 Middle, Vector2 Size, double Until)[] taken = new (Vector2, Vector2, double)[32];
    int next;

    /// <summary>Moves a number to a place where it covers neither others nor the faces of hero, bosses and elites. False when there is none.</summary>
    /// <param name="place">Where it would rise.</param>
    /// <param name="length">Of its text.</param>
    /// <param name="isCrit">It is larger.</param>
    /// <param name="hero">Who mustn't be covered: nobody if it is his own.</param>
    public bool Find(ref Vector2 place, int length, bool isCrit, CharState? hero)
    {
        Vector2 size = (isCrit ? CritSize : NormalSize) * new Vector2(length + Growth, 1);
        FindFaces(hero);
        foreach (Vector2 step in Steps)
        {
            Vector2 free = place + step * size;
            foreach ((Vector2 middle, Vector2 face) in faces)
                if (Overlap(free, size, middle, face)) free.X = middle.X + MathF.CopySign((size.X + face.X) / 2 + Gap, free.X - middle.X);
            if (IsTaken(free, size) || IsOnFace(free, size) || IsUnderBar(free, size, hero)) continue;
            place = free;
            taken[next] = (place, size, Time.Elapsed + (isCrit ? CritStay : NormalStay));
            next = (next + 1) % taken.Length;
            return true;
        }
        return false;
    }

    void FindFaces(CharState? hero)
    {
        faces.Clear();
        foreach (UnitState unit in BattleManager.Instance.units.units.Values)
        {
            if (unit is not EnemyCharState { dead: false } enemy || !(enemy.isBoss || enemy.isElite)) continue;
            Vector2 top = enemy.PointAt(Constants.BATTLE_POINT_TOP_KEY);
            faces.Add(enemy.isBoss ? (top + BossMiddle, BossSize) : (top + EliteMiddle, EliteSize));
        }
        if (hero != null) faces.Add(hero.isInVehicle ? (hero.GetPosition() + DriverMiddle, DriverSize) : (hero.GetPosition() + HeroMiddle, HeroSize));
    }

    /// <summary>Moved aside from one face it can lie on the next.</summary>
    bool IsOnFace(Vector2 middle, Vector2 size)
    {
        foreach ((Vector2 Middle, Vector2 Size) face in faces)
            if (Overlap(middle, size, face.Middle, face.Size)) return true;
        return false;
    }

    /// <summary>The bar lies over everything, and would cut the number off.</summary>
    static bool IsUnderBar(Vector2 middle, Vector2 size, CharState? hero) => hero?.hpBar is { } bar && Overlap(middle, size, bar.Owner.Position + BarMiddle, BarSize);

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
