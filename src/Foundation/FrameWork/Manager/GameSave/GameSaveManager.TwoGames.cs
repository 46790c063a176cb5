using Quelto.Norvek.Storage;

namespace FrameWork;

// Two games of one player that were begun apart: one on this device without an account, one that the account has already. Record by record, one's gold would
// come together with the other's chapters.
public sealed partial class GameSaveManager
{
    Dictionary<Type, IStorageObject>? replacedGame;

    /// <summary>No record here has ever been in the cloud, but there is progress in it.</summary>
    static bool HaveNeverMet(Dictionary<Type, IStorageObject> cloud, Dictionary<Type, IStorageObject> staged) =>
        !IsUntouched(cloud) && staged.Values.All(static record => string.IsNullOrEmpty(record.AncestorHash));

    /// <summary>The one that has come further goes on, as a whole. Nobody deletes the other.</summary>
    void TakeOneGame(Dictionary<Type, IStorageObject> cloud, Dictionary<Type, IStorageObject> staged, List<Type> toPush)
    {
        (int level, int chapter) = PartialProgressOf(staged);
        (int cloudLevel, int cloudChapter) = PartialProgressOf(cloud);
        bool isCloudAhead = cloudChapter > chapter || cloudChapter == chapter && cloudLevel > level;
        replacedGame = isCloudAhead ? new(staged) : cloud;
        foreach ((Type type, IStorageObject remote) in cloud)
        {
            if (isCloudAhead || !staged.TryGetValue(type, out IStorageObject? local)) staged[type] = remote;
            else PushOver(type, local, remote, toPush);
        }
        DLog.LogWarning($"[GameSaveManager] 合并: 两份独立进度，保留{(isCloudAhead ? "云端" : "本地")}（本地 {chapter}/{level}，云端 {cloudChapter}/{cloudLevel}）");
    }

    void KeepReplacedGame()
    {
        if (replacedGame != null) LocalSaveService.KeepReplaced(currentUserId, replacedGame);
        replacedGame = null;
    }
}
