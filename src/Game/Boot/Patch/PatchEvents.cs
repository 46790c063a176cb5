namespace Boot.Patch;

/// <summary>Carries the messages between the package's start and its window.</summary>
static class PatchEvents
{
    public static event Action<object>? Sent;

    public static void Send(object message) => Sent?.Invoke(message);

    /// <summary>A game that ends before its package is ready leaves nobody behind who would answer the next one's window.</summary>
    public static void Reset() => Sent = null;
}
