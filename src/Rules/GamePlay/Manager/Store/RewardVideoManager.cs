namespace GamePlay.Manager;

/// <summary>What the player has watched, today and ever, and whether he ever paid.</summary>
public sealed class RewardVideoManager : SingletonMgr<RewardVideoManager, SaveRewardVideoData>, IBaseMgr
{
    public int StoreFacilityVideoCount { get => GetData().storeFacilityVideoCount; set => Store(ref GetData().storeFacilityVideoCount, value); }
    public int StoreEquipVideoCount { get => GetData().storeEquipVideoCount; set => Store(ref GetData().storeEquipVideoCount, value); }

    /// <summary>Draws from the main equipment box since the last sure one.</summary>
    public int StoreEquipMainCount { get => GetData().storeEquipMainCount; set => Store(ref GetData().storeEquipMainCount, value); }
    public int StoreEquipNormalCount { get => GetData().storeEquipNormalCount; set => Store(ref GetData().storeEquipNormalCount, value); }

    public int ViewVideoCount { get => GetData().viewVideoCount; set => Store(ref GetData().viewVideoCount, value); }
    public int ViewInterstitialCount { get => GetData().viewInterstitialCount; set => Store(ref GetData().viewInterstitialCount, value); }

    /// <summary>How often the notice before adverts was closed today.</summary>
    public int InterstitialSkipShowCount { get => GetData().interstitialSkipShowCount; set => Store(ref GetData().interstitialSkipShowCount, value); }

    public bool AnyIAP { get => GetData().anyIap; set => Store(ref GetData().anyIap, value); }

    /// <summary>The chapter of the first purchase; -1 before it.</summary>
    public int FirstIAPChapterId { get => GetData().firstIapChapter; set => Store(ref GetData().firstIapChapter, value); }

    public int TodayRvCount { get => GetData().todayRvCount; set => Store(ref GetData().todayRvCount, value); }
    public int TodayRvDoorCount { get => GetData().todayRvDoorCount; set => Store(ref GetData().todayRvDoorCount, value); }

    /// <summary>How often the player has asked for more videos today.</summary>
    public int ExtReqRvCount { get => GetData().extReqRvCount; set => Store(ref GetData().extReqRvCount, value); }

    /// <summary>The last advert, in Unix seconds.</summary>
    public long LastInterstitialTime { get; private set; }

    /// <summary>Adverts shown in the running battle, by their occasion.</summary>
    public Dictionary<InterstitialType, int> BattleInterstitialDic { get; } = [];

    public void Init()
    {
        if (AnyIAP) NoteFirstPurchase();
    }

    /// <summary>Keeps the chapter in which the player first paid; one that he has behind him counts as the next.</summary>
    public void NoteFirstPurchase()
    {
        if (FirstIAPChapterId >= 0) return;
        ChapterManager chapters = ChapterManager.Instance;
        bool isBehind = chapters.GetChapterExtractionArriveCount(chapters.ChapterId) >= 1 && chapters.ChapterId < Constants.CHAPTER_MAX;
        FirstIAPChapterId = chapters.ChapterId + (isBehind ? 1 : 0);
    }

    public int GetTodayMaxRvCount() => ABConfig.rvLimit.DailyIncentiveBaseViewNum + Constants.DAILY_INCENTIVE_ADD_VIEW_NUM * ExtReqRvCount;
    public int GetTodayMaxRvDoorCount() => ABConfig.rvDoorLimit.DailyIncentiveBaseViewNum + Constants.DAILY_INCENTIVE_ADD_VIEW_NUM * ExtReqRvCount;
    public int GetTodayRemainRvCount() => GetTodayMaxRvCount() - TodayRvCount;
    public int GetTodayRemainRvDoorCount() => GetTodayMaxRvDoorCount() - TodayRvDoorCount;

    public void AddTodayRVCount() => TodayRvCount++;
    public void AddTodayRVDoorCount() => TodayRvDoorCount++;

    /// <summary>The player wants more videos today.</summary>
    public void ReqExtRvCount()
    {
        ExtReqRvCount++;
        MessageCenter.Announce(MessageConst.AddExtReqRvCount);
    }

    /// <summary>Whether the player may ask once more.</summary>
    public bool HasReqExt() => ExtReqRvCount < Constants.DAILY_INCENTIVE_REQUEST_NUM;

    public void AddStoreFacilityVideoCount() => StoreFacilityVideoCount++;
    public void AddStoreEquipVideoCount() => StoreEquipVideoCount++;
    public void AddEquipMustCount() => StoreEquipMainCount++;
    public void ResetEquipMustCount() => StoreEquipMainCount = 0;
    public void ResetInterstitialTime() => LastInterstitialTime = Utils.GetTime();

    public void OnPassDays()
    {
        StoreFacilityVideoCount = StoreEquipVideoCount = InterstitialSkipShowCount = TodayRvCount = TodayRvDoorCount = ExtReqRvCount = 0;
    }

    public void Destroy() { }
}
