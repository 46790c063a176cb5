using Engine.Audio;

namespace FrameWork;

/// <summary>
/// Plays every sound of the game: the music, short sounds without a place, and sounds that come from somewhere. Sources are
/// used again; when all are busy a new sound is dropped rather than another one cut off.
/// </summary>
public sealed partial class AudioMgr : SingletonMono<AudioMgr>
{
    const int MAX_CACHED_CLIPS = 40;
    const string SoundPath = "Assets/Bundles/Audio/Sound/";

    /// <summary>
    /// The least seconds between two starts of one sound. Closer together it is only louder: a crowd's hundred shots must not be a hundred times one
    /// shot.
    /// </summary>
    const double LeastGap = 0.06;

    /// <summary>Sounds whose clips are on the way. Whoever stops one takes it out again.</summary>
    readonly HashSet<string> loadingSounds = [];
    readonly Dictionary<string, double> startTimes = [];
    readonly Dictionary<string, string> soundPaths = [];
    ClipCache clipCache = null!;
    bool isSoundMuted;

    /// <summary>Hears everything outside battles.</summary>
    public AudioListener? audioListener { get; private set; }

    /// <summary>The player wants nothing to shake, neither his device nor the picture.</summary>
    public bool IsVibrateMuted { get; private set; }

    public void MuteSound(bool isMute)
    {
        isSoundMuted = isMute;
        foreach (AudioSource source in audioSoundList) source.Mute = isMute;
        foreach (AudioSource source in audioSound3DList) source.Mute = isMute;
    }

    public void MuteVibrate(bool isMute)
    {
        IsVibrateMuted = isMute;
        DLog.LogFormat("MuteVibrate: {0}", isMute);
    }

    /// <summary>Shakes the device where it can; a desktop can't.</summary>
    public void Vibrate(EVibrateStrength strength)
    {
        if (!IsVibrateMuted) DLog.Log("Vibrate");
    }

    /// <summary>Gives back all clips that nobody plays, or will go on with after a pause.</summary>
    public void ClearCache()
    {
        clipCache.Clear();
        loadingSounds.Clear();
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
        foreach (AudioSource source in audioSound3DList)
            if (!source.IsPlaying) source3DRunTimeInfo.Remove(source);
        FadeMusic();
    }

    string PathOf(string soundName)
    {
        if (!soundPaths.TryGetValue(soundName, out string? path)) soundPaths[soundName] = path = SoundPath + soundName;
        return path;
    }

    /// <summary>Loads a clip and tells whether its sound is still wanted.</summary>
    void Load(string soundName, string failure, Action<AudioClip, bool> start)
    {
        string path = PathOf(soundName);
        loadingSounds.Add(soundName);
        ResourceManager.Instance.LoadAssetAsync<AudioClip>(path, clip =>
        {
            bool isWanted = loadingSounds.Remove(soundName);
            if (clip == null)
            {
                DLog.LogError(failure + soundName);
                return;
            }
            clipCache.Add(path, clip);
            start(clip, isWanted);
        });
    }

    bool IsTooSoon(string soundName, bool isLoop) => !isLoop && startTimes.TryGetValue(soundName, out double last) && Time.Elapsed - last < LeastGap;

    void Start(AudioSource source, string soundName, AudioClip clip, float pitch, bool isLoop)
    {
        startTimes[soundName] = Time.Elapsed;
        source.Clip = clip;
        source.Pitch = pitch;
        source.Loop = isLoop;
        source.Mute = isSoundMuted;
        source.Time = 0;
        source.Play();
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

    bool IsInUse(AudioClip clip) => audioMusic.Clip == clip || nextMusic == clip || pausedSources.Any(source => source.Clip == clip)
        || audioSoundList.Concat(audioSound3DList).Any(source => source.IsPlaying && source.Clip == clip);
}
