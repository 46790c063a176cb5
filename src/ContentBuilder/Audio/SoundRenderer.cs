using Engine.Audio;

namespace ContentBuilder.Audio;

/// <summary>Plays a sound by itself and makes a clip of it.</summary>
static class SoundRenderer
{
    public static AudioClip Render(SoundPatch sound)
    {
        if (sound.Loop > 0) return Mastering.Finish(sound.Level, Loop(sound));
        AudioClip[] takes = [.. Enumerable.Range(0, sound.Takes).Select(take => Take(sound, take))];
        int longest = takes.Max(take => take.Frames);
        short[] samples = new short[longest * takes.Length];
        for (int i = 0; i < takes.Length; i++) takes[i].Samples.CopyTo(samples, i * longest);
        return new AudioClip(samples, 1, takes.Length);
    }

    /// <summary>Each take has its own noise, and its pitch jumps between the lower and the upper half.</summary>
    static AudioClip Take(SoundPatch sound, int take)
    {
        double place = sound.Takes == 1 ? 0 : ((take % 2 == 0 ? take / 2 : sound.Takes - 1 - (take / 2)) / (sound.Takes - 1.0)) - 0.5;
        float[] samples = sound.Play(new PlayedNote(sound.Held, Curve.Of(Math.Pow(2, place * sound.TakeSpread / 12))), (uint)take * 5000);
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
