namespace Quelto.Norvek.LavaQuest.Internal;

// The pause between a defeat in the lava quest and the next run. This device reckons it by the quest's rules until the server says how long it really is. What
// it knows of the pause stands in the cache beside the container's data: the "sidecars".
sealed partial class LavaQuestContainerHandler
{
    /// <summary>By how much the two reckonings may differ.</summary>
    static readonly TimeSpan CooldownConfirmationTolerance = TimeSpan.FromSeconds(5);

    /// <summary>The server has told the rest of the pause, and this device didn't reckon it.</summary>
    bool _cooldownEstimateIsServerAuthoritative;

    /// <summary>The server has said that the pause is over.</summary>
    bool _postDefeatCooldownElapsedConfirmed;

    /// <summary>Takes note of a pause.</summary>
    /// <param name="remainingSeconds">What is left of it from now on.</param>
    /// <param name="isNewLossEvent">Whether the player has just lost. Otherwise the time of his defeat stays.</param>
    void WriteCooldownSidecars(double remainingSeconds, bool serverAuthoritative, bool isNewLossEvent)
    {
        DateTime now = Now, lostAt = _cache.LostAtUtcByContainerId.GetValueOrDefault(ContainerId, now);
        _cache.CooldownSecondsByContainerId[ContainerId] = remainingSeconds;
        _cache.LostAtUtcByContainerId[ContainerId] = now;
        if (isNewLossEvent) _cache.TrueLossAtUtcByContainerId[ContainerId] = now;
        else _cache.TrueLossAtUtcByContainerId.TryAdd(ContainerId, lostAt);
        (_postDefeatCooldownElapsedConfirmed, _cooldownEstimateIsServerAuthoritative) = (false, serverAuthoritative);
    }

    /// <summary>Forgets the pause, but not the time of the defeat.</summary>
    void ClearEstimateCooldownSidecars()
    {
        _cache.LostAtUtcByContainerId.Remove(ContainerId);
        _cache.CooldownSecondsByContainerId.Remove(ContainerId);
        _cooldownEstimateIsServerAuthoritative = false;
    }

    void ClearCooldownSidecars()
    {
        ClearEstimateCooldownSidecars();
        _cache.TrueLossAtUtcByContainerId.Remove(ContainerId);
        _postDefeatCooldownElapsedConfirmed = false;
    }

    /// <summary>Begins the pause that the quest's rules set for a defeat.</summary>
    void SeedLostCooldownSidecarsFromFailureConfig(string callerLabel)
    {
        LavaQuestRunFailuresConfig? failures = CurrentData?.Info?.FailureConfig;
        if (failures is { FailureCooldownSeconds: > 0 })
        {
            WriteCooldownSidecars(failures.FailureCooldownSeconds, serverAuthoritative: false, isNewLossEvent: true);
            return;
        }
        ClearCooldownSidecars();
        Log.Warn($"{callerLabel} on '{ContainerId}': FailureConfig.FailureCooldownSeconds missing or zero; " +
            "cleared cooldown sidecars to avoid reusing a stale server residual duration." + (failures is { MaxFailures: 0 }
                ? " max_failures is 0, so no local Start gate remains on Lost; Start now relies on the server verdict." : ""));
    }

    /// <summary>The end of the pause as far as this device knows; false without a pause.</summary>
    bool TryGetCooldownEndUtcFromSidecars(out DateTime end)
    {
        end = default;
        if (!_cache.CooldownSecondsByContainerId.TryGetValue(ContainerId, out double remaining) || remaining <= 0) return false;
        if (!_cache.LostAtUtcByContainerId.TryGetValue(ContainerId, out DateTime lostAt)) return false;
        end = lostAt.AddSeconds(remaining);
        return true;
    }

    /// <summary>
    /// Whether the rest of the pause that the server tells replaces ours. It never lengthens a pause that the player sees running down. One that is over here
    /// comes back when a synchronisation corrects what this device had reckoned, or for its last few seconds when the server has refused a start.
    /// </summary>
    bool ShouldAdoptCooldownRemainder(LavaQuestRun? priorRun, int candidateRunId, double candidateRemainingSeconds, bool fromStartRejection)
    {
        if (candidateRemainingSeconds <= 0) return false;
        if (priorRun is not { State: LavaQuestRunState.Lost } || priorRun.RunId != candidateRunId) return true; // This defeat is new here.
        bool isShort = candidateRemainingSeconds <= CooldownConfirmationTolerance.TotalSeconds;
        if (TryGetCooldownEndUtcFromSidecars(out DateTime end))
        {
            if (Now.AddSeconds(candidateRemainingSeconds) <= end + CooldownConfirmationTolerance) return true; // It gets no longer.
            if (end > Now) return false;
            return fromStartRejection ? isShort : !_cooldownEstimateIsServerAuthoritative;
        }
        if (!_postDefeatCooldownElapsedConfirmed) return true;
        if (!fromStartRejection || !isShort) return false;
        _postDefeatCooldownElapsedConfirmed = false;
        return true;
    }

    /// <summary>From now on the cycle's and the pause's times refer to this moment.</summary>
    void TakeOverTimes(LavaQuestData newData, LavaQuestRun? priorRun)
    {
        _cache.LastSyncTrustedAtUtcByContainerId[ContainerId] = Now;
        LavaQuestRun? run = newData.Run;
        if (run != null && ReferenceEquals(run, priorRun)) return; // Our own run, which the server doesn't know as it is now.
        if (run is not { State: LavaQuestRunState.Lost })
        {
            ClearCooldownSidecars();
            return;
        }
        int delta = newData.Cooldown?.EndDeltaSeconds ?? 0; // The seconds since the end of the pause: below 0 it goes on.
        if (delta < 0)
        {
            bool isKnownLoss = priorRun is { State: LavaQuestRunState.Lost } && priorRun.RunId == run.RunId;
            if (ShouldAdoptCooldownRemainder(priorRun, run.RunId, -delta, fromStartRejection: false))
                WriteCooldownSidecars(-delta, serverAuthoritative: true, isNewLossEvent: !isKnownLoss);
            return;
        }
        if (delta > 0) Log.Warn($"ApplyServerSnapshot on '{ContainerId}': Lost Cooldown.EndDeltaSeconds={delta} is positive. Wire convention is " +
            "serverNow−endUtc (negative while counting down). Treating as elapsed and clearing the estimate sidecars (TrueLossAt kept while still Lost) — " +
            "if the server still encodes remaining seconds as a positive value, CanStartLocal will read Ready incorrectly.");
        ClearEstimateCooldownSidecars();
        _postDefeatCooldownElapsedConfirmed = true;
    }

    /// <summary>Takes over the pause for which the server has refused a start.</summary>
    void TryAdoptCooldownFromStartRejection(LavaQuestData? rejectionData)
    {
        if (rejectionData is not { Run: { State: LavaQuestRunState.Lost } run, Cooldown: { EndDeltaSeconds: < 0 and var delta } }) return;
        bool isKnownLoss = LostRun?.RunId == run.RunId;
        if (!ShouldAdoptCooldownRemainder(Run, run.RunId, -delta, fromStartRejection: true)) return;
        WriteCooldownSidecars(-delta, serverAuthoritative: true, isNewLossEvent: !isKnownLoss);
        _requestFlush();
    }

    /// <summary>Of a lost run the server wants to know since when: its own pause starts there.</summary>
    long GetUpdatedAtUnix()
    {
        DateTime? lostAt = GetUtc(_cache.TrueLossAtUtcByContainerId) ?? GetUtc(_cache.LostAtUtcByContainerId);
        return LostRun != null && lostAt != null ? ToUnixSeconds(lostAt.Value) : _trustedTimeService.Timestamp;
    }

    DateTime? GetUtc(Dictionary<string, DateTime> times) => times.TryGetValue(ContainerId, out DateTime time) ? time.ToUniversalTime() : null;

    static long ToUnixSeconds(DateTime utc) => new DateTimeOffset(utc).ToUnixTimeSeconds();
}
