/*
 * Passes the quest's events on to its trackers. Each Notify method wraps the tracker's matching
 * callback in a lambda and hands it to the base class's Dispatch with the callback's name, so the
 * events need no loop of their own here.
 */
using Quelto.Norvek.LavaQuest.Diagnostics;

namespace Quelto.Norvek.LavaQuest.Internal;

/// <summary>Tells all trackers that the application has registered what happens in the lava quest.</summary>
sealed class LavaQuestTrackerRegistry : TrackerRegistryBase<ILavaQuestEventTracker>, ILavaQuestTrackerRegistry
{
    /// <summary>
    /// The name beside the lambda must be that of the callback inside it. The compiler doesn't
    /// compare the two.
    /// </summary>
    public void NotifyImpression(ILavaQuestImpressionEvent impression) =>
        Dispatch(tracker => tracker.OnLavaQuestImpression(impression), nameof(ILavaQuestEventTracker.OnLavaQuestImpression));

    public void NotifyLiveOpsStepReachedLavaQuest(ILavaQuestLiveOpsStepReachedLavaQuestEvent stepReached) =>
        Dispatch(tracker => tracker.OnLiveOpsStepReachedLavaQuest(stepReached), nameof(ILavaQuestEventTracker.OnLiveOpsStepReachedLavaQuest));

    public void NotifyLiveOpsStreakResurrected(ILavaQuestLiveOpsStreakResurrectedEvent streakResurrected) =>
        Dispatch(tracker => tracker.OnLiveOpsStreakResurrected(streakResurrected), nameof(ILavaQuestEventTracker.OnLiveOpsStreakResurrected));

    public void NotifyLiveOpsStreakBrokenLavaQuest(ILavaQuestLiveOpsStreakBrokenLavaQuestEvent streakBroken) =>
        Dispatch(tracker => tracker.OnLiveOpsStreakBrokenLavaQuest(streakBroken), nameof(ILavaQuestEventTracker.OnLiveOpsStreakBrokenLavaQuest));

    /// <summary>
    /// Warnings from the shared base class end up in the quest's own log.
    /// </summary>
    protected override void LogWarning(string message) => LavaQuestLogger.Service.Warn(message);
}
