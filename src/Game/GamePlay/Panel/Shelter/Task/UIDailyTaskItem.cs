using System.Globalization;
using Engine.UI;
using Engine.UI.Controls;

namespace GamePlay.Panel;

/// <summary>A task with its reward.</summary>
public sealed class UIDailyTaskItem : UIItemBase
{
    [Child] Text txtName = null!, txtProgress = null!;
    [Child] Slider sldProgress = null!;
    [Child] UIItemGroupLogic<UICommonItem> goReward = null!;
    [Child] SceneObject goUnGet = null!, goGot = null!;
    SceneObject goGet = null!;
    ConfigData.Task.Data config = null!;

    static TaskManager Tasks => TaskManager.Instance;

    public override void Awake() => goGet = MComponent.GetComp<MButton>("goGet", OnClickGet)!.Owner;

    public void Show(ConfigData.Task.Data config)
    {
        this.config = config;
        bool isDone = Tasks.IsAllDone(config), canClaim = Tasks.CanClaim(config);
        int count = isDone ? config.Args : Math.Min(Tasks.GetTaskData(config.ID)?.Count ?? 0, config.Args);
        Utils.SetLang(txtName, config.Name!, config.Args.ToString(CultureInfo.InvariantCulture));
        txtProgress.Content = $"{count}/{config.Args}";
        sldProgress.Value = (float)count / config.Args;
        goGet.SetActive(canClaim);
        goUnGet.SetActive(!canClaim && !isDone);
        goGot.SetActive(isDone);
        goReward.ClearAllItem();
        foreach (Int2 reward in config.Rewards)
        {
            UICommonItem cell = goReward.AddItem();
            cell.Show(new(reward));
            cell.SetGray(isDone);
        }
    }

    /// <summary>A second press comes when the task has moved on.</summary>
    void OnClickGet()
    {
        if (!Tasks.CanClaim(config)) return;
        CommonRewardData reward = MoneyManager.ExchangeRewards(config.Rewards);
        Tasks.GetTaskReward(config.ID);
        MoneyManager.Instance.Grant(reward, ItemTransactionPlacement.task);
    }
}
