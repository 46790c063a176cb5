namespace GamePlay.Battle;

/// <summary>A timer or a tween that runs in battle time. Once it is over it soon serves somebody else: whoever has kept it forgets it then.</summary>
public abstract class BattleClock
{
    /// <summary>The clock's place among all of its kind.</summary>
    internal int key;

    protected bool isPause;
    protected bool isDestroy;

    /// <summary>Goes on while the battle is paused.</summary>
    public bool ignorePause { get; set; }

    internal abstract bool IsOver { get; }

    public void Pause() => isPause = true;
    public void Resume() => isPause = false;

    /// <summary>Ends the clock without a further call.</summary>
    public abstract void Destroy();

    internal abstract void Advance(float deltaTime);
    internal abstract void Stop();
}
