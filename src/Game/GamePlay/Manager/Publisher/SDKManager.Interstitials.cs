namespace GamePlay.Manager;

// Adverts that break in at fixed moments.
public static partial class SDKManager
{
    public static void TriggerInterstitial(InterstitialType type, Action<InterstitialCallBackStatus> callBack) => callBack(InterstitialCallBackStatus.Skip);
}
