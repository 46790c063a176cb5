/*
 * Brings the local race and the server's answers together. SyncCoreAsync pushes the local state,
 * adjusts the answer or the local race where needed, and hands the answer to ApplyServerSnapshot,
 * as pushed updates and reward claims do too. That method merges by cycle: within the same one the
 * higher values win, while another cycle replaces the race outright. Play can go on during each
 * await, so local state is read again afterwards. The trusted time stored with an answer is the
 * moment from which its cycle times count.
 */
using Quelto.Norvek.StreakTournament.Diagnostics;

namespace Quelto.Norvek.StreakTournament.Internal;

// What the server has a say in: the cycles of the streak tournament, the synchronisation of the player's race, and the reward for his rank.
sealed partial class StreakTournamentContainerHandler
{
    public Task<StreakTournamentSyncResult> SyncAsync(CancellationToken cancellationToken = default) => SyncCoreAsync(cancellationToken);

    public async Task<StreakTournamentSyncResult> SyncCoreAsync(CancellationToken cancellationToken = default)
    {
        _ensureAuthenticated();
        // This result stands when there is no connection, and OnSyncCompleted is raised with it
        // all the same.
        StreakTournamentSyncResult result = new() { Status = StreakTournamentSyncStatus.OnlineRequired, Data = CurrentData };
        if (IsOnline)
        {
            StreakTournamentSyncInput input = BuildSyncInput();
            result = await _client.SyncAsync(input, cancellationToken);
            // Both corrections must come before the snapshot is applied, since it keeps the higher
            // value of each side. They lower one side first, so that a lost streak or the points
            // of a cycle that is over don't come back.
            if (result.Status == StreakTournamentSyncStatus.Ok) KeepLossSince(input, result.Data?.Race);
            if (result.Status == StreakTournamentSyncStatus.StaleCycle) DropProgress();
            if (result is { Data: { } data, Status: StreakTournamentSyncStatus.Ok or StreakTournamentSyncStatus.StaleCycle })
                ApplyServerSnapshot(data, updateTrustedTimeCycleAnchor: result.Status == StreakTournamentSyncStatus.Ok);
        }
        OnSyncCompleted?.Invoke(result);
        return result;
    }

    StreakTournamentSyncInput BuildSyncInput() => Race is not { } race
        ? new() { ContainerId = ContainerId, CycleId = CurrentData?.CurrentCycleInfo?.CycleId ?? 0 }
        : new()
        {
            ContainerId = ContainerId,
            CycleId = race.CycleId,
            Progress = race.Progress,
            CurrentMultiplierStep = race.CurrentMultiplierStep,
            LastClaimedMilestoneNum = race.LastClaimedMilestoneNum,
        };

    /// <summary>Forgets points, streak and claims: the cycle of this race is over.</summary>
    void DropProgress()
    {
        if (Race is not { } race) return;
        // The mark goes back to 0 with the claims, or milestones announced before would stay
        // silent when they are reached again.
        race.Progress = race.CurrentMultiplierStep = race.LastClaimedMilestoneNum = _lastEmittedClaimableMilestoneNum = 0;
        _requestFlush();
    }

    /// <summary>The answer knows nothing of a streak that ended while it was on its way. The next synchronisation reports it.</summary>
    void KeepLossSince(StreakTournamentSyncInput pushed, StreakTournamentRaceData? answer)
    {
        // If step 3 was pushed and a defeat set the local step to 0 meanwhile, an answer with 3
        // would win the later merge. Here it is lowered to 0. Without a local race the cycles
        // don't match, and the answer stays as it is.
        if (answer != null && answer.CycleId == Race?.CycleId && Race.CurrentMultiplierStep < pushed.CurrentMultiplierStep)
            answer.CurrentMultiplierStep = Race.CurrentMultiplierStep;
    }

    public async Task<StreakTournamentGetCurrentCycleResult> GetCurrentCycleAsync(CancellationToken cancellationToken = default)
    {
        _ensureAuthenticated();
        if (!IsOnline) return new() { Status = StreakTournamentGetCurrentCycleStatus.OnlineRequired };
        StreakTournamentInfo? info = await _client.GetCurrentCycleAsync(ContainerId, cancellationToken);
        if (info == null || _isShutDown) return new() { Data = CurrentData };
        StreakTournamentGetCurrentCycleStatus status = StreakTournamentGetCurrentCycleStatus.Ok;
        // Cycle ids are compared as rising numbers: with a local race in cycle 7, an answer of 6
        // is ignored and 8 clears the race. Without a race both comparisons are false, and the
        // cycle is simply stored.
        if (Race?.CycleId > info.CycleId)
        {
            StreakTournamentLogger.Service.Warn(
                $"GetCurrentCycle: ignoring stale server cycle {info.CycleId} < local race cycle {Race.CycleId} on '{ContainerId}'.");
            return new() { Status = StreakTournamentGetCurrentCycleStatus.CycleIgnored, Info = CurrentData!.CurrentCycleInfo, Data = CurrentData };
        }
        if (Race?.CycleId < info.CycleId)
        {
            StreakTournamentLogger.Service.Info(
                $"GetCurrentCycle: cycle advanced {Race.CycleId} -> {info.CycleId} on '{ContainerId}'; local race cleared - Sync required.");
            (CurrentData, IsInitialized, status) = (null, false, StreakTournamentGetCurrentCycleStatus.CycleChanged);
        }
        // After a cycle change this is a new object without a race, so Persist has to put it into
        // the cache. The announcement mark is left alone, because the next snapshot finds no
        // earlier race and sets it anew.
        CurrentData ??= new();
        CurrentData.CurrentCycleInfo = info;
        _cache.LastSyncTrustedAtUtcByContainerId[ContainerId] = _trustedTimeService.UtcNow;
        Persist();
        return new() { Status = status, Info = info, Data = CurrentData };
    }

    public async Task<StreakTournamentClaimLeaderboardRewardResult> ClaimLeaderboardRewardAsync(int cycleId, CancellationToken cancellationToken = default)
    {
        _ensureAuthenticated();
        if (!IsOnline) return new() { Status = StreakTournamentClaimLeaderboardRewardStatus.OnlineRequired, Data = CurrentData };
        if (!IsFinished) return new() { Status = StreakTournamentClaimLeaderboardRewardStatus.NotFinished, Data = CurrentData };
        StreakTournamentClaimLeaderboardRewardResult result = await _client.ClaimLeaderboardRewardAsync(ContainerId, cycleId, cancellationToken);
        // Any other answer goes back to the caller with the local data untouched and no event
        // raised.
        if (result is not { Status: StreakTournamentClaimLeaderboardRewardStatus.Ok, Data: { } data }) return result;
        ApplyServerSnapshot(data, updateTrustedTimeCycleAnchor: true);
        OnLeaderboardRewardClaimed?.Invoke(result);
        return result;
    }

    public async Task<StreakTournamentConfig?> GetConfigAsync(CancellationToken cancellationToken = default)
    {
        _ensureAuthenticated();
        // Null when the answer has no entry for this container.
        return (await _client.GetConfigsAsync([ContainerId], cancellationToken)).GetValueOrDefault(ContainerId);
    }

    public void ProcessDataUpdate(StreakTournamentData? data)
    {
        if (data != null) ApplyServerSnapshot(data, updateTrustedTimeCycleAnchor: true);
    }

    /// <param name="newData">Becomes the container's data. In the same race the player never falls back.</param>
    /// <param name="updateTrustedTimeCycleAnchor">False for an answer whose times can't be trusted.</param>
    public void ApplyServerSnapshot(StreakTournamentData newData, bool updateTrustedTimeCycleAnchor)
    {
        // Without this, an answer that arrives after Shutdown would bring the data back and write
        // it to the shared cache.
        if (_isShutDown) return;
        (StreakTournamentRaceData? before, StreakTournamentRaceData? after) = (Race, newData.Race);
        bool wasRunning = CurrentData is { Status: StreakTournamentRaceStatus.Running };
        bool isSameCycle = before != null && before.CycleId == after?.CycleId;
        if (isSameCycle)
        {
            // The merge writes into the incoming object, which then becomes CurrentData. Local
            // points of 120 against 100 from the server stay 120, so what was earned during the
            // request isn't lost.
            after!.LastClaimedMilestoneNum = Math.Max(before!.LastClaimedMilestoneNum, after.LastClaimedMilestoneNum);
            after.Progress = Math.Max(before.Progress, after.Progress);
            after.CurrentMultiplierStep = Math.Max(before.CurrentMultiplierStep, after.CurrentMultiplierStep);
        }
        // Without its timing the cycle shows no time left, instead of counting from an anchor that
        // belongs to an earlier answer.
        if (!updateTrustedTimeCycleAnchor && newData.CurrentCycleInfo != null) newData.CurrentCycleInfo.Timing = null;
        (CurrentData, IsInitialized) = (newData, true);
        if (updateTrustedTimeCycleAnchor) _cache.LastSyncTrustedAtUtcByContainerId[ContainerId] = _trustedTimeService.UtcNow;
        int claimed = after?.LastClaimedMilestoneNum ?? 0;
        // Another cycle starts from its own claims. A mark of 5 carried over would silence the
        // first five milestones of the new race.
        _lastEmittedClaimableMilestoneNum = isSameCycle ? Math.Max(_lastEmittedClaimableMilestoneNum, claimed) : claimed;
        AnnounceMilestones(isSameCycle ? before!.Progress : 0);
        // Only the change from running to finished counts, so further snapshots of a finished race
        // don't report its end again. Clearing the pending flag keeps
        // EmitPendingRaceFinishedIfNeeded from repeating it.
        bool isFinishedNow = wasRunning && IsFinished;
        if (isFinishedNow)
        {
            _pendingHydratedRaceFinished = false;
            EmitEnded();
        }
        Persist();
        if (isFinishedNow) OnRaceFinished?.Invoke(newData);
    }
}
