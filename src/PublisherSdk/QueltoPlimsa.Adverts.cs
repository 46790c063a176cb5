using Engine;
using Quelto.Plimsa.Ads;
using Quelto.Plimsa.Core;
using Quelto.Plimsa.Internal;
using Quelto.Plimsa.Internal.Analytics;

// Adverts and what the player agrees to. In a build without adverts a rewarded video counts as watched, and breaks of the game have no advert.
public static partial class QueltoPlimsa
{
    public static bool AdsConsentGiven => PrivacyManager.HasAdsConsent;

    static AdsModule? Adverts => QueltoPlimsaServices.TryGet(out AdsModule? adverts) ? adverts : null;

    /// <summary>Calls back once; with true only when the video was watched to its end.</summary>
    public static async void ShowRewardedVideo(Action<bool> onComplete, string placement)
    {
        if (Adverts is { } adverts)
        {
            adverts.RewardedVideo.Show(onComplete, placement);
            return;
        }
        await MainThread.NextFrame();
        onComplete(true);
    }

    /// <summary>Fills the screen with an advert in a break of the game. Calls back once, with whether one was shown.</summary>
    public static void ShowInterstitial(Action<bool> onComplete, bool ignoreConditions, string interstitialType)
    {
        if (Adverts is { } adverts) adverts.Interstitial.Show(onComplete, interstitialType);
        else onComplete(false);
    }

    /// <summary>The player sees a button that costs a video.</summary>
    public static void OnRewardedVideoButtonShown(string placement) => AnalyticsManager.TrackCustomEvent("rewarded_button_shown", new() { ["placement"] = placement }, []);

    /// <summary>Lets the player say what he agrees to.</summary>
    public static void ShowGDPRSettings(Action? onClosed)
    {
        if (QueltoPlimsaServices.TryGet(out IPublisherScreens? screens)) screens.ShowPrivacy(onClosed);
    }
}
