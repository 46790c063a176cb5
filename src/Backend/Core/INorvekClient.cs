namespace Quelto.Norvek;

public delegate void OnIsReadyDelegate();

/// <summary>A client of one of the backend's services.</summary>
public interface INorvekClient
{
    /// <summary>True once the server has given it a channel.</summary>
    bool IsReady { get; }

    /// <summary>Raised once; a handler that comes later is called at once.</summary>
    event OnIsReadyDelegate? OnIsReady;
}

/// <summary>The base of all clients. Once ready, a client stays ready.</summary>
public abstract class NorvekClientBase : INorvekClient
{
    // Not a plain field: that would lose handlers which two threads add at once.
    event OnIsReadyDelegate? onIsReady;

    public virtual event OnIsReadyDelegate? OnIsReady
    {
        add
        {
            if (IsReady) value?.Invoke();
            else onIsReady += value;
        }
        remove => onIsReady -= value;
    }

    public virtual bool IsReady { get; private set; }

    protected void MarkReady()
    {
        if (IsReady) return;
        OnIsReadyDelegate? handlers = onIsReady;
        IsReady = true;
        handlers?.Invoke();
        onIsReady = null;
    }
}
