namespace GamePlay.Battle;

/// <summary>Pins an object to a place in the world while its parent moves.</summary>
public sealed class FixedWorldPosition : Component
{
    bool isRunning;
    Vector2 fixedPos;

    public void StartFixed(Vector2 fixedPos)
    {
        this.fixedPos = fixedPos;
        isRunning = true;
    }

    public void StopFixed() => isRunning = false;

    protected override void OnFrame()
    {
        if (isRunning) Owner.Position = fixedPos;
    }
}
