/*
 * Fronts the plugin with static calls and starts it once. Initialize sets up the signals, passes
 * the parameters and then lets StartPlugin apply the saved switches. In standalone mode the plugin
 * is also initialized there and given OnEvent, through which its events reach ZifSdkCallbacks.
 */
using Quelto.ZIF.ContextSDK;
using Quelto.ZIF.Internal;

namespace Quelto.ZIF;

/// <summary>Whether another ad network starts this one, or the game does.</summary>
public enum ZifSdkInitializationMode { WithMediation, Standalone }

/// <summary>The publisher's own ad network. Without its plugin all calls do nothing.</summary>
public static class ZifSdk
{
    public const string PluginVersion = "2.0.3";

    /// <summary>
    /// Says that a start was tried, not that it worked; IsSdkInitialized asks the plugin itself.
    /// </summary>
    static bool _isInitialized;

    /// <summary>
    /// Must be set before Initialize. Otherwise the calls in there go nowhere, and as the start
    /// still counts as done, a later Initialize wouldn't start the plugin.
    /// </summary>
    internal static IZifPlugin? Plugin { get; set; }

    public static bool IsSdkInitialized => Plugin?.IsInitialized() ?? false;
    public static bool IsInterstitialReady => Plugin?.IsInterstitialReady() ?? false;
    public static bool IsRewardedAdReady => Plugin?.IsRewardedAdReady() ?? false;

    /// <summary>What the plugin says of itself; null without one.</summary>
    public static string? LogSdkStateSnapshot => Plugin?.LogSdkDebugInfo();

    /// <summary>What the plugin was last told about the player.</summary>
    public static string? LogSdkDebugInfo => ZifPublisherSignals.GetLastCollectedSignals();

    /// <summary>Starts the network. Consent holds until the program ends; further calls only set parameters.</summary>
    public static void Initialize(
        ZifSdkInitializationMode initializationMode, bool consent, Dictionary<string, string>? extraParameters, ZifContextSDKConfiguration contextSDKConfiguration)
    {
        ZifPublisherSignals.Initialize(consent, contextSDKConfiguration);
        SetSdkParameter("enable_self_attribution_tracking", "true");
        // The caller's parameters come after the tracking default, so they can name that key again
        // with another value. The consent's tcf_mode follows them and so is the last word on its
        // key. Null counts as no parameters.
        foreach ((string key, string value) in extraParameters ?? []) SetSdkParameter(key, value);
        SetSdkParameter("tcf_mode", consent ? "1" : "2");
        if (_isInitialized) return;
        // Set before the start, so a start that throws is logged and not tried again until Reset.
        _isInitialized = true;
        try { StartPlugin(initializationMode); }
        catch (Exception exception) { ZifLogger.LogError("ZifSdkInitializer initialization failed: " + exception.Message); }
    }

    public static void SetTestAdsEnabled(bool enabled) => Plugin?.SetTestMode(enabled);

    public static void SetDebugModeEnabled(bool enabled)
    {
        Plugin?.SetVerboseLogging(enabled);
        if (enabled) SetSdkParameter("diagnostic_sampling_percentage", "100");
    }

    public static void SetSdkParameter(string key, string value) => Plugin?.SetSdkParameter(key, value);
    public static void SetPublisherSignal(string key, string value) => Plugin?.SetPublisherSignal(key, value);
    public static void SetPublisherSignals(string json) => Plugin?.SetPublisherSignals(json);

    public static void LoadInterstitial() => Plugin?.LoadInterstitial();
    public static void ShowInterstitial() => Plugin?.ShowInterstitial();
    public static void LoadRewardedAd() => Plugin?.LoadRewardedAd();
    public static void ShowRewardedAd() => Plugin?.ShowRewardedAd();

    internal static void Reset()
    {
        _isInitialized = false;
        Plugin = null;
        // Subscribers go first and the queue after them, so actions already queued for those
        // subscribers are dropped as well.
        ZifSdkCallbacks.Reset();
        ZifEventExecutor.Reset();
        ZifPublisherSignals.Reset();
    }

    static void StartPlugin(ZifSdkInitializationMode mode)
    {
        SetTestAdsEnabled(ZifPreferences.IsTestAdsEnabled);
        SetDebugModeEnabled(ZifPreferences.IsDebugModeEnabled);
        // With mediation the plugin gets only its switches here. Neither the executor nor OnEvent
        // is set up, since starting the network is left to the mediating one.
        if (mode != ZifSdkInitializationMode.Standalone) return;
        ZifEventExecutor.InitializeIfNeeded();
        Plugin?.Initialize(OnEvent);
    }

    /// <summary>Nothing is thrown back into the plugin's thread.</summary>
    static void OnEvent(string propsStr)
    {
        // ForwardEvent throws on text that isn't JSON, and this catch turns that into a log line.
        try { ZifSdkCallbacks.ForwardEvent(propsStr); }
        catch (Exception exception) { ZifLogger.LogError("Publisher callback execution failed: " + exception.Message); }
    }
}
