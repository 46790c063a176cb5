using Engine.Audio;

namespace ContentBuilder.Audio;

/// <summary>Turns the texts of sounds and songs into clips.</summary>
public static class SoundFiles
{
    /// <summary>The version of the sounds, to be raised whenever the same text is to sound different.</summary>
    const int Version = 6;

    /// <summary>Renders a ".sound" or ".song" file; null when there are mistakes in it.</summary>
    public static AudioClip? Render(SourceFile file, Problems problems) => Render(file, new(problems), static render => render());

    /// <summary>A ".sound" or ".song" file as it is stored, rendered only when its text is new; null when there are mistakes in it.</summary>
    public static byte[]? Render(SourceFile file, Problems problems, WorkCache cache)
    {
        AudioText text = new(problems);
        return Render(file, text,
            render => cache.Get($"sound {Version} {file.Extension}\n{text}", () => file.Extension == ".song" ? render().WriteSong() : render().Write()));
    }

    /// <summary>Some mistakes are only heard.</summary>
    static T? Render<T>(SourceFile file, AudioText text, Func<Func<AudioClip>, T> make) where T : class
    {
        if (Read(file, text) is not { } render) return null;
        try { return make(render); }
        catch (InvalidDataException mistake)
        {
            text.Add(file, 1, mistake.Message);
            return null;
        }
    }

    static Func<AudioClip>? Read(SourceFile file, AudioText text)
    {
        if (file.Extension == ".song")
        {
            Song song = SongReader.Read(file, text);
            return text.HasMistakes ? null : () => SongRenderer.Render(song);
        }
        SoundPatch? sound = SoundReader.Read(file, text);
        return sound == null || text.HasMistakes ? null : () => SoundRenderer.Render(sound);
    }
}
