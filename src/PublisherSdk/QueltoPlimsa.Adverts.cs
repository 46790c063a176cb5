using Engine;

// Adverts. There are none yet: a video counts as watched.
public static partial class QueltoPlimsa
{
    /// <summary>Calls back once; with true only when the video was watched to its end.</summary>
    public static async void ShowRewardedVideo(Action<bool> onComplete, string placement)
    {
        await MainThread.NextFrame();
        onComplete(true);
    }

    /// <summary>Calls back once, with whether one was shown.</summary>
    public static void ShowInterstitial(Action<bool> onComplete, bool ignoreConditions, string interstitialType) => onComplete(false);

    /// <summary>The player sees a button that costs a video.</summary>
    public static void OnRewardedVideoButtonShown(string placement) { }
}
