namespace Quelto.Norvek.DailyRewards;

/// <summary>To be told whenever the game shows the daily rewards.</summary>
public interface IDailyRewardsImpressionApi
{
    /// <summary>For the only container.</summary>
    void TrackDailyRewardImpression(string? placement, string? impressionTriggerType);
    void TrackDailyRewardImpression(string? containerId, string? placement, string? impressionTriggerType);
}
