using System.Globalization;
using Engine.UI;

namespace GamePlay.Panel;

/// <summary>The task that leads a new player on. Done, it pays at a touch and makes room for the next.</summary>
public sealed class UIMainTutorialTask : UIItemBase
{
    /// <summary>The chapter with whose first try the tasks come: before, the tutorial leads.</summary>
    const int FirstChapter = 2;

    [Child] Text txtTask = null!;
    [Child] SceneObject goRed = null!;
    ConfigData.Task.Data? config;
    TaskStruct? task;

    protected override Dictionary<int, GlobalReceiver> MessageDic =>
        new() { [MessageConst.OnTaskDataChanged] = OnTaskDataChanged, [MessageConst.ChangeLanguage] = OnTaskDataChanged };

    static TaskManager Tasks => TaskManager.Instance;

    /// <summary>Null when the player has done them all.</summary>
    static ConfigData.Task.Data? Current => ConfigData.Task.Exist(Tasks.TutorialTaskID) ? ConfigData.Task.Get(Tasks.TutorialTaskID) : null;

    bool IsDone => config != null && task?.Count >= config.Args;

    public override void Awake()
    {
        uiObj!.Get<MButton>()!.Clicked = OnClickItem;
    }

    public override void Refresh()
    {
        ChapterManager chapters = ChapterManager.Instance;
        bool isBeginner = chapters.ChapterId <= FirstChapter && chapters.GetChapterAttemptCount(FirstChapter) < 1;
        config = isBeginner ? null : Current;
        task = config == null ? null : Tasks.GetTaskData(config.ID);
        SetActive(config != null);
        if (config == null) return;
        string progress = $"<color={(IsDone ? "#2df758" : "#fd5b5b")}>({Math.Min(task?.Count ?? 0, config.Args)}/{config.Args})</color>";
        Utils.SetLang(txtTask, config.Name!, progress, config.Args.ToString(CultureInfo.InvariantCulture));
        goRed.SetActive(IsDone);
    }

    public void OnClickItem()
    {
        if (!IsDone) return;
        ConfigData.Task.Data done = config!;
        Tasks.TutorialTaskID++;
        Tasks.GetTaskReward(done.ID);
        if (Current is { ReCount: true } next) Tasks.ResetTaskCount(next.Sys, next.Type);
        CommonRewardData reward = MoneyManager.ExchangeRewards(done.Rewards, [.. done.Stones.Select(static stone => stone.x)], [.. done.Stones.Select(static stone => stone.y)]);
        MoneyManager.Instance.Grant(reward, ItemTransactionPlacement.tutorial_task, areStonesDrawn: false);
        Refresh();
    }

    void OnTaskDataChanged(object[] args) => Refresh();
}
