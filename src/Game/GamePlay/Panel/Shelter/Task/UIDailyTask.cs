using Engine.UI;

namespace GamePlay.Panel;

/// <summary>The tasks of the day, or those of an activity. Opened with the system whose tasks it shows.</summary>
public sealed class UIDailyTask : UIPanelBase
{
    [Child] Text txtTitle = null!;
    [Child] UILoopScrollLogic<UIDailyTaskItem> goScroll = null!;
    List<ConfigData.Task.Data> showList = [];
    ETaskSystem taskSystem;

    public override string PrefabPath => "DailyTask/UIDailyTask";
    public override EUIGroupType UIGroupType => EUIGroupType.Normal;

    protected override Dictionary<int, GlobalReceiver> MessageDic =>
        new() { [MessageConst.OnTaskDataChanged] = OnTaskDataChanged, [MessageConst.ChangeLanguage] = OnTaskDataChanged };

    public override void OnOpen(object[] args)
    {
        taskSystem = args is [ETaskSystem system, ..] ? system : ETaskSystem.DailyTask;
        if (taskSystem is ETaskSystem.None or ETaskSystem.Tutorial) DLog.LogError($"通用任务界面 标题文字 未处理的类型[{taskSystem}]");
        Utils.SetLang(txtTitle, taskSystem is ETaskSystem.DiceGame or ETaskSystem.PetLottery ? "UIBhqy9" : "UIMain8");
        goScroll.SetLoadCellFunc((item, index) => item.Show(showList[index]));
        OnTaskDataChanged(args);
    }

    public override void OnClose() { }

    /// <summary>What can be claimed comes first, what is done last.</summary>
    void OnTaskDataChanged(object[] args)
    {
        TaskManager tasks = TaskManager.Instance;
        showList = [.. tasks.GetTaskList(taskSystem).OrderByDescending(tasks.CanClaim).ThenBy(tasks.IsAllDone).ThenBy(row => row.ID)];
        goScroll.Comp.TotalCount = showList.Count;
        goScroll.Comp.RefreshCells();
    }
}
