using GamePlay.Panel;

namespace Game.Tests.Panel;

/// <summary>What players come back for each day: power, tasks, the patrol.</summary>
static class HabitScreens
{
    static UIManager Panels => UIManager.Instance;
    static PowerManager Power => PowerManager.Instance;
    static TaskManager Tasks => TaskManager.Instance;

    public static IEnumerable<ScreenCase> All()
    {
        yield return new("power", () =>
        {
            Power.SupplyTimeList.Clear();
            Power.SupplyTimeList.Add(Utils.GetZeroTime() - 3 * 3600);
            Panels.OpenPanel<UIPowerExchange>();
        });
        yield return new("power, all used up", () =>
        {
            Power.SupplyTimeList.Clear();
            (Power.VideoGetTimes, Power.BuyRemainTimes) = (Constants.POWER_EXCHANGE_VIDEO_MAX, 0);
            Panels.OpenPanel<UIPowerExchange>();
        });
        yield return new("daily tasks", () =>
        {
            Tasks.OnPassDays();
            Tasks.DoneTaskType(ETaskType.KillEnemy, 137);
            Tasks.DoneTaskType(ETaskType.PlayChapter, 1);
            Tasks.GetTaskReward(1);
            Panels.OpenPanel<UIDailyTask>();
        });
        yield return new("patrol", () =>
        {
            (Power.PatrolStartTime, Power.QuickPatrolTimes) = (Utils.GetTime() - 7 * 3600 - 2520, 0);
            Panels.OpenPanel<UIPatrolPanel>();
        }, 1.2);
        yield return new("patrol, used up", () =>
        {
            (Power.PatrolStartTime, Power.QuickPatrolTimes) = (Utils.GetTime() - 30 * 3600, 9);
            Panels.OpenPanel<UIPatrolPanel>();
        }, 1.2);
        yield return new("patrol with the card", () =>
        {
            PurchaseManager.Instance.OpenCard(EPrivilegeCardType.Month);
            MoneyManager.Instance.AddMoney(MoneyType.Power, 60, ItemTransactionPlacement.gm);
            Power.PatrolUseCardSkin = true;
            Panels.OpenPanel<UIPatrolPanel>();
        }, 1.2);
    }
}
