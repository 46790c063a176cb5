namespace GamePlay.Battle;

/// <summary>A number on its way in battle time. Used again once it is over, like a <see cref="BattleTimer"/>.</summary>
public sealed class BattleTweener
{
    /// <summary>Goes on while the battle is paused.</summary>
    public bool ignorePause { get; set; }

    public void Pause() => throw new NotImplementedException();
    public void Resume() => throw new NotImplementedException();
    public void Destroy() => throw new NotImplementedException();
}
