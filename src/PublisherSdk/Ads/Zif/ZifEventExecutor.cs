/*
 * Carries actions from any thread to the frame loop through one static, locked queue.
 * ExecuteOnMainThread adds to it, and OnFrame of the instance made by InitializeIfNeeded empties
 * it.
 */
using Engine;

namespace Quelto.ZIF.Internal;

/// <summary>Runs on the main thread what the ad network's thread has queued, once a frame. Without an executor the queue waits for the next one.</summary>
public sealed class ZifEventExecutor : Component
{
    const string ExecutorName = "ZifEventExecutor";

    static readonly List<Action> _eventQueue = [];
    static ZifEventExecutor? _instance;
    /// <summary>
    /// Lets OnFrame skip the lock in frames without work. It is volatile because other threads set
    /// it.
    /// </summary>
    static volatile bool _isQueueEmpty = true;

    public static void InitializeIfNeeded()
    {
        if (_instance.Exists()) return;
        SceneObject owner = new(ExecutorName);
        owner.Persist();
        _instance = owner.Add<ZifEventExecutor>();
    }

    public static void ExecuteOnMainThread(Action? action)
    {
        if (action == null) return;
        lock (_eventQueue)
        {
            _eventQueue.Add(action);
            _isQueueEmpty = false;
        }
    }

    internal static void Reset()
    {
        // Actions still waiting are dropped without being run.
        lock (_eventQueue) _eventQueue.Clear();
        _isQueueEmpty = true;
        _instance = null;
    }

    protected override void OnFrame()
    {
        if (_isQueueEmpty) return;
        Action[] actions;
        lock (_eventQueue)
        {
            // The actions are copied so that they run outside the lock, in the order they were
            // added. One that queues another action therefore finds the list free to change, and
            // the new action waits for the next frame.
            actions = [.. _eventQueue];
            _eventQueue.Clear();
            _isQueueEmpty = true;
        }
        foreach (Action action in actions) SafeInvoke(action);
    }

    static void SafeInvoke(Action action)
    {
        // Each action has its own catch, so one that throws doesn't keep the rest of the frame's
        // actions from running.
        try { action(); }
        catch (Exception exception) { Log.Error($"[{ExecutorName}] Exception during event execution: {exception}"); }
    }
}
