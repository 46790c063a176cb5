namespace Quelto.Norvek.BattlePass.Internal;

// What this device keeps of the player's battle passes: the data cache, and the journal of tracks that he has paid for. When another player signs in, all
// containers end with these records.
sealed partial class BattlePassService
{
    public async Task<IReadOnlyList<BattlePassDiscardedUnlock>> GetDiscardedPaidUnlocksAsync()
    {
        (_, BattlePassPendingUnlockCache journal) = await EnsureCachesLoadedAsync();
        return [.. journal.Discarded.Select(static unlock => unlock.Copy())];
    }

    public async Task AcknowledgeDiscardedPaidUnlockAsync(BattlePassDiscardedUnlock discarded)
    {
        ArgumentNullException.ThrowIfNull(discarded);
        (_, BattlePassPendingUnlockCache journal) = await EnsureCachesLoadedAsync();
        int index = journal.Discarded.FindIndex(unlock => unlock.ContainerId == discarded.ContainerId && unlock.TrackId == discarded.TrackId
            && (unlock.InstanceId ?? "") == (discarded.InstanceId ?? ""));
        if (index < 0)
        {
            Log.Warn($"AcknowledgeDiscardedPaidUnlockAsync: no discarded entry matches {discarded}; nothing to acknowledge.");
            return;
        }
        journal.Discarded.RemoveAt(index);
        await _journal.FlushNowAsync();
        Log.Info($"Acknowledged discarded paid unlock: {discarded}.");
    }

    /// <summary>The backend has said that there is no battle pass for this player any more.</summary>
    public async Task ApplyEmptyOnlineSnapshotAsync(CancellationToken cancellationToken = default)
    {
        cancellationToken.ThrowIfCancellationRequested();
        (BattlePassDataCache cache, BattlePassPendingUnlockCache journal) = await EnsureCachesLoadedAsync();
        await _data.Flushing;
        _activeContainerId = "";
        if (!cache.HoldsState && journal.Unlocks.Count == 0) return;
        cache.ClearState();
        await _data.FlushNowAsync();
    }

    async Task<(BattlePassDataCache Cache, BattlePassPendingUnlockCache Journal)> EnsureCachesLoadedAsync()
    {
        DropDeadBindings();
        return (await _data.LoadAsync(), await _journal.LoadAsync());
    }

    /// <summary>Another player has come, or the storage was wiped: what is bound would work for him with the old one's progress.</summary>
    bool DropDeadBindings()
    {
        // The handlers are gone as soon as the records are another player's, or deleted.
        if (_boundMappings.Count == 0 || _bound.Handlers.Count > 0) return false;
        Unbind();
        RaiseContainersChanged();
        return true;
    }

    /// <summary>Whoever asks for the battle pass of a new player before it is bound has come too early. His sign-in binds it, so this is no failure.</summary>
    void ApplyPendingInvalidation()
    {
        if (!DropDeadBindings() || !_server.IsAuthenticated) return;
        Log.Info("Storage was invalidated (account link/switch) and the Battle Pass caches were deleted: dropped all bindings and handlers. " +
            "Call BattlePassModule.InitializeAfterAuthenticationAsync again (or BindContainerIds + SetActiveContainerId) to continue with the new owner.");
    }

    void Unbind()
    {
        _bound.Replace([]);
        _boundMappings = [];
        _readyContainerIds.Clear();
        _activeContainerId = "";
        _initializedEventFired = false;
        _lastBlankInstanceIdSignature = "";
    }

    /// <summary>True when the records were dropped while somebody worked with them.</summary>
    bool AreOver(BattlePassDataCache cache, BattlePassPendingUnlockCache journal)
    {
        if (_data.Value == cache && _journal.Value == journal) return false;
        Log.Warn("BindContainerIds aborted: the Battle Pass caches were deleted or released mid-bind (account link/switch or shutdown). " +
            "The teardown is applied on exit.");
        return true;
    }

    /// <summary>Gives up what was paid for in containers that the backend doesn't list any more, and returns it.</summary>
    static List<BattlePassDiscardedUnlock> QuarantinePendingUnlocksNotBound(BattlePassPendingUnlockCache journal, HashSet<string> listedIds)
    {
        List<BattlePassDiscardedUnlock> lost = journal.Discard(unlock => !listedIds.Contains(unlock.ContainerId ?? ""));
        foreach (BattlePassDiscardedUnlock unlock in lost)
        {
            Log.Error($"Container '{unlock.ContainerId}' is no longer bound: paid track unlock '{unlock.TrackId}' (instance '{unlock.InstanceId}') " +
                "can never be replayed. The player was charged but never received the track; " +
                "recover it via IBattlePassService.GetDiscardedPaidUnlocksAsync / OnPendingUnlockDiscarded.");
        }
        return lost;
    }

    /// <summary>False when the journal couldn't be written. The next change writes it all.</summary>
    async Task<bool> TryFlushJournalAsync()
    {
        try { await _journal.FlushNowAsync(); }
        catch (Exception) { return false; }
        return true;
    }

    void RaisePendingUnlockDiscarded(BattlePassDiscardedUnlock discarded)
    {
        try { OnPendingUnlockDiscarded?.Invoke(discarded); }
        catch (Exception exception)
        {
            Log.Exception(exception, $"OnPendingUnlockDiscarded subscriber threw for {discarded}. " +
                "The entitlement stays in GetDiscardedPaidUnlocksAsync until acknowledged.");
        }
    }

    void RaiseContainersChanged()
    {
        try { OnContainersChanged?.Invoke(); }
        catch (Exception exception) { Log.Exception(exception, "OnContainersChanged subscriber threw; continuing."); }
    }
}
