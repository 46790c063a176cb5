namespace GamePlay.Manager;

/// <summary>How far the player is in the chapters, and what he did in each.</summary>
public sealed partial class ChapterManager : SingletonMgr<ChapterManager, SaveChapterData>, IBaseMgr
{
    static readonly EFunction[] PassDots = [EFunction.LevelPassChapter, EFunction.LevelPassPlayerLv, EFunction.LevelPass];

    bool inited;

    /// <summary>The chapter that the lobby shows.</summary>
    public int ViewChapter = -1;

    /// <summary>The highest chapter that the player may play; 0 is the first, guided battle.</summary>
    public int ChapterId
    {
        get => Math.Min(GetData().chapterId, Constants.CHAPTER_MAX);
        set
        {
            Store(ref GetData().chapterId, value);
            CheckDiffIapChapter();
            foreach (EFunction dot in PassDots) RedDotMgr.Instance.Refresh(dot);
            PowerManager.Instance.CheckFirstPatrolStart();
            FunctionUnlockMgr.Instance.CheckAll(false);
        }
    }

    /// <summary>The chapter from which on enemies depend on whether the player has ever paid; -1 until he has come so far.</summary>
    public int DiffIapChapterId { get => GetData().difIapChapterId; set => Store(ref GetData().difIapChapterId, value); }

    /// <summary>1 once the last chapter is won: the step beyond it waits for an update.</summary>
    public int HiddenNum { get => IsBeyond ? 1 : GetData().hiddenNum; set => Store(ref GetData().hiddenNum, value); }

    /// <summary>
    /// Another device, with a newer update, has brought the player to a chapter that this one doesn't have. Here he has won the last one, and his record stays.
    /// </summary>
    bool IsBeyond => GetData().chapterId > Constants.CHAPTER_MAX;

    /// <summary>How many chapters are won; -1 before the guided battle.</summary>
    public int FinishedChapters => ChapterId - 1 + HiddenNum;

    public int Wave { get => GetData().wave; set => Store(ref GetData().wave, value); }

    /// <summary>How often a video may still double a battle's reward today.</summary>
    public int ResultDoubleCount { get => GetData().resultDoubleCount; set => Store(ref GetData().resultDoubleCount, value); }
    public int EnemyKillCount { get => GetData().enemyKillCount; set => Store(ref GetData().enemyKillCount, value); }
    /// <summary>The power that the player has spent towards the next level of the power fund.</summary>
    public int PowerExp { get => GetData().powerExp; set => Store(ref GetData().powerExp, value); }

    /// <summary>The level of the power fund, a pass that pays for spent power.</summary>
    public int PowerLv
    {
        get => GetData().powerLv;
        set
        {
            Store(ref GetData().powerLv, value);
            RedDotMgr.Instance.Refresh(EFunction.LevelPassPower);
        }
    }

    /// <summary>The end of the power fund's period, as text in the form "o".</summary>
    public string? PowerResetTime { get => GetData().powerResetTime; set => Store(ref GetData().powerResetTime, value); }
    /// <summary>The player doesn't want to be asked again today whether he leaves a battle as soon as his batteries are full.</summary>
    public bool NoBatteryMaxMessage { get => GetData().noBatteryMaxMessage; set => Store(ref GetData().noBatteryMaxMessage, value); }

    /// <summary>Lets the player on when an update has brought the chapter that he waited for.</summary>
    public void Init()
    {
        // One new chapter alone doesn't do: whoever waits for it wins the old last one again.
        if (ChapterId + HiddenNum < Constants.CHAPTER_MAX)
        {
            ChapterId += HiddenNum;
            HiddenNum = 0;
        }
        inited = true;
        CheckDiffIapChapter();
        RedDotMgr.Instance.SetCheckFunc(EFunction.ChapterChest, () => GetChestCanClaimChapter() != -1);
    }

    /// <summary>For the moment at which the publisher's settings arrive, before or after the start.</summary>
    public void TryRecordDiffIapChapter()
    {
        if (inited) CheckDiffIapChapter();
    }

    /// <summary>Notes <see cref="DiffIapChapterId"/>, once.</summary>
    public void CheckDiffIapChapter()
    {
        if (ABConfig.diffIap.Open && DiffIapChapterId < 0 && ChapterId >= ABConfig.diffIap.LimitChapter) DiffIapChapterId = ChapterId;
    }

    public void OnPassDays()
    {
        ResultDoubleCount = Constants.CHAPTER_REWARD_DOUBLE_COUNT;
        NoBatteryMaxMessage = false;
    }

    /// <summary>Opens the next chapter after a win.</summary>
    public void AddChapter()
    {
        int passed = ChapterId;
        if (AttributionTokensAsset.Current.Chapters.TryGetValue(passed, out string? token)) SDKManager.TrackAdjust(token);
        MoveTo(passed + 1);
        if (ChapterId == 1) MessageCenter.Announce(MessageConst.ExtractionArriveGuideFinish);
        Wave = 0;
        ViewChapter = ChapterId;
        TaskManager.Instance.DoneTaskType(ETaskType.ArriveChapter, 1, false);
        ShopManager.Instance.EnqueueChapterPackNewUnlock(passed);
        RedDotMgr.Instance.Refresh(EFunction.ChapterChest);
        RedDotMgr.Instance.Refresh(EFunction.StoreChapterPack);
        RedDotMgr.Instance.Refresh(EFunction.StoreResource);
    }

    /// <summary>Jumps to any chapter.</summary>
    public void ChangeChapter(int chapterId)
    {
        MoveTo(chapterId);
        Wave = 0;
        MessageCenter.Announce(MessageConst.ChapterChange, ChapterId);
        RedDotMgr.Instance.Refresh(EFunction.Power);
    }

    /// <summary>The gold of one hour's patrol.</summary>
    public int GetRewardGoldNum()
    {
        if (PowerManager.GetChapterProperty(FinishedChapters) is not { } row) return 0;
        int index = Array.IndexOf(row.PatrolIDs, (int)MoneyType.Gold);
        return index < 0 ? 0 : row.PatrolNums[index];
    }

    public void Destroy() { }

    /// <summary>Beyond the last chapter the player waits there for an update.</summary>
    void MoveTo(int chapterId)
    {
        HiddenNum = chapterId > Constants.CHAPTER_MAX ? 1 : 0;
        ChapterId = Math.Min(chapterId, Constants.CHAPTER_MAX);
    }
}
