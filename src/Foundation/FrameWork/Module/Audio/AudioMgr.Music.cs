using Engine.Audio;

namespace FrameWork;

// The music, which gives way to jingles.
public sealed partial class AudioMgr
{
    const string MusicPath = "Assets/Bundles/Audio/Bgm/";
    const string LobbyMusic = "bg1";

    /// <summary>What is left of the music while a jingle plays: two tunes at once are noise.</summary>
    const float VolumeBehindJingle = 0.1f;
    const float FadeSeconds = 0.5f;

    static readonly HashSet<string> Jingles = ["battle", "boss", "ChaCompleted", "ChaFailed", "levelUp", "ui_testMapDefeat"];

    AudioSource audioMusic = null!;
    AudioSource? jingle;
    string currentMusicName = "", wantedMusicName = "";
    bool isMusicMuted;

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

    void StartMusic(string musicName, AudioClip clip)
    {
        audioMusic.Mute = isMusicMuted;
        audioMusic.Clip = clip;
        audioMusic.Time = 0;
        audioMusic.Play();
        currentMusicName = musicName;
    }

    void FadeMusic()
    {
        float step = Time.Delta / FadeSeconds;
        bool stepsBack = jingle is { IsPlaying: true };
        audioMusic.Volume = stepsBack ? MathF.Max(VolumeBehindJingle, audioMusic.Volume - step) : MathF.Min(1, audioMusic.Volume + step);
    }
}
