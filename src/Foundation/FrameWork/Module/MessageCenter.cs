namespace FrameWork;

/// <summary>
/// The bus between parts of the game that must not know each other. Receivers run in the order in which they registered; one
/// that throws ends the broadcast and reaches the sender. Receivers that come or go during a broadcast count from the next on.
/// </summary>
public sealed class MessageCenter : SingletonObject<MessageCenter>
{
    /// <summary>What to send with a message that says everything by its id.</summary>
    public static readonly object[] NoArgs = [];

    static readonly Dictionary<int, MessageSender> senderList = [];

    public static void Register(int key, GlobalReceiver value)
    {
        if (!senderList.TryGetValue(key, out MessageSender? sender)) senderList[key] = sender = new();
        sender.Register(value);
    }

    public static void UnRegister(int key, GlobalReceiver receiver)
    {
        if (senderList.TryGetValue(key, out MessageSender? sender)) sender.UnRegister(receiver);
    }

    public static void Broadcast(int key, object[] args)
    {
        if (senderList.TryGetValue(key, out MessageSender? sender)) sender.Broadcast(args);
    }

    /// <summary>Sends a message with one value, which is only packed when somebody listens.</summary>
    public static void Broadcast<T>(int key, T value) where T : struct
    {
        if (senderList.TryGetValue(key, out MessageSender? sender)) sender.Broadcast([value]);
    }

    /// <summary>Reaches every receiver, whatever one of them does: for senders in the middle of a payment.</summary>
    public static void Announce(int key, params object[] args)
    {
        if (senderList.TryGetValue(key, out MessageSender? sender)) sender.Announce(args);
    }

    /// <summary>Drops every registration.</summary>
    public override void Destroy()
    {
        senderList.Clear();
        base.Destroy();
    }
}
