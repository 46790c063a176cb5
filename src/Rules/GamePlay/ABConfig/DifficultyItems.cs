using ConfigData;

namespace GamePlay;

/// <summary>Which table says how tough the enemies are, and which one after a purchase.</summary>
public sealed class ChapterDifficultyABConfig
{
    [TableName<CDiff>] public string DiffName = "dif1";
    public int PassChapterNum = 2;
    [TableName<CDiff>] public string ChangeDiffName = "dif1";

    public string GetDiffName()
    {
        RewardVideoManager videos = RewardVideoManager.Instance;
        return videos.AnyIAP && ChapterManager.Instance.ChapterId >= videos.FirstIAPChapterId + PassChapterNum ? ChangeDiffName : DiffName;
    }
}

/// <summary>Which table holds the chapters.</summary>
public sealed class ChapterABConfig
{
    const string Ours = "Chapter1";

    public bool Open;
    [TableName<ChapterTemplate>] public string ChapterName = Ours;

    bool? hasChapters;

    /// <summary>A name without chapters would leave the player with nothing to play.</summary>
    public string GetChapterName()
    {
        if (!Open || ChapterName == Ours) return Ours;
        if (hasChapters == null)
        {
            hasChapters = ChapterTemplate.GetCount(ChapterName) > 0;
            if (hasChapters == false) DLog.LogError($"There are no chapters in \"{ChapterName}\"; those of \"{Ours}\" are played.");
        }
        return hasChapters == true ? ChapterName : Ours;
    }
}

/// <summary>Later chapters get easier for a player who keeps failing.</summary>
public sealed class ChapterDynamicDifficultyABConfig
{
    public bool Open;
    public int StartChapter = 18;
    public int FailCountToStart = 2;
    public float StartMultiplier = 0.8f;
    public float ReducePerFail = 0.1f;
    public float MinMultiplier = 0.6f;

    public float GetDynamicMultiplier(int chapterId)
    {
        if (!Open || chapterId < StartChapter) return 1;
        int fails = ChapterManager.Instance.GetChapterFailCount(chapterId);
        return fails < FailCountToStart ? 1 : Math.Max(StartMultiplier - ReducePerFail * (fails - FailCountToStart), MinMultiplier);
    }
}

/// <summary>Enemies change with the chapters since a certain one, and differently for players who pay.</summary>
public sealed class DiffIapABConfig
{
    public bool Open;
    [TableName<CDifDelta>] public string DiffDeltaName = "DifDelta1";
    public int LimitChapter = 7;

    public float GetHpMultiplier(int chapterId)
    {
        if (!Open) return 1;
        int start = ChapterManager.Instance.DiffIapChapterId;
        if (start < 0 || chapterId < start) return 1;
        int last = CDifDelta.GetMaxRowId(DiffDeltaName);
        return last < 0 ? 1 : CDifDelta.GetMultiplier(DiffDeltaName, Math.Min(chapterId - start, last), RewardVideoManager.Instance.AnyIAP);
    }
}

/// <summary>Which of two columns tells how many survivors open the next chapter.</summary>
public sealed class ChapterUnlockSurvivorNumABConfig
{
    public bool Open;
}

public sealed class BattleSurvivorShowMaxABConfig
{
    public bool Open;
}
