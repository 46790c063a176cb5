using Engine.Audio;

namespace ContentBuilder.Audio;

/// <summary>The last step for every clip: it gets its loudness, and peaks are rounded instead of clipped.</summary>
static class Mastering
{
    const float Knee = 0.7f;

    /// <summary>
    /// The finest step of a clip, which has 14 bits: finer ones are far too quiet to be heard in a game, but would take a quarter of the room.
    /// </summary>
    const int Step = 4;

    public static AudioClip Finish(double level, params float[][] channels)
    {
        double loudness = Loudness.Measure(channels);
        if (double.IsNegativeInfinity(loudness)) throw new InvalidDataException("nothing is to be heard");
        float gain = (float)Math.Pow(10, (level - loudness) / 20);
        var samples = new short[channels[0].Length * channels.Length];
        for (int i = 0; i < samples.Length; i++)
        {
            float sample = Soften(gain * channels[i % channels.Length][i / channels.Length]);
            samples[i] = (short)(Step * MathF.Round(sample * short.MaxValue / Step));
        }

        return new AudioClip(samples, channels.Length);
    }

    static float Soften(float sample)
    {
        float over = (MathF.Abs(sample) - Knee) / (1 - Knee);
        return over <= 0 ? sample : MathF.CopySign(Knee + ((1 - Knee) * over / (1 + over)), sample);
    }
}
