namespace GamePlay.Manager;

/// <summary>The game's side of the publisher's SDK.</summary>
public static partial class SDKManager
{
    /// <summary>Whole calendar days since the first start.</summary>
    public static int DaySinceInstall => Quelto.Plimsa.Analytics.AnalyticsStorageHelper.Instance.GetDaysSinceInstall();

    /// <summary>Calls back once the SDK is ready; at once when it is.</summary>
    public static void SubscribeOnInitFinishedEvent(Action<object> callback) => QueltoPlimsa.SubscribeOnInitFinishedEvent(callback);

    /// <summary>Lets the player say what he agrees to.</summary>
    public static void ShowGDPR() => QueltoPlimsa.ShowGDPRSettings(null);
}
