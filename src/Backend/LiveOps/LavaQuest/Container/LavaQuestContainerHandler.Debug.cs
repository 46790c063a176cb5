/*
 * Changes the cached data and cooldown sidecars of this container directly, without asking the
 * server. Each changing method returns quietly when the data or run it needs is missing; otherwise
 * it edits in place and calls Persist once the data and sidecars agree. DebugBuildCooldownInfo
 * only reads, and shows the sidecars beside what the server last said.
 */
namespace Quelto.Norvek.LavaQuest.Internal;

// What testers change in the lava quest on this device.
sealed partial class LavaQuestContainerHandler
{
    const int SecondsOfDay = 86400;

    public void DebugApplyLocalReset()
    {
        if (CurrentData is not { } data) return;
        (data.Run, data.Cooldown, data.StartedCount) = (null, null, 0);
        // The sidecars lie outside the data, so the pause would outlive the run if only the data
        // were emptied.
        ClearCooldownSidecars();
        Persist();
    }

    public void DebugApplyLocalSetState(LavaQuestRunState state)
    {
        if (Run is not { } run) return;
        // The run is changed in place, so its old state and resurrect count are copied first.
        // Otherwise RaiseTransition would get the same object twice and see no difference.
        LavaQuestRun before = new() { State = run.State, ResurrectCount = run.ResurrectCount };
        (run.State, run.Claimed) = (state, state == LavaQuestRunState.Claimed);
        run.EarnedReward = state is LavaQuestRunState.Won or LavaQuestRunState.Claimed ? new(run.Prize) : [];
        // The pause comes from the quest's rules, as after a real defeat. If they set none, the
        // sidecars are cleared.
        if (state == LavaQuestRunState.Lost) SeedLostCooldownSidecarsFromFailureConfig(nameof(DebugApplyLocalSetState));
        Persist();
        RaiseTransition(before, run);
    }

    public void DebugApplyLocalSetSurvivors(List<int> curve)
    {
        // The curve is checked before the run, so a bad one throws even when there is no run to
        // change.
        ArgumentNullException.ThrowIfNull(curve);
        if (curve.Count == 0) throw new ArgumentException("curve must contain at least one value.", nameof(curve));
        if (Run is not { } run) return;
        // A copy, so the caller's list stays his own. RefreshSurvivors must follow, once the new
        // list is in place.
        run.SurvivorsPerStep = [.. curve];
        RefreshSurvivors(run);
        Persist();
    }

    /// <summary>Ends the pause after a defeat, and forgets the lost run with it.</summary>
    public void DebugApplyClearCooldownSidecars()
    {
        if (LostRun == null) return;
        bool hadEstimate = HasEstimate;
        _cache.TrueLossAtUtcByContainerId.Remove(ContainerId);
        // Without an estimate only the time of the defeat is dropped, and the lost run stays.
        if (!hadEstimate) return;
        ClearCooldownSidecars();
        CurrentData!.Run = null;
        Persist();
    }

    /// <summary>Clears all that keeps a run from starting, but for one that is still going on.</summary>
    public void DebugApplyForceStartPrepLocal()
    {
        if (CurrentData is not { } data) return;
        // Has to be worked out before the clearing below, after which these tests would all be
        // false.
        bool isChanged = HasEstimate || _cache.TrueLossAtUtcByContainerId.ContainsKey(ContainerId) || data.Cooldown != null || (Run != null && !IsRunActive);
        ClearCooldownSidecars();
        data.Cooldown = null;
        if (!IsRunActive) data.Run = null;
        if (data.Info?.CurrentCycleTiming is { } timing)
        {
            timing.EndDeltaSeconds = SecondsOfDay; // The quest's cycle ended a day ago.
            // The delta counts from this moment, so the two must be set together.
            _cache.LastSyncTrustedAtUtcByContainerId[ContainerId] = Now;
            isChanged = true;
        }
        if (isChanged) Persist();
    }

    public LavaQuestCooldownDebugInfo DebugBuildCooldownInfo()
    {
        DateTime? trueLoss = GetUtc(_cache.TrueLossAtUtcByContainerId), lostAt = GetUtc(_cache.LostAtUtcByContainerId);
        double? seconds = _cache.CooldownSecondsByContainerId.TryGetValue(ContainerId, out double entry) ? entry : null;
        // EstimateEndUtc needs both a start and seconds above 0: 12:00:00 with 90 gives 12:01:30.
        // The drift is 0 right after a defeat, when both times are written alike. If a remainder
        // is adopted ten minutes later, the estimate's start moves, the defeat's time stays, and
        // the drift is 600. SyncUpdatedAtUnix chooses its time as GetUpdatedAtUnix does, but is
        // null where that falls back to the present.
        return new()
        {
            IsServerAuthoritative = _cooldownEstimateIsServerAuthoritative,
            ShouldConfirmSoon = ShouldConfirmCooldownSoon,
            ServerCooldownEndDeltaSeconds = CurrentData?.Cooldown?.EndDeltaSeconds,
            TrueLossAtUtc = trueLoss,
            EstimateLostAtUtc = lostAt,
            CooldownSeconds = seconds,
            EstimateEndUtc = seconds > 0 ? lostAt?.AddSeconds(seconds.Value) : null,
            EstimateAnchorDriftSeconds = (lostAt - trueLoss)?.TotalSeconds,
            SyncUpdatedAtUnix = LostRun != null && (trueLoss ?? lostAt) is { } reported ? ToUnixSeconds(reported) : null,
        };
    }

    /// <summary>Whether this device knows of a pause.</summary>
    bool HasEstimate => _cache.LostAtUtcByContainerId.ContainsKey(ContainerId) || _cache.CooldownSecondsByContainerId.ContainsKey(ContainerId);
}
