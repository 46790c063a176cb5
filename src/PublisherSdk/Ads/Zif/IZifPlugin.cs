namespace Quelto.ZIF;

/// <summary>The ad network's own library, which loads and shows the adverts. It answers with events as JSON texts, on threads of its own.</summary>
public interface IZifPlugin
{
    void Initialize(Action<string> onEvent);
    bool IsInitialized();
    void SetPublisherSignal(string key, string value);
    void SetPublisherSignals(string json);
    void SetVerboseLogging(bool enabled);
    void SetSdkParameter(string key, string value);
    void SetTestMode(bool enabled);
    string LogSdkDebugInfo();
    void LoadInterstitial();
    bool IsInterstitialReady();
    void ShowInterstitial();
    void LoadRewardedAd();
    bool IsRewardedAdReady();
    void ShowRewardedAd();
}
