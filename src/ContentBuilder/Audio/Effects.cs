using Engine.Audio;

namespace ContentBuilder.Audio;

/// <summary>What can be done to a finished sound.</summary>
static class Effects
{
    public static void Distort(float[] samples, double drive)
    {
        for (int i = 0; i < samples.Length; i++) samples[i] = (float)(Math.Tanh(samples[i] * drive) / Math.Tanh(drive));
    }

    public static void Echo(float[] samples, double seconds, double feedback, double amount)
    {
        // What comes back after this time, of the sound and of its echoes.
        var back = new float[(int)(seconds * AudioClip.Rate)];
        for (int i = 0; i < samples.Length; i++)
        {
            ref float echo = ref back[i % back.Length];
            float heard = echo;
            echo = samples[i] + (heard * (float)feedback);
            samples[i] += heard * (float)amount;
        }
    }

    /// <summary>Takes away what is too low to be heard and only pushes the wave off its middle.</summary>
    public static void RemoveRumble(float[] samples)
    {
        Biquad filter = Biquad.Highpass(25, 0.7);
        for (int i = 0; i < samples.Length; i++) samples[i] = (float)filter.Next(samples[i]);
    }

    /// <summary>Ends a sound where nothing more is to be heard, softly.</summary>
    public static float[][] TrimEnd(params float[][] channels)
    {
        float silence = channels.Max(samples => samples.Max(MathF.Abs)) / 2000;
        int length = channels.Max(samples => Array.FindLastIndex(samples, sample => MathF.Abs(sample) > silence) + 1);
        int fade = Math.Min(length, AudioClip.Rate / 100);
        float[][] trimmed = [.. channels.Select(samples => samples[..length])];
        foreach (float[] samples in trimmed)
        {
            for (int i = 0; i < fade; i++) samples[^(i + 1)] *= (float)i / fade;
        }

        return trimmed;
    }
}
