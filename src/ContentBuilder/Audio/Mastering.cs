using Engine.Audio;

namespace ContentBuilder.Audio;

/// <summary>The last step for every clip: as loud as it should be, without offset, clipping or a click at its ends.</summary>
static class Mastering
{
    const float Knee = 0.7f;

    /// <summary>Takes away what is too low to be heard and only pushes the wave off its middle.</summary>
    public static void RemoveRumble(float[] samples)
    {
        Biquad filter = Biquad.Highpass(25, 0.7);
        for (int i = 0; i < samples.Length; i++) samples[i] = (float)filter.Next(samples[i]);
    }

    /// <summary>Ends a sound where nothing more is to be heard, softly.</summary>
    public static float[] TrimEnd(float[] samples)
    {
        float silence = samples.Max(MathF.Abs) / 2000;
        int length = samples.Length;
        while (length > 1 && MathF.Abs(samples[length - 1]) < silence) length--;
        float[] trimmed = samples[..length];
        int fade = Math.Min(length, AudioClip.Rate / 100);
        for (int i = 0; i < fade; i++) trimmed[^(i + 1)] *= (float)i / fade;
        return trimmed;
    }

    public static AudioClip Finish(double level, params float[][] channels)
    {
        double loudness = Loudness.Measure(channels);
        if (double.IsNegativeInfinity(loudness)) throw new InvalidDataException("nothing is to be heard");
        float gain = (float)Math.Pow(10, (level - loudness) / 20);
        var samples = new short[channels[0].Length * channels.Length];
        for (int i = 0; i < samples.Length; i++) samples[i] = (short)MathF.Round(short.MaxValue * Soften(gain * channels[i % channels.Length][i / channels.Length]));
        return new AudioClip(samples, channels.Length);
    }

    static float Soften(float sample)
    {
        float over = (MathF.Abs(sample) - Knee) / (1 - Knee);
        return over <= 0 ? sample : MathF.CopySign(Knee + ((1 - Knee) * over / (1 + over)), sample);
    }
}
