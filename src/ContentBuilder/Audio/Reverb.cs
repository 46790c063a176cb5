using Engine.Audio;

namespace ContentBuilder.Audio;

/// <summary>A room: eight echoes that feed each other, duller with each turn, heard differently on both sides.</summary>
sealed class Reverb
{
    const int Lines = 8;

    static readonly int[] Delays = [1031, 1163, 1307, 1453, 1613, 1789, 1973, 2179];

    readonly float[][] echoes = [.. Delays.Select(delay => new float[delay])];
    readonly int[] places = new int[Lines];
    readonly float[] dull = new float[Lines];
    readonly float[] gains;

    /// <param name="seconds">How long the room rings.</param>
    public Reverb(double seconds) => gains = [.. Delays.Select(delay => (float)Math.Pow(10, -3 * delay / (seconds * AudioClip.Rate)))];

    /// <summary>Adds the room's answer to a sound to both sides.</summary>
    public void Add(ReadOnlySpan<float> sound, Span<float> left, Span<float> right, float amount)
    {
        for (int i = 0; i < sound.Length; i++)
        {
            float sum = 0;
            for (int line = 0; line < Lines; line++) sum += dull[line] += 0.6f * (echoes[line][places[line]] - dull[line]);

            // Each line hears the others: turned over by their mean, they keep their energy.
            float mean = 2 * sum / Lines;
            for (int line = 0; line < Lines; line++)
            {
                echoes[line][places[line]] = sound[i] + ((dull[line] - mean) * gains[line]);
                if (++places[line] == echoes[line].Length) places[line] = 0;
            }
            left[i] += amount * (dull[0] - dull[1] + dull[2] - dull[3]);
            right[i] += amount * (dull[4] - dull[5] + dull[6] - dull[7]);
        }
    }
}
