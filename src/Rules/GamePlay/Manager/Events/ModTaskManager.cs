using ConfigData;

namespace GamePlay.Manager;

/// <summary>
/// The missions for weapon mods, another group each week. There are only so many mods of each kind, and other players take some
/// away every hour.
/// </summary>
public sealed class ModTaskManager : SingletonMgr<ModTaskManager, SaveModTaskData>, IBaseMgr
{
    static bool IsOpen => FunctionUnlockMgr.Instance.IsUnlock(EFunction.ModTask);

    /// <summary>0 before the first.</summary>
    public int ModTaskGroup
    {
        get => GetData().modTaskGroup;
        private set => Store(ref GetData().modTaskGroup, value);
    }

    /// <summary>How many mods each mission of the week still has.</summary>
    public Dictionary<int, int> ModTaskRemainDic => GetData().modTaskRemainDic;

    /// <summary>The missions of the week that the table knows. Others have left it, or came with an update that this device lacks.</summary>
    public IEnumerable<int> Missions => ModTaskRemainDic.Keys.Where(ModTask.Exist);

    Dictionary<int, long> ModTaskLastCalcTimeDic => GetData().modTaskLastCalcTimeDic;

    public void Init() => MessageCenter.Register(MessageConst.NewFunctionUnlock, OnFunctionUnlock);

    public void LaterInit()
    {
        if (IsOpen && !Missions.Any()) NextModTaskGroup(true);
    }

    /// <summary>Also comes at midnight while the game runs, so that a new week is noticed once and not twice.</summary>
    public void OnPassDays(bool sameWeek)
    {
        if (IsOpen && !sameWeek) NextModTaskGroup(false);
    }

    /// <summary>Starts the next group that has something for the player; after the last group comes the first.</summary>
    public void NextModTaskGroup(bool isInit)
    {
        int last = ModTask.Keys.Max(static id => ModTask.Get(id)!.Group), next = isInit ? 1 : ModTaskGroup % last + 1;
        for (int tried = 1; tried < last && IsGroupDone(next); tried++) next = next % last + 1;
        ModTaskGroup = next;
        ModTaskRemainDic.Clear();
        foreach (int id in ModTask.Keys)
            if (ModTask.Get(id) is { } row && row.Group == ModTaskGroup) ModTaskRemainDic[id] = row.Limit;
        ModTaskLastCalcTimeDic.Clear();
        CalcModTaskRemain();
        Save();
        DLog.Log($"开始下一组配件任务 Group[{ModTaskGroup}] Id[{string.Join(',', ModTaskRemainDic.Keys)}]");
        MessageCenter.Broadcast(MessageConst.NextModTaskGroup, MessageCenter.NoArgs);
    }

    /// <summary>The player has all mods of a group; without a group, all that missions have.</summary>
    public static bool IsGroupDone(int group = 0) =>
        ModTask.Keys.Select(static id => ModTask.Get(id)!).All(row => (group > 0 && row.Group != group) || WeaponManager.Instance.IsModUnlock(row.ModId));

    /// <summary>Takes away what others have won since the last time; at first since the week began.</summary>
    public void CalcModTaskRemain()
    {
        if (!IsOpen) return;
        DateTime time = Utils.GetTimeNow();
        long now = Utils.ToSeconds(time), monday = Utils.ToSeconds(Utils.GetMonday(time));
        foreach (int id in Missions.ToArray())
        {
            long hours = (now - ModTaskLastCalcTimeDic.GetValueOrDefault(id, monday)) / TimeUtils.HOUR_SECOND;
            ModTaskLastCalcTimeDic[id] = now;
            int[] steps = ModTask.Get(id)!.ReduceNum;
            int remain = ModTaskRemainDic[id];
            for (long i = 0; i < hours && remain > 0 && steps.Length > 0; i++) remain -= steps[Dice.Play.Int(0, steps.Length)];
            ModTaskRemainDic[id] = Math.Max(remain, 0);
        }
        Save();
    }

    public int GetModTaskRemain(int taskId) => ModTaskRemainDic.GetValueOrDefault(taskId);

    public void ReduceModTaskRemainByTask(int taskId, int reduce)
    {
        if (!ModTaskRemainDic.TryGetValue(taskId, out int remain)) return;
        ModTaskRemainDic[taskId] = Math.Max(remain - reduce, 0);
        SaveImmediate();
    }

    /// <summary>The player has won a mod.</summary>
    public void ReduceModTaskRemainByModId(int modId, int reduce)
    {
        foreach (int id in Missions)
        {
            if (ModTask.Get(id)!.ModId != modId) continue;
            ReduceModTaskRemainByTask(id, reduce);
            return;
        }
    }

    /// <summary>The last of the mission's chapters that the player has reached; -1 when he has reached none.</summary>
    public static int GetModTaskTargetChapterId(int taskId)
    {
        int target = -1;
        foreach (int chapter in ModTask.Get(taskId)!.Chapters)
        {
            if (chapter > ChapterManager.Instance.ChapterId) break;
            target = chapter;
        }
        return target;
    }

    public void Destroy() => MessageCenter.UnRegister(MessageConst.NewFunctionUnlock, OnFunctionUnlock);

    void OnFunctionUnlock(object[] args)
    {
        if (((List<EFunction>)args[0]).Contains(EFunction.ModTask)) NextModTaskGroup(true);
    }
}
