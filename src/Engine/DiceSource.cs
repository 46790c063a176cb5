namespace Engine;

/// <summary>A stream of random numbers that a seed repeats exactly.</summary>
public sealed class DiceSource
{
    ulong state = (ulong)Random.Shared.NextInt64();

    public void Seed(int seed) => state = (ulong)seed;

    /// <summary>A whole number from <paramref name="min"/> up to, but without, <paramref name="end"/>; min where the range is empty.</summary>
    public int Int(int min, int end) => end <= min ? min : min + (int)(((Next() >> 32) * (ulong)((long)end - min)) >> 32);

    /// <summary>From 0 to 1, both included.</summary>
    public float Unit() => (Next() >> 40) / (float)((1 << 24) - 1);

    /// <summary>Between two numbers, both included.</summary>
    public float Float(float min, float max) => min + (max - min) * Unit();

    /// <summary>SplitMix64: small, quick, and every seed is a good one.</summary>
    ulong Next()
    {
        ulong z = state += 0x9E3779B97F4A7C15;
        z = (z ^ (z >> 30)) * 0xBF58476D1CE4E5B9;
        z = (z ^ (z >> 27)) * 0x94D049BB133111EB;
        return z ^ (z >> 31);
    }
}
