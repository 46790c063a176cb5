using Engine.Audio;

namespace FrameWork;

// The music: one piece at a time, which gives way to jingles and to screens that hold the battle.
public sealed partial class AudioMgr
{
    const string MusicPath = "Assets/Bundles/Audio/Bgm/";
    const string LobbyMusic = "bg1";

    /// <summary>What is left of the music while a jingle plays: two tunes at once are noise.</summary>
    const float VolumeBehindJingle = 0.1f;

    /// <summary>What is left of the music while all other sounds are paused.</summary>
    const float VolumeInPause = 0.5f;
    const float FadeSeconds = 0.5f;

    static readonly HashSet<string> Jingles = ["battle", "boss", "ChaCompleted", "ChaFailed", "levelUp", "ui_testMapDefeat"];

    AudioSource audioMusic = null!;
    AudioSource? jingle;

    /// <summary>The piece whose turn comes when the one before has faded and no jingle plays.</summary>
    AudioClip? nextMusic;
    string currentMusicName = "", wantedMusicName = "";
    bool isMusicMuted, isPaused;

    /// <summary>Changes the music. The old one plays on until the new one is there.</summary>
    public void PlayMusic(string musicName)
    {
        if (string.IsNullOrEmpty(musicName)) return;
        wantedMusicName = musicName;
        nextMusic = null;
        if (audioMusic.IsPlaying && currentMusicName == musicName) return;
        string path = MusicPath + musicName;
        if (clipCache.Use(path) is { } cached)
        {
            nextMusic = cached;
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
            if (wantedMusicName == musicName) nextMusic = clip;
        });
    }

    public void PauseMusic() => audioMusic.Pause();

    public void ResumeMusic() => audioMusic.Resume();

    /// <summary>Starts music that has stopped by itself, or the lobby's when there was none.</summary>
    public void ResumeBgMusic() => PlayMusic(wantedMusicName == "" ? LobbyMusic : wantedMusicName);

    public void MuteMusic(bool isMute) => audioMusic.Mute = isMusicMuted = isMute;

    void FadeMusic()
    {
        // When the player has switched off all sounds, the jingle plays on unheard.
        bool isBehind = jingle is { IsPlaying: true, Mute: false };
        if (nextMusic != null && !isBehind && (audioMusic.Volume == 0 || !audioMusic.IsPlaying)) StartMusic(nextMusic);
        float volume = nextMusic != null ? 0 : isBehind ? VolumeBehindJingle : isPaused ? VolumeInPause : 1;
        float step = Time.Delta / FadeSeconds;
        audioMusic.Volume = Math.Clamp(volume, audioMusic.Volume - step, audioMusic.Volume + step);
    }

    /// <summary>From its first bar and at once at full volume, also when a screen that holds the battle has asked for it.</summary>
    void StartMusic(AudioClip clip)
    {
        nextMusic = null;
        isPaused = false;
        currentMusicName = wantedMusicName;
        audioMusic.Mute = isMusicMuted;
        audioMusic.Clip = clip;
        audioMusic.Time = 0;
        audioMusic.Volume = 1;
        audioMusic.Play();
    }
}
