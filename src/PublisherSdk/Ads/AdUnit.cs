using Engine;
using Quelto.Plimsa.Analytics;
using Quelto.Plimsa.Core.Utils;
using Quelto.Plimsa.Internal.Analytics;
using Quelto.ZIF;
using Quelto.ZIF.Internal;

namespace Quelto.Plimsa.Ads;

/// <summary>Keeps one advert of its format ready, shows it, and reports each moment of its life.</summary>
/// <param name="load">Asks the ad network for one.</param>
sealed class AdUnit(AdUnitFormat format, Action load, Func<bool> isReady, Action show)
{
    const double MaxWaitSeconds = 2, WaitStep = 0.1;

    string impressionId = "", placement = "";
    double shownAt;
    BackOff backOff = NewBackOff();
    Action<bool>? onComplete;

    static IAnalyticStorage Counters => AnalyticsStorageHelper.Instance;

    bool IsShowing => onComplete != null;

    int Count => format == AdUnitFormat.Interstitial ? Counters.GetShowInterstitialCount() : Counters.GetShowRewardedVideoCount();

    public void Load()
    {
        impressionId = Guid.NewGuid().ToString();
        AnalyticsManager.Track(format, new AdAnalyticsInfo { ImpressionId = impressionId });
        load();
    }

    /// <summary>Calls back once, when the advert has gone: true when it was watched to its end. False when there is none.</summary>
    /// <param name="placement">The place in the game that asks for it.</param>
    public async void Show(Action<bool> onComplete, string placement)
    {
        // The next one may be loading, and then it is here in a moment.
        for (double waited = 0; !IsShowing && !isReady() && waited < MaxWaitSeconds; waited += WaitStep) await MainThread.Delay(WaitStep);
        if (IsShowing || !isReady())
        {
            AnalyticsManager.Track(format, new AdShowFailedEventAnalyticsInfo
            {
                ImpressionId = impressionId, AdTag = placement, GameCount = Counters.GetGameCount(), AdCount = Count, ErrorMessage = "not ready",
            });
            onComplete(false);
            return;
        }
        (this.onComplete, this.placement) = (onComplete, placement);
        shownAt = App.Uptime;
        if (format == AdUnitFormat.Interstitial) Counters.IncrementShowInterstitialCount();
        else Counters.IncrementShowRewardedVideoCount();
        AnalyticsManager.Track(format, new AdShownEventAnalyticsInfo { ImpressionId = impressionId, AdTag = placement, GameCount = Counters.GetGameCount(), AdCount = Count });
        show();
    }

    public void OnLoaded(ZifAdInfo advert)
    {
        backOff = NewBackOff();
        AnalyticsManager.Track(format, new AdLoadedEventAnalyticsInfo
        {
            ImpressionId = impressionId, AdNetworkName = "ZIF", Creative = advert.CreativeId, AdUnitId = advert.Id, AdUnitFormat = format,
        });
    }

    public async void OnLoadFailed(ZifErrorInfo error)
    {
        if (await backOff.TryDelayAsync()) Load();
    }

    /// <summary>Called on the ad network's thread. The report waits its turn among the other events, so that it comes before that of the close.</summary>
    public void OnImpression(ZifAdInfo advert) => ZifEventExecutor.ExecuteOnMainThread(() => AnalyticsManager.Track(format, new ZifImpressionAnalyticsInfo
    {
        ImpressionId = impressionId, AdTag = placement, AdNetworkName = "ZIF", Creative = advert.CreativeId, AdUnitId = advert.Id, AdUnitFormat = format,
        Revenue = advert.Revenue > 0 ? advert.Revenue : null, Currency = "USD",
    }));

    public void OnClicked(ZifAdInfo advert) => AnalyticsManager.Track(format, new AdClickEventAnalyticsInfo
    {
        ImpressionId = impressionId, AdTag = placement, AdNetworkName = "ZIF", Creative = advert.CreativeId,
        GameCount = Counters.GetGameCount(), AdCount = Count,
    });

    /// <param name="isWatched">Whether the player has watched it to its end.</param>
    /// <param name="advert">The advert that has closed.</param>
    public void OnHidden(bool isWatched, ZifAdInfo advert)
    {
        AnalyticsManager.Track(format, new AdClosedEventAnalyticsInfo
        {
            ImpressionId = impressionId, AdTag = placement, AdNetworkName = "ZIF", Creative = advert.CreativeId, GameCount = Counters.GetGameCount(), AdCount = Count,
            AdDuration = (int)((App.Uptime - shownAt) * 1000), AdReward = format == AdUnitFormat.RewardedVideo ? isWatched : null,
        });
        Action<bool>? completion = onComplete;
        onComplete = null;
        Load();
        completion?.Invoke(isWatched);
    }

    static BackOff NewBackOff() => new(maxRetries: 5, baseDelayMs: 2000, maxDelayMs: 30000);
}
