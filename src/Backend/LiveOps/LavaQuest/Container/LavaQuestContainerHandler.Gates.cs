using System.Diagnostics.CodeAnalysis;

namespace Quelto.Norvek.LavaQuest.Internal;

// When the next run of the lava quest may start, as this device sees it: after the pause that follows a defeat, and in the next cycle of the quest.
sealed partial class LavaQuestContainerHandler
{
    public TimeSpan TimeUntilCooldownElapsed
    {
        get
        {
            double seconds = LostRun == null ? 0 : _cache.CooldownSecondsByContainerId.GetValueOrDefault(ContainerId);
            TimeSpan remainder = NotBelowZero(TimeSpan.FromSeconds(seconds));
            return _cache.LostAtUtcByContainerId.TryGetValue(ContainerId, out DateTime lostAt) ? NotBelowZero(remainder - (Now - lostAt)) : remainder;
        }
    }

    public bool IsCooldownElapsed => TimeUntilCooldownElapsed <= TimeSpan.Zero;

    public bool ShouldConfirmCooldownSoon =>
        !_cooldownEstimateIsServerAuthoritative && !IsCooldownElapsed && TimeUntilCooldownElapsed <= CooldownConfirmationTolerance;

    public TimeSpan TimeUntilCurrentCycleEnds =>
        CurrentData?.Info?.CurrentCycleTiming is { } timing && _cache.LastSyncTrustedAtUtcByContainerId.TryGetValue(ContainerId, out DateTime syncedAt)
            ? NotBelowZero(syncedAt.AddSeconds(-timing.EndDeltaSeconds) - Now)
            : TimeSpan.Zero;

    public TimeSpan TimeUntilNextStartEligible
    {
        get
        {
            (TimeSpan cooldown, TimeSpan cycle) = GetStartGates();
            return cooldown > cycle ? cooldown : cycle;
        }
    }

    public LavaQuestNextStartTimeGate DominantNextStartTimeGate
    {
        get
        {
            (TimeSpan cooldown, TimeSpan cycle) = GetStartGates();
            if (cooldown <= TimeSpan.Zero && cycle <= TimeSpan.Zero) return LavaQuestNextStartTimeGate.None;
            return cooldown == cycle ? LavaQuestNextStartTimeGate.Both
                : cooldown > cycle ? LavaQuestNextStartTimeGate.PostDefeatCooldown : LavaQuestNextStartTimeGate.CurrentCycleEnd;
        }
    }

    public bool IsNextStartTimeGateElapsed => TimeUntilNextStartEligible <= TimeSpan.Zero;

    public bool CanStartLocal => !IsRunActive && !HasUnclaimedPrize && IsNextStartTimeGateElapsed;

    public bool CanResurrect => LostRun is { } run && run.ResurrectCount < (CurrentData!.Info?.ResurrectSettings?.MaxResurrect ?? 0);

    bool HasUnclaimedPrize => Run is { State: LavaQuestRunState.Won, Claimed: false };

    /// <summary>Refuses a start that the server would refuse, too. False when it may be asked.</summary>
    bool TryCreateClientStartBlockResult(bool allowActiveRunForDebug, [NotNullWhen(true)] out LavaQuestStartResult? result)
    {
        result = null;
        if (CanStartLocal || (IsRunActive && allowActiveRunForDebug)) return false;
        LavaQuestStartStatus status = Run switch
        {
            { State: LavaQuestRunState.Active } => LavaQuestStartStatus.RunInProgress,
            { State: LavaQuestRunState.Claimed } or { Claimed: true } => LavaQuestStartStatus.AlreadyClaimed,
            { State: LavaQuestRunState.Won } => LavaQuestStartStatus.BlockedUnclaimedPrize,
            _ => LavaQuestStartStatus.Cooldown,
        };
        Log.Info($"StartAsync: client gate '{status}' on '{ContainerId}' (CanStartLocal=false). No RPC issued.");
        result = new() { Status = status, Data = CurrentData };
        return true;
    }

    /// <summary>A lost run waits for its pause, and like a claimed one for the end of the cycle, unless the player may fail as often as he likes.</summary>
    (TimeSpan Cooldown, TimeSpan Cycle) GetStartGates()
    {
        if (Run is null or { State: LavaQuestRunState.Unspecified or LavaQuestRunState.Active } || HasUnclaimedPrize) return default;
        bool isFreeOfCycle = LostRun != null && CurrentData!.Info?.FailureConfig is { MaxFailures: 0 };
        return (TimeUntilCooldownElapsed, isFreeOfCycle ? TimeSpan.Zero : TimeUntilCurrentCycleEnds);
    }

    static TimeSpan NotBelowZero(TimeSpan time) => time > TimeSpan.Zero ? time : TimeSpan.Zero;
}
