namespace ConfigData;

/// <summary>The shelter's chain of small presents: taking one begins the next.</summary>
public class ShelterConditionReward : Table<ShelterConditionReward, int, ShelterConditionReward.Data>
{
    public class Data : Row
    {
        [Label("等级")] public int Id;
        [Label("领取方式")] public int Type; // 0 time in the game, 1 a video, 2 money
        [Label("奖励内容"), Key<MoneyConfig>] public Int2 Reward; // money, amount
        [Label("消耗货币"), Key<MoneyConfig>] public Int2 CostMoney; // money, amount
        [Label("在线时间(秒)")] public int OnlineTime; // seconds
    }
}
