namespace Quelto.Plimsa.Internal;

/// <summary>Brings work from other threads to the main thread.</summary>
public static class MainThreadExecutor
{
    static SynchronizationContext? mainThread;

    /// <summary>Runs at once on the main thread; from any other it waits for the next frame, first in, first out.</summary>
    public static void Execute(Action? action)
    {
        if (action == null) return;
        if (SynchronizationContext.Current == mainThread) action();
        else mainThread!.Post(static state => ((Action)state!)(), action);
    }

    /// <summary>Call it on the main thread.</summary>
    internal static void Init() => mainThread = SynchronizationContext.Current;
}
