namespace Boot.Patch;

/// <summary>Carries the messages between the package's start and its window.</summary>
static class PatchEvents
{
    public static event Action<object>? Sent;

    public static void Send(object message) => Sent?.Invoke(message);
}
