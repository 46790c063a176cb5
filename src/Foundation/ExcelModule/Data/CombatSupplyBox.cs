namespace ConfigData;

/// <summary>Boxes of packs that are offered to the player after lost battles.</summary>
public class CombatSupplyBox : Table<CombatSupplyBox, EFunction, CombatSupplyBox.Data>
{
    public class Data : Row
    {
        [Label("功能ID")] public EFunction Func;
        [Label("是否是付费用户")] public bool AnyIAP; // for players who have ever paid
        [Label("每天第n次失败后开启")] public int FailCountOpen; // lost battles of the day
        [Label("每失败几次弹出")] public int FailCountRepeat;
        [Label("存在时间(分钟)")] public int Duration; // minutes
        [Label("奖励"), Key<CombatSupplyBoxReward>] public int[] Rewards = [];
    }
}
