using Quelto.Norvek.DailyRewards.Diagnostics;

namespace Quelto.Norvek.DailyRewards;

/// <summary>Takes the events of the daily rewards to some analytics.</summary>
public interface IDailyRewardEventTracker
{
    void OnDailyRewardImpression(IDailyRewardImpressionEvent impression);
}

/// <summary>All trackers that hear of the daily rewards' events.</summary>
public interface IDailyRewardTrackerRegistry
{
    void Register(IDailyRewardEventTracker tracker);
}

/// <inheritdoc cref="IDailyRewardTrackerRegistry"/>
public sealed class DailyRewardTrackerRegistry : TrackerRegistryBase<IDailyRewardEventTracker>, IDailyRewardTrackerRegistry
{
    public void NotifyImpression(IDailyRewardImpressionEvent impression) =>
        Dispatch(tracker => tracker.OnDailyRewardImpression(impression), nameof(IDailyRewardEventTracker.OnDailyRewardImpression));

    protected override void LogWarning(string message) => DailyRewardsLogger.Service.Warn(message);
}
