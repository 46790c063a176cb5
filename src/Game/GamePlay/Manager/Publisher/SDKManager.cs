namespace GamePlay.Manager;

/// <summary>Whether an advert broke in.</summary>
public enum InterstitialCallBackStatus { Show, Skip }

/// <summary>Gives a bought product to the player; true passes it on to the next one who may know it.</summary>
public delegate bool PDelegate(string productId, bool isRestore);

/// <summary>The game's side of the publisher's SDK.</summary>
public static partial class SDKManager
{
    static readonly List<PDelegate> purchaseDelegates = [];

    /// <summary>Whole calendar days since the first start.</summary>
    public static int DaySinceInstall => Quelto.Plimsa.Analytics.AnalyticsStorageHelper.Instance.GetDaysSinceInstall();

    /// <summary>Calls back once the SDK is ready; at once when it is.</summary>
    public static void SubscribeOnInitFinishedEvent(Action<object> callback) => QueltoPlimsa.SubscribeOnInitFinishedEvent(callback);

    public static void Init() { }

    /// <summary>Reports the start of a battle.</summary>
    public static void OnGameStarted(int chapterId, int mapId, int userLv, Dictionary<string, object> properties) { }

    /// <summary>Counts the battles that came to an end, whichever.</summary>
    public static void OnGameFinished() => Quelto.Plimsa.Analytics.AnalyticsStorageHelper.Instance.IncrementGameCount();

    public static void AddPurchaseDelegate(PDelegate handler) => purchaseDelegates.Add(handler);

    public static void DeletePurchaseDelegate() => purchaseDelegates.Clear();

    /// <summary>There are no adverts yet: the reward comes without one, in the next frame.</summary>
    public static async void ShowRewardVideo(Action<bool> callback, ERewardVideoType type)
    {
        await MainThread.NextFrame();
        callback(true);
    }

    /// <summary>A video could be offered here; the publisher counts how often.</summary>
    public static void PreLoadVideoReward(ERewardVideoType type) { }

    /// <summary>Whether the player has bought a game without adverts.</summary>
    public static bool CheckSkipAd(ERewardVideoType type) => false;

    public static void TriggerInterstitial(InterstitialType type, Action<InterstitialCallBackStatus> callBack) => callBack(InterstitialCallBackStatus.Skip);
}
