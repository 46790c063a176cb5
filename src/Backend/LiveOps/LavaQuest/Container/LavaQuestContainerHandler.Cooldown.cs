namespace Quelto.Norvek.LavaQuest.Internal;

// The pause after a defeat. This device reckons it by itself until the server says how long it really is.
sealed partial class LavaQuestContainerHandler
{
    /// <summary>By how much the two reckonings may differ.</summary>
    static readonly TimeSpan CooldownConfirmationTolerance = TimeSpan.FromSeconds(5);

    bool _cooldownEstimateIsServerAuthoritative;

    /// <summary>The server has said that the pause is over.</summary>
    bool _postDefeatCooldownElapsedConfirmed;

    void WriteCooldownSidecars(double remainingSeconds, bool serverAuthoritative, bool isNewLossEvent)
    {
        DateTime now = Now, lostAt = _cache.LostAtUtcByContainerId.GetValueOrDefault(ContainerId, now);
        _cache.CooldownSecondsByContainerId[ContainerId] = remainingSeconds;
        _cache.LostAtUtcByContainerId[ContainerId] = now;
        if (isNewLossEvent) _cache.TrueLossAtUtcByContainerId[ContainerId] = now;
        else _cache.TrueLossAtUtcByContainerId.TryAdd(ContainerId, lostAt);
        (_postDefeatCooldownElapsedConfirmed, _cooldownEstimateIsServerAuthoritative) = (false, serverAuthoritative);
    }

    /// <summary>When the defeat was stays known.</summary>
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

    /// <summary>The end by this device's reckoning.</summary>
    bool TryGetCooldownEndUtcFromSidecars(out DateTime end)
    {
        end = default;
        if (!_cache.CooldownSecondsByContainerId.TryGetValue(ContainerId, out double remaining) || remaining <= 0) return false;
        if (!_cache.LostAtUtcByContainerId.TryGetValue(ContainerId, out DateTime lostAt)) return false;
        end = lostAt.AddSeconds(remaining);
        return true;
    }

    /// <summary>
    /// Whether the server's remainder replaces ours. It never lengthens a pause that the player sees running down, nor brings back one
    /// that is over, but for the last few seconds.
    /// </summary>
    bool ShouldAdoptCooldownRemainder(LavaQuestRun? priorRun, int candidateRunId, double candidateRemainingSeconds, bool fromStartRejection)
    {
        if (candidateRemainingSeconds <= 0) return false;
        if (priorRun is not { State: LavaQuestRunState.Lost } || priorRun.RunId != candidateRunId) return true;
        bool isShort = candidateRemainingSeconds <= CooldownConfirmationTolerance.TotalSeconds;
        if (TryGetCooldownEndUtcFromSidecars(out DateTime end))
        {
            if (Now.AddSeconds(candidateRemainingSeconds) <= end + CooldownConfirmationTolerance) return true;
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
        int delta = newData.Cooldown?.EndDeltaSeconds ?? 0;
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

    void TryAdoptCooldownFromStartRejection(LavaQuestData? rejectionData)
    {
        if (rejectionData is not { Run: { State: LavaQuestRunState.Lost } run, Cooldown: { EndDeltaSeconds: < 0 and var delta } }) return;
        bool isKnownLoss = LostRun?.RunId == run.RunId;
        if (!ShouldAdoptCooldownRemainder(Run, run.RunId, -delta, fromStartRejection: true)) return;
        WriteCooldownSidecars(-delta, serverAuthoritative: true, isNewLossEvent: !isKnownLoss);
        _requestFlush();
    }

    /// <summary>Of a lost run the server wants to know since when: its own pause starts there.</summary>
    long GetUpdatedAtUnix() => (LostRun == null ? null : GetUtc(_cache.TrueLossAtUtcByContainerId) ?? GetUtc(_cache.LostAtUtcByContainerId)) is { } lostAt
        ? ToUnixSeconds(lostAt)
        : _trustedTimeService.Timestamp;

    DateTime? GetUtc(Dictionary<string, DateTime> times) => times.TryGetValue(ContainerId, out DateTime time) ? time.ToUniversalTime() : null;

    static long ToUnixSeconds(DateTime utc) => new DateTimeOffset(utc).ToUnixTimeSeconds();
}
