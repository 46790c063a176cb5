using Engine.Animation;

namespace GamePlay.Battle;

/// <summary>Gives a pooled effect back after a time, or at an event of its animation.</summary>
public sealed class DelayRelease : Component
{
    public float releaseTime = 1;

    /// <summary>Waits for the event instead of the time.</summary>
    public bool useAnimRelease;
    public string eventName = "";

    readonly Action release;
    Timer? timer;
    BattleTimer? battleTimer;

    public DelayRelease() => release = Release;

    /// <summary>Called once with the object, just before it goes.</summary>
    public event Action<SceneObject>? onRelease;

    /// <summary>Called by the object's animations.</summary>
    public void AnimEvent(string eventName)
    {
        if (eventName == this.eventName) Release();
    }

    protected override void OnEnabled()
    {
        if (useAnimRelease) return;
        if (BattleManager.Instance is { inBattle: true } battle)
        {
            SetPace(battle.data.Speed);
            battleTimer = BattleTimerMgr.AddSingleTimer(releaseTime, release, false, "BattleTimer DelayRelease");
        }
        else
        {
            timer = TimerMgr.Instance.AddSingleTimer(releaseTime, release);
        }
    }

    protected override void OnDisabled() => Cancel();

    /// <summary>Lets the effect run as fast as the battle: in a faster one it goes sooner, and by then it must have shown all.</summary>
    void SetPace(float pace)
    {
        if (Get<Animator>() is { } animator) animator.Speed = pace;
        Get<ParticleCollector>()?.SetPace(pace);
    }

    void Release()
    {
        Action<SceneObject>? receivers = onRelease;
        Cancel();
        receivers?.Invoke(Owner);
        PoolManager.Release(Owner);
    }

    void Cancel()
    {
        timer?.Destroy();
        battleTimer?.Destroy();
        timer = null;
        battleTimer = null;
        onRelease = null;
    }
}
