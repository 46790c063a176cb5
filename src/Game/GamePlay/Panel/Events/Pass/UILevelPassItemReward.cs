using ConfigData;

namespace GamePlay.Panel;

/// <summary>The reward of a fund, among which are things that are drawn.</summary>
public sealed class UILevelPassItemReward : UIActivityFundRewardItem
{
    protected override CommonRewardData RewardOf(PassPoint.Data step) => MoneyManager.ExchangeRewards(step.Rewards);
}
