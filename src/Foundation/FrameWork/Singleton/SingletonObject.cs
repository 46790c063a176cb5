namespace FrameWork;

/// <summary>A plain object of which there is one, made when it is first asked for.</summary>
public abstract class SingletonObject<T> where T : SingletonObject<T>, new()
{
    static T? instance;

    public static T Instance => instance ??= new();

    /// <summary>Forgets the instance; the next access makes a new one. Overrides clear their own state first.</summary>
    public virtual void Destroy() => instance = null;
}
