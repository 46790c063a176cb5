using Engine.Audio;

namespace ContentBuilder.Audio;

/// <summary>Turns the files of sounds and songs into clips.</summary>
public static class SoundFiles
{
    /// <summary>Renders a ".sound" or ".song" file. Throws <see cref="InvalidDataException"/> with a line "file(line): mistake" for each mistake in it.</summary>
    public static AudioClip Render(string file) => Path.GetExtension(file) switch
    {
        ".sound" => Render(SoundReader.Read(file)),
        ".song" => SongRenderer.Render(SongReader.Read(file)),
        string other => throw new InvalidDataException($"{file}(1): '{other}' is neither a .sound nor a .song"),
    };

    static AudioClip Render(SoundPatch sound)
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
