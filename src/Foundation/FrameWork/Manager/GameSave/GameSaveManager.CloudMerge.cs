using Quelto.Norvek.Storage;

namespace FrameWork;

// The cloud start: sign in, load the cloud's copies, merge record by record, and commit unless progress would be lost.
public sealed partial class GameSaveManager
{
    bool _inBattle;
    PendingMerge? _pendingCloudMerge;

    /// <summary>A merge that waits for the end of the running battle.</summary>
    sealed record PendingMerge(Dictionary<Type, IStorageObject> CloudData, bool NeedFullPull, string AuthedUserId);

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
        if (userId != currentUserId)
        {
            DLog.Log($"[GameSaveManager] userId 变化: {currentUserId} → {userId}，切换本地账号");
            SwitchLocalUser(userId);
        }
        Dictionary<Type, IStorageObject> cloud = await service.LoadAllCloudDataAsync(GetSaveDataTypes(), token) ?? [];
        token.ThrowIfCancellationRequested();
        if (HasEndedSince(begun)) return false;

        bool isFullPull = UsedDefaults || !LocalSaveService.HasLocalData(currentUserId);
        Dictionary<Type, IStorageObject> staged = new(dataByTypes);
        List<Type> toPush = [];
        if (isFullPull)
        {
            DLog.Log("[GameSaveManager] 本地无数据，全量使用云端数据");
            foreach ((Type type, IStorageObject record) in cloud)
                if (!record.IsDefault) staged[type] = record;
            EnsureAllTypesPresent(GetSaveDataTypes(), staged);
        }
        else
        {
            DLog.Log("[GameSaveManager] 合并云端数据到本地");
            MergeCloudData(cloud, staged, toPush);
        }

        if (isFullPull && IsUntouched(cloud))
        {
            DLog.Log("[GameSaveManager] 全新账号（云端全默认值），跳过进度回退校验并重建基准");
            if (ProgressOf(staged) is var (level, chapter)) UpdateProgressBaseline(level, chapter);
        }
        else if (!ValidateProgressRegression(staged))
        {
            DLog.LogError("[GameSaveManager] 进度回退校验未通过，放弃本次云端合并");
            return false;
        }

        if (_inBattle)
        {
            _pendingCloudMerge = new(cloud, isFullPull, userId);
            DLog.Log("[GameSaveManager] 战斗中，云端合并延迟到战斗结束后提交（提交时按最新本地内容重跑合并）");
        }
        else
        {
            CommitCloudMerge(staged, toPush, isFullPull, userId);
        }
        return true;
    }

    /// <summary>The game may end while the cloud answers. Its records are gone then, and the late answer would take the place of those on the disk.</summary>
    bool HasEndedSince(int load)
    {
        if (IsReadyForWrites && load == loadCount) return false;
        DLog.Log("[GameSaveManager] InitCloudAsync: 存档会话已结束，放弃本次云端合并");
        return true;
    }

    public void MergeCloudData(Dictionary<Type, IStorageObject> cloud, Dictionary<Type, IStorageObject> staged, List<Type> toPush)
    {
        replacedGame = null;
        if (HaveNeverMet(cloud, staged))
        {
            TakeOneGame(cloud, staged, toPush);
            return;
        }
        List<(Type Type, Side Side)> sides = [];
        foreach ((Type type, IStorageObject remote) in cloud)
            sides.Add((type, staged.TryGetValue(type, out IStorageObject? local) ? Choose(type, local, remote) : Side.Cloud));
        // What both have changed goes with the majority, and the rest with it: gold of one battle and levels of another would be nobody's game.
        int clouds = sides.Count(static one => one.Side == Side.CloudWroteMore), locals = sides.Count(static one => one.Side == Side.LocalWroteMore);
        bool isContested = clouds + locals > 0, isCloudAhead = clouds >= locals;
        if (isContested && isCloudAhead) replacedGame = new(staged);
        foreach ((Type type, Side side) in sides)
        {
            if (side == Side.Untouched) continue;
            if (side == Side.Cloud || side != Side.Local && (isContested ? isCloudAhead : side == Side.CloudChanged)) staged[type] = cloud[type];
            else PushOver(type, staged[type], cloud[type], toPush);
        }
    }

    /// <summary>Who has the progress of one record.</summary>
    enum Side
    {
        /// <summary>Nobody has any.</summary>
        Untouched,

        /// <summary>The other one has nothing of it.</summary>
        Local, Cloud,

        /// <summary>The other one has it as it was when they last agreed.</summary>
        LocalChanged, CloudChanged,

        /// <summary>Both have changed it.</summary>
        LocalWroteMore, CloudWroteMore,
    }

    /// <summary>The record follows the cloud's copy now: as one that knows nothing of it, it would be refused there.</summary>
    static void PushOver(Type type, IStorageObject local, IStorageObject remote, List<Type> toPush)
    {
        toPush.Add(type);
        if (remote.IsDefault) return;
        local.Sequence = Math.Max(local.Sequence, remote.Sequence);
        local.AncestorHash = remote.AncestorHash;
    }

    Side Choose(Type type, IStorageObject local, IStorageObject remote)
    {
        string name = type.Name;
        if (remote.IsDefault)
        {
            if (local.IsDefault && IsDefaultContent(type, local)) return Side.Untouched;
            DLog.Log($"[GameSaveManager] 合并: 保留本地数据 {name}（云端为默认值，本地较新）");
            return Side.Local;
        }
        if (lostTypes.Contains(type) || local.IsDefault && IsDefaultContent(type, local))
        {
            DLog.Log($"[GameSaveManager] 合并: 用云端数据替换 {name}（本地为默认值）");
            return Side.Cloud;
        }
        if (local.IsDefault)
        {
            DLog.Log($"[GameSaveManager] 合并: 保留本地数据 {name}（Sequence==1 但内容非默认,属离线进度）");
            return Side.LocalWroteMore;
        }
        if (ContentEquals(type, local, remote))
        {
            DLog.Log($"[GameSaveManager] 合并: 用云端实例对齐 {name}（内容一致，cloud seq={remote.Sequence}）");
            return Side.Cloud;
        }
        // Devices that only looked at the game have raised the number, too: it says nothing while one side holds what both came from.
        if (!string.IsNullOrEmpty(local.AncestorHash) && local.AncestorHash == remote.AncestorHash)
        {
            DLog.Log($"[GameSaveManager] 合并: 保留本地数据 {name}（云端自上次同步后未变）");
            return Side.LocalChanged;
        }
        if (SyncedStorageSerializer.IsUnchangedSinceAncestor(local))
        {
            DLog.Log($"[GameSaveManager] 合并: 用云端数据替换 {name}（本地自上次同步后未变）");
            return Side.CloudChanged;
        }
        bool isCloudAhead = local.Sequence < remote.Sequence - 1;
        DLog.Log($"[GameSaveManager] 合并: {name} 两端均有修改（cloud seq={remote.Sequence}, local seq={local.Sequence}）");
        return isCloudAhead ? Side.CloudWroteMore : Side.LocalWroteMore;
    }

    public bool IsDefaultContent(Type type, IStorageObject local)
    {
        try
        {
            string baseline = LocalSaveService.LoadDefaultBaseline(currentUserId, type) ?? ComparisonText(NewDefault(type));
            return ComparisonText(local) == baseline;
        }
        catch (Exception exception)
        {
            DLog.LogError($"[GameSaveManager] 默认内容比对失败 {type.Name}: {exception.Message}，按非默认处理");
            return false;
        }
    }

    public bool ContentEquals(Type type, IStorageObject a, IStorageObject b)
    {
        try { return ComparisonText(a) == ComparisonText(b); }
        catch (Exception exception)
        {
            DLog.LogError($"[GameSaveManager] 内容比对失败 {type.Name}: {exception.Message}，按不一致处理");
            return false;
        }
    }

    public void CommitCloudMerge(Dictionary<Type, IStorageObject> staged, List<Type> toPush, bool isFullPull, string authedUserId)
    {
        dataByTypes.Clear();
        foreach ((Type type, IStorageObject record) in staged) dataByTypes[type] = record;
        // Some may have been on their way to the cloud when the last game ended. What it has already costs no call.
        dirtyTypesForCloud.UnionWith(toPush.Concat(staged.Keys.Where(type => !staged[type].IsDefault || !IsDefaultContent(type, staged[type]))));
        KeepReplacedGame();
        if (isFullPull)
        {
            UsedDefaults = false;
            Preferences.Delete(PullPendingKey);
        }
        WriteAll();
        lostTypes.Clear();
        Preferences.SetText(UserIdKey, authedUserId);
        Preferences.Save();
        CloudReady = true;
        StartCloudDirtyFlushTick();
        OnCloudDataMerged?.Invoke();
        MessageCenter.Broadcast(MessageConst.CloudDataMerged, MessageCenter.NoArgs);
        DLog.Log("[GameSaveManager] InitCloudAsync: 云端初始化完成");
    }

    /// <summary>After a battle: the merge that waited runs again over the records as the battle left them.</summary>
    public void TryCommitPendingCloudMerge()
    {
        if (_pendingCloudMerge is not { } pending) return;
        DLog.Log("[GameSaveManager] 战斗结束，提交延迟的云端合并结果（按当前本地内容重跑合并）");
        ClearPendingCloudMerge();
        Dictionary<Type, IStorageObject> staged = new(dataByTypes);
        List<Type> toPush = [];
        if (pending.NeedFullPull) TakeUntouched(pending.CloudData, staged, toPush);
        else MergeCloudData(pending.CloudData, staged, toPush);

        if (pending.NeedFullPull && IsUntouched(pending.CloudData) || ValidateProgressRegression(staged))
            CommitCloudMerge(staged, toPush, pending.NeedFullPull, pending.AuthedUserId);
        else DLog.LogError("[GameSaveManager] 延迟合并提交时进度回退校验未通过，放弃本次合并，保留本地数据");
    }

    public void ClearPendingCloudMerge() => _pendingCloudMerge = null;

    /// <summary>The cloud's copies for all records that nobody has changed since.</summary>
    void TakeUntouched(Dictionary<Type, IStorageObject> cloud, Dictionary<Type, IStorageObject> staged, List<Type> toPush)
    {
        foreach ((Type type, IStorageObject remote) in cloud)
        {
            if (remote.IsDefault) continue;
            if (!staged.TryGetValue(type, out IStorageObject? local) || IsDefaultContent(type, local))
            {
                staged[type] = remote;
                continue;
            }
            PushOver(type, local, remote, toPush);
            DLog.Log($"[GameSaveManager] 延迟合并: 保留本地数据 {type.Name}（暂存期间产生的本地进度）");
        }
        EnsureAllTypesPresent(GetSaveDataTypes(), staged);
    }

    static bool IsUntouched(Dictionary<Type, IStorageObject> cloud) => cloud.Values.All(record => record == null || record.IsDefault);
}
