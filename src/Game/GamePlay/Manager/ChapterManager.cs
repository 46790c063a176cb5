/*
 * Gives access to the saved chapter progress, the counters and the state of the power fund. The
 * properties hold nothing themselves: each reads or writes the object that GetData returns.
 * ViewChapter is the exception, a plain field that starts at -1 and lives only in memory.
 */
namespace GamePlay.Manager;

/// <summary>How far the player is in the chapters, and what he did in each.</summary>
public sealed partial class ChapterManager : SingletonMgr<ChapterManager, SaveChapterData>, IBaseMgr
{
    /// <summary>The chapter that the lobby shows.</summary>
    public int ViewChapter = -1;

    /// <summary>
    /// The setters here only change the data in memory and don't call Save themselves.
    /// </summary>
    public int ChapterId { get => GetData().chapterId; set => GetData().chapterId = value; }
    public int DiffIapChapterId { get => GetData().difIapChapterId; set => GetData().difIapChapterId = value; }
    public int HiddenNum { get => GetData().hiddenNum; set => GetData().hiddenNum = value; }
    public int Wave { get => GetData().wave; set => GetData().wave = value; }
    public int ResultDoubleCount { get => GetData().resultDoubleCount; set => GetData().resultDoubleCount = value; }
    public int EnemyKillCount { get => GetData().enemyKillCount; set => GetData().enemyKillCount = value; }
    public int PowerExp { get => GetData().powerExp; set => GetData().powerExp = value; }
    /// <summary>
    /// LevelPassManager uses this as an index into the fund's steps, capped at the last one, and
    /// sets it to 0 together with PowerExp when a new period starts.
    /// </summary>
    public int PowerLv { get => GetData().powerLv; set => GetData().powerLv = value; }
    /// <summary>
    /// The end of the fund's period as round-trip text ("o", invariant culture). Null or text that
    /// can't be parsed counts as no period begun.
    /// </summary>
    public string? PowerResetTime { get => GetData().powerResetTime; set => GetData().powerResetTime = value; }
    public bool NoBatteryMaxMessage { get => GetData().noBatteryMaxMessage; set => GetData().noBatteryMaxMessage = value; }
    /// <summary>
    /// The collections are handed out as they are, so a caller that changes one changes the saved
    /// data.
    /// </summary>
    public Dictionary<int, int> ChapterAttemptCount => GetData().chapterAttemptCount;
    public Dictionary<int, int> ChapterFailCountDic => GetData().chapterFailCount;
    public Dictionary<int, int> ChapterExtractionArriveCount => GetData().chapterExtractionArriveCount;
    public List<int> PlayedChapter => GetData().playedChapter;
    public Dictionary<string, int> BossKillDic => GetData().bossKillDic;
    public Dictionary<int, int> ChapterPassProgressDic => GetData().chapterPassProgressDic;
    public Dictionary<int, bool[]> ChapterChestStateDic => GetData().chapterChestStateDic;

    public void Init() { }
    public void TryRecordDiffIapChapter() { }
    public void CheckDiffIapChapter() { }
    public void OnPassDays() { }
    public void AddChapter() { }
    public void ChangeChapter(int chapterId) { }
    public int GetRewardGoldNum() => 0;

    public void Destroy() { }
}
