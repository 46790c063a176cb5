using Quelto.Plimsa.Internal;
using Quelto.Plimsa.Internal.Analytics;
using Quelto.ZIF;

namespace Quelto.Plimsa.Ads;

/// <summary>The game's adverts, which come from the publisher's own ad network. One of each format is always kept ready.</summary>
sealed class AdsModule
{
    public AdsModule(IZifPlugin plugin)
    {
        // All of these before the network starts: what it reports reaches only those who listen already.
        ZifSdkCallbacks.OnSdkInitialized += OnInitialized;
        ZifSdkCallbacks.Interstitial.OnAdLoaded += Interstitial.OnLoaded;
        ZifSdkCallbacks.Interstitial.OnAdLoadFailed += Interstitial.OnLoadFailed;
        ZifSdkCallbacks.Interstitial.OnAdClicked += Interstitial.OnClicked;
        ZifSdkCallbacks.Interstitial.OnAdImpression += Interstitial.OnImpression;
        ZifSdkCallbacks.Interstitial.OnAdHidden += advert => Interstitial.OnHidden(true, advert);
        ZifSdkCallbacks.Rewarded.OnAdLoaded += RewardedVideo.OnLoaded;
        ZifSdkCallbacks.Rewarded.OnAdLoadFailed += RewardedVideo.OnLoadFailed;
        ZifSdkCallbacks.Rewarded.OnAdClicked += RewardedVideo.OnClicked;
        ZifSdkCallbacks.Rewarded.OnAdImpression += RewardedVideo.OnImpression;
        ZifSdkCallbacks.Rewarded.OnAdHidden += RewardedVideo.OnHidden;
        ZifSdk.Plugin = plugin;
        ZifSdkInitializer.SetupSdk(ZifSdkInitializationMode.Standalone, PrivacyManager.HasAdsConsent, null);
    }

    /// <summary>Fills the screen in a break of the game.</summary>
    public AdUnit Interstitial { get; } = new(AdUnitFormat.Interstitial, ZifSdk.LoadInterstitial, static () => ZifSdk.IsInterstitialReady, ZifSdk.ShowInterstitial);

    /// <summary>Watched by players who want the reward for it.</summary>
    public AdUnit RewardedVideo { get; } = new(AdUnitFormat.RewardedVideo, ZifSdk.LoadRewardedAd, static () => ZifSdk.IsRewardedAdReady, ZifSdk.ShowRewardedAd);

    void OnInitialized(bool isSuccess)
    {
        ZifSdkCallbacks.OnSdkInitialized -= OnInitialized;
        if (!isSuccess) return;
        Interstitial.Load();
        RewardedVideo.Load();
    }
}
