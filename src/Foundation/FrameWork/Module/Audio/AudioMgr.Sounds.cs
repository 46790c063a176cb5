using ConfigData;
using Engine.Audio;

namespace FrameWork;

// Sounds without a place: those of the screens, and what is heard everywhere.
public sealed partial class AudioMgr
{
    const int MAX_SOUND_SOURCES = 24;
    const string OfScreens = "ui_";

    /// <summary>Sounds that only answer a touch. What the touch brings about is heard in their place.</summary>
    static readonly string[] Answers = ["ui_click", "ui_select"];

    public int initSoundSourceCount = 8;

    readonly List<AudioSource> audioSoundList = [];
    readonly Dictionary<AudioSource, string> sourceRunTimeInfo = [];
    readonly HashSet<AudioSource> pausedSources = [];

    /// <summary>Plays a sound without a place.</summary>
    public void PlaySound(string soundName, float pitch = 1, bool isLoop = false)
    {
        if (string.IsNullOrEmpty(soundName) || IsTooSoon(soundName, isLoop)) return;
        Sound.Data? row = Sound.Get(soundName);
        if (row is { IsOnly: true })
        {
            if (!MakeRoom(soundName, row.IsReplay)) return;
            if (loadingSounds.Contains(soundName) && !row.IsReplay)
            {
                DLog.LogFormat("[AudioMgr] PlaySound ignored: {0} (Already loading & !IsReplay)", soundName);
                return;
            }
        }
        if (clipCache.Use(PathOf(soundName)) is { } clip) StartSound(soundName, row, clip, pitch, isLoop);
        else LoadSound(soundName, row, pitch, isLoop);
    }

    public void StopSound(string soundName)
    {
        loadingSounds.Remove(soundName);
        foreach (AudioSource source in audioSoundList)
            if (IsOn(source, soundName)) Stop(source);
    }

    public void PauseAllSounds()
    {
        isPaused = true;
        foreach (AudioSource source in audioSoundList)
        {
            if (!source.IsPlaying) continue;
            source.Pause();
            pausedSources.Add(source);
        }
    }

    public void ResumeAllSounds()
    {
        isPaused = false;
        foreach (AudioSource source in pausedSources) source.Resume();
        pausedSources.Clear();
    }

    public void StopAllSounds()
    {
        isPaused = false;
        loadingSounds.Clear();
        foreach (AudioSource source in audioSoundList) source.Stop();
        pausedSources.Clear();
    }

    // A method of its own: the objects that wait for the clip are made by it alone, and not for every sound whose clip is there.
    void LoadSound(string soundName, Sound.Data? row, float pitch, bool isLoop) =>
        Load(soundName, "音效加载失败 name=", (clip, isWanted) =>
        {
            if (isWanted) StartSound(soundName, row, clip, pitch, isLoop);
        });

    void StartSound(string soundName, Sound.Data? row, AudioClip clip, float pitch, bool isLoop)
    {
        if (IsTooSoon(soundName, isLoop) || row is { IsOnly: true } && !MakeRoom(soundName, row.IsReplay)) return;
        if (soundName.StartsWith(OfScreens, StringComparison.Ordinal)) Array.ForEach(Answers, StopSound);
        if (FreeSource(audioSoundList, MAX_SOUND_SOURCES, "sound") is not { } source) return;
        Start(source, soundName, clip, pitch, isLoop);
        sourceRunTimeInfo[source] = soundName;
        if (Jingles.Contains(soundName)) jingle = source;
        else if (jingle == source) jingle = null;
    }

    /// <summary>A sound of which there is only one: the running one stops, or the new one gives way.</summary>
    bool MakeRoom(string soundName, bool isReplay)
    {
        foreach (AudioSource source in audioSoundList)
        {
            if (!IsOn(source, soundName)) continue;
            if (!isReplay)
            {
                DLog.LogFormat("[AudioMgr] PlaySound ignored: {0} (IsOnly=true, IsReplay=false, already playing)", soundName);
                return false;
            }
            DLog.LogFormat("[AudioMgr] Stopping old sound for IsOnly replay: {0}", soundName);
            Stop(source);
        }
        return true;
    }

    void Stop(AudioSource source)
    {
        source.Stop();
        pausedSources.Remove(source);
    }

    bool IsOn(AudioSource source, string soundName) =>
        (source.IsPlaying || pausedSources.Contains(source)) && sourceRunTimeInfo.GetValueOrDefault(source) == soundName;
}
