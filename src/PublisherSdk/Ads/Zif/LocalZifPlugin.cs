/*
 * Plays the ad network inside the program. Each format has one Advert that goes from Empty through
 * Loading and Ready to Showing and back to Empty; Load and Show ignore a call that comes in
 * another state. What happens is told as JSON through the callback from Initialize, which must
 * therefore be called before anything is loaded. The events form a chain of tasks, so that they
 * arrive in the order in which they were sent.
 */
using System.Text.Json;
using Engine;
using Quelto.Plimsa.Core;
using Quelto.Plimsa.Internal;

namespace Quelto.ZIF;

/// <summary>The ad network on this machine. It speaks like the real one, and what it shows is a picture of the game; nothing is sent anywhere.</summary>
sealed class LocalZifPlugin : IZifPlugin
{
    const float LoadSeconds = 0.3f;

    /// <summary>
    /// The two names differ for rewarded adverts: the event is "OnRewardedAdLoadedEvent", while its
    /// id is "Rewarded-1" and its format "Rewarded".
    /// </summary>
    readonly Advert interstitial = new("Interstitial", "Interstitial"), rewarded = new("RewardedAd", "Rewarded");
    readonly Dictionary<string, string> parameters = [], signals = [];
    string publisherSignals = "";
    bool isTesting, isVerbose;
    Action<string>? onEvent;
    /// <summary>
    /// The end of the chain of events. It starts completed, so the first event needn't wait.
    /// </summary>
    Task sent = Task.CompletedTask;

    enum State { Empty, Loading, Ready, Showing }

    /// <summary>The advert of one format.</summary>
    sealed class Advert(string eventName, string format)
    {
        public readonly string EventName = eventName, Format = format;
        public State State;
        /// <summary>
        /// Rises when a load ends, so the first advert is 1 and keeps its id from Loaded to Hidden.
        /// </summary>
        public int Number;
    }

    public void Initialize(Action<string> onEvent)
    {
        this.onEvent = onEvent;
        Send(new() { ["name"] = "OnSdkInitializedEvent", ["isSuccessfullyInitialized"] = true });
    }

    public bool IsInitialized() => onEvent != null;
    public void SetPublisherSignal(string key, string value) => signals[key] = value;
    public void SetPublisherSignals(string json) => publisherSignals = json;
    public void SetVerboseLogging(bool enabled) => isVerbose = enabled;
    public void SetSdkParameter(string key, string value) => parameters[key] = value;
    public void SetTestMode(bool enabled) => isTesting = enabled;

    public string LogSdkDebugInfo() => $"""
        Test ads: {isTesting}, verbose: {isVerbose}
        Interstitial: {interstitial.State}, rewarded video: {rewarded.State}
        Parameters: {JsonSerializer.Serialize(parameters)}
        Signals: {JsonSerializer.Serialize(signals)}
        {publisherSignals}
        """;

    public void LoadInterstitial() => Load(interstitial);
    public bool IsInterstitialReady() => interstitial.State == State.Ready;
    public void ShowInterstitial() => Show(interstitial);
    public void LoadRewardedAd() => Load(rewarded);
    public bool IsRewardedAdReady() => rewarded.State == State.Ready;
    public void ShowRewardedAd() => Show(rewarded);

    async void Load(Advert advert)
    {
        if (advert.State != State.Empty) return;
        // Set before the wait, so that a second call in the meantime is dropped.
        advert.State = State.Loading;
        await MainThread.Delay(LoadSeconds);
        // Ready before the event goes out: a listener that asks at once must get true.
        advert.State = State.Ready;
        advert.Number++;
        Send(advert, "Loaded");
    }

    async void Show(Advert advert)
    {
        // Without screens the advert stays Ready and no event is sent.
        if (advert.State != State.Ready || !QueltoPlimsaServices.TryGet(out IPublisherScreens? screens)) return;
        advert.State = State.Showing;
        Send(advert, "Displayed");
        Send(advert, "Impression");
        bool isWatched = false;
        // If the screen fails, the advert counts as not watched but still ends below; otherwise it
        // would stay in Showing and block each later load.
        try { isWatched = await screens.ShowAdvert(() => Send(advert, "Clicked")); }
        catch (Exception exception) { ZifLogger.LogError(exception); }
        // Empty before Hidden is sent, as a listener may ask for the next advert right then, and
        // Load accepts only this state.
        advert.State = State.Empty;
        Send(advert, "Hidden", isWatched);
    }

    void Send(Advert advert, string moment, bool isWatched = false) => Send(new()
    {
        ["name"] = $"On{advert.EventName}{moment}Event", ["id"] = $"{advert.Format}-{advert.Number}", ["adFormat"] = advert.Format, ["revenue"] = 0,
        ["creativeId"] = "house", ["rewardUser"] = isWatched,
    });

    /// <summary>From a thread of its own, one after the other.</summary>
    void Send(Dictionary<string, object> properties)
    {
        string text = JsonSerializer.Serialize(properties);
        // The text is already fixed above. ContinueWith also runs after a task that failed, so a
        // listener that throws doesn't hold up later events.
        sent = sent.ContinueWith(_ => onEvent!(text), TaskScheduler.Default);
    }
}
