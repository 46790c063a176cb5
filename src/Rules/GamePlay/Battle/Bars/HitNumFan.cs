using Engine.Drawing;

namespace GamePlay.Battle;

/// <summary>Finds room for the numbers of many hits on one place: they fan out over the head instead of lying in a heap.</summary>
public sealed class HitNumFan
{
    /// <summary>Seconds for which a number keeps its place: until half of it has faded.</summary>
    const double NormalStay = 0.55;

    /// <summary>Seconds for which a critical hit's number does.</summary>
    const double CritStay = 0.66;

    /// <summary>A digit's width and height.</summary>
    static readonly Vector2 NormalSize = new(0.27f, 0.42f);

    /// <summary>A digit's width and height in a critical hit.</summary>
    static readonly Vector2 CritSize = new(0.42f, 0.66f);

    /// <summary>Characters that a sum may still need, and a gap.</summary>
    const float Growth = 1.5f;

    /// <summary>Places for a number, nearest first, counted from its own place in its widths and heights.</summary>
    static readonly Vector2[] Steps = [new(0, 0), new(0, 1), new(-1, 0.5f), new(1, 0.5f), new(0, 2), new(-1, 1.5f), new(1, 1.5f)];

    /// <summary>The gap between a face and a number beside it.</summary>
    const float Gap = 0.02f;

    readonly (Vector4 Area, double Until)[] taken = new (Vector4, double)[32];
    int next;

    /// <summary>Moves a number to a place where it covers neither others nor anything else that one has to read. False when there is none.</summary>
    /// <param name="place">Where it would rise.</param>
    /// <param name="length">Of its text.</param>
    /// <param name="isCrit">It is larger.</param>
    public bool Find(ref Vector2 place, int length, bool isCrit)
    {
        Vector2 size = (isCrit ? CritSize : NormalSize) * new Vector2(length + Growth, 1);
        Signs signs = BattleManager.Instance.data.signs;
        foreach (Vector2 step in Steps)
        {
            Vector2 free = place + step * size;
            foreach ((ESign kind, _, Vector4 face) in signs.Shown)
                if (kind is ESign.Hero or ESign.Foe && Area.Meet(Area.At(free, size), face)) free.X = Beside(face, free.X, size.X);
            Vector4 area = Area.At(free, size);
            if (IsTaken(area) || signs.Covers(area)) continue;
            place = free;
            taken[next] = (area, Time.Elapsed + (isCrit ? CritStay : NormalStay));
            next = (next + 1) % taken.Length;
            return true;
        }
        return false;
    }

    static float Beside(Vector4 face, float x, float width) =>
        x < (face.X + face.Z) / 2 ? face.X - width / 2 - Gap : face.Z + width / 2 + Gap;

    bool IsTaken(Vector4 area)
    {
        foreach ((Vector4 other, double until) in taken)
            if (Time.Elapsed < until && Area.Meet(area, other)) return true;
        return false;
    }
}
