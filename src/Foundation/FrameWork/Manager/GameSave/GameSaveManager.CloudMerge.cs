using Quelto.Norvek.Storage;

namespace FrameWork;

// The cloud start: sign in, load the cloud's copies, let one of the two games go on, and commit unless progress would be lost.
public sealed partial class GameSaveManager
{
    bool _inBattle;
    PendingMerge? _pendingCloudMerge;
    Dictionary<Type, IStorageObject>? replacedGame;

    /// <summary>
    /// A merge that waits for the end of the running battle, or for the player's answer. The battle's gains belong to the user who has begun it.
    /// </summary>
    sealed record PendingMerge(Dictionary<Type, IStorageObject> CloudData, string AuthedUserId);

    /// <summary>
    /// What the player owned in games that made way. The server gives nothing twice and the store takes money each time, so what he had claimed and
    /// paid there has to come to the game that goes on from here.
    /// </summary>
    public List<(SaveMoneyData Money, SavePurchaseData Purchases)> OpenPurses { get; } = [];

    public bool IsMergeWaiting => _pendingCloudMerge != null;

    /// <summary>True when a merge was committed, or waits for the battle's end.</summary>
    public async Task<bool> InitCloudAsync(CancellationToken token = default)
    {
        if (AccountService is not { } service)
        {
            DLog.LogError("[GameSaveManager] IAccountService 未注册，跳过云端初始化");
            return false;
        }
        DLog.Log("[GameSaveManager] InitCloudAsync: 开始云端初始化");
        int begun = loadCount;
        if (!await service.AuthenticateAsync(token))
        {
            DLog.LogError("[GameSaveManager] 云端认证失败，保持本地数据，稍后可重试");
            return false;
        }
        token.ThrowIfCancellationRequested();
        if (HasEndedSince(begun)) return false;
        string userId = service.UserId ?? "";
        Dictionary<Type, IStorageObject> cloud = await service.LoadAllCloudDataAsync(GetSaveDataTypes(), token) ?? [];
        token.ThrowIfCancellationRequested();
        if (HasEndedSince(begun)) return false;
        if (!_inBattle) return Merge(cloud, userId);
        _pendingCloudMerge = new(cloud, userId);
        DLog.Log("[GameSaveManager] 战斗中，云端合并延迟到战斗结束后提交（提交时按最新本地内容重跑合并）");
        return true;
    }

    /// <summary>The game may end while the cloud answers. Its records are gone then, and the late answer would take the place of those on the disk.</summary>
    bool HasEndedSince(int load)
    {
        if (IsReadyForWrites && load == loadCount) return false;
        DLog.Log("[GameSaveManager] InitCloudAsync: 存档会话已结束，放弃本次云端合并");
        return true;
    }

    /// <summary>False when the guard refuses it: progress would be lost.</summary>
    bool Merge(Dictionary<Type, IStorageObject> cloud, string userId)
    {
        if (IsUnexpected(userId))
        {
            _pendingCloudMerge = new(cloud, userId);
            CloudReady = false;
            if (MayGoOnUnasked(_pendingCloudMerge)) return GoOnIn(_pendingCloudMerge, true);
            DLog.LogWarning($"[GameSaveManager] 账号 {currentUserId} 在服务器上已不存在，新账号: {userId}，等待玩家选择");
            return true;
        }
        if (userId != currentUserId)
        {
            FlushAllToLocal();
            if (LocalSaveService.IsFailing)
            {
                // The other user's records come from the disk, and so would what this one has played.
                DLog.LogWarning("[GameSaveManager] 本地存档写入失败，暂不切换账号，稍后重试");
                return false;
            }
            DLog.Log($"[GameSaveManager] userId 变化: {currentUserId} → {userId}，切换本地账号");
            // Who had no game here misses none.
            if (currentUserId != "") nextChange = AwaitsDeletion || UsedDefaults ? EGameChange.Wanted : EGameChange.SignedOut;
            SwitchLocalUser(userId);
        }
        bool isFullPull = UsedDefaults || !LocalSaveService.HasLocalData(currentUserId);
        Dictionary<Type, IStorageObject> staged = new(dataByTypes);
        MergeCloudData(cloud, staged);
        EnsureAllTypesPresent(GetSaveDataTypes(), staged);
        bool isNewAccount = isFullPull && IsUntouched(cloud);
        // Who has chosen a lesser game on another device knows what he gives up.
        if (isNewAccount || !isFullPull && Progress.Of(staged).Choices > Progress.Of(dataByTypes).Choices)
        {
            DLog.Log($"[GameSaveManager] {(isNewAccount ? "全新账号（云端全默认值）" : "玩家已选择此进度")}，跳过进度回退校验并重建基准");
            Progress progress = Progress.Of(staged);
            UpdateProgressBaseline(progress.Level, progress.Chapter);
        }
        else if (!ValidateProgressRegression(staged))
        {
            DLog.LogError("[GameSaveManager] 进度回退校验未通过，放弃本次云端合并");
            return false;
        }
        CommitCloudMerge(staged, isFullPull, userId);
        return true;
    }

    /// <summary>All records come from one side: gold of one game and levels of another would be nobody's.</summary>
    public void MergeCloudData(Dictionary<Type, IStorageObject> cloud, Dictionary<Type, IStorageObject> staged)
    {
        replacedGame = null;
        if (IsUntouched(cloud)) return;
        // What lay in an unreadable file is only in the cloud now.
        foreach (Type type in lostTypes)
            if (cloud.GetValueOrDefault(type) is { IsDefault: false }) staged.Remove(type);
        bool isCloudAhead = Progress.IsCloudAhead(staged, cloud);
        if (isCloudAhead)
        {
            playedHere = NoGame;
            if (Progress.HasNews(staged)) replacedGame = new(staged);
        }
        else if (Progress.HasNews(cloud, staged)) replacedGame = cloud;
        foreach ((Type type, IStorageObject remote) in cloud)
        {
            if (isCloudAhead || !staged.TryGetValue(type, out IStorageObject? local)) staged[type] = remote;
            else PushOver(local, remote);
        }
        DLog.Log($"[GameSaveManager] 合并: 保留{(isCloudAhead ? "云端" : "本地")}进度");
    }

    /// <summary>The record follows the cloud's copy now: as one that knows nothing of it, it would be refused there.</summary>
    static void PushOver(IStorageObject local, IStorageObject remote)
    {
        if (remote.IsDefault) return;
        local.Sequence = Math.Max(local.Sequence, remote.Sequence);
        local.AncestorHash = remote.AncestorHash;
    }

    /// <summary>The record is as on the first day.</summary>
    public bool IsDefaultContent(Type type, IStorageObject local)
    {
        try { return ComparisonText(local) == (LocalSaveService.LoadDefaultBaseline(currentUserId, type) ?? ComparisonText(NewDefault(type))); }
        catch (Exception exception)
        {
            DLog.LogError($"[GameSaveManager] 默认内容比对失败 {type.Name}: {exception.Message}，按非默认处理");
            return false;
        }
    }

    /// <summary>Whether two records hold the same, whatever numbers they have from the cloud.</summary>
    public static bool ContentEquals(Type type, IStorageObject a, IStorageObject b)
    {
        try { return ComparisonText(a) == ComparisonText(b); }
        catch (Exception exception)
        {
            DLog.LogError($"[GameSaveManager] 内容比对失败 {type.Name}: {exception.Message}，按不一致处理");
            return false;
        }
    }

    /// <summary>Keeps a copy of a game that makes way, and remembers what the player owned in it.</summary>
    public void KeepReplaced(string userId, Dictionary<Type, IStorageObject> game, bool isLaterMoment = false)
    {
        LocalSaveService.KeepReplaced(userId, game, isLaterMoment);
        // Another user's are found when his saves are loaded.
        if (userId == currentUserId)
            OpenPurses.Add((Find<SaveMoneyData>(game), Find<SavePurchaseData>(game)));
    }

    /// <summary>A record of a game, or a new one where it has none.</summary>
    public static T Find<T>(IReadOnlyDictionary<Type, IStorageObject> game) where T : class, IStorageObject, new() => game.GetValueOrDefault(typeof(T)) as T ?? new();

    /// <summary>To be called when this game has got what the player had claimed and paid in those that made way.</summary>
    /// <param name="isAllGiven">Else the next start tries again: the other device may have a newer program, which sells what this one doesn't know yet.</param>
    public void ClosePurses(bool isAllGiven)
    {
        FlushAllToLocal();
        if (LocalSaveService.IsFailing) return;
        OpenPurses.Clear();
        if (isAllGiven) LocalSaveService.CloseClaims(currentUserId);
    }

    void FindOpenPurses(string userId)
    {
        (SaveMoneyData, SavePurchaseData)[] purses = [.. LocalSaveService.FindOpenPurses(userId)];
        OpenPurses.Clear();
        OpenPurses.AddRange(purses);
    }

    /// <summary>Makes the merged records those of the game, and lets it push to the cloud from now on.</summary>
    /// <param name="staged">The records that the merge has chosen.</param>
    /// <param name="isFullPull">This device had no saves, and the start has waited for the cloud's.</param>
    /// <param name="authedUserId">Who is signed in.</param>
    public void CommitCloudMerge(Dictionary<Type, IStorageObject> staged, bool isFullPull, string authedUserId)
    {
        dataByTypes.Clear();
        foreach ((Type type, IStorageObject record) in staged) dataByTypes[type] = record;
        // All records go to the cloud, so that none is missing when another game takes their place. What it has already costs no call.
        dirtyTypesForCloud.UnionWith(GetSaveDataTypes());
        if (replacedGame != null) KeepReplaced(currentUserId, replacedGame);
        replacedGame = null;
        if (isFullPull)
        {
            UsedDefaults = false;
            Preferences.Delete(PlayerKeys.FirstPull);
            // What the files here have lost has come from the cloud.
            if (!IsUntouched(staged)) LocalSaveService.HasLostRecords = false;
        }
        // Only a first pull holds up the game: the preferences may not forget it before it is on the disk.
        WriteAll(!isFullPull);
        lostTypes.Clear();
        SettleDeletion(authedUserId);
        Preferences.SetText(PlayerKeys.UserId, authedUserId);
        Preferences.Save();
        CloudReady = true;
        StartCloudDirtyFlushTick();
        OnCloudDataMerged?.Invoke();
        MessageCenter.Broadcast(MessageConst.CloudDataMerged, MessageCenter.NoArgs);
        DLog.Log("[GameSaveManager] InitCloudAsync: 云端初始化完成");
    }

    /// <summary>After a battle: the merge that waited runs over the records as the battle left them.</summary>
    public void TryCommitPendingCloudMerge()
    {
        if (_pendingCloudMerge is not { } pending) return;
        DLog.Log("[GameSaveManager] 战斗结束，提交延迟的云端合并结果（按当前本地内容重跑合并）");
        ClearPendingCloudMerge();
        Merge(pending.CloudData, pending.AuthedUserId);
    }

    public void ClearPendingCloudMerge() => _pendingCloudMerge = null;

    static bool IsUntouched(Dictionary<Type, IStorageObject> cloud) => cloud.Values.All(record => record == null || record.IsDefault);
}
