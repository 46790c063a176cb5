using Quelto.Norvek.Storage;

/// <summary>How far every task is.</summary>
[StorageObject("SaveTaskData", false, false)]
public sealed class SaveTaskData : SaveBaseData<SaveTaskData>
{
    public Dictionary<ETaskSystem, Dictionary<ETaskType, TaskStruct>> taskDataDic = [];
    public int TutorialTaskId = Constants.TUTORIAL_TASK_START_ID; // the running one of the lobby's chain
}
