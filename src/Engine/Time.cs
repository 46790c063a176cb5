namespace Engine;

/// <summary>The engine's clocks, as of the running frame. Nothing ever scales them.</summary>
public static class Time
{
    /// <summary>Length of a physics step in seconds.</summary>
    public const float Step = 0.02f;

    /// <summary>Seconds since the last frame.</summary>
    public static float Delta { get; private set; }

    /// <summary>Seconds since the start.</summary>
    public static double Elapsed { get; private set; }

    /// <summary>The number of the running frame, from 1.</summary>
    public static int Frame { get; private set; }

    internal static void Advance(float delta)
    {
        Delta = delta;
        Elapsed += delta;
        Frame++;
    }

    internal static void Reset()
    {
        Delta = 0;
        Elapsed = 0;
        Frame = 0;
    }
}
