/*
 * Keeps the player's tallies in the collections of the saved chapter data: attempts, defeats,
 * wins, chapters played, bosses killed and best progress. Plain counters go through Add, which
 * raises the entry and saves at once, while a missing entry reads as 0. The collections are handed
 * out as they are, so whoever changes one directly has to save too.
 */
namespace GamePlay.Manager;

// What is counted chapter by chapter.
public sealed partial class ChapterManager
{
    /// <summary>
    /// Added to the chapter for an elite battle, so one list holds both kinds. Saved keys contain
    /// it: with another value, old elite entries would no longer be found.
    /// </summary>
    const int EliteKey = 10000;

    public Dictionary<int, int> ChapterAttemptCount => GetData().chapterAttemptCount;
    public Dictionary<int, int> ChapterFailCountDic => GetData().chapterFailCount;
    public Dictionary<int, int> ChapterExtractionArriveCount => GetData().chapterExtractionArriveCount;
    public List<int> PlayedChapter => GetData().playedChapter;
    public Dictionary<string, int> BossKillDic => GetData().bossKillDic;
    public Dictionary<int, int> ChapterPassProgressDic => GetData().chapterPassProgressDic;

    public void SetWave(int wave)
    {
        // Only ever raises the record; starting again from 0 goes through Wave itself, as
        // AddChapter and ChangeChapter do.
        if (wave > Wave) Wave = wave;
    }

    public void AddChapterAttemptCount(int chapterId) => Add(ChapterAttemptCount, chapterId);
    public int GetChapterAttemptCount(int lv) => ChapterAttemptCount.GetValueOrDefault(lv);

    /// <summary>Defeats since the last win; they make some chapters easier.</summary>
    public void AddChapterFailCount(int chapterId) => Add(ChapterFailCountDic, chapterId);
    public int GetChapterFailCount(int chapterId) => ChapterFailCountDic.GetValueOrDefault(chapterId);

    public void ResetChapterFailCount(int chapterId)
    {
        // Remove returns false when there was no entry, which spares a needless save.
        if (ChapterFailCountDic.Remove(chapterId)) Save();
    }

    /// <summary>Counts a win.</summary>
    public void AddChapterExtractionArriveCount(int chapterId) => Add(ChapterExtractionArriveCount, chapterId);
    public int GetChapterExtractionArriveCount(int chapterId) => ChapterExtractionArriveCount.GetValueOrDefault(chapterId);

    public void AddPlayedChapter(int chapterId, EDiff diff)
    {
        // The check keeps the list free of duplicates.
        if (!CheckChapterPlayed(chapterId, diff)) PlayedChapter.Add(PlayedKey(chapterId, diff));
        Save();
    }

    public bool CheckChapterPlayed(int chapterId, EDiff diff) => PlayedChapter.Contains(PlayedKey(chapterId, diff));

    public void AddBossKillCount(string bossId)
    {
        DLog.LogFormat("AddBossKillCount   [{0}]", bossId);
        Add(BossKillDic, bossId);
    }

    public int GetBossKillCount(string bossId) => BossKillDic.GetValueOrDefault(bossId);

    /// <summary>Keeps the best percentage.</summary>
    public void SetChapterPassProgress(int chapterId, int progress)
    {
        // Capped at 100 first, then compared with the old value: 120 becomes 100, and 45 after 60
        // leaves 60.
        ChapterPassProgressDic[chapterId] = Math.Max(GetChapterPassProgress(chapterId), Math.Min(progress, 100));
        Save();
        // Comes after the new value is stored, because the dot's check reads it to find a chest to
        // claim.
        RedDotMgr.Instance.Refresh(EFunction.ChapterChest);
    }

    public int GetChapterPassProgress(int chapterId) => ChapterPassProgressDic.GetValueOrDefault(chapterId);

    void Add<TKey>(Dictionary<TKey, int> counts, TKey key) where TKey : notnull
    {
        counts[key] = counts.GetValueOrDefault(key) + 1;
        Save();
    }

    /// <summary>
    /// Chapter 12 gives 10012 for Elite and 12 for any other difficulty.
    /// </summary>
    static int PlayedKey(int chapterId, EDiff diff) => diff == EDiff.Elite ? chapterId + EliteKey : chapterId;
}
