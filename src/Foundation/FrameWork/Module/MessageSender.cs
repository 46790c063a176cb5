namespace FrameWork;

public delegate void GlobalReceiver(object[] args);

/// <summary>The receivers of one message.</summary>
public sealed class MessageSender
{
    GlobalReceiver? receiver;

    public void Register(GlobalReceiver value) => Replace(static (list, value) => list + value, value);

    /// <summary>Removes the last registration of this object and method.</summary>
    public void UnRegister(GlobalReceiver value) => Replace(static (list, value) => list - value, value);

    public void Broadcast(object[] args) => receiver?.Invoke(args);

    /// <summary>Logs what receivers throw and goes on.</summary>
    public void Announce(object[] args)
    {
        foreach (GlobalReceiver one in Delegate.EnumerateInvocationList(receiver))
        {
            try { one(args); }
            catch (Exception exception) { Log.Exception(exception, one.Method.Name); }
        }
    }

    void Replace(Func<GlobalReceiver?, GlobalReceiver, GlobalReceiver?> change, GlobalReceiver value)
    {
        GlobalReceiver? old;
        do old = receiver;
        while (Interlocked.CompareExchange(ref receiver, change(old, value), old) != old);
    }
}
