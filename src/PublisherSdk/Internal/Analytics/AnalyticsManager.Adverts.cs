/*
 * Raises the public events about adverts, incidents, attribution and frame performance. An
 * advert's moment comes in through Track with its format; the runtime type of the info picks the
 * kind of event, and the format picks the interstitial or the rewarded variant. Those moments are
 * also written to AnalyticsLog, while reviews, incidents, attribution and performance only raise
 * their event. The events are static, so their handlers stay until ResetAdverts, which Reset
 * calls.
 */
namespace Quelto.Plimsa.Internal.Analytics;

// The life of adverts, one event for each moment and format.
public static partial class AnalyticsManager
{
    public static event Action<AdAnalyticsInfo>? OnInterstitialLoadRequestEvent, OnRewardedVideoLoadRequestEvent;
    public static event Action<AdLoadedEventAnalyticsInfo>? OnInterstitialLoadedEvent, OnRewardedVideoLoadedEvent;
    public static event Action<AdShownEventAnalyticsInfo>? OnInterstitialShownEvent, OnRewardedVideoShownEvent;
    public static event Action<AdClickEventAnalyticsInfo>? OnInterstitialClickedEvent, OnRewardedVideoClickedEvent;
    public static event Action<AdClosedEventAnalyticsInfo>? OnInterstitialDismissedEvent, OnRewardedVideoClosedEvent;
    public static event Action<AdShowFailedEventAnalyticsInfo>? OnInterstitialShowFailedEvent, OnRewardedVideoShowFailedEvent;
    public static event Action<AdReviewAnalyticsInfo>? OnInterstitialAdReviewEvent, OnRewardedVideoAdReviewEvent;
    public static event Action<ImpressionAnalyticsInfo>? OnImpressionTrackedEvent;
    public static event Action<AdIncidentAnalyticsInfo>? OnAdIncident;
    public static event Action<AttributionAnalyticsInfo>? OnAttributionChangedEvent;
    public static event Action<PerformanceMetricsAnalyticsInfo>? OnTrackPerformanceMetricsEvent;

    internal static void Track(AdUnitFormat format, AdAnalyticsInfo info)
    {
        // Only RewardedVideo leads to the rewarded events; any other format ends at the
        // interstitial ones.
        bool isVideo = format == AdUnitFormat.RewardedVideo;
        // Written before the handlers run, so one that throws can't cost the line. Write checks
        // the consent itself; the events below are raised without it. The moment is the class
        // name, so renaming an info class changes the log.
        AnalyticsLog.Write("advert", new() { ["format"] = format.ToString(), ["moment"] = info.GetType().Name, ["impression_id"] = info.ImpressionId, ["placement"] = info.AdTag });
        switch (info)
        {
            case AdLoadedEventAnalyticsInfo loaded: (isVideo ? OnRewardedVideoLoadedEvent : OnInterstitialLoadedEvent)?.Invoke(loaded); break;
            case AdShownEventAnalyticsInfo shown: (isVideo ? OnRewardedVideoShownEvent : OnInterstitialShownEvent)?.Invoke(shown); break;
            case AdClickEventAnalyticsInfo clicked: (isVideo ? OnRewardedVideoClickedEvent : OnInterstitialClickedEvent)?.Invoke(clicked); break;
            case AdClosedEventAnalyticsInfo closed: (isVideo ? OnRewardedVideoClosedEvent : OnInterstitialDismissedEvent)?.Invoke(closed); break;
            case AdShowFailedEventAnalyticsInfo failed: (isVideo ? OnRewardedVideoShowFailedEvent : OnInterstitialShowFailedEvent)?.Invoke(failed); break;
            // Both formats share this event; the format that was passed in reaches only the log
            // line.
            case ImpressionAnalyticsInfo impression: OnImpressionTrackedEvent?.Invoke(impression); break;
            // A load request has no class of its own here: a plain AdAnalyticsInfo lands in this
            // branch, and so would a new subclass that gets no case above.
            default: (isVideo ? OnRewardedVideoLoadRequestEvent : OnInterstitialLoadRequestEvent)?.Invoke(info); break;
        }
    }

    internal static void Track(AdUnitFormat format, AdReviewAnalyticsInfo info) =>
        (format == AdUnitFormat.RewardedVideo ? OnRewardedVideoAdReviewEvent : OnInterstitialAdReviewEvent)?.Invoke(info);

    internal static void Track(AdIncidentAnalyticsInfo info) => OnAdIncident?.Invoke(info);
    internal static void Track(AttributionAnalyticsInfo info) => OnAttributionChangedEvent?.Invoke(info);
    internal static void Track(PerformanceMetricsAnalyticsInfo info) => OnTrackPerformanceMetricsEvent?.Invoke(info);

    static void ResetAdverts()
    {
        // An event that is added to this class has to be cleared here too, or its handlers outlive
        // the SDK's stop and are called again after the next start.
        OnInterstitialLoadRequestEvent = OnRewardedVideoLoadRequestEvent = null;
        OnInterstitialLoadedEvent = OnRewardedVideoLoadedEvent = null;
        OnInterstitialShownEvent = OnRewardedVideoShownEvent = null;
        OnInterstitialClickedEvent = OnRewardedVideoClickedEvent = null;
        OnInterstitialDismissedEvent = OnRewardedVideoClosedEvent = null;
        OnInterstitialShowFailedEvent = OnRewardedVideoShowFailedEvent = null;
        OnInterstitialAdReviewEvent = OnRewardedVideoAdReviewEvent = null;
        OnImpressionTrackedEvent = null;
        OnAdIncident = null;
        OnAttributionChangedEvent = null;
        OnTrackPerformanceMetricsEvent = null;
    }
}
