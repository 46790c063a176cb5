using Engine.Assets;

namespace FrameWork;

public delegate void MainUpdate(float elapseSeconds);
public delegate void MainFixedUpdate(float elapseSeconds);

/// <summary>Connects the framework to the engine's frame: clock and screens start here, and caches are emptied when memory is short.</summary>
public sealed class FrameCore : Component
{
    const int SmallMemory = 4096;

    UIManager? uiManager;
    MainUpdate? mainUpdate;
    MainFixedUpdate? mainFixedUpdate;
    bool isInit;

    public void AddUpdateFunc(MainUpdate func) => mainUpdate += func;
    public void RemoveUpdateFunc(MainUpdate func) => mainUpdate -= func;
    public void AddFixedUpdateFunc(MainFixedUpdate func) => mainFixedUpdate += func;
    public void RemoveFixedUpdateFunc(MainFixedUpdate func) => mainFixedUpdate -= func;

    protected override void OnCreated() => Owner.Persist();

    protected override void OnStarted()
    {
        TimeUtils.InitDebugAddTime();
        TimeUtils.ResetNetTime();
        SpareWeakMachine();
        uiManager = UIManager.Instance;
        uiManager.Init();
        AddUpdateFunc(uiManager.Update);
        App.LowMemory += OnLowMemory;
        App.Paused += OnPaused;
        App.SoundCardChanged += OnSoundCardChanged;
        isInit = true;
    }

    protected override void OnFrame()
    {
        if (isInit) mainUpdate?.Invoke(Time.Delta);
    }

    protected override void OnPhysicsStep()
    {
        if (isInit) mainFixedUpdate?.Invoke(Time.Step);
    }

    protected override void OnDestroyed()
    {
        App.LowMemory -= OnLowMemory;
        App.Paused -= OnPaused;
        App.SoundCardChanged -= OnSoundCardChanged;
        mainUpdate = null;
        mainFixedUpdate = null;
        isInit = false;
    }

    static void SpareWeakMachine()
    {
        if (App.MemorySize > SmallMemory || App.QualityLevel < 2) return;
        App.QualityLevel = 1;
        DLog.LogFormat("设备内存 {0}MB ≤ {1}MB，强制使用 Low 画质", App.MemorySize, SmallMemory);
    }

    void OnLowMemory()
    {
        DLog.LogWarning("收到系统低内存警告，主动释放可重建的缓存资源");
        TrimMemory();
    }

    void OnPaused(bool isPaused)
    {
        if (isPaused) TrimMemory();
    }

    /// <summary>Before the game's content is there, no music can have stopped.</summary>
    static void OnSoundCardChanged()
    {
        if (AssetLoader.Default is not { IsReady: true }) return;
        Log.Info("OnAudioConfigurationChanged");
        AudioMgr.Instance.ResumeBgMusic();
    }

    void TrimMemory()
    {
        uiManager?.ClearCachePanel();
        PoolManager.TrimCache();
        if (AudioMgr.Instance.Exists()) AudioMgr.Instance.ClearCache();
        if (ResourceManager.Instance.Exists()) ResourceManager.Instance.UnloadUnusedAsync();
    }
}
