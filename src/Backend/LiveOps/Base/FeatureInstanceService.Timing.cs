namespace Quelto.Norvek.FeatureInstance.Internal;

// When the live event of a container, a place in the schedule, begins and ends. The backend says how many seconds before its answer that was, below 0 for
// what lies ahead: so a wrong clock here changes nothing.
public sealed partial class FeatureInstanceService
{
    const int ContradictionToleranceSeconds = 60;

    bool _hasWarnedOfDeltas, _hasWarnedOfSharedContainer;

    public bool TryGetTiming(string? containerId, out FeatureInstanceTiming timing)
    {
        timing = default;
        if (FindTimedInstance(containerId) is not { TimingData: { } deltas } instance || _listAnchorUtc == default) return false;
        DateTime start = _listAnchorUtc.AddSeconds(-deltas.StartDeltaSeconds), end = _listAnchorUtc.AddSeconds(-deltas.EndDeltaSeconds), now = UtcNow;
        timing = new(true, start, end, end - now, start - now, instance.State);
        WarnOfContradiction(instance, deltas);
        return true;
    }

    /// <summary>Finds the container's run that matters most now, as one that goes on before one that is over. Of equals it is the first.</summary>
    FeatureInstance? FindTimedInstance(string? containerId)
    {
        if (string.IsNullOrEmpty(containerId) || _cachedList == null) return null;
        FeatureInstance? best = null;
        foreach (FeatureInstance instance in _cachedList.Instances)
        {
            if (instance.TimingData == null || instance.ContainerId != containerId) continue;
            if (best != null) WarnOfSharedContainer(containerId, best, instance);
            if (best == null || PriorityOf(instance.State) > PriorityOf(best.State)) best = instance;
        }
        return best;
    }

    static int PriorityOf(FeatureState state) => state switch
    {
        FeatureState.Running => 3,
        FeatureState.Anticipation => 2,
        FeatureState.NotStarted => 1,
        _ => 0,
    };

    /// <summary>Warns once when a state and its times differ, as when an event that hasn't started began two minutes ago.</summary>
    void WarnOfContradiction(FeatureInstance instance, TimingData deltas)
    {
        long disagreement = instance.State switch
        {
            FeatureState.NotStarted => deltas.StartDeltaSeconds,
            FeatureState.Finished => -(long)deltas.EndDeltaSeconds,
            FeatureState.Running => Math.Max(-(long)deltas.StartDeltaSeconds, deltas.EndDeltaSeconds),
            _ => 0,
        };
        if (_hasWarnedOfDeltas || disagreement <= ContradictionToleranceSeconds) return;
        _hasWarnedOfDeltas = true;
        Log.Warn($"FeatureInstanceService.TryGetTiming: container '{instance.ContainerId}' is {instance.State} but its " +
            $"deltas say otherwise by {disagreement}s (startDelta={deltas.StartDeltaSeconds}s, endDelta={deltas.EndDeltaSeconds}s). " +
            "The delta sign convention may not match this feature — dates shown to players are likely wrong.");
    }

    void WarnOfSharedContainer(string containerId, FeatureInstance best, FeatureInstance other)
    {
        if (_hasWarnedOfSharedContainer || best.FeatureId == other.FeatureId) return;
        _hasWarnedOfSharedContainer = true;
        Log.Warn($"FeatureInstanceService.TryGetTiming: container '{containerId}' is claimed by both '{best.FeatureId}' and '{other.FeatureId}'. " +
            "Container ids are expected to be globally unique — the timing resolved here may belong to the wrong feature.");
    }
}
