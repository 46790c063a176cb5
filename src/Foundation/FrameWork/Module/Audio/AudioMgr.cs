using ConfigData;
using Engine.Audio;

namespace FrameWork;

/// <summary>
/// Plays every sound of the game: the music, short sounds without a place, and sounds that come from somewhere. Sources are
/// used again; when all are busy a new sound is dropped rather than another one cut off.
/// </summary>
public sealed class AudioMgr : SingletonMono<AudioMgr>
{
    const int MAX_SOUND_SOURCES = 24;
    const int MAX_3D_SOUND_SOURCES = 16;
    const int MAX_CACHED_CLIPS = 40;
    const string SoundPath = "Assets/Bundles/Audio/Sound/";
    const string MusicPath = "Assets/Bundles/Audio/Bgm/";
    const string LobbyMusic = "bg1";

    /// <summary>What is left of the music while a jingle plays: two tunes at once are noise.</summary>
    const float VolumeBehindJingle = 0.1f;
    const float FadeSeconds = 0.5f;

    static readonly HashSet<string> Jingles = ["battle", "boss", "ChaCompleted", "ChaFailed", "levelUp", "ui_testMapDefeat"];

    public int initSoundSourceCount = 8;
    public int init3DSoundSourceCount = 8;
    public float minDistance3D = 1;
    public float maxDistance3D = 50;
    public float spatialBlend3D = 1;

    readonly List<AudioSource> audioSoundList = [];
    readonly List<AudioSource> audioSound3DList = [];
    readonly Dictionary<AudioSource, string> sourceRunTimeInfo = [];
    readonly Dictionary<AudioSource, string> source3DRunTimeInfo = [];
    readonly HashSet<AudioSource> pausedSources = [];
    readonly HashSet<string> loadingSounds = [];
    readonly HashSet<string> frameSoundList = [];
    readonly Dictionary<string, string> soundPaths = [];
    ClipCache clipCache = null!;
    AudioSource audioMusic = null!;
    AudioSource? jingle;
    SceneObject sound3DParent = null!;
    string currentMusicName = "", wantedMusicName = "";
    bool isMusicMuted, isSoundMuted, isVibrateMuted;

    /// <summary>Hears everything outside battles.</summary>
    public AudioListener? audioListener { get; private set; }

    /// <summary>Plays a sound without a place; each name starts once a frame at most.</summary>
    public void PlaySound(string soundName, float pitch = 1, bool isLoop = false)
    {
        if (string.IsNullOrEmpty(soundName) || frameSoundList.Contains(soundName)) return;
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

    /// <summary>Plays a sound that comes from a place. The callback gets its source, or null when none was free or the only one is heard already.</summary>
    public void PlaySound3D(string soundName, Vector2 position, float pitch = 1, float volume = 1, bool isLoop = false, Action<AudioSource?>? callback = null)
    {
        if (string.IsNullOrEmpty(soundName)) return;
        if (Sound.Get(soundName) is { IsOnly: true } && (loadingSounds.Contains(soundName) || source3DRunTimeInfo.ContainsValue(soundName)))
        {
            callback?.Invoke(null);
            return;
        }
        if (clipCache.Use(PathOf(soundName)) is { } clip) StartSound3D(soundName, clip, position, pitch, volume, isLoop, callback);
        else LoadSound3D(soundName, position, pitch, volume, isLoop, callback);
    }

    public void StopSound(string soundName)
    {
        foreach (AudioSource source in audioSoundList)
            if (IsOn(source, soundName)) Stop(source);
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

    public void PauseAllSounds()
    {
        foreach (AudioSource source in audioSoundList)
        {
            if (!source.IsPlaying) continue;
            source.Pause();
            pausedSources.Add(source);
        }
    }

    public void ResumeAllSounds()
    {
        foreach (AudioSource source in pausedSources) source.Resume();
        pausedSources.Clear();
    }

    public void StopAllSounds()
    {
        foreach (AudioSource source in audioSoundList) source.Stop();
        pausedSources.Clear();
    }

    /// <summary>Changes the music. The old one plays on until the new one is there.</summary>
    public void PlayMusic(string musicName)
    {
        if (string.IsNullOrEmpty(musicName)) return;
        wantedMusicName = musicName;
        if (audioMusic.IsPlaying && currentMusicName == musicName) return;
        string path = MusicPath + musicName;
        if (clipCache.Use(path) is { } cached)
        {
            StartMusic(musicName, cached);
            return;
        }
        ResourceManager.Instance.LoadAssetAsync<AudioClip>(path, clip =>
        {
            if (clip == null)
            {
                DLog.LogError("背景音乐加载失败 name=" + musicName);
                return;
            }
            clipCache.Add(path, clip);
            // Another one may have been asked for since.
            if (wantedMusicName == musicName) StartMusic(musicName, clip);
        });
    }

    public void PauseMusic() => audioMusic.Pause();
    public void ResumeMusic() => audioMusic.Resume();

    /// <summary>Starts music that has stopped by itself, or the lobby's when there was none.</summary>
    public void ResumeBgMusic() => PlayMusic(currentMusicName == "" ? LobbyMusic : currentMusicName);

    public void MuteMusic(bool isMute) => audioMusic.Mute = isMusicMuted = isMute;

    public void MuteSound(bool isMute)
    {
        isSoundMuted = isMute;
        foreach (AudioSource source in audioSoundList) source.Mute = isMute;
        foreach (AudioSource source in audioSound3DList) source.Mute = isMute;
    }

    public void MuteVibrate(bool isMute)
    {
        isVibrateMuted = isMute;
        DLog.LogFormat("MuteVibrate: {0}", isMute);
    }

    /// <summary>Shakes the device where it can; a desktop can't.</summary>
    public void Vibrate(EVibrateStrength strength)
    {
        if (!isVibrateMuted) DLog.Log("Vibrate");
    }

    /// <summary>Gives back all clips that nobody plays.</summary>
    public void ClearCache()
    {
        clipCache.Clear();
        loadingSounds.Clear();
        pausedSources.Clear();
    }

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

    protected override void OnCreated()
    {
        base.OnCreated();
        clipCache = new(MAX_CACHED_CLIPS, IsInUse);
        audioListener = Get<AudioListener>();
        audioMusic = Owner.Add<AudioSource>();
        audioMusic.Loop = true;
        sound3DParent = new("Sound3D_Parent", Owner);
        while (audioSoundList.Count < initSoundSourceCount) AddSource(audioSoundList);
        while (audioSound3DList.Count < init3DSoundSourceCount) AddSource(audioSound3DList);
    }

    protected override void OnFrame()
    {
        frameSoundList.Clear();
        foreach (AudioSource source in audioSound3DList)
            if (!source.IsPlaying) source3DRunTimeInfo.Remove(source);
        float step = Time.Delta / FadeSeconds;
        bool stepsBack = jingle is { IsPlaying: true };
        audioMusic.Volume = stepsBack ? MathF.Max(VolumeBehindJingle, audioMusic.Volume - step) : MathF.Min(1, audioMusic.Volume + step);
    }

    string PathOf(string soundName)
    {
        if (!soundPaths.TryGetValue(soundName, out string? path)) soundPaths[soundName] = path = SoundPath + soundName;
        return path;
    }

    // The first time only: what waits for a clip would else be made anew for every sound.
    void LoadSound(string soundName, Sound.Data? row, float pitch, bool isLoop) =>
        Load(soundName, "音效加载失败 name=", clip => StartSound(soundName, row, clip, pitch, isLoop));

    void LoadSound3D(string soundName, Vector2 position, float pitch, float volume, bool isLoop, Action<AudioSource?>? callback) =>
        Load(soundName, "3D 音效加载失败 name=", clip => StartSound3D(soundName, clip, position, pitch, volume, isLoop, callback));

    void Load(string soundName, string failure, Action<AudioClip> start)
    {
        string path = PathOf(soundName);
        loadingSounds.Add(soundName);
        ResourceManager.Instance.LoadAssetAsync<AudioClip>(path, clip =>
        {
            loadingSounds.Remove(soundName);
            if (clip == null)
            {
                DLog.LogError(failure + soundName);
                return;
            }
            clipCache.Add(path, clip);
            start(clip);
        });
    }

    void StartSound(string soundName, Sound.Data? row, AudioClip clip, float pitch, bool isLoop)
    {
        if (!frameSoundList.Add(soundName) || row is { IsOnly: true } && !MakeRoom(soundName, row.IsReplay)) return;
        if (FreeSource(audioSoundList, MAX_SOUND_SOURCES, "sound") is not { } source) return;
        Start(source, clip, pitch, isLoop);
        sourceRunTimeInfo[source] = soundName;
        if (Jingles.Contains(soundName)) jingle = source;
        else if (jingle == source) jingle = null;
    }

    void StartSound3D(string soundName, AudioClip clip, Vector2 position, float pitch, float volume, bool isLoop, Action<AudioSource?>? callback)
    {
        AudioSource? source = FreeSource(audioSound3DList, MAX_3D_SOUND_SOURCES, "3D sound");
        if (source != null)
        {
            source.Owner.Position = position;
            source.Volume = volume;
            Start(source, clip, pitch, isLoop);
            source3DRunTimeInfo[source] = soundName;
        }
        callback?.Invoke(source);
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

    void StartMusic(string musicName, AudioClip clip)
    {
        audioMusic.Mute = isMusicMuted;
        audioMusic.Clip = clip;
        audioMusic.Time = 0;
        audioMusic.Play();
        currentMusicName = musicName;
    }

    void Start(AudioSource source, AudioClip clip, float pitch, bool isLoop)
    {
        source.Clip = clip;
        source.Pitch = pitch;
        source.Loop = isLoop;
        source.Mute = isSoundMuted;
        source.Time = 0;
        source.Play();
    }

    void Stop(AudioSource source)
    {
        source.Stop();
        pausedSources.Remove(source);
    }

    AudioSource? FreeSource(List<AudioSource> sources, int most, string kind)
    {
        foreach (AudioSource source in sources)
            if (!source.IsPlaying && !pausedSources.Contains(source)) return source;
        if (sources.Count < most) return AddSource(sources);
        DLog.LogWarning($"[AudioMgr] Max {kind} sources limit reached ({most}). Skipping new {kind}.");
        return null;
    }

    AudioSource AddSource(List<AudioSource> sources)
    {
        bool isPlaced = sources == audioSound3DList;
        AudioSource source = (isPlaced ? new SceneObject("Sound3D_" + sources.Count, sound3DParent) : Owner).Add<AudioSource>();
        source.Mute = isSoundMuted;
        if (isPlaced) Place(source);
        sources.Add(source);
        return source;
    }

    void Place(AudioSource source)
    {
        source.MinDistance = minDistance3D;
        source.MaxDistance = maxDistance3D;
        source.SpatialBlend = spatialBlend3D;
    }

    bool IsOn(AudioSource source, string soundName) => (source.IsPlaying || pausedSources.Contains(source)) && sourceRunTimeInfo.GetValueOrDefault(source) == soundName;

    bool IsInUse(AudioClip clip) => audioMusic.Clip == clip || audioSoundList.Exists(source => source.IsPlaying && source.Clip == clip) || audioSound3DList.Exists(source => source.IsPlaying && source.Clip == clip);
}
