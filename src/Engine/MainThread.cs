using System.Collections.Concurrent;

namespace Engine;

/// <summary>Brings every awaited continuation back to the main thread: they run at the start of a frame, first in, first out.</summary>
public sealed class MainThread : SynchronizationContext
{
    static readonly PriorityQueue<TaskCompletionSource, (double Due, int Order)> Sleepers = new();
    static int order;

    readonly ConcurrentQueue<(SendOrPostCallback Call, object? State)> calls = new();
    readonly int thread = Environment.CurrentManagedThreadId;
    int running;

    /// <summary>Something was started that nobody awaits, and it hasn't ended.</summary>
    internal bool HasLooseWork => Volatile.Read(ref running) > 0;

    public override void Post(SendOrPostCallback d, object? state) => calls.Enqueue((d, state));

    public override void Send(SendOrPostCallback d, object? state)
    {
        if (Environment.CurrentManagedThreadId != thread) throw new InvalidOperationException("Only the main thread may send; others post.");
        d(state);
    }

    public override SynchronizationContext CreateCopy() => this;

    // An "async void" method reports its start and its end here.
    public override void OperationStarted() => Interlocked.Increment(ref running);
    public override void OperationCompleted() => Interlocked.Decrement(ref running);

    /// <summary>Ends after so many seconds of engine time, at the start of a frame; 0 means the next frame.</summary>
    public static Task Delay(double seconds)
    {
        TaskCompletionSource sleeper = new(TaskCreationOptions.RunContinuationsAsynchronously);
        Sleepers.Enqueue(sleeper, (Time.Elapsed + seconds, order++));
        return sleeper.Task;
    }

    public static Task NextFrame() => Delay(0);

    /// <summary>Runs what waits now. What these calls post waits for the next frame, so that a loop of awaits can't hold this one.</summary>
    internal void Run()
    {
        while (Sleepers.TryPeek(out TaskCompletionSource? sleeper, out (double Due, int Order) at) && at.Due <= Time.Elapsed)
        {
            Sleepers.Dequeue();
            sleeper.SetResult();
        }
        for (int left = calls.Count; left > 0 && calls.TryDequeue(out (SendOrPostCallback Call, object? State) next); left--)
        {
            try { next.Call(next.State); }
            catch (Exception exception) { Log.Exception(exception); }
        }
    }

    internal static void Reset()
    {
        Sleepers.Clear();
        order = 0;
    }
}
