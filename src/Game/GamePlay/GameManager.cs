using Engine.Input;
using GamePlay.Panel;

namespace GamePlay;

/// <summary>Brings the game up, keeps it right over days and account changes, and saves when the player leaves.</summary>
public sealed partial class GameManager : SingletonMono<GameManager>
{
    /// <summary>Lets a key open the developers' tools.</summary>
    public static bool IsDeveloper { get; set; }

    public static bool SoundOpen { get => IsOn("Sound"); set => Set("Sound", value); }
    public static bool MusicOpen { get => IsOn("Music"); set => Set("Music", value); }
    public static bool VibrateOpen { get => IsOn("Vibrate"); set => Set("Vibrate", value); }

    /// <summary>
    /// Lets the game obey these switches, at its start and after each change. Rules can't ask for them: what a battle has to obey is told here to
    /// something that it knows, as <see cref="AudioMgr"/> is told of the vibration.
    /// </summary>
    public static void ApplySwitches()
    {
        AudioMgr.Instance.MuteSound(!SoundOpen);
        AudioMgr.Instance.MuteMusic(!MusicOpen);
        AudioMgr.Instance.MuteVibrate(!VibrateOpen);
    }

    protected override void OnCreated()
    {
        base.OnCreated();
        lastFrame = App.Uptime;
        App.Paused += OnApplicationPause;
        App.Focused += OnFocus;
        App.MayClose = MayClose;
        LocalSaveService.Failed += OnSaveFailed;
        GameSaveManager.CloudLost += OnCloudLost;
    }

    protected override void OnFrame()
    {
        PauseAfterSleep();
        if (!IsDeveloper) return;
        if (Device.WentDown(Key.F1)) UIManager.Instance.OpenPanel<UIDebugPanel>();
        if (Device.WentDown(Key.F2)) UIManager.Instance.OpenPanel<UISdkDebug>();
    }

    protected override void OnDestroyed()
    {
        base.OnDestroyed();
        App.Paused -= OnApplicationPause;
        App.Focused -= OnFocus;
        App.MayClose = null;
        LocalSaveService.Failed -= OnSaveFailed;
        GameSaveManager.CloudLost -= OnCloudLost;
        _initInProgress = false;
    }

    /// <summary>Everything is on disk before this returns; the cloud gets it when it can.</summary>
    static void OnApplicationPause(bool paused)
    {
        TimeUtils.OnApplicationPause(paused);
        if (!paused) return;
        GameSaveManager.Instance.FlushAllToLocal();
        App.FinishFirst(GameSaveManager.Instance.FlushAllToCloud());
    }

    static bool IsOn(string key) => Preferences.GetInt(key, 1) == 1;
    static void Set(string key, bool isOn) => Preferences.SetInt(key, isOn ? 1 : 0);
}
