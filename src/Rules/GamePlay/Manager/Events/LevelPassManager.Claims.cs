using ConfigData;

namespace GamePlay.Manager;

// Claims, one by one or all at once. A track that ends pays what the player had reached and left.
public sealed partial class LevelPassManager
{
    /// <summary>
    /// What ended tracks and events have paid, until the lobby tells the player, and the record of the game that got it: one that comes from another device
    /// hasn't.
    /// </summary>
    (CommonRewardData Reward, ServerPassData? Game) leftovers = (new(), null);

    /// <summary>Notes a claim; whoever calls gives the reward.</summary>
    public void GetPassReward(int passId, int id)
    {
        Note(passId, id);
        AnnounceChange();
    }

    /// <summary>Gives what a step brings, and shows it.</summary>
    public void Claim(PassPoint.Data step, CommonRewardData reward)
    {
        GetPassReward(step.Type, step.Id);
        MoneyManager.Instance.Grant(reward, GetRewardPlacement(step.Type));
    }

    /// <summary>What can be claimed in the passes that are open: the sum of it, and the steps.</summary>
    /// <param name="passIds">The passes.</param>
    /// <param name="target">The number of rows that the player has reached.</param>
    public (List<MoneyData> Rewards, List<PassPoint.Data> Steps) GetCanGetPassRewards(List<int> passIds, int target)
    {
        List<PassPoint.Data> steps = [];
        foreach (int passId in passIds)
        {
            if (!PurchaseManager.Instance.CheckPassOpen(passId)) continue;
            steps.AddRange(StepsOf(passId).Values.Take(target).Where(step => !CheckPassReward(passId, step.Id)));
        }
        return (Sum(steps), steps);
    }

    /// <summary>Gives all of it without a word.</summary>
    public CommonRewardData ClaimAll(List<int> passIds, int target)
    {
        CommonRewardData total = new();
        foreach (int passId in passIds)
        {
            (List<MoneyData> rewards, List<PassPoint.Data> steps) = GetCanGetPassRewards([passId], target);
            if (steps.Count == 0) continue;
            foreach (PassPoint.Data step in steps)
            {
                DLog.LogFormat("领取:{0}|{1}", passId, step.Id);
                Note(passId, step.Id);
            }
            CommonRewardData reward = MoneyManager.ExchangeRewards(rewards);
            MoneyManager.Instance.Give(reward, GetRewardPlacement(passId));
            total.Merge(reward);
        }
        if (!total.IsEmpty) AnnounceChange();
        return total;
    }

    /// <summary>Pays what the player has reached on a track that is over. Called again, it pays nothing twice.</summary>
    public void PayLeftovers(List<int> passIds, int level) => TellLater(ClaimAll(passIds, GetTarget(passIds, level)));

    /// <summary>
    /// Pays what the player had reached on tracks that the publisher has closed: he can't claim it there any more, and has perhaps paid for it. A track that
    /// never began pays nothing, although some first steps ask for nothing.
    /// </summary>
    public void PayWhereClosed()
    {
        if (!ABConfig.petABConfig.Open && PowerFundEnd != null) PayLeftovers(PowerPasses, ChapterManager.Instance.PowerLv);
        if (!ABConfig.pvpOpen.Open) PayLeftovers(MatchPasses, RobotDataManager.Instance.Score);
        // A lottery that has begun is played to its end.
        if (!ABConfig.petLotteryABConfig.Open && PetManager.PetLotteryFinishTime is > 0 and long end && end <= Utils.GetTime())
            PayLeftovers(PetManager.LEVEL_PASS_IDS, PetManager.Instance.LotteryPassPoint);
    }

    /// <summary>
    /// A pass that was paid while its event ended, or is confirmed days later, gives at once what the player had reached: its track was
    /// settled without it. Nothing for one that can still be played, nor for the lottery's, which pays only when the next one begins.
    /// </summary>
    public CommonRewardData SettleLate(int passId) =>
        IsOnSale(passId) || PetManager.LEVEL_PASS_IDS.Contains(passId) ? new() : ClaimAll([passId], GetTarget([passId], GetPassLevel(passId)));

    /// <summary>The player has got this, and learns of it in the lobby.</summary>
    public void TellLater(CommonRewardData reward)
    {
        if (leftovers.Game != GetData()) leftovers = (new(), GetData());
        leftovers.Reward.Merge(reward);
    }

    /// <summary>Leaves a kind of money out of what the player is told: he won't find it any more.</summary>
    public void TellNothingOf(int moneyId) => leftovers.Reward.moneyList.RemoveAll(money => money.id == moneyId);

    /// <summary>What the player had left and doesn't know of yet; null when there is nothing. He learns of it once.</summary>
    public CommonRewardData? TakeLeftovers()
    {
        (CommonRewardData taken, ServerPassData? game) = leftovers;
        leftovers = (new(), null);
        return game == GetData() && !taken.IsEmpty ? taken : null;
    }

    /// <summary>A track begins anew.</summary>
    public void Forget(int passId)
    {
        if (PassStatus.Remove(passId)) Save();
    }

    public static ItemTransactionPlacement GetRewardPlacement(int passId) => passId switch
    {
        1 => ItemTransactionPlacement.chapter_pass_free,
        2 or 3 => ItemTransactionPlacement.chapter_pass_iap,
        4 => ItemTransactionPlacement.level_pass_free,
        5 or 6 => ItemTransactionPlacement.level_pass_iap,
        7 => ItemTransactionPlacement.pet_pass_free,
        8 or 9 => ItemTransactionPlacement.pet_pass_iap,
        10 => ItemTransactionPlacement.dice_pass_free,
        11 => ItemTransactionPlacement.dice_pass_iap,
        12 => ItemTransactionPlacement.pvp_pass_free,
        13 => ItemTransactionPlacement.pvp_pass_iap,
        15 => ItemTransactionPlacement.pet_event_pass_free,
        16 => ItemTransactionPlacement.pet_event_pass_iap,
        18 => ItemTransactionPlacement.halloween_pass_free,
        19 => ItemTransactionPlacement.halloween_pass_iap,
        _ => ItemTransactionPlacement.level_pass,
    };

    void Note(int passId, int id)
    {
        if (!PassStatus.TryGetValue(passId, out List<int>? claimed)) PassStatus[passId] = claimed = [];
        if (!claimed.Contains(id)) claimed.Add(id);
        Save();
    }

    static void AnnounceChange() => MessageCenter.Announce(MessageConst.LevelPassChanged);
}
