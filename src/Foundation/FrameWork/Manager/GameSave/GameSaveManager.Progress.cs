using Quelto.Norvek.Storage;

namespace FrameWork;

// The guard against lost progress: a merge that would throw the player far back is refused twice before it is believed.
public sealed partial class GameSaveManager
{
    const string LastKnownPlayerLvKey = "lastKnownPlayerLv";
    const string LastKnownChapterIdKey = "lastKnownChapterId";
    const string LastKnownUserIdKey = "lastKnownUserId";
    const string RegressionRetryCountKey = "progressRegressionRetryCount";
    const int MaxRegressionRetries = 3;
    const int AllowedLevelDrop = 5;
    const int AllowedChapterDrop = 1;

    public bool ValidateProgressRegression(Dictionary<Type, IStorageObject> records)
    {
        Progress progress = Progress.Of(records);
        (int chapter, int level) = (progress.Chapter, progress.Level);
        string knownUserId = Preferences.GetText(LastKnownUserIdKey);
        if (knownUserId != "" && knownUserId != currentUserId)
        {
            DLog.Log($"[进度回退] 基准属于旧账号({knownUserId})，当前账号({currentUserId})跳过回退校验并重建基准");
            UpdateProgressBaseline(level, chapter);
            return true;
        }
        int knownLevel = Preferences.GetInt(LastKnownPlayerLvKey, -1), knownChapter = Preferences.GetInt(LastKnownChapterIdKey, -1);
        bool isLevelLost = knownLevel >= 1 && level < knownLevel - AllowedLevelDrop;
        bool isChapterLost = knownChapter >= 1 && chapter < knownChapter - AllowedChapterDrop;
        if (isLevelLost) DLog.LogError($"[进度回退告警] playerLv: {knownLevel} → {level}（下降 {knownLevel - level} 级）");
        if (isChapterLost) DLog.LogError($"[进度回退告警] chapterId: {knownChapter} → {chapter}（下降 {knownChapter - chapter}）");
        if (isLevelLost || isChapterLost)
        {
            int count = Preferences.GetInt(RegressionRetryCountKey) + 1;
            Preferences.SetInt(RegressionRetryCountKey, count);
            Preferences.Save();
            if (count < MaxRegressionRetries) return false;
            DLog.LogWarning($"[进度回退] 已重试 {count} 次仍回退，接受当前数据并更新基准");
        }
        UpdateProgressBaseline(level, chapter);
        return true;
    }

    public void UpdateProgressBaseline(int playerLv, int chapterId)
    {
        Preferences.SetInt(LastKnownPlayerLvKey, playerLv);
        Preferences.SetInt(LastKnownChapterIdKey, chapterId);
        Preferences.SetText(LastKnownUserIdKey, currentUserId);
        Preferences.Delete(RegressionRetryCountKey);
        Preferences.Save();
    }

    public static void ResetProgressBaseline()
    {
        foreach (string key in (string[])[LastKnownPlayerLvKey, LastKnownChapterIdKey, LastKnownUserIdKey, RegressionRetryCountKey]) Preferences.Delete(key);
        Preferences.Save();
    }
}
