namespace GamePlay.Battle;

/// <summary>Something that runs in battle time. It is used again once it is over: whoever keeps it forgets it then.</summary>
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

    /// <summary>Ends it without a further call.</summary>
    public abstract void Destroy();

    internal abstract void Advance(float deltaTime);
    internal abstract void Stop();
}
