namespace Quelto.Norvek.DailyRewards;

/// <summary>For the game to call whenever it shows the player his daily rewards, so that analytics hear of it.</summary>
public interface IDailyRewardsImpressionApi
{
    /// <summary>Reports the only container that there is. When there are several, the one that was shown has to be named.</summary>
    void TrackDailyRewardImpression(string? placement, string? impressionTriggerType);
    void TrackDailyRewardImpression(string? containerId, string? placement, string? impressionTriggerType);
}
