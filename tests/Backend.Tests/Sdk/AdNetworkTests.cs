/*
 * Feeds the wrapper of the ad network with event texts and signals and checks what listeners, the
 * log and the context library get. ForwardEvent reads a text and as a rule queues its event, and
 * world.Host.Frame runs the queue, so tests look before and after a frame. Impressions are the
 * exception and arrive inside ForwardEvent. The context tests use a small library that writes down
 * what it was asked.
 */
using Engine;
using Quelto.ZIF;
using Quelto.ZIF.ContextSDK;
using Quelto.ZIF.Internal;

namespace Backend.Tests.Sdk;

/// <summary>The wrapper of the ad network: its events, whatever their texts hold.</summary>
public sealed class AdNetworkTests : IDisposable
{
    readonly SdkWorld world = new();
    readonly List<string> heard = [];

    /// <summary>
    /// The executor must be there before an event is forwarded, since it runs the queue with the
    /// next frame.
    /// </summary>
    public AdNetworkTests() => ZifEventExecutor.InitializeIfNeeded();

    public void Dispose() => world.Dispose();

    /// <summary>
    /// Missing or unreadable values fall back: revenue to 0, an error code to -1 and rewardUser to
    /// true. A revenue may have thousands separators, so "1,234.5" is 1234.5, while the number 1
    /// does not pass for true.
    /// </summary>
    [Theory]
    [InlineData("""{"name": "OnInterstitialLoadedEvent"}""", "[ZifAdInfo: name=OnInterstitialLoadedEvent, id=, adFormat=, revenue=0, creativeId=]")]
    [InlineData("""{"name": "OnInterstitialLoadedEvent", "id": 7, "revenue": "1,234.5", "adFormat": null}""",
        "[ZifAdInfo: name=OnInterstitialLoadedEvent, id=7, adFormat=, revenue=1234.5, creativeId=]")]
    [InlineData("""{"name": "OnInterstitialLoadedEvent", "revenue": "much"}""", "[ZifAdInfo: name=OnInterstitialLoadedEvent, id=, adFormat=, revenue=0, creativeId=]")]
    [InlineData("""{"name": "OnRewardedAdLoadFailedEvent"}""", "[ErrorInfo code: -1, message: ]")]
    [InlineData("""{"name": "OnRewardedAdLoadFailedEvent", "errorCode": 3, "errorMessage": "none left"}""", "[ErrorInfo code: 3, message: none left]")]
    [InlineData("""{"name": "OnRewardedAdHiddenEvent"}""", "True")]
    [InlineData("""{"name": "OnRewardedAdHiddenEvent", "rewardUser": "false"}""", "False")]
    [InlineData("""{"name": "OnSdkInitializedEvent", "isSuccessfullyInitialized": 1}""", "False")]
    [InlineData("""{"name": "OnSdkInitializedEvent", "isSuccessfullyInitialized": true}""", "True")]
    public void An_event_says_what_its_text_holds(string text, string expected)
    {
        ZifSdkCallbacks.OnSdkInitialized += isSuccess => heard.Add($"{isSuccess}");
        ZifSdkCallbacks.Interstitial.OnAdLoaded += advert => heard.Add($"{advert}");
        ZifSdkCallbacks.Rewarded.OnAdLoadFailed += error => heard.Add($"{error}");
        ZifSdkCallbacks.Rewarded.OnAdHidden += (isRewarded, _) => heard.Add($"{isRewarded}");
        ZifSdkCallbacks.ForwardEvent(text);
        // Nothing may be heard inside ForwardEvent; the event waits for the frame.
        Assert.Empty(heard);
        world.Host.Frame(0.1f);
        Assert.Equal([expected], heard);
    }

    [Theory]
    [InlineData("null", "Failed to forward event due to invalid event data")]
    [InlineData("{}", "Failed to forward event due to invalid event data")]
    [InlineData("""{"id": 1}""", "Event name is missing in the forwarded event data")]
    [InlineData("""{"name": "OnRain"}""", "Unknown ZIF Ads event fired: OnRain")]
    public void A_text_that_is_no_event_is_told(string text, string expected)
    {
        ZifSdkCallbacks.ForwardEvent(text);
        // No frame is needed here, because an unusable text is logged during the call itself.
        Assert.Contains(world.Lines, line => line.Level != LogLevel.Info && line.Text.Contains(expected));
    }

    [Fact]
    public void Impressions_come_at_once_and_the_rest_in_order_with_the_next_frame()
    {
        ZifSdkCallbacks.Interstitial.OnAdImpression += _ => heard.Add("impression");
        // Fails on purpose. The events behind it in the queue must still run, and the failure must
        // give exactly one error line.
        ZifSdkCallbacks.Interstitial.OnAdClicked += _ => throw new InvalidOperationException("broken");
        ZifSdkCallbacks.Interstitial.OnAdHidden += _ => heard.Add("hidden");
        foreach (string moment in (string[])["Clicked", "Hidden", "Impression"]) ZifSdkCallbacks.ForwardEvent($$"""{"name": "OnInterstitial{{moment}}Event"}""");
        // Listeners are fixed when an event is forwarded. This one joins after that but before the
        // frame, and is not called.
        ZifSdkCallbacks.Interstitial.OnAdHidden += _ => heard.Add("too late");
        Assert.Equal(["impression"], heard);
        world.Host.Frame(0.1f);
        Assert.Equal(["impression", "hidden"], heard);
        Assert.Contains("[ZifEventExecutor] Exception during event execution", Assert.Single(world.Logged(LogLevel.Error)));
    }

    /// <summary>
    /// Texts are tried as bool, int and float, and stay texts when none fits. Case and outer spaces
    /// do not matter. 3000000000 is above the int limit of 2147483647 and becomes a float, while
    /// "1,000" stays a text, unlike a revenue.
    /// </summary>
    [Theory]
    [InlineData("TRUE", true)]
    [InlineData(" -7 ", -7)]
    [InlineData("1", 1)]
    [InlineData("3000000000", 3e9f)]
    [InlineData("2e3", 2000f)]
    [InlineData("1,000", "1,000")]
    [InlineData("0x10", "0x10")]
    [InlineData("", "")]
    public void Signals_that_come_as_texts_find_their_kind(string text, object expected) =>
        Assert.Equal(expected, ZifDictionaryConverter.ConvertValues(new() { ["signal"] = text })["signal"]);

    [Theory]
    [InlineData(false, "", "configuration is disabled")]
    [InlineData(true, "", "license key is empty")]
    [InlineData(true, "key", null)]
    public void Context_signals_need_an_open_configuration_with_a_key(bool isEnabled, string key, string? warning)
    {
        ContextLibrary library = new();
        ZifContextSDK context = new(library);
        context.Initialize(new() { enabled = isEnabled, licenseKey = key });
        // Counts only when the first configuration was refused: then the library gets "another",
        // otherwise it keeps "key". A refusal thus does not block a later attempt.
        context.Initialize(new() { licenseKey = "another" });
        context.RefreshSignal("ad_loaded", "a1");
        // A successful start asks for the signals of a bid request by itself, before the refresh
        // for the loaded ad.
        Assert.Equal(warning == null ? ["key 150", "before_bid_request unknown", "ad_loaded a1"] : ["another 150", "before_bid_request unknown", "ad_loaded a1"], library.Asked);
        if (warning != null) Assert.Contains(warning, Assert.Single(world.Logged(LogLevel.Warning)));
    }

    sealed class ContextLibrary : IZifContextSDK
    {
        public List<string> Asked { get; } = [];

        public void Initialize(string licenseKey, uint delay) => Asked.Add($"{licenseKey} {delay}");
        /// <summary>
        /// Notes the question and does not call onSignals, so the wrapper must manage without an
        /// answer.
        /// </summary>
        public void GetSignals(string trigger, string id, Action<Dictionary<string, object>> onSignals) => Asked.Add($"{trigger} {id}");
        public Dictionary<string, object> GetLatestSignals() => [];
    }
}
