namespace GamePlay.Battle;

/// <summary>Hands the named events of an object's animation to whoever uses the object.</summary>
public sealed class AnimEventRelease : Component
{
    readonly Dictionary<string, Action> events = [];
    readonly Dictionary<string, Action> keepEvents = [];

    /// <summary>Sets what an event calls: until the object is next switched off, or for good.</summary>
    public void SetOnEvent(string key, Action action, bool isKeep = false) => (isKeep ? keepEvents : events)[key] = action;

    /// <summary>Called by the object's animations.</summary>
    public void AnimEvent(string evt)
    {
        if (events.TryGetValue(evt, out Action? action)) action();
        if (keepEvents.TryGetValue(evt, out Action? keptAction)) keptAction();
    }

    public void ClearAllEvent()
    {
        events.Clear();
        keepEvents.Clear();
    }

    protected override void OnDisabled() => events.Clear();
}
