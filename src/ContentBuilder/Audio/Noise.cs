namespace ContentBuilder.Audio;

/// <summary>Random samples that are the same on every machine and in every build.</summary>
struct Noise(uint seed)
{
    uint state = (seed * 2654435761u) | 1;

    /// <summary>A value from -1 to 1.</summary>
    public float Next()
    {
        state ^= state << 13;
        state ^= state >> 17;
        state ^= state << 5;
        return (int)state / 2147483648f;
    }
}
