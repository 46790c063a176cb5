namespace Playthrough;

/// <summary>Notices when something happens so many times within two battle seconds.</summary>
sealed class Often
{
    public const float Span = 2;

    readonly float[] times;
    int oldest;

    public Often(int many)
    {
        times = new float[many];
        Array.Fill(times, float.NegativeInfinity);
    }

    public void Add(float now)
    {
        times[oldest] = now;
        oldest = (oldest + 1) % times.Length;
    }

    public bool Is(float now) => now - times[oldest] < Span;
}
