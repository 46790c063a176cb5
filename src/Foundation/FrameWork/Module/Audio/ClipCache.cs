using Engine.Audio;

namespace FrameWork;

/// <summary>Loaded clips by path, from the least to the most recently used. Each holds one claim on its asset.</summary>
sealed class ClipCache(int most, Func<AudioClip, bool> isInUse)
{
    readonly OrderedDictionary<string, AudioClip> clips = new(StringComparer.Ordinal);

    public AudioClip? Use(string path)
    {
        if (!clips.Remove(path, out AudioClip? clip)) return null;
        clips.Add(path, clip);
        return clip;
    }

    public void Add(string path, AudioClip clip)
    {
        if (Use(path) != null) return;
        clips.Add(path, clip);
        for (int i = 0; i < clips.Count && clips.Count > most;)
        {
            if (!Release(i)) i++;
        }
    }

    /// <summary>Gives back every clip that nobody plays.</summary>
    public void Clear()
    {
        for (int i = clips.Count - 1; i >= 0; i--) Release(i);
    }

    bool Release(int index)
    {
        (string path, AudioClip clip) = clips.GetAt(index);
        if (isInUse(clip)) return false;
        clips.RemoveAt(index);
        if (ResourceManager.Instance.Exists()) ResourceManager.Instance.ReleaseAsset(path);
        return true;
    }
}
