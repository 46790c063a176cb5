namespace GamePlay.Guide.Base;

/// <summary>
/// Leads new players through the game: one tutorial at a time, step by step. Finished ones are remembered; one that is interrupted
/// begins anew when its time comes again.
/// </summary>
public sealed partial class GuideMgr : SingletonMgr<GuideMgr, GuideData>, IBaseMgr
{
    /// <summary>All tutorials, new ones each time. They lead through the screens, which therefore bring them along.</summary>
    public static Func<List<GuideBase>> Lessons { get; set; } = static () => [];

    /// <summary>The tutorials that may still come. The first whose time has come goes first.</summary>
    readonly List<GuideBase> waitGuideList = [];

    GuideBase? curGuide;

    List<GuideConst.GuideId> finishGuideList => GetData().finishGuideList;

    public bool IsInGuide => curGuide != null;
    public GuideConst.GuideId CurGuideId => curGuide?.GuideId ?? GuideConst.GuideId.None;

    public void Init()
    {
        waitGuideList.AddRange(Lessons());
        waitGuideList.RemoveAll(guide => IsFinish(guide.GuideId));
        FunctionUnlockMgr.Instance.CheckAll(true);
    }

    /// <summary>Starts the first tutorial whose time has come; false when there is none.</summary>
    public bool CheckGuideStart()
    {
        // A merge with the cloud may have finished one that still waits here.
        if (IsInGuide || waitGuideList.Find(guide => !IsFinish(guide.GuideId) && guide.CheckStart()) is not { } next) return false;
        Start(next);
        return true;
    }

    internal void Start(GuideBase guide)
    {
        curGuide = guide;
        stepList = new(guide.SetStepList());
        Began?.Invoke();
        MessageCenter.Broadcast(MessageConst.GuideStart, [guide.GuideId]);
        NextStep();
    }

    /// <summary>The running tutorial is over, or skipped, which is the same. The next one may begin at once.</summary>
    public void FinishCurGuide(bool isSkip)
    {
        if (curGuide == null) return;
        GuideConst.GuideId guideId = CurGuideId;
        DLog.LogFormat("Guide Finish GuideId[{0}]", guideId);
        MarkFinish(guideId, isSkip);
        MessageCenter.Broadcast(MessageConst.GuideFinish, [guideId]);
        ClearCurGuide();
        CheckGuideStart();
    }

    public void MarkFinish(GuideConst.GuideId guideId, bool isSkip)
    {
        if (guideId == GuideConst.GuideId.None || finishGuideList.Contains(guideId)) return;
        finishGuideList.Add(guideId);
        Save();
        waitGuideList.RemoveAll(guide => guide.GuideId == guideId);
        FunctionUnlockMgr.Instance.CheckAll(false);
    }

    /// <summary>Ends the running tutorial where it is.</summary>
    public void ClearCurGuide()
    {
        StopWaiting();
        GuideBase? ended = curGuide;
        curGuide = null;
        curStep = null;
        stepList.Clear();
        if (ended == null) return;
        Ended?.Invoke();
        ended.OnClear();
    }

    /// <summary>Lets a tutorial that is over come again.</summary>
    public void OpenGuide(GuideConst.GuideId guideId)
    {
        if (!finishGuideList.Remove(guideId)) return;
        Save();
        if (Lessons().Find(lesson => lesson.GuideId == guideId) is { } again) waitGuideList.Add(again);
        else DLog.LogError("Add guideId class");
        FunctionUnlockMgr.Instance.CheckAll(false);
    }

    /// <summary>Forgets what the player has learned; <see cref="Init"/> then lets all of it come again.</summary>
    public void ClearAllGuide()
    {
        finishGuideList.Clear();
        Save();
    }

    /// <summary>Whoever has come further than the first battle has it behind him, also if he never fought it.</summary>
    public bool IsFinish(GuideConst.GuideId guideId) =>
        guideId == GuideConst.GuideId.None || finishGuideList.Contains(guideId)
        || guideId == GuideConst.GuideId.Battle && ChapterManager.Instance.ChapterId > 0;

    public void Destroy()
    {
        waitGuideList.Clear();
        ClearCurGuide();
    }
}
