using System.Runtime.InteropServices;

namespace Engine.Animation;

/// <summary>A value at a time, and the way there from the key before.</summary>
public readonly record struct CurveKey(float Time, float Value, Ease Ease = Ease.Smooth);

/// <summary>
/// A value over time, through keys. Each stretch of it is one cubic, whatever its ease, so that reading a value costs a few
/// multiplications.
/// </summary>
public sealed class Curve
{
    readonly Stretch[] stretches;

    /// <param name="keys">At least one, in rising order of time.</param>
    public Curve(params ReadOnlySpan<CurveKey> keys)
    {
        List<Stretch> all = [];
        for (int i = 0; i < keys.Length - 1; i++) AddBetween(keys, i, all);
        all.Add(new(keys[^1].Time, 0, 0, 0, 0, keys[^1].Value));
        stretches = [.. all];
    }

    /// <summary>
    /// A curve that leads from the last key back to the first one, without a kink. Keys at both ends with different values stay
    /// as they are: a full turn.
    /// </summary>
    public static Curve Loop(ReadOnlySpan<CurveKey> keys, float length)
    {
        CurveKey first = keys[0];
        if (keys.Length > 1 && keys[^1].Time - first.Time >= length)
        {
            if (keys[^1].Value != first.Value) return new(keys);
            first = first with { Ease = keys[^1].Ease };
            keys = keys[..^1];
        }
        if (keys.Length == 1) return new(first);
        List<CurveKey> rounds = [];
        for (int round = -1; round <= 1; round++)
            for (int i = 0; i < keys.Length; i++) rounds.Add((i == 0 ? first : keys[i]) with { Time = keys[i].Time + round * length });
        // Two keys before and after the one round that is played are enough for its slopes.
        return new(CollectionsMarshal.AsSpan(rounds)[(keys.Length - 2)..(2 * keys.Length + 2)]);
    }

    /// <summary>The value at a time; before the first key and after the last one it stays as there.</summary>
    public float At(float time)
    {
        int i = stretches.Length - 1;
        while (i > 0 && time < stretches[i].Start) i--;
        ref readonly Stretch on = ref stretches[i];
        float t = MathF.Max((time - on.Start) * on.PerSecond, 0);
        return ((on.A * t + on.B) * t + on.C) * t + on.D;
    }

    static void AddBetween(ReadOnlySpan<CurveKey> keys, int index, List<Stretch> into)
    {
        const float over = Easing.Overshoot;
        CurveKey from = keys[index], to = keys[index + 1];
        float seconds = to.Time - from.Time, way = to.Value - from.Value;
        if (seconds <= 0) return;
        Stretch even = new(from.Time, 1 / seconds, 0, 0, 0, from.Value);
        switch (to.Ease)
        {
            case Ease.Linear: into.Add(even with { C = way }); break;
            case Ease.Hold: into.Add(even); break;
            case Ease.InQuad: into.Add(even with { B = way }); break;
            case Ease.OutQuad: into.Add(even with { B = -way, C = 2 * way }); break;
            case Ease.InOutQuad:
                into.Add(even with { PerSecond = 2 / seconds, B = way / 2 });
                into.Add(new(from.Time + seconds / 2, 2 / seconds, 0, -way / 2, way, from.Value + way / 2));
                break;
            case Ease.OutBack: into.Add(even with { A = (over + 1) * way, B = -(2 * over + 3) * way, C = (over + 3) * way }); break;
            default:
                float leave = seconds * Slope(keys, index), arrive = seconds * Slope(keys, index + 1);
                into.Add(even with { A = leave + arrive - 2 * way, B = 3 * way - 2 * leave - arrive, C = leave });
                break;
        }
    }

    /// <summary>The curve's slope at a key: none where the value turns or rests, else a mean that never overshoots.</summary>
    static float Slope(ReadOnlySpan<CurveKey> keys, int index)
    {
        if (index == 0 || index == keys.Length - 1 || keys[index].Ease != Ease.Smooth || keys[index + 1].Ease != Ease.Smooth) return 0;
        CurveKey before = keys[index - 1], at = keys[index], after = keys[index + 1];
        float left = at.Time - before.Time, right = after.Time - at.Time;
        if (left <= 0 || right <= 0) return 0;
        float come = (at.Value - before.Value) / left, go = (after.Value - at.Value) / right;
        return come * go <= 0 ? 0 : 3 * (left + right) / ((2 * right + left) / come + (right + 2 * left) / go);
    }

    readonly record struct Stretch(float Start, float PerSecond, float A, float B, float C, float D);
}
