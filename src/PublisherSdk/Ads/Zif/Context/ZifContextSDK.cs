using System.Globalization;

namespace Quelto.ZIF.ContextSDK;

/// <summary>The moments for which context signals are asked.</summary>
static class ZifContextSDKTriggerNames
{
    public const string TriggerBeforeBidRequest = "before_bid_request", TriggerADLoadRequest = "ad_load_request", TriggerADLoaded = "ad_loaded",
        TriggerADShown = "ad_shown", TriggerADShowFailed = "ad_show_failed", TriggerADClicked = "ad_clicked", TriggerADClosed = "ad_closed";

    /// <summary>The id where no advert is meant.</summary>
    public const string Unknown = "unknown";
}

/// <summary>Starts the library for context signals, which say what goes on around an advert, and keeps what it has delivered last.</summary>
public sealed class ZifContextSDK
{
    static readonly Lock SignalsLock = new();

    readonly IZifContextSDK _platformSdk;
    bool _isInitialized;

    public ZifContextSDK() : this(new ZifContextSDKUnsupportedPlatform()) { }

    internal ZifContextSDK(IZifContextSDK platformSdk) => _platformSdk = platformSdk;

    public static ZifContextSDKConfiguration LoadedContextSDKConfiguration { get; private set; } = new();

    /// <summary>Only to be read.</summary>
    public static Dictionary<string, object> LatestSignals { get; private set; } = [];

    // What the library says of itself; there is none here.
    public static bool IsSdkInitialized => false;
    public static string SDKLicenseKey => "";
    public static string SDKVersion => "";

    /// <summary>Works once; a configuration that can't be used is kept all the same, for the developers' page.</summary>
    public void Initialize(ZifContextSDKConfiguration config)
    {
        if (_isInitialized) return;
        LoadedContextSDKConfiguration = config;
        if (!config.enabled) ZifLogger.LogWarning("ContextSDK could not be initialized because the configuration is disabled.");
        else if (string.IsNullOrEmpty(config.licenseKey)) ZifLogger.LogWarning("ContextSDK could not be initialized because the license key is empty.");
        else
        {
            _isInitialized = true;
            _platformSdk.Initialize(config.licenseKey, config.delay);
            ZifLogger.LogDebug(string.Create(CultureInfo.InvariantCulture, $"ContextSDK is set up with a delay of {config.delay} ms"));
            RefreshSignal(ZifContextSDKTriggerNames.TriggerBeforeBidRequest, ZifContextSDKTriggerNames.Unknown);
        }
    }

    public void RefreshSignal(string trigger, string id)
    {
        if (_isInitialized) _platformSdk.GetSignals(trigger, id, SaveSignals);
    }

    public Dictionary<string, object> GetLatestSignals() => _isInitialized ? _platformSdk.GetLatestSignals() : [];

    public static void SaveSignals(Dictionary<string, object> signals)
    {
        lock (SignalsLock) LatestSignals = signals;
    }
}
