/*
 * Plays sounds at positions in the battle through a pool of sources that grows on demand.
 * PlaySound3D first turns away repeats that come too soon or crowd, then starts a cached clip at
 * once or loads it; both ways end in StartSound3D, which takes a free source and notes its sound
 * in source3DRunTimeInfo. IsCrowded counts those notes, so they must follow the sources: stopping
 * removes a note, and OnFrame drops those of sounds that have ended.
 */
using ConfigData;
using Engine.Audio;

namespace FrameWork;

// Sounds that come from somewhere in the battle.
public sealed partial class AudioMgr
{
    const int MAX_3D_SOUND_SOURCES = 16;

    /// <summary>The number of equal sounds that may ring together.</summary>
    const int MostAlike = 2;

    /// <summary>The number of busy sources from which on the others are kept for sounds that nobody hears yet.</summary>
    const int ManyBusy = 10;

    /// <summary>
    /// Read in OnCreated to fill the pool; FreeSource adds further sources while there are fewer
    /// than MAX_3D_SOUND_SOURCES.
    /// </summary>
    public int init3DSoundSourceCount = 8;
    /// <summary>
    /// Place copies this and the next two to a source, so a direct write leaves existing sources as
    /// they are until Place runs again.
    /// </summary>
    public float minDistance3D = 1;
    public float maxDistance3D = 50;
    public float spatialBlend3D = 1;

    readonly List<AudioSource> audioSound3DList = [];
    readonly Dictionary<AudioSource, string> source3DRunTimeInfo = [];
    SceneObject sound3DParent = null!;

    /// <summary>
    /// Plays a sound that comes from a place. The callback gets its source, or null when none was free or enough of the same are heard already.
    /// </summary>
    public void PlaySound3D(string soundName, Vector2 position, float pitch = 1, float volume = 1, bool isLoop = false, Action<AudioSource?>? callback = null)
    {
        if (string.IsNullOrEmpty(soundName)) return;
        if (IsTooSoon(soundName, isLoop) || IsCrowded(soundName, isLoop))
        {
            callback?.Invoke(null);
            return;
        }
        if (clipCache.Use(PathOf(soundName)) is { } clip) StartSound3D(soundName, clip, position, pitch, volume, isLoop, callback);
        else LoadSound3D(soundName, position, pitch, volume, isLoop, callback);
    }

    public void StopSound3D(AudioSource? source)
    {
        if (source == null) return;
        source.Stop();
        source3DRunTimeInfo.Remove(source);
    }

    public void StopSound3D(string soundName)
    {
        foreach (AudioSource source in audioSound3DList)
            if (source.IsPlaying && source3DRunTimeInfo.GetValueOrDefault(source) == soundName) StopSound3D(source);
    }

    public void StopAllSounds3D() => audioSound3DList.ForEach(StopSound3D);

    public void Set3DSoundMinDistance(float minDistance)
    {
        minDistance3D = minDistance;
        audioSound3DList.ForEach(Place);
    }

    public void Set3DSoundMaxDistance(float maxDistance)
    {
        maxDistance3D = maxDistance;
        audioSound3DList.ForEach(Place);
    }

    public void Set3DSpatialBlend(float blend)
    {
        spatialBlend3D = Math.Clamp(blend, 0, 1);
        audioSound3DList.ForEach(Place);
    }

    void LoadSound3D(string soundName, Vector2 position, float pitch, float volume, bool isLoop, Action<AudioSource?>? callback) =>
        Load(soundName, "3D 音效加载失败 name=", (clip, _) => StartSound3D(soundName, clip, position, pitch, volume, isLoop, callback));

    void StartSound3D(string soundName, AudioClip clip, Vector2 position, float pitch, float volume, bool isLoop, Action<AudioSource?>? callback)
    {
        // The gap is checked again because requests that waited for one load are answered
        // together: without a loop, the first starts and the rest get null.
        AudioSource? source = IsTooSoon(soundName, isLoop) ? null : FreeSource(audioSound3DList, MAX_3D_SOUND_SOURCES, "3D sound");
        if (source != null)
        {
            source.Owner.Position = position;
            source.Volume = volume;
            Start(source, soundName, clip, pitch, isLoop);
            source3DRunTimeInfo[source] = soundName;
        }
        callback?.Invoke(source);
    }

    bool IsCrowded(string soundName, bool isLoop)
    {
        bool isOnly = Sound.Get(soundName) is { IsOnly: true };
        // A clip on its way has no note yet, so the count below would miss it.
        if (isOnly && loadingSounds.Contains(soundName)) return true;
        // Loops are let through uncounted, unless the sound may run only once.
        if (isLoop && !isOnly) return false;
        int alike = 0;
        foreach (string playing in source3DRunTimeInfo.Values)
            if (playing == soundName) alike++;
        // With 9 sources noted, the third equal sound is refused; with 10, already the second.
        return alike >= (isOnly || source3DRunTimeInfo.Count >= ManyBusy ? 1 : MostAlike);
    }

    void Place(AudioSource source)
    {
        source.MinDistance = minDistance3D;
        source.MaxDistance = maxDistance3D;
        source.SpatialBlend = spatialBlend3D;
    }
}
