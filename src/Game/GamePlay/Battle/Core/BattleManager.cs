using Engine.Drawing;

namespace GamePlay.Battle;

/// <summary>One battle from start to exit: its clock, its data, its modules and its map.</summary>
public sealed class BattleManager : SingletonMono<BattleManager>
{
    /// <summary>The battle's camera, set in the scene.</summary>
    public Camera sceneCamera = null!;

    /// <summary>The loaded map; null outside a battle.</summary>
    [Engine.Templates.NotInTemplate] public MapObj mapObj = null!;

    /// <summary>Length of the last physics step at the battle's speed.</summary>
    public float fixedDeltaTime { get; private set; }

    /// <summary>Length of the last frame at the battle's speed.</summary>
    public float deltaTime { get; private set; }

    public CameraFollow2D cameraFollow { get; private set; } = null!;
    public bool inBattle { get; private set; }

    /// <summary>The running battle's data, else the last one's. Never null.</summary>
    public BattleData data { get; private set; } = new();

    /// <summary>Won or lost; a revive clears it.</summary>
    public bool IsFinish { get; set; }

    public bool IsPause { get; private set; }

    public UnitManager units => GetModule<UnitManager>()!;
    public BulletManager bullets => GetModule<BulletManager>()!;
    public BombManager bombs => GetModule<BombManager>()!;
    public TrapManager traps => GetModule<TrapManager>()!;
    public DamageManager damageManager => GetModule<DamageManager>()!;
    public PropertyManager propertyManager => GetModule<PropertyManager>()!;
    public EBattleType battleType => data.BattleType;

    public void StartBattle(BattleArgs args) => throw new NotImplementedException();

    /// <summary>Makes a module that joins the running ones at the next physics step. Its <see cref="IBattleModule.Init"/> is the caller's.</summary>
    public T AddModule<T>() where T : IBattleModule, new() => throw new NotImplementedException();

    public T? GetModule<T>() where T : IBattleModule => throw new NotImplementedException();

    /// <summary>Holds the battle. One <see cref="Resume"/> ends any number of pauses.</summary>
    public void Pause() => throw new NotImplementedException();
    public void Resume() => throw new NotImplementedException();
    public void ChangeSpeed() => throw new NotImplementedException();
    public void ExitBattle() => throw new NotImplementedException();
}
