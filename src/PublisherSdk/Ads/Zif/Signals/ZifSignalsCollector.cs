/*
 * Gathers what analytics reports about play and adverts, and hands it to the plugin as one JSON
 * text. Start makes the three helper collectors and subscribes to the analytics events, but only
 * with consent. Each event then passes through Update, which changes the helpers under one shared
 * lock. Load requests and loaded adverts go on to SendSignals, which builds and sends the document
 * under that same lock. Without consent these events aren't subscribed to, and the document holds
 * just the SDK's version.
 */
using System.Text.Encodings.Web;
using System.Text.Json;
using Quelto.Plimsa;
using Quelto.Plimsa.Internal.Analytics;
using Quelto.ZIF.ContextSDK;
using static Quelto.ZIF.Internal.ZifSignalsConstants;

namespace Quelto.ZIF.Internal;

/// <summary>
/// Tells the ad network how the player plays and watches: a document goes out at the start, and with each advert that is asked for or has loaded. What stands
/// in it comes from the SDK's analytics.
/// </summary>
sealed partial class ZifSignalsCollector(bool _canCollectSignals)
{
    static readonly JsonSerializerOptions Options = new() { Encoder = JavaScriptEncoder.UnsafeRelaxedJsonEscaping };

    // Analytics may come from any thread, and a document must hold one moment.
    readonly Lock _syncRoot = new();
    /// <summary>
    /// These three stay null without consent. That holds because the code that reads them runs from
    /// handlers which RegisterEvents adds, and Start calls it only after all three are set.
    /// </summary>
    ZifAppSignalsCollector _appSignalsCollector = null!;
    ZifAdsSignalsCollector _adsSignalsCollector = null!;
    ZifContextSDKSignalsCollector _contextSDKSignalsCollector = null!;

    /// <summary>
    /// Stays null until the first document has been serialized. When a later one can't be
    /// serialized, the earlier text remains here.
    /// </summary>
    public string? LastCollectedSignals { get; private set; }

    /// <summary>
    /// Call it once for each instance: with consent, a second call would subscribe every handler
    /// again and run each one twice for an event. Errors end in the log, so a failure in here
    /// doesn't stop the caller from starting the network.
    /// </summary>
    public void Start(ZifContextSDKConfiguration contextSDKConfiguration)
    {
        try
        {
            if (_canCollectSignals)
            {
                _appSignalsCollector = new();
                _adsSignalsCollector = new(_syncRoot);
                _contextSDKSignalsCollector = new(contextSDKConfiguration);
                RegisterEvents();
            }
            // Sent with or without consent, so the plugin has a document before any advert is
            // asked for.
            SendSignals();
        }
        catch (Exception exception) { ZifLogger.LogError("Zif publisher signals: initialization error: " + exception.Message); }
    }

    void RegisterEvents()
    {
        // The handlers look up the helper fields when the event comes, not when they are added.
        // Those events that call Update alone change the picture without sending it; their news
        // goes out with the next load request or loaded advert.
        AnalyticsManager.OnGameFinishedEvent += parameters => Update(() => _appSignalsCollector.UpdateInfo(parameters));
        AnalyticsManager.OnImpressionTrackedEvent += info => Update(() => _adsSignalsCollector.UpdateAdImpressionInfo(info));
        AnalyticsManager.OnInterstitialLoadRequestEvent += info => OnLoadRequest(Fs, info);
        AnalyticsManager.OnInterstitialLoadedEvent += info => OnLoaded(Fs, info);
        AnalyticsManager.OnInterstitialShownEvent += info => OnShown(Fs, info);
        AnalyticsManager.OnInterstitialShowFailedEvent += OnShowFailed;
        AnalyticsManager.OnInterstitialClickedEvent += info => OnClicked(Fs, info);
        AnalyticsManager.OnInterstitialDismissedEvent += info => OnClosed(Fs, info);
        AnalyticsManager.OnRewardedVideoShownEvent += info => OnShown(Rv, info);
        AnalyticsManager.OnRewardedVideoShowFailedEvent += OnShowFailed;
        AnalyticsManager.OnRewardedVideoClickedEvent += info => OnClicked(Rv, info);
        AnalyticsManager.OnRewardedVideoClosedEvent += info => OnClosed(Rv, info);
        AnalyticsManager.OnTrackPerformanceMetricsEvent += metrics => Update(() => _appSignalsCollector.UpdateInfo(metrics));
        AnalyticsManager.OnRewardedVideoLoadRequestEvent += info => OnLoadRequest(Rv, info);
        AnalyticsManager.OnRewardedVideoLoadedEvent += info => OnLoaded(Rv, info);
        AnalyticsManager.OnAttributionChangedEvent += info => Update(() => _appSignalsCollector.UpdateAttributionInfo(info));
        AnalyticsManager.OnInterstitialAdReviewEvent += info => Update(() => _adsSignalsCollector.UpdateAdReviewInfo(Fs, info));
        AnalyticsManager.OnRewardedVideoAdReviewEvent += info => Update(() => _adsSignalsCollector.UpdateAdReviewInfo(Rv, info));
        AnalyticsManager.OnAdIncident += info => Update(() => _adsSignalsCollector.UpdateAdIncidentInfo(info));
    }

    void OnLoadRequest(string placement, AdAnalyticsInfo info)
    {
        // Update and SendSignals take the lock one after the other, so the document holds this
        // request and perhaps a change that another thread made in between. As Update catches its
        // errors, a document is sent even when the change failed.
        Update(() =>
        {
            _contextSDKSignalsCollector.OnAdLoadRequestEvent(info.ImpressionId);
            _adsSignalsCollector.UpdateLoadRequestInfo(placement, info);
        });
        SendSignals();
    }

    void OnLoaded(string placement, AdLoadedEventAnalyticsInfo info)
    {
        Update(() =>
        {
            _contextSDKSignalsCollector.OnAdLoadedEvent(info.ImpressionId);
            _adsSignalsCollector.UpdateAdLoadedInfo(placement, info);
        });
        SendSignals();
    }

    void OnShown(string placement, AdShownEventAnalyticsInfo info) => Update(() =>
    {
        _contextSDKSignalsCollector.OnAdShownEvent(info.ImpressionId);
        _adsSignalsCollector.UpdateAdShownInfo(placement);
    });

    /// <summary>
    /// Serves interstitials and rewarded videos alike, as only the context collector hears of a
    /// failed show and it needs no placement.
    /// </summary>
    void OnShowFailed(AdShowFailedEventAnalyticsInfo info) => Update(() => _contextSDKSignalsCollector.OnAdShowFailedEvent(info.ImpressionId));

    void OnClicked(string placement, AdClickEventAnalyticsInfo info) => Update(() =>
    {
        _contextSDKSignalsCollector.OnAdClickedEvent(info.ImpressionId);
        _adsSignalsCollector.UpdateAdClickInfo(placement);
    });

    void OnClosed(string placement, AdClosedEventAnalyticsInfo info) => Update(() =>
    {
        _contextSDKSignalsCollector.OnAdClosedEvent(info.ImpressionId);
        _adsSignalsCollector.UpdateAdCloseInfo(placement, info);
    });

    /// <summary>What goes wrong here must not reach whoever showed the advert.</summary>
    void Update(Action update)
    {
        // The change runs at once on the thread that raised the event. If it throws halfway, what
        // it has changed so far stays, and the lock is released before the error is logged.
        try
        {
            lock (_syncRoot) update();
        }
        catch (Exception exception) { ZifLogger.LogError("Publisher signals update error: " + exception.Message); }
    }

    void SendSignals()
    {
        try
        {
            // Building and handing over share one lock, so documents reach the plugin in the order
            // in which they were built, and an older one can't overtake a newer one.
            lock (_syncRoot)
            {
                // The text is stored before the plugin gets it, so LastCollectedSignals shows the
                // attempt even when the plugin's call throws.
                LastCollectedSignals = JsonSerializer.Serialize(_canCollectSignals ? BuildSignalsWithConsent() : BuildSignalsWithoutConsent(), Options);
                ZifSdk.SetPublisherSignals(LastCollectedSignals);
            }
        }
        catch (Exception exception) { ZifLogger.LogError("Send Publisher Signals error: " + exception.Message); }
    }

    /// <summary>The one key bears the SDK's version, as the network is used to.</summary>
    static Dictionary<string, object> BuildSignalsWithoutConsent() => new() { ["unity_version"] = QueltoConfig.Version };
}
