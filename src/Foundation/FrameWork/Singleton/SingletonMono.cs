namespace FrameWork;

/// <summary>A component of which the scenes hold one. <see cref="Instance"/> is null before it exists and after it is gone.</summary>
public abstract class SingletonMono<T> : Component where T : SingletonMono<T>
{
    static T? instance;

    public static T Instance => instance!;

    protected override void OnCreated() => instance = (T)this;

    /// <summary>An old scene may go after its successor has come, so only the holder gives the place up.</summary>
    protected override void OnDestroyed()
    {
        if (instance == this) instance = null;
    }
}
