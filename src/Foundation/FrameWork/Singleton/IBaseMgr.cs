namespace FrameWork;

/// <summary>What every data manager can do besides its own rules.</summary>
public interface IBaseMgr
{
    /// <summary>Lets go of subscriptions, timers and caches.</summary>
    void Destroy();
}
