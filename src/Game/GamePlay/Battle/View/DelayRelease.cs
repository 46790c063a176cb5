namespace GamePlay.Battle;

/// <summary>Gives a pooled effect back after a time, or at an event of its animation.</summary>
public sealed class DelayRelease : Component
{
    public float releaseTime = 1;

    /// <summary>Waits for the event instead of the time.</summary>
    public bool useAnimRelease;
    public string eventName = "";

    /// <summary>Called once with the object, just before it goes.</summary>
    public event Action<SceneObject>? onRelease;

    public void AnimEvent(string eventName) => onRelease?.Invoke(Owner);
}
