/*
 * Decides whether a step, a defeat or a resurrection is still news to analytics. Each Emit method
 * compares the run with the marks kept in the cache for this container, updates them, and only
 * then builds the event and notifies the registry. Without a registry nothing is marked.
 */
using Quelto.Norvek.LavaQuest.Internal.Analytics;

namespace Quelto.Norvek.LavaQuest.Internal;

// What analytics hear of a run in the lava quest: each thing once, also when the game starts anew.
sealed partial class LavaQuestContainerHandler
{
    string FeatureInstanceId =>
        _featureInstanceCache != null && _featureInstanceCache.TryGetInstanceId(ContainerId, out string? id) && !string.IsNullOrWhiteSpace(id) ? id : "";

    LavaQuestAnalyticsEmitState EmitState
    {
        get
        {
            // The new object goes into the cache at once, so marks set on it are there for the
            // next call.
            if (_cache.AnalyticsEmitStateByContainerId.GetValueOrDefault(ContainerId) is not { } state)
                _cache.AnalyticsEmitStateByContainerId[ContainerId] = state = new();
            return state;
        }
    }

    /// <param name="totalLevels">Where it is known already.</param>
    void EmitStepReached(int? totalLevels = null)
    {
        // A lost run is left to EmitStreakBroken.
        if (_trackerRegistry == null || Run is not { State: LavaQuestRunState.Active or LavaQuestRunState.Won or LavaQuestRunState.Claimed } run) return;
        // With seven levels, steps 6 and 7 both become 6, so going from one to the other isn't
        // told twice.
        int total = totalLevels ?? GetEffectiveTotalLevels(), step = LavaQuestPayloadBuilder.Clamp(run.CurrentStep, total);
        // Without a known total the step would stay uncapped, and the payload would call even step
        // 0 the last one.
        if (total < 1 || step < 0) return;
        LavaQuestAnalyticsEmitState told = EmitState;
        // Within a run only a higher step counts: after 3, neither 2 nor 3 is told again. Another
        // run starts afresh.
        if (told.StepReachedRunId == run.RunId && told.StepReachedLiveOpsStep >= step) return;
        (told.StepReachedRunId, told.StepReachedLiveOpsStep) = (run.RunId, step);
        _trackerRegistry.NotifyLiveOpsStepReachedLavaQuest(LavaQuestPayloadBuilder.CreateStepReachedEvent(CurrentData!, total, FeatureInstanceId));
    }

    void EmitStreakBroken()
    {
        if (_trackerRegistry == null || LostRun is not { } run) return;
        LavaQuestAnalyticsEmitState told = EmitState;
        // The resurrect count belongs to the mark because a player can fall twice at the same
        // step: (run 7, count 0, step 3) and (run 7, count 1, step 3) are two defeats.
        if ((told.StreakBrokenRunId, told.StreakBrokenResurrectCount, told.StreakBrokenFailedAtStep) == (run.RunId, run.ResurrectCount, run.CurrentStep))
            return;
        (told.StreakBrokenRunId, told.StreakBrokenResurrectCount, told.StreakBrokenFailedAtStep) = (run.RunId, run.ResurrectCount, run.CurrentStep);
        _trackerRegistry.NotifyLiveOpsStreakBrokenLavaQuest(LavaQuestPayloadBuilder.CreateStreakBrokenEvent(CurrentData!, FeatureInstanceId));
    }

    void EmitStreakResurrected()
    {
        if (_trackerRegistry == null || ActiveRun is not { } run) return;
        LavaQuestAnalyticsEmitState told = EmitState;
        // The step is left out, so progress after a resurrection doesn't make it news again.
        if ((told.StreakResurrectedRunId, told.StreakResurrectedResurrectCount) == (run.RunId, run.ResurrectCount)) return;
        (told.StreakResurrectedRunId, told.StreakResurrectedResurrectCount) = (run.RunId, run.ResurrectCount);
        _trackerRegistry.NotifyLiveOpsStreakResurrected(LavaQuestPayloadBuilder.CreateStreakResurrectedEvent(CurrentData!, FeatureInstanceId));
    }
}
