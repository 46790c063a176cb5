using FrameWork;
using GamePlay.Manager;
using GamePlay.Panel;

namespace Playthrough;

// What somebody does each day.
sealed partial record Stop
{
    static int Power => MoneyManager.Instance.GetMoneyNum(MoneyType.Power);

    static async Task FindPower(Visitor visitor)
    {
        await visitor.Open<UIPowerExchange>("btnClick", 2);
        int before = Power;
        await visitor.Tap("btnVideo");
        await visitor.Until(() => Power > before, "a video brings no power");
        await visitor.BackTo<UIMain>();
    }

    static async Task ClaimTasks(Visitor visitor)
    {
        await visitor.Open<UIDailyTask>("btnDailyTask");
        await visitor.Tap("goGet");
        await visitor.Until(UIManager.Instance.IsPanelOpen<UICommonReward>, "a task pays nothing");
        await visitor.BackTo<UIMain>();
    }

    static async Task SendPatrol(Visitor visitor)
    {
        await visitor.Open<UIPatrolPanel>("btnPatrol");
        int before = Power;
        await visitor.Tap("btnQuick");
        await visitor.Until(() => Power < before, "nobody goes on patrol");
        await visitor.BackTo<UIMain>();
    }
}
