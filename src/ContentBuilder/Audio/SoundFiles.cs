using System.Security.Cryptography;
using System.Text;
using Engine.Audio;

namespace ContentBuilder.Audio;

/// <summary>Turns the texts of sounds and songs into clips.</summary>
public static class SoundFiles
{
    /// <summary>Raise it whenever the same text is to sound different.</summary>
    const int Version = 1;

    /// <summary>Renders a ".sound" or ".song" file; null when there are mistakes in it.</summary>
    public static AudioClip? Render(SourceFile file, Problems problems) => Read(file, new(problems))?.Invoke();

    /// <summary>The same as it is stored. Finished clips are kept in a folder by the hash of their text.</summary>
    public static byte[]? Render(SourceFile file, Problems problems, string cacheFolder)
    {
        AudioText text = new(problems);
        if (Read(file, text) is not { } render) return null;
        string key = Convert.ToHexString(SHA256.HashData(Encoding.UTF8.GetBytes($"{Version}{file.Extension}\n{text}")), 0, 12);
        string cached = Path.Combine(cacheFolder, key + ".clip");
        if (File.Exists(cached)) return File.ReadAllBytes(cached);
        byte[] clip = render().Write();
        string fresh = $"{cached}.{Environment.ProcessId}";
        File.WriteAllBytes(fresh, clip);
        File.Move(fresh, cached, true);
        return clip;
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
