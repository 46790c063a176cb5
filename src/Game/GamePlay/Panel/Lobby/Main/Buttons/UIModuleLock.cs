namespace GamePlay.Panel;

/// <summary>Shows one thing while it is locked and another one while it isn't.</summary>
public sealed class UIModuleLock : Component
{
    public bool Lock;
    public SceneObject? go_lock;
    public SceneObject? go_unlock;

    public void Set(bool lockStatus)
    {
        Lock = lockStatus;
        go_lock?.SetActive(Lock);
        go_unlock?.SetActive(!Lock);
    }

    protected override void OnStarted() => Set(Lock);
}
