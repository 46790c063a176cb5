using Quelto.Plimsa.Core.Diagnostics;

namespace Quelto.Norvek;

/// <summary>Hands the events of one module to every tracker that the application registers. A tracker that fails disturbs no other.</summary>
public abstract class TrackerRegistryBase<TTracker> where TTracker : class
{
    readonly Lock _gate = new();
    readonly HashSet<TTracker> _trackers = new(ReferenceEqualityComparer.Instance);

    public void Register(TTracker tracker)
    {
        ArgumentNullException.ThrowIfNull(tracker);
        bool isNew;
        lock (_gate) isNew = _trackers.Add(tracker);
        if (!isNew) LogWarning($"{GetType().Name}: tracker '{tracker.GetType().FullName}' already registered; ignoring duplicate.");
    }

    /// <param name="methodName">What the action calls, for the log.</param>
    protected void Dispatch(Action<TTracker> action, string methodName)
    {
        TTracker[] trackers;
        lock (_gate) trackers = [.. _trackers];
        foreach (TTracker tracker in trackers)
        {
            try { action(tracker); }
            catch (Exception exception) when (ShouldCatch(exception))
            {
                LogWarning(LogText.Format("{0} failed on {1}: {2}", [tracker.GetType().FullName, methodName, exception]));
            }
        }
    }

    protected abstract void LogWarning(string message);

    /// <summary>False lets the failure out, and the other trackers aren't called.</summary>
    protected virtual bool ShouldCatch(Exception? exception) => exception is not (OutOfMemoryException or StackOverflowException);
}
