using Quelto.Norvek.BattlePass.Diagnostics;

namespace Quelto.Norvek.BattlePass.Internal;

/// <summary>Passes the events of the battle pass on to all trackers. One that fails doesn't keep them from the others.</summary>
sealed class BattlePassTrackerRegistry : TrackerRegistryBase<IBattlePassEventTracker>, IBattlePassTrackerRegistry
{
    public void NotifyImpression(IBattlePassImpressionEvent impression) =>
        Dispatch(tracker => tracker.OnBattlePassImpression(impression), nameof(IBattlePassEventTracker.OnBattlePassImpression));

    public void NotifyLiveOpsStepReachedBattlePass(IBattlePassLiveOpsStepReachedBattlePassEvent stepReached) =>
        Dispatch(tracker => tracker.OnLiveOpsStepReachedBattlePass(stepReached), nameof(IBattlePassEventTracker.OnLiveOpsStepReachedBattlePass));

    protected override void LogWarning(string message) => BattlePassLogger.Service.Warn(message);
}
