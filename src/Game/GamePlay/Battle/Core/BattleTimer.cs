namespace GamePlay.Battle;

/// <summary>
/// A callback in battle time. Timers are used again once they have fired or been destroyed: whoever keeps one forgets it then.
/// </summary>
public sealed class BattleTimer
{
    /// <summary>Goes on while the battle is paused.</summary>
    public bool ignorePause { get; set; }

    public void Pause() => throw new NotImplementedException();
    public void Resume() => throw new NotImplementedException();
    public void Destroy() => throw new NotImplementedException();
}
