using Engine.Audio;

namespace ContentBuilder.Audio;

/// <summary>Plays a sound by itself and makes a clip of it.</summary>
static class SoundRenderer
{
    public static AudioClip Render(SoundPatch sound)
    {
        if (sound.Loop > 0) return Mastering.Finish(sound.Level, Loop(sound));
        float[] samples = sound.Play(new PlayedNote(sound.Held, Curve.Of(1)));
        Effects.RemoveRumble(samples);
        return Mastering.Finish(sound.Level, Effects.TrimEnd(samples));
    }

    /// <summary>A sound held a little longer than its loop, whose surplus is blended into the start: the end then leads into it.</summary>
    static float[] Loop(SoundPatch sound)
    {
        int length = (int)(sound.Loop * AudioClip.Rate);
        int blend = length / 4;
        float[] samples = sound.Play(new PlayedNote(2 * sound.Loop, Curve.Of(1)));
        Effects.RemoveRumble(samples);
        Array.Resize(ref samples, length + blend);
        for (int i = 0; i < blend; i++)
        {
            double part = (double)i / blend * Math.PI / 2;
            samples[i] = (float)((samples[i] * Math.Sin(part)) + (samples[length + i] * Math.Cos(part)));
        }
        return samples[..length];
    }
}
