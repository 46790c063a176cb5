using Engine.Audio;

namespace ContentBuilder.Audio;

/// <summary>A room: eight echoes that feed each other, duller with each turn, heard differently on both sides.</summary>
sealed class Reverb
{
    static readonly int[] Delays = [1031, 1163, 1307, 1453, 1613, 1789, 1973, 2179];

    readonly float[][] lines = [.. Delays.Select(delay => new float[delay])];
    readonly float[] dull = new float[Delays.Length];
    readonly float[] gains;

    /// <param name="seconds">How long the room rings.</param>
    public Reverb(double seconds) => gains = [.. Delays.Select(delay => (float)Math.Pow(10, -3 * delay / (seconds * AudioClip.Rate)))];

    /// <summary>Adds the room's answer to a sound to both sides, which may be the same.</summary>
    public void Add(ReadOnlySpan<float> sound, Span<float> left, Span<float> right, float amount)
    {
        Span<float> heard = stackalloc float[Delays.Length];
        for (int i = 0; i < sound.Length; i++)
        {
            float sum = 0;
            for (int line = 0; line < lines.Length; line++)
            {
                float echo = lines[line][i % Delays[line]];
                dull[line] += 0.6f * (echo - dull[line]);
                heard[line] = dull[line];
                sum += dull[line];
            }

            // Each line hears the others: turned over by the sum, the energy stays the same.
            float mean = 2 * sum / lines.Length;
            for (int line = 0; line < lines.Length; line++) lines[line][i % Delays[line]] = sound[i] + ((heard[line] - mean) * gains[line]);
            left[i] += amount * (heard[0] - heard[1] + heard[2] - heard[3]);
            right[i] += amount * (heard[4] - heard[5] + heard[6] - heard[7]);
        }
    }
}
