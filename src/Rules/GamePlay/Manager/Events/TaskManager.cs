namespace GamePlay.Manager;

/// <summary>
/// Counts what the player does, for the tasks of the day and those of the activities. All stages of a kind of task share one count,
/// and are claimed one after the other; whoever claims pays the reward.
/// </summary>
public sealed partial class TaskManager : SingletonMgr<TaskManager, SaveTaskData>, IBaseMgr
{
    static readonly List<ConfigData.Task.Data> NoRows = [];

    Dictionary<ETaskType, List<ConfigData.Task.Data>>? rowsByType;

    public Dictionary<ETaskSystem, Dictionary<ETaskType, TaskStruct>> TaskDataDic => GetData().taskDataDic;

    public void Init()
    {
        CountWhatIsThere();
        RedDotMgr.Instance.SetCheckFunc(EFunction.DailyTask, static () => Instance.IsRed(ETaskSystem.DailyTask));
    }

    public void OnPassDays()
    {
        ResetTask(ETaskSystem.DailyTask);
        DoneTaskType(ETaskType.Login, 1);
    }

    /// <summary>Something happened that tasks of any system may count. A battle refreshes the dots when it is over.</summary>
    public void DoneTaskType(ETaskType type, int count, bool inBattle = false) => DoneTaskType(ETaskSystem.None, type, count, inBattle);

    public void DoneTaskType(ETaskSystem sys, ETaskType type, int count, bool inBattle = false)
    {
        foreach (ConfigData.Task.Data row in RowsOf(type))
        {
            if (sys != ETaskSystem.None && row.Sys != sys) continue;
            TaskStruct? task = GetTaskData(row.Sys, type);
            if (task == null && row.Stage == 1) Begin(row).Count = count;
            else if (task?.Stage == row.Stage) task.Count = MoneyManager.Sum(task.Count, count);
        }
        Save();
        MessageCenter.Announce(MessageConst.OnTaskDataChanged);
        if (!inBattle) RefreshAllTaskRed();
    }

    /// <summary>Takes a task's open stage as claimed, and opens the next one. A task that nobody has begun only begins.</summary>
    public void GetTaskReward(int id)
    {
        ConfigData.Task.Data row = ConfigData.Task.Get(id)!;
        if (GetTaskData(row.Sys, row.Type) is { } task) task.Stage++;
        else Begin(row);
        Save();
        MessageCenter.Announce(MessageConst.OnTaskDataChanged);
        RefreshAllTaskRed();
    }

    /// <summary>Gives all that waits in a system without a word.</summary>
    public CommonRewardData ClaimAll(ETaskSystem sys)
    {
        CommonRewardData total = new();
        while (GetTaskList(sys).Find(CanClaim) is { } row)
        {
            GetTaskReward(row.ID);
            total.Merge(MoneyManager.ExchangeRewards(row.Rewards));
        }
        MoneyManager.Instance.Give(total, ItemTransactionPlacement.task);
        return total;
    }

    /// <summary>How far a task is; null as long as its stage isn't the open one.</summary>
    public TaskStruct? GetTaskData(int id) =>
        ConfigData.Task.Get(id) is { } row && GetTaskData(row.Sys, row.Type) is { } task && task.Stage == row.Stage ? task : null;

    public TaskStruct? GetTaskData(ETaskSystem sys, ETaskType type) => TaskDataDic.GetValueOrDefault(sys)?.GetValueOrDefault(type);

    /// <summary>Everything of this task's kind was claimed.</summary>
    public bool IsAllDone(ConfigData.Task.Data row) => GetTaskData(row.Sys, row.Type)?.Stage > GetTaskMaxStage(row.Sys, row.Type);

    /// <summary>A task can be claimed.</summary>
    public bool CanClaim(ConfigData.Task.Data row) => GetTaskData(row.ID)?.Count >= row.Args;

    /// <summary>The stages that a task's count has reached, from the open one on: who comes late finds several.</summary>
    public List<ConfigData.Task.Data> GetReached(ConfigData.Task.Data row) =>
        GetTaskData(row.ID) is { } task ? [.. GetStages(row).Where(step => step.Stage >= row.Stage).TakeWhile(step => step.Args <= task.Count)] : [];

    /// <summary>All stages of a task's kind.</summary>
    public List<ConfigData.Task.Data> GetStages(ConfigData.Task.Data row) => RowsOf(row.Type).FindAll(step => step.Sys == row.Sys);

    public int GetTaskMaxStage(ETaskSystem sys, ETaskType type)
    {
        int max = 0;
        foreach (ConfigData.Task.Data row in RowsOf(type))
            if (row.Sys == sys) max = Math.Max(max, row.Stage);
        return max;
    }

    /// <summary>One task of each kind: the open one, or the last when all are claimed.</summary>
    public List<ConfigData.Task.Data> GetTaskList(ETaskSystem sys)
    {
        List<ConfigData.Task.Data> list = [];
        foreach (int id in ConfigData.Task.Keys)
        {
            ConfigData.Task.Data row = ConfigData.Task.Get(id)!;
            if (row.Sys != sys || !IsTaskTypeUnlock(row.Type)) continue;
            int open = Math.Min(GetTaskData(sys, row.Type)?.Stage ?? 1, GetTaskMaxStage(sys, row.Type));
            if (row.Stage == open) list.Add(row);
        }
        return list;
    }

    /// <summary>Nobody is asked for what he can't do yet.</summary>
    public static bool IsTaskTypeUnlock(ETaskType type) => type switch
    {
        ETaskType.MergeStone => StoneManager.Instance.FirstCanMergeTag,
        ETaskType.QuickPatrol => FunctionUnlockMgr.Instance.IsUnlock(EFunction.Patrol),
        _ => true,
    };

    public bool IsRed(ETaskSystem sys) => GetTaskList(sys).Exists(CanClaim);

    /// <summary>An activity that starts anew begins with no task done.</summary>
    public void ResetTask(ETaskSystem sys)
    {
        if (!TaskDataDic.Remove(sys)) return;
        Save();
        RefreshAllTaskRed();
    }

    public void RefreshAllTaskRed()
    {
        RedDotMgr.Instance.Refresh(EFunction.DailyTask);
        RedDotMgr.Instance.Refresh(EFunction.DiceTask);
        RedDotMgr.Instance.Refresh(EFunction.PetLotteryTask);
    }

    public void Destroy() { }

    TaskStruct Begin(ConfigData.Task.Data row)
    {
        if (!TaskDataDic.TryGetValue(row.Sys, out Dictionary<ETaskType, TaskStruct>? tasks)) TaskDataDic[row.Sys] = tasks = [];
        return tasks[row.Type] = new() { System = row.Sys, Type = row.Type };
    }

    /// <summary>A battle asks for each enemy that falls.</summary>
    List<ConfigData.Task.Data> RowsOf(ETaskType type)
    {
        rowsByType ??= ConfigData.Task.Keys.Select(id => ConfigData.Task.Get(id)!).GroupBy(row => row.Type).ToDictionary(rows => rows.Key, rows => rows.ToList());
        return rowsByType.GetValueOrDefault(type) ?? NoRows;
    }
}
