namespace Engine.Audio;

/// <summary>
/// Keeps a stereo mix pleasant. Quiet sound passes untouched; what stays loud is turned down to a third of the excess, and no peak ever clips.
/// It looks one chunk ahead, so the sound comes out one chunk late.
/// </summary>
public sealed class Limiter
{
    /// <summary>Frames in a chunk: 1.5 ms.</summary>
    public const int Chunk = 64;

    /// <summary>The loudness (root mean square) above which a lasting sound is turned down: well above the music.</summary>
    const float Loud = 0.12f;
    const float LoudSeconds = 0.06f;

    const float Knee = 0.7f;
    const float Room = 1 - Knee;
    const float RecoveryPerChunk = Chunk / (0.25f * AudioClip.Rate);

    readonly float[] waiting = new float[2 * Chunk];
    float energy;
    float waitingGain = 1;
    float gain = 1;

    /// <summary>Takes a chunk and puts the one before it, limited, in its place.</summary>
    public void Process(Span<float> chunk)
    {
        float peak = 0, sum = 0;
        foreach (float sample in chunk)
        {
            peak = MathF.Max(peak, MathF.Abs(sample));
            sum += sample * sample;
        }

        energy += ((sum / chunk.Length) - energy) * Chunk / (LoudSeconds * AudioClip.Rate);
        float level = energy > Loud * Loud ? MathF.Cbrt(Loud * Loud / energy) : 1;
        float nextGain = MathF.Min(level * Allowed(peak * level), waitingGain + RecoveryPerChunk);

        // From border to border the gain moves in a straight line, and at both borders it suits both neighbours: no chunk gets more than it may.
        float end = MathF.Min(waitingGain, nextGain);
        float step = (end - gain) / Chunk;
        for (int i = 0; i < chunk.Length; i += 2)
        {
            gain += step;
            (chunk[i], waiting[i]) = (waiting[i] * gain, chunk[i]);
            (chunk[i + 1], waiting[i + 1]) = (waiting[i + 1] * gain, chunk[i + 1]);
        }

        gain = end;
        waitingGain = nextGain;
    }

    static float Allowed(float peak)
    {
        if (peak <= Knee) return 1;
        float over = (peak - Knee) / Room;
        return (Knee + (Room * over / (1 + over))) / peak;
    }
}
