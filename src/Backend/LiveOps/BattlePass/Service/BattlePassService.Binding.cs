using Season = (string ContainerId, string InstanceId);

namespace Quelto.Norvek.BattlePass.Internal;

// Which battle passes the player has. The backend lists their containers, which are places in its schedule, and the instance that runs in each, its season.
// Binding gives each of them a handler, without which nothing can be claimed.
sealed partial class BattlePassService
{
    Task _currentBind = Task.CompletedTask;
    List<Season> _boundMappings = [];
    string _lastBlankInstanceIdSignature = "";

    /// <summary>Several calls are done one after the other, however the one before ended.</summary>
    public Task BindContainerIds(IReadOnlyList<(string ContainerId, string? InstanceId)> containerMappings) =>
        _currentBind = BindAfterAsync(_currentBind, NormalizeContainerMappings(containerMappings));

    static Season[] NormalizeContainerMappings(IReadOnlyList<(string ContainerId, string? InstanceId)> mappings)
    {
        ArgumentNullException.ThrowIfNull(mappings);
        return [.. mappings.Where(static season => !string.IsNullOrEmpty(season.ContainerId)).DistinctBy(static season => season.ContainerId)
            .Select(static season => (season.ContainerId, season.InstanceId ?? season.ContainerId))];
    }

    async Task BindAfterAsync(Task previous, Season[] listed)
    {
        await previous.ConfigureAwait(ConfigureAwaitOptions.ContinueOnCapturedContext | ConfigureAwaitOptions.SuppressThrowing);
        await BindContainerIdsCore(listed);
    }

    async Task BindContainerIdsCore(Season[] listed)
    {
        (BattlePassDataCache cache, BattlePassPendingUnlockCache journal) = await EnsureCachesLoadedAsync();
        HashSet<string> listedIds = [.. listed.Select(static season => season.ContainerId)];
        List<Season> bindable = ResolveBlankInstanceIds(listed, cache);
        bool hasLostPayment = journal.Unlocks.Exists(unlock => !listedIds.Contains(unlock.ContainerId ?? ""));
        if (_boundMappings.SequenceEqual(bindable) && !hasLostPayment) return;
        _initializedEventFired = false;
        await _data.Flushing;
        if (AreOver(cache, journal)) return;
        List<BattlePassDiscardedUnlock> lost = QuarantinePendingUnlocksNotBound(journal, listedIds);
        if (bindable.Count > 0) PruneCacheToBoundContainers(cache, bindable, listedIds);
        bool isWritten = lost.Count == 0 || await TryFlushJournalAsync();
        if (AreOver(cache, journal)) return;
        _bound.Replace(bindable.Select(MakeHandler));
        _readyContainerIds.Clear();
        _boundMappings = bindable;
        if (!_bound.Handlers.ContainsKey(_activeContainerId)) _activeContainerId = "";
        Log.Info($"BindContainerIds: handlers={_bound.Handlers.Count} active='{_activeContainerId}'");
        RaiseContainersChanged();
        // A loss is told only when it is written. GetDiscardedPaidUnlocksAsync has it in any case.
        if (isWritten) lost.ForEach(RaisePendingUnlockDiscarded);
    }

    BattlePassContainerHandler MakeHandler(Season season) => new(
        season.ContainerId, season.InstanceId, _client, _data, _journal, () => _paymentProvider, RaisePendingUnlockDiscarded,
        _connectivityService, _trustedTimeService, _trackerRegistry, _featureInstanceCache, _featureInstanceService);

    /// <summary>
    /// The seasons that can be bound. A container that is listed without a season goes on with its last one. When it never had one it isn't bound, but keeps
    /// what it has.
    /// </summary>
    List<Season> ResolveBlankInstanceIds(Season[] listed, BattlePassDataCache cache)
    {
        List<Season> bindable = [], substituted = [];
        List<string> preserved = [];
        foreach (Season season in listed)
        {
            Season last = (season.ContainerId, cache.InstanceIdByContainerId.GetValueOrDefault(season.ContainerId, ""));
            if (!string.IsNullOrWhiteSpace(season.InstanceId)) bindable.Add(season);
            else if (string.IsNullOrWhiteSpace(last.InstanceId)) preserved.Add(season.ContainerId);
            else
            {
                bindable.Add(last);
                substituted.Add(last);
            }
        }
        preserved.Sort(StringComparer.Ordinal);
        LogBlankInstanceIdDecisionsOnce(substituted, preserved);
        return bindable;
    }

    void LogBlankInstanceIdDecisionsOnce(List<Season> substituted, List<string> preserved)
    {
        string signature = string.Concat(
            [.. substituted.Select(static season => $"sub:{season.ContainerId}={season.InstanceId};"), .. preserved.Select(static id => $"skip:{id};")]);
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

    /// <summary>Forgets what belongs to a season that is over, or to a container that isn't listed any more.</summary>
    void PruneCacheToBoundContainers(BattlePassDataCache cache, List<Season> bindable, HashSet<string> listedIds)
    {
        foreach ((string containerId, string instanceId) in bindable)
        {
            string? last = cache.InstanceIdByContainerId.GetValueOrDefault(containerId);
            cache.InstanceIdByContainerId[containerId] = instanceId;
            if (string.IsNullOrWhiteSpace(last) || last == instanceId) continue;
            cache.RemoveState(containerId);
            Log.Info($"Cache: container '{containerId}' rolled over from instance '{last}' to '{instanceId}'; dropped stale snapshot.");
        }
        int pruned = cache.KeepOnly(listedIds);
        if (pruned > 0) Log.Info($"Cache: pruned {pruned} stale container(s) no longer bound.");
        _data.RequestFlush();
    }
}
