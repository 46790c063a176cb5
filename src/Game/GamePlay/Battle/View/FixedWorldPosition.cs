namespace GamePlay.Battle;

/// <summary>Pins an object to a place in the world while its parent moves.</summary>
public sealed class FixedWorldPosition : Component
{
    public void StartFixed(Vector2 fixedPos) => throw new NotImplementedException();
    public void StopFixed() => throw new NotImplementedException();
}
