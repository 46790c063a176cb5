using System.Globalization;
using Engine.UI;
using Engine.UI.Controls;

namespace GamePlay.Panel;

/// <summary>A task with its reward. Stages that are reached are one: they are claimed together. Once all are claimed, it tells what they have paid, but not how much: part of it came earlier.</summary>
public sealed class UIDailyTaskItem : UIItemBase
{
    /// <summary>What each reward after the first takes from the room of the text.</summary>
    const float RewardWidth = 120;

    [Child] Text txtName = null!, txtProgress = null!;
    [Child] Slider sldProgress = null!;
    [Child] UIItemGroupLogic<UICommonItem> goReward = null!;
    [Child] UIRect goText = null!;
    [Child] SceneObject goUnGet = null!, goGot = null!;
    [Child] MButton goGet = null!;
    ConfigData.Task.Data config = null!;

    static TaskManager Tasks => TaskManager.Instance;

    public override void Awake() => BindClick(goGet, OnClickGet);

    public void Show(ConfigData.Task.Data config)
    {
        this.config = config;
        bool isDone = Tasks.IsAllDone(config);
        List<ConfigData.Task.Data> reached = Tasks.GetReached(config);
        int goal = reached.Count > 0 ? reached[^1].Args : config.Args;
        int count = isDone ? goal : Math.Min(Tasks.GetTaskData(config.ID)?.Count ?? 0, goal);
        Utils.SetLang(txtName, config.Name!, goal.ToString(CultureInfo.InvariantCulture));
        txtProgress.Content = $"{count}/{goal}";
        sldProgress.Value = (float)count / goal;
        goGet.Owner.SetActive(reached.Count > 0);
        goUnGet.SetActive(reached.Count == 0 && !isDone);
        goGot.SetActive(isDone);
        goReward.ClearAllItem();
        List<ConfigData.Task.Data> shown = isDone ? Tasks.GetStages(config) : reached.Count > 0 ? reached : [config];
        foreach (IGrouping<int, Int2> reward in shown.SelectMany(static step => step.Rewards).GroupBy(static reward => reward.x))
        {
            UICommonItem cell = goReward.AddItem();
            cell.Show(new(reward.Key, reward.Sum(static part => part.y)), openDetail: reached.Count == 0, showNum: !isDone);
            cell.SetCallBack(0, (_, _) => OnClickGet());
            cell.SetGray(isDone);
        }
        goText.Stretch(RewardWidth * (goReward.GetItemCount() - 1));
    }

    /// <summary>Gives the rewards of all stages that are reached. At a second press there are none any more.</summary>
    void OnClickGet()
    {
        List<ConfigData.Task.Data> reached = Tasks.GetReached(config);
        if (reached.Count == 0) return;
        CommonRewardData reward = MoneyManager.ExchangeRewards(reached.SelectMany(static step => step.Rewards).ToArray());
        foreach (ConfigData.Task.Data step in reached) Tasks.GetTaskReward(step.ID);
        MoneyManager.Instance.Grant(reward, ItemTransactionPlacement.task);
    }
}
