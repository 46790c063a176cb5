namespace GamePlay.Manager;

// Videos that the player chooses to watch for a reward.
public static partial class SDKManager
{
    const int MaxWaitSeconds = 2;

    /// <summary>Today's videos are used up. The action pays all the same, should the player get a card against adverts now.</summary>
    public static event Action<Action<bool>?>? VideosUsedUp;

    /// <summary>A video is on its way or on the screen.</summary>
    static bool isVideoRunning;

    /// <summary>Whether the player has a card for a game without adverts.</summary>
    public static bool CheckSkipAd(AdType adType) =>
        PurchaseManager.Instance.CheckCardOpen(EPrivilegeCardType.AvoidAd) || PurchaseManager.Instance.CheckCardOpen(EPrivilegeCardType.AvoidAdMonth);

    /// <summary>The player sees a button that costs a video.</summary>
    public static void PreLoadVideoReward(ERewardVideoType type)
    {
        DLog.Log($"rv_trigger {type}");
        if (!CheckSkipAd(AdType.RewardVideo)) QueltoPlimsa.OnRewardedVideoButtonShown(type.ToString());
    }

    /// <summary>
    /// Calls back with true when the video was watched to its end, and never otherwise. With a card against adverts that happens at
    /// once, within this call; else in a later frame, when the screen that asked may be gone.
    /// </summary>
    public static void ShowRewardVideo(Action<bool>? onComplete, ERewardVideoType type)
    {
        if (CheckSkipAd(AdType.RewardVideo)) SkipVideo(onComplete, type);
        else if (HasVideoLeft(type)) PlayVideo(onComplete, type);
        else VideosUsedUp?.Invoke(onComplete);
    }

    static void SkipVideo(Action<bool>? onComplete, ERewardVideoType type)
    {
        if (onComplete == null) return;
        DLog.Log($"rv_click_free {type}");
        TaskManager.Instance.DoneTaskType(ETaskType.WatchVideo, 1);
        onComplete(true);
        CustomerEvent("rv_click_free", new() { ["max_level"] = ChapterManager.Instance.ChapterId, ["rv_type"] = type.ToString() });
    }

    static bool HasVideoLeft(ERewardVideoType type)
    {
        RewardVideoManager videos = RewardVideoManager.Instance;
        if (ABConfig.rvLimit.Open) return videos.GetTodayRemainRvCount() >= 1;
        return !ABConfig.rvDoorLimit.Open || type != ERewardVideoType.UnlockDoor || videos.GetTodayRemainRvDoorCount() >= 1;
    }

    static void PlayVideo(Action<bool>? onComplete, ERewardVideoType type)
    {
        if (isVideoRunning) return;
        isVideoRunning = true;
        WaitBegan?.Invoke(MaxWaitSeconds);
        QueltoPlimsa.ShowRewardedVideo(isWatched =>
        {
            isVideoRunning = false;
            StopWaiting();
            if (isWatched) PayVideo(onComplete, type);
            else
            {
                DLog.Log("视频未看完");
                Notice.Say(Utils.GetLanguage("adFailed"));
            }
        }, type.ToString());
    }

    static void PayVideo(Action<bool>? onComplete, ERewardVideoType type)
    {
        RewardVideoManager videos = RewardVideoManager.Instance;
        TaskManager.Instance.DoneTaskType(ETaskType.WatchVideo, 1);
        videos.ResetInterstitialTime();
        videos.AddTodayRVCount();
        videos.ViewVideoCount++;
        if (type == ERewardVideoType.UnlockDoor) videos.AddTodayRVDoorCount();
        if (onComplete != null) GameUtils.CoroutineManager.CallNextFrame(() => onComplete(true));
    }
}
