using Quelto.Norvek.Storage;

/// <summary>Chapters, what was won in them, and the power fund, a pass whose steps the spending of power brings.</summary>
[StorageObject("SaveChapterData", false, false)]
public sealed class SaveChapterData : SaveBaseData<SaveChapterData>
{
    public int chapterId; // the one that the player is in
    public int difIapChapterId = -1; // -1 until the purchase offer has noted its chapter
    public int hiddenNum; // 1 while a chapter beyond the last one is held back
    public int wave;
    public Dictionary<int, int> chapterAttemptCount = [];
    public Dictionary<int, int> chapterFailCount = []; // since the last win
    public Dictionary<int, int> chapterExtractionArriveCount = []; // battles won
    public List<int> playedChapter = [];
    public int resultDoubleCount; // rewards that may still be doubled today
    public Dictionary<string, int> bossKillDic = [];
    public int enemyKillCount;
    public Dictionary<int, int> chapterPassProgressDic = []; // percent
    public Dictionary<int, bool[]> chapterChestStateDic = []; // claimed, chest by chest
    public int powerExp;
    public int powerLv = 1;
    public string? powerResetTime; // end of the fund's period, a date in the form "o"
    public bool noBatteryMaxMessage;
}
