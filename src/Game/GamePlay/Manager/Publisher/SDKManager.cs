namespace GamePlay.Manager;

/// <summary>The game's side of the publisher's SDK.</summary>
public static partial class SDKManager
{
    /// <summary>Whole calendar days since the first start.</summary>
    public static int DaySinceInstall => Quelto.Plimsa.Analytics.AnalyticsStorageHelper.Instance.GetDaysSinceInstall();

    /// <summary>Calls back once the SDK is ready; at once when it is.</summary>
    public static void SubscribeOnInitFinishedEvent(Action<object> callback) => QueltoPlimsa.SubscribeOnInitFinishedEvent(callback);

    /// <summary>Reports the start of a battle.</summary>
    public static void OnGameStarted(int chapterId, int mapId, int userLv, Dictionary<string, object> properties) { }

    /// <summary>Counts the battles that came to an end, whichever.</summary>
    public static void OnGameFinished() => Quelto.Plimsa.Analytics.AnalyticsStorageHelper.Instance.IncrementGameCount();
}
