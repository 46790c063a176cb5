using GamePlay.Manager;
using GamePlay.Panel;
using PassPoint = ConfigData.PassPoint;

namespace Playthrough;

// Tracks of rewards.
sealed partial record Stop
{
    /// <summary>Claims all that his level has reached, and gets what the rows show. Then he looks at a pass that is for sale.</summary>
    static async Task ClaimPasses(Visitor visitor)
    {
        const int free = 4;
        LevelPassManager passes = LevelPassManager.Instance;
        await visitor.Open<UILevelPass>("btnLevelPass");
        await visitor.Tap("sw_part", 1);
        int gold = MoneyManager.Instance.GetMoneyNum(MoneyType.Gold), gems = MoneyManager.Instance.GetMoneyNum(MoneyType.Gem);
        List<PassPoint.Data> steps = passes.GetCanGetPassRewards([free], passes.GetTarget([free], LevelPassManager.GetPassLevel(free))).Steps;
        if (steps.Count > 0)
        {
            await visitor.Open<UICommonReward>("btnGetAll");
            await visitor.BackTo<UILevelPass>();
        }
        await visitor.Until(
            () => MoneyManager.Instance.GetMoneyNum(MoneyType.Gold) == gold + Sum(2) && MoneyManager.Instance.GetMoneyNum(MoneyType.Gem) == gems + Sum(6),
            "the rows promise something else");
        await visitor.Open<UIPassBuy>("goBtnBuy1");
        await visitor.BackTo<UILevelPass>();
        await visitor.BackTo<UIMain>();

        int Sum(int money) => steps.SelectMany(static step => step.Rewards).Where(reward => reward.x == money).Sum(static reward => reward.y);
    }
}
