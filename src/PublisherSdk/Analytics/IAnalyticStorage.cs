namespace Quelto.Plimsa.Analytics;

/// <summary>What the SDK counts on this device.</summary>
public interface IAnalyticStorage
{
    DateTimeOffset? GetFirstAppLaunchDate();

    /// <summary>Whole calendar days since the first start; 0 on its day.</summary>
    int GetDaysSinceInstall();

    int GetAppLaunchCount();
    int GetGameCount();
    void IncrementGameCount();

    int GetShowInterstitialCount();
    void IncrementShowInterstitialCount();
    int GetShowRewardedVideoCount();
    void IncrementShowRewardedVideoCount();

    /// <summary>On how many days the game was played.</summary>
    int GetActivityDays();

    /// <summary>Whole days between today and the last day before on which the game was played; 0 when it was played today already.</summary>
    int GetDaysSinceLastActive();
}
