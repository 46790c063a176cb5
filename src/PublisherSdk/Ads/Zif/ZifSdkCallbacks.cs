/*
 * Turns the network's JSON events into typed C# events. ForwardEvent reads the text, picks the
 * subscribers by the event's name and hands them to InvokeEvent. That queues the call on
 * ZifEventExecutor or, for impressions, makes it at once. The subscribers live in static fields
 * until they are removed or Reset clears them.
 */
using System.Text.Json;
using Quelto.ZIF.Internal;

namespace Quelto.ZIF;

/// <summary>
/// What the ad network reports. Subscribe on the main thread; a handler is called there, with the next frame, but those of impressions
/// at once, on the network's own thread.
/// </summary>
public static class ZifSdkCallbacks
{
    const int ManySubscribers = 5;

    /// <summary>
    /// The nested classes' events store their handlers in these fields, so that ForwardEvent and
    /// Reset can reach them all. A new event needs a field, its accessors, a case in ForwardEvent
    /// and a place in Reset.
    /// </summary>
    static Action<bool>? _onSdkInitialized;
    static Action<ZifAdInfo>? _onInterstitialAdLoaded, _onInterstitialAdDisplayed, _onInterstitialAdClicked, _onInterstitialAdImpression, _onInterstitialAdHidden;
    static Action<ZifAdInfo>? _onRewardedAdLoaded, _onRewardedAdDisplayed, _onRewardedAdClicked, _onRewardedAdImpression;
    static Action<ZifErrorInfo>? _onInterstitialAdLoadFailed, _onRewardedAdLoadFailed;
    static Action<bool, ZifAdInfo>? _onRewardedAdHidden;

    /// <summary>Says whether the network has started.</summary>
    public static event Action<bool>? OnSdkInitialized { add => _onSdkInitialized += value; remove => _onSdkInitialized -= value; }

    public static class Interstitial
    {
        /// <summary>
        /// Accessors written out like these do a plain += on the field, without the atomic exchange
        /// of an ordinary event. Two threads subscribing at once could lose a handler, hence the
        /// rule of the main thread.
        /// </summary>
        public static event Action<ZifAdInfo>? OnAdLoaded { add => _onInterstitialAdLoaded += value; remove => _onInterstitialAdLoaded -= value; }
        public static event Action<ZifErrorInfo>? OnAdLoadFailed { add => _onInterstitialAdLoadFailed += value; remove => _onInterstitialAdLoadFailed -= value; }
        public static event Action<ZifAdInfo>? OnAdDisplayed { add => _onInterstitialAdDisplayed += value; remove => _onInterstitialAdDisplayed -= value; }
        public static event Action<ZifAdInfo>? OnAdClicked { add => _onInterstitialAdClicked += value; remove => _onInterstitialAdClicked -= value; }
        public static event Action<ZifAdInfo>? OnAdImpression { add => _onInterstitialAdImpression += value; remove => _onInterstitialAdImpression -= value; }
        public static event Action<ZifAdInfo>? OnAdHidden { add => _onInterstitialAdHidden += value; remove => _onInterstitialAdHidden -= value; }
    }

    public static class Rewarded
    {
        public static event Action<ZifAdInfo>? OnAdLoaded { add => _onRewardedAdLoaded += value; remove => _onRewardedAdLoaded -= value; }
        public static event Action<ZifErrorInfo>? OnAdLoadFailed { add => _onRewardedAdLoadFailed += value; remove => _onRewardedAdLoadFailed -= value; }
        public static event Action<ZifAdInfo>? OnAdDisplayed { add => _onRewardedAdDisplayed += value; remove => _onRewardedAdDisplayed -= value; }
        public static event Action<ZifAdInfo>? OnAdClicked { add => _onRewardedAdClicked += value; remove => _onRewardedAdClicked -= value; }
        public static event Action<ZifAdInfo>? OnAdImpression { add => _onRewardedAdImpression += value; remove => _onRewardedAdImpression -= value; }

        /// <summary>Says whether the player gets his reward.</summary>
        public static event Action<bool, ZifAdInfo>? OnAdHidden { add => _onRewardedAdHidden += value; remove => _onRewardedAdHidden -= value; }
    }

    /// <summary>Takes an event as the network's text, on whatever thread. Throws when the text isn't JSON.</summary>
    public static void ForwardEvent(string eventPropsStr)
    {
        // The JSON text null and an empty object both end here with a log line, while broken JSON
        // throws before that.
        if (JsonSerializer.Deserialize<Dictionary<string, object?>>(eventPropsStr) is not { Count: > 0 } properties)
        {
            ZifLogger.LogError("Failed to forward event due to invalid event data");
            return;
        }
        string name = ZifSdkUtils.GetStringFromDictionary(properties, "name");
        if (name == "")
        {
            ZifLogger.LogError("Event name is missing in the forwarded event data");
            return;
        }
        // Both objects are made before the event's kind is known. That costs little and can't fail
        // on absent keys, which just give defaults.
        ZifAdInfo advert = new(properties);
        ZifErrorInfo error = new(properties);
        switch (name)
        {
            // Without a readable flag the start counts as failed.
            case "OnSdkInitializedEvent": InvokeEvent(_onSdkInitialized, ZifSdkUtils.GetBoolFromDictionary(properties, "isSuccessfullyInitialized"), name); break;
            case "OnInterstitialLoadedEvent": InvokeEvent(_onInterstitialAdLoaded, advert, name); break;
            case "OnInterstitialLoadFailedEvent": InvokeEvent(_onInterstitialAdLoadFailed, error, name); break;
            case "OnInterstitialDisplayedEvent": InvokeEvent(_onInterstitialAdDisplayed, advert, name); break;
            case "OnInterstitialClickedEvent": InvokeEvent(_onInterstitialAdClicked, advert, name); break;
            // The last argument makes the call immediate, on the thread that brought the event, so
            // these handlers mustn't rely on the main thread.
            case "OnInterstitialImpressionEvent": InvokeEvent(_onInterstitialAdImpression, advert, name, true); break;
            case "OnInterstitialHiddenEvent": InvokeEvent(_onInterstitialAdHidden, advert, name); break;
            case "OnRewardedAdLoadedEvent": InvokeEvent(_onRewardedAdLoaded, advert, name); break;
            case "OnRewardedAdLoadFailedEvent": InvokeEvent(_onRewardedAdLoadFailed, error, name); break;
            case "OnRewardedAdDisplayedEvent": InvokeEvent(_onRewardedAdDisplayed, advert, name); break;
            case "OnRewardedAdClickedEvent": InvokeEvent(_onRewardedAdClicked, advert, name); break;
            case "OnRewardedAdImpressionEvent": InvokeEvent(_onRewardedAdImpression, advert, name, true); break;
            // Without a readable rewardUser the player counts as rewarded; only a clear false
            // denies it.
            case "OnRewardedAdHiddenEvent": InvokeEvent(_onRewardedAdHidden, ZifSdkUtils.GetBoolFromDictionary(properties, "rewardUser", true), advert, name); break;
            default: ZifLogger.LogWarning("Unknown ZIF Ads event fired: " + name); break;
        }
    }

    internal static void Reset()
    {
        _onSdkInitialized = null;
        _onInterstitialAdLoaded = _onInterstitialAdDisplayed = _onInterstitialAdClicked = _onInterstitialAdImpression = _onInterstitialAdHidden = null;
        _onRewardedAdLoaded = _onRewardedAdDisplayed = _onRewardedAdClicked = _onRewardedAdImpression = null;
        _onInterstitialAdLoadFailed = _onRewardedAdLoadFailed = null;
        _onRewardedAdHidden = null;
    }

    /// <summary>
    /// The delegate is taken as it stands when the event arrives. A handler added before the next
    /// frame misses this event, and one removed by then is still called.
    /// </summary>
    static void InvokeEvent<T>(Action<T>? evt, T param, string eventName, bool invokeInBackground = false)
    {
        if (!CanInvokeEvent(evt)) return;
        if (!invokeInBackground)
        {
            ZifEventExecutor.ExecuteOnMainThread(() => evt!(param));
            return;
        }
        // No executor stands around an immediate call, so errors are caught here. A handler that
        // throws still keeps those subscribed after it from being called for this event.
        try { evt!(param); }
        catch (Exception exception) { ZifLogger.LogError($"Error in event: {eventName}, {exception}"); }
    }

    /// <summary>
    /// For events with two values. It has no immediate form: the call waits for the executor, which
    /// also catches what the handlers throw.
    /// </summary>
    static void InvokeEvent<T1, T2>(Action<T1, T2>? evt, T1 param1, T2 param2, string eventName)
    {
        if (!CanInvokeEvent(evt)) return;
        ZifLogger.LogDebug($"Invoking event: {eventName}. Params: {param1}, {param2}");
        ZifEventExecutor.ExecuteOnMainThread(() => evt!(param1, param2));
    }

    static bool CanInvokeEvent(Delegate? evt)
    {
        // Null means that nobody has subscribed, and the event is dropped without a log line.
        // After true the callers may use the delegate as not null.
        if (evt == null) return false;
        // Five subscribers pass quietly and the sixth brings the warning, again with each event,
        // but all are still called. For several subscribers, Method is that of the last one added.
        // The 5 in the text must be changed along with the constant.
        if (evt.GetInvocationList().Length > ManySubscribers) ZifLogger.LogWarning($"Event {evt.Method.Name} has too many subscribers (>5)");
        return true;
    }
}
