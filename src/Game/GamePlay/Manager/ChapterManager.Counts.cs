/*
 * Reads the counters that are kept by chapter or by boss in the saved dictionaries. A key without
 * an entry reads as 0 and isn't added by the lookup.
 */
namespace GamePlay.Manager;

// What is counted chapter by chapter.
public sealed partial class ChapterManager
{
    public void SetWave(int wave) { }
    public void AddChapterAttemptCount(int chapterId) { }
    public int GetChapterAttemptCount(int lv) => ChapterAttemptCount.GetValueOrDefault(lv);
    public void AddChapterFailCount(int chapterId) { }
    public int GetChapterFailCount(int chapterId) => ChapterFailCountDic.GetValueOrDefault(chapterId);
    public void ResetChapterFailCount(int chapterId) { }
    public void AddChapterExtractionArriveCount(int chapterId) { }
    public int GetChapterExtractionArriveCount(int chapterId) => ChapterExtractionArriveCount.GetValueOrDefault(chapterId);
    public void AddPlayedChapter(int chapterId, EDiff diff) { }
    public bool CheckChapterPlayed(int chapterId, EDiff diff) => false;
    public void AddBossKillCount(string bossId) { }
    /// <summary>
    /// Keyed by the boss and not by the chapter; a null id throws, as a dictionary takes no null
    /// key.
    /// </summary>
    public int GetBossKillCount(string bossId) => BossKillDic.GetValueOrDefault(bossId);
    public void SetChapterPassProgress(int chapterId, int progress) { }
    /// <summary>
    /// 0 can mean a stored 0 or no entry at all.
    /// </summary>
    public int GetChapterPassProgress(int chapterId) => ChapterPassProgressDic.GetValueOrDefault(chapterId);
}
