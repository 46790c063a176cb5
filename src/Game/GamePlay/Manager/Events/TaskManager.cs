namespace GamePlay.Manager;

/// <summary>Daily tasks, and those of the activities.</summary>
public sealed class TaskManager : SingletonMgr<TaskManager, SaveTaskData>, IBaseMgr
{
    public void Init() { }

    public void OnPassDays() { }

    /// <summary>Something happened that tasks may count.</summary>
    public void DoneTaskType(ETaskType type, int count, bool inBattle = false) { }

    public void RefreshAllTaskRed() { }

    public void Destroy() { }
}
