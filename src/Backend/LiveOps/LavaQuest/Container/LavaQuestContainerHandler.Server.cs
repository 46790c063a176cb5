using Quelto.Plimsa.Core.Platform;

namespace Quelto.Norvek.LavaQuest.Internal;

// What the server has a say in: the start of a run in the lava quest, and the synchronisation of what the player did in it.
sealed partial class LavaQuestContainerHandler
{
    public Task<LavaQuestStartResult> StartAsync(CancellationToken cancellationToken = default) =>
        StartAsync(nameof(StartAsync), allowActiveRun: false, cancellationToken);

    /// <summary>Lets the server refuse a start beside a run that is still going on.</summary>
    public Task<LavaQuestStartResult> StartAsyncIgnoringCanStartLocalForDebugAsync(CancellationToken cancellationToken = default) =>
        StartAsync(nameof(StartAsyncIgnoringCanStartLocalForDebugAsync), allowActiveRun: true, cancellationToken);

    /// <summary>Asks the server whatever this device thinks of it.</summary>
    public Task<LavaQuestStartResult> StartAsyncForceForDebugAsync(CancellationToken cancellationToken = default)
    {
        Trace(nameof(StartAsyncForceForDebugAsync));
        return StartCoreAsync(cancellationToken);
    }

    async Task<LavaQuestStartResult> StartAsync(string operation, bool allowActiveRun, CancellationToken cancellationToken)
    {
        Trace(operation);
        return TryCreateClientStartBlockResult(allowActiveRun, out LavaQuestStartResult? blocked) ? blocked : await StartCoreAsync(cancellationToken);
    }

    async Task<LavaQuestStartResult> StartCoreAsync(CancellationToken cancellationToken)
    {
        if (_connectivityService is { CurrentState: not NetworkState.Connected and var state })
        {
            Log.Info($"StartAsync: connectivity not Connected ({state}); refusing Start on '{ContainerId}'. Studio should retry on the next OnConnectivityChanged.");
            return new() { Status = LavaQuestStartStatus.OnlineRequired };
        }
        LavaQuestStartResult result = await _client.StartAsync(ContainerId, cancellationToken);
        if (result.Status == LavaQuestStartStatus.Ok)
        {
            Log.Info($"Started new run for container '{ContainerId}'");
            if (result.Data != null) ApplyServerSnapshot(result.Data, updateTrustedTimeCycleAnchor: true);
        }
        else if (result.Status == LavaQuestStartStatus.Cooldown && !_isShutDown) TryAdoptCooldownFromStartRejection(result.Data);
        return result;
    }

    public Task<LavaQuestData?> SyncAsync(CancellationToken cancellationToken = default) => SyncCoreAsync(cancellationToken);

    public async Task<LavaQuestData?> SyncCoreAsync(CancellationToken cancellationToken = default)
    {
        Trace(nameof(SyncCoreAsync));
        LavaQuestLocalRunSnapshot? pushed = BuildLocalRunSnapshot();
        LavaQuestSyncResult result = await _client.SyncAsync(ContainerId, pushed, cancellationToken);
        // When it isn't, the server knows another run than this device, or the cycle of this one is over.
        bool isOk = result.Status == LavaQuestSyncStatus.Ok;
        if (!isOk && (HasUnclaimedPrize || IsNewerThan(pushed)))
        {
            Log.Info($"Sync returned {result.Status} for '{ContainerId}': keeping local run " +
                (HasUnclaimedPrize ? "(its prize is still to be claimed)." : $"(advanced past pushed RunId={pushed?.RunId} / {pushed?.RunStatus})."));
        }
        else if (!isOk) DropRun(result.Status);
        if (result.Data != null) ApplyServerSnapshot(KeepWhatHappenedSince(pushed, result.Data), updateTrustedTimeCycleAnchor: isOk);
        _requestFlush();
        return CurrentData;
    }

    LavaQuestLocalRunSnapshot? BuildLocalRunSnapshot() => Run is not { } run ? null : new()
    {
        RunId = run.RunId, CurrentStep = run.CurrentStep, ResurrectCount = run.ResurrectCount, RunStatus = run.State, UpdatedAtUnix = GetUpdatedAtUnix(),
    };

    /// <summary>
    /// The answer knows nothing of what was played while it was on its way. The next synchronisation reports it. A prize is the player's until he
    /// claims it, also when another device has made the server forget the run, or begun the next one.
    /// </summary>
    LavaQuestData KeepWhatHappenedSince(LavaQuestLocalRunSnapshot? pushed, LavaQuestData answer)
    {
        if (Run is not { } run) return answer;
        bool hasPlayed = run.RunId == pushed?.RunId && run.RunId == answer.Run?.RunId
            && (run.CurrentStep, run.State, run.ResurrectCount) != (pushed.CurrentStep, pushed.RunStatus, pushed.ResurrectCount);
        bool isPrizeForgotten = HasUnclaimedPrize && run.RunId != answer.Run?.RunId;
        if (hasPlayed || isPrizeForgotten || (answer.Run == null && IsNewerThan(pushed))) (answer.Run, answer.Cooldown) = (run, CurrentData!.Cooldown);
        return answer;
    }

    /// <summary>A run that began, or was resurrected, after the report had left.</summary>
    bool IsNewerThan(LavaQuestLocalRunSnapshot? pushed) => Run is { } run && (pushed == null || pushed.RunId < run.RunId
        || (pushed.RunId == run.RunId && run.State == LavaQuestRunState.Active && pushed.RunStatus == LavaQuestRunState.Lost));

    void DropRun(LavaQuestSyncStatus reason)
    {
        Log.Info($"Sync returned {reason} for '{ContainerId}': dropping local run, awaiting re-Start.");
        if (Run == null) return;
        CurrentData!.Run = null;
        ClearCooldownSidecars();
        _requestFlush();
    }

    /// <param name="newData">Becomes the container's data, unless it is older than what stands here.</param>
    /// <param name="updateTrustedTimeCycleAnchor">False for an answer whose times can't be trusted.</param>
    public void ApplyServerSnapshot(LavaQuestData newData, bool updateTrustedTimeCycleAnchor)
    {
        if (_isShutDown) return;
        (LavaQuestRun? before, LavaQuestRun? after) = (Run, newData.Run);
        if (before != null && after != null && IsOutdated(before, after)) return;
        if (before is { State: LavaQuestRunState.Claimed } && after is { State: LavaQuestRunState.Won } && after.RunId == before.RunId)
            (after.State, after.Claimed) = (LavaQuestRunState.Claimed, true); // The server hasn't heard of the claim yet.
        if (!updateTrustedTimeCycleAnchor && newData.Info != null) newData.Info.CurrentCycleTiming = null;
        (CurrentData, IsInitialized) = (newData, true);
        if (newData.Info is { TotalLevels: > 0 }) _warnedInferredQuestLengthFromCurve = _warnedUnresolvableQuestLength = false;
        _cache.DataByContainerId[ContainerId] = newData;
        if (updateTrustedTimeCycleAnchor) TakeOverTimes(newData, before);
        if (after is { SurvivorsPerStep.Count: > 0 }) RefreshSurvivors(after);
        EmitStepReached();
        _requestFlush();
        OnDataUpdated?.Invoke(newData);
        RaiseTransition(before, after);
    }

    public void ProcessDataUpdate(LavaQuestData data) => ApplyServerSnapshot(data, updateTrustedTimeCycleAnchor: true);

    /// <summary>Whether the server's answer is older than our run: it has an earlier one, or the defeat from which the player has risen here.</summary>
    bool IsOutdated(LavaQuestRun before, LavaQuestRun after)
    {
        if (after.RunId < before.RunId)
        {
            Log.Warn($"ApplyServerSnapshot on '{ContainerId}': ignoring stale snapshot RunId={after.RunId} ({after.State}) — " +
                $"local RunId={before.RunId} ({before.State}) is newer.");
            return true;
        }
        // A defeat after as many resurrections as here is a new one, on another device.
        if (after.RunId != before.RunId || before.State != LavaQuestRunState.Active || after.State != LavaQuestRunState.Lost
            || before.ResurrectCount <= after.ResurrectCount) return false;
        Log.Warn($"ApplyServerSnapshot on '{ContainerId}': ignoring same-RunId Lost snapshot RunId={after.RunId} — " +
            "local run is Active (likely Resurrect vs in-flight Sync).");
        return true;
    }

    public async Task<LavaQuestConfig?> GetConfigsAsync(CancellationToken cancellationToken = default)
    {
        Trace(nameof(GetConfigsAsync));
        return (await _client.GetConfigsAsync([ContainerId], cancellationToken))?.GetValueOrDefault(ContainerId);
    }

    void Trace(string operation) => LavaQuestRpcTrace.Log($"{operation} ContainerId={ContainerId}");
}
