using Engine.Drawing;
using Engine.Templates;

namespace GamePlay.Battle;

/// <summary>One battle from start to exit: its clock, its data, its modules and its map.</summary>
public sealed partial class BattleManager : SingletonMono<BattleManager>
{
    readonly List<IBattleModule> modules = [];

    /// <summary>Modules that join the others at the next physics step.</summary>
    readonly List<IBattleModule> addModules = [];

    /// <summary>The longest step of enemies and bullets, in seconds: in a longer one they would leap over foes and through walls.</summary>
    const float LongestStep = 1 / 30f;

    /// <summary>Real seconds for which the fight is frozen; see <see cref="Hold"/>.</summary>
    float holdTime;

    /// <summary>The battle's camera, set in the scene.</summary>
    public Camera sceneCamera = null!;

    /// <summary>The loaded map; null outside a battle.</summary>
    [NotInTemplate] public MapObj mapObj = null!;

    /// <summary>Length of the last physics step at the battle's speed.</summary>
    public float fixedDeltaTime { get; private set; }

    /// <summary>Length of the last frame at the battle's speed.</summary>
    public float deltaTime { get; private set; }

    public CameraFollow2D cameraFollow { get; private set; } = null!;
    public bool inBattle { get; internal set; }

    /// <summary>The running battle's data, else the last one's. Never null.</summary>
    public BattleData data { get; private set; } = new();

    /// <summary>Won or lost; a revive clears it.</summary>
    public bool IsFinish { get; set; }

    /// <summary>Won or lost, also a match of which one sees the last moment.</summary>
    public bool IsOver => IsFinish || GetModule<PVPManager>() is { IsOver: true };

    public bool IsPause { get; private set; }

    public UnitManager units => GetModule<UnitManager>()!;
    public BulletManager bullets => GetModule<BulletManager>()!;
    public BombManager bombs => GetModule<BombManager>()!;
    public TrapManager traps => GetModule<TrapManager>()!;
    public DamageManager damageManager => GetModule<DamageManager>()!;
    public PropertyManager propertyManager => GetModule<PropertyManager>()!;
    public EBattleType battleType => data.BattleType;

    /// <summary>Makes a module that joins the running ones at the next physics step. Its <see cref="IBattleModule.Init"/> is the caller's.</summary>
    public T AddModule<T>() where T : IBattleModule, new()
    {
        T module = new();
        addModules.Add(module);
        return module;
    }

    public T? GetModule<T>() where T : IBattleModule
    {
        foreach (IBattleModule module in modules)
            if (module is T found) return found;
        foreach (IBattleModule module in addModules)
            if (module is T found) return found;
        return null;
    }

    /// <summary>Stops everything. One <see cref="Resume"/> ends any number of pauses; who holds the battle for a while uses <see cref="HoldFor"/>.</summary>
    public void Pause()
    {
        IsPause = true;
        StopAll();
        AudioMgr.Instance.PauseAllSounds();
        MessageCenter.Broadcast(MessageConst.BattlePause, MessageCenter.NoArgs);
    }

    public void Resume()
    {
        if (!inBattle || !mapObj.Exists()) return;
        IsPause = false;
        MoveAll();
        AudioMgr.Instance.ResumeAllSounds();
        MessageCenter.Broadcast(MessageConst.BattleResume, MessageCenter.NoArgs);
    }

    /// <summary>Freezes the fight for a moment, which gives a great blow its weight.</summary>
    public void Hold(float seconds)
    {
        if (IsPause || holdTime >= seconds) return;
        if (holdTime <= 0) StopAll();
        holdTime = seconds;
    }

    /// <summary>Into how many steps a frame of so many battle seconds is divided for whoever is fast.</summary>
    public static int StepsIn(float seconds) => Math.Max((int)MathF.Ceiling(seconds / LongestStep - 0.01f), 1);

    public void ChangeSpeed()
    {
        data.ChangeSpeed();
        units.RefreshBattleSpeed();
        bullets.RefreshBattleSpeed();
        MessageCenter.Broadcast(MessageConst.ChangeBattleSpeed, MessageCenter.NoArgs);
    }

    protected override void OnFrame()
    {
        if (!inBattle) return;
        deltaTime = Time.Delta * data.Speed;
        if (IsFinish) return;
        if (holdTime > 0)
        {
            holdTime -= Time.Delta;
            if (holdTime > 0) return;
            if (!IsPause) MoveAll();
        }
        BattleTimerMgr.Update(deltaTime, IsPause);
        if (IsPause || !inBattle) return;
        if (mapObj.Exists()) mapObj.OnUpdate(deltaTime);
        for (int i = 0; i < modules.Count; i++)
        {
            if (IsFinish || IsPause) continue;
            IBattleModule module = modules[i];
            try { module.Update(deltaTime); }
            catch (Exception exception) { DLog.LogError($"战斗模块[{module.GetType().Name}] Update 异常: {exception}"); }
        }
    }

    protected override void OnPhysicsStep()
    {
        MergeModules();
        if (!inBattle || IsFinish || IsPause || holdTime > 0) return;
        fixedDeltaTime = Time.Step * data.Speed;
        data.totalTime += fixedDeltaTime;
        for (int i = 0; i < modules.Count; i++)
        {
            if (!inBattle || IsFinish || IsPause) continue;
            IBattleModule module = modules[i];
            try { module.FixedUpdate(fixedDeltaTime); }
            catch (Exception exception) { DLog.LogError($"战斗模块[{module.GetType().Name}] FixedUpdate 异常: {exception}"); }
        }
    }

    void StopAll()
    {
        foreach (IBattleModule module in modules) Try(module.Pause);
        PoolManager.BattlePause();
        mapObj.OnPause();
    }

    void MoveAll()
    {
        holdTime = 0;
        foreach (IBattleModule module in modules) Try(module.Resume);
        PoolManager.BattleResume();
        mapObj.OnResume();
    }

    /// <summary>Runs one step of many: whatever it does wrong, the others get their turn.</summary>
    static void Try(Action step)
    {
        try { step(); }
        catch (Exception exception) { DLog.LogError($"[BattleManager] {step.Target?.GetType().Name}.{step.Method.Name}: {exception}"); }
    }

    void MergeModules()
    {
        modules.AddRange(addModules);
        addModules.Clear();
    }
}
