namespace GamePlay.Battle;

/// <summary>Hands the named events of an object's animation to whoever uses the object.</summary>
public sealed class AnimEventRelease : Component
{
    /// <summary>Sets what an event calls: until the object is next switched off, or for good.</summary>
    public void SetOnEvent(string key, Action action, bool isKeep = false) => throw new NotImplementedException();
    public void AnimEvent(string evt) => throw new NotImplementedException();
    public void ClearAllEvent() => throw new NotImplementedException();
}
