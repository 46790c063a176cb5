using ConfigData;

namespace GamePlay.Panel;

/// <summary>A reward of a fund. Some stand for any thing of their kind, which is drawn at the claim.</summary>
public sealed class UILevelPassItemReward : UIActivityFundRewardItem
{
    protected override CommonRewardData RewardOf(PassPoint.Data step) => MoneyManager.ExchangeRewards(step.Rewards);
}
