namespace GamePlay.Battle;

/// <summary>Covers a unit's skeleton with ice.</summary>
public sealed class FreezeEffect : Component
{
    /// <summary>Takes up the skeleton's material anew, after a change of clothes.</summary>
    public void Refresh() => throw new NotImplementedException();
    public void Freeze(bool freeze) => throw new NotImplementedException();
}
