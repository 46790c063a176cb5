using Pair = (string ContainerId, string InstanceId);

namespace Quelto.Norvek.BattlePass.Internal;

// Which battle passes there are. A container that comes back with another instance begins a new season.
sealed partial class BattlePassService
{
    Task _currentBind = Task.CompletedTask;
    List<Pair> _boundMappings = [];
    string _lastBlankInstanceIdSignature = "";

    /// <summary>One after the other. None of them minds how the one before it ended.</summary>
    public Task BindContainerIds(IReadOnlyList<(string ContainerId, string? InstanceId)> containerMappings) =>
        _currentBind = BindAfterAsync(_currentBind, NormalizeContainerMappings(containerMappings));

    static Pair[] NormalizeContainerMappings(IReadOnlyList<(string ContainerId, string? InstanceId)> mappings)
    {
        ArgumentNullException.ThrowIfNull(mappings);
        return [.. mappings.Where(static pair => !string.IsNullOrEmpty(pair.ContainerId)).DistinctBy(static pair => pair.ContainerId)
            .Select(static pair => (pair.ContainerId, pair.InstanceId ?? pair.ContainerId))];
    }

    async Task BindAfterAsync(Task previous, Pair[] pairs)
    {
        await previous.ConfigureAwait(ConfigureAwaitOptions.ContinueOnCapturedContext | ConfigureAwaitOptions.SuppressThrowing);
        await BindContainerIdsCore(pairs);
    }

    async Task BindContainerIdsCore(Pair[] pairs)
    {
        (BattlePassDataCache cache, BattlePassPendingUnlockCache journal) = await EnsureCachesLoadedAsync();
        List<Pair> bindable = ResolveBlankInstanceIds(pairs, cache, out HashSet<string> bound);
        if (_boundMappings.SequenceEqual(bindable) && journal.Unlocks.TrueForAll(unlock => bound.Contains(unlock.ContainerId ?? ""))) return;
        _initializedEventFired = false;
        await _data.Flushing;
        if (AreOver(cache, journal)) return;
        List<BattlePassDiscardedUnlock> lost = QuarantinePendingUnlocksNotBound(journal, bound);
        if (bindable.Count > 0) PruneCacheToBoundContainers(cache, bindable, bound);
        bool isDurable = lost.Count == 0 || await TryFlushJournalAsync();
        if (AreOver(cache, journal)) return;
        _bound.Replace(bindable.Select(MakeHandler));
        _readyContainerIds.Clear();
        _boundMappings = bindable;
        if (!_bound.Handlers.ContainsKey(_activeContainerId)) _activeContainerId = "";
        Log.Info($"BindContainerIds: handlers={_bound.Handlers.Count} active='{_activeContainerId}'");
        RaiseContainersChanged();
        if (isDurable) lost.ForEach(RaisePendingUnlockDiscarded);
    }

    BattlePassContainerHandler MakeHandler(Pair pair) => new(
        pair.ContainerId, pair.InstanceId, _client, _data, _journal, () => _paymentProvider, RaisePendingUnlockDiscarded,
        _connectivityService, _trustedTimeService, _trackerRegistry, _featureInstanceCache, _featureInstanceService);

    /// <summary>A container without an instance goes on with its last one. When there never was one it isn't bound, but keeps what it has.</summary>
    /// <param name="pairs">As the backend lists them.</param>
    /// <param name="cache">Knows the last instances.</param>
    /// <param name="bound">All that may keep what they have.</param>
    List<Pair> ResolveBlankInstanceIds(Pair[] pairs, BattlePassDataCache cache, out HashSet<string> bound)
    {
        Pair[] blank = Array.FindAll(pairs, static pair => string.IsNullOrWhiteSpace(pair.InstanceId));
        Pair[] substituted = [.. blank.Select(pair => (pair.ContainerId, cache.InstanceIdByContainerId.GetValueOrDefault(pair.ContainerId, "")))
            .Where(static pair => !string.IsNullOrWhiteSpace(pair.Item2))];
        string[] preserved = [.. blank.ExceptBy(substituted.Select(static pair => pair.ContainerId), static pair => pair.ContainerId)
            .Select(static pair => pair.ContainerId).Order(StringComparer.Ordinal)];
        LogBlankInstanceIdDecisionsOnce(substituted, preserved);
        bound = [.. pairs.Select(static pair => pair.ContainerId)];
        return [.. pairs.Where(pair => !preserved.Contains(pair.ContainerId))
            .Select(pair => substituted.FirstOrDefault(other => other.ContainerId == pair.ContainerId, pair))];
    }

    void LogBlankInstanceIdDecisionsOnce(Pair[] substituted, string[] preserved)
    {
        string signature = string.Concat(
            [.. substituted.Select(static pair => $"sub:{pair.ContainerId}={pair.InstanceId};"), .. preserved.Select(static id => $"skip:{id};")]);
        if (signature == _lastBlankInstanceIdSignature) return;
        _lastBlankInstanceIdSignature = signature;
        foreach ((string containerId, string instanceId) in substituted)
            Log.Info($"BindContainerIds: container '{containerId}' resolved with a blank instance id; substituting last recorded '{instanceId}'.");
        foreach (string containerId in preserved)
        {
            Log.Warn($"BindContainerIds: container '{containerId}' resolved with a blank instance id and none is recorded; container NOT bound this round " +
                "(cached data preserved). Containers/GetContainer will not expose it until a real instance id arrives.");
        }
    }

    void PruneCacheToBoundContainers(BattlePassDataCache cache, List<Pair> bindable, HashSet<string> bound)
    {
        foreach ((string containerId, string instanceId) in bindable)
        {
            string? last = cache.InstanceIdByContainerId.GetValueOrDefault(containerId);
            cache.InstanceIdByContainerId[containerId] = instanceId;
            if (string.IsNullOrWhiteSpace(last) || last == instanceId) continue;
            cache.RemoveState(containerId);
            Log.Info($"Cache: container '{containerId}' rolled over from instance '{last}' to '{instanceId}'; dropped stale snapshot.");
        }
        int pruned = cache.KeepOnly(bound);
        if (pruned > 0) Log.Info($"Cache: pruned {pruned} stale container(s) no longer bound.");
        _data.RequestFlush();
    }
}
