using Quelto.Norvek.DailyRewards.Diagnostics;

namespace Quelto.Norvek.DailyRewards;

/// <summary>Hears when the player sees his daily rewards.</summary>
public interface IDailyRewardEventTracker
{
    void OnDailyRewardImpression(IDailyRewardImpressionEvent impression);
}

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
