namespace GamePlay.Manager;

// Summoning: food, souls and pieces of pets, for cards or once a day for a video.
public sealed partial class PetManager
{
    /// <summary>The summons for a video today.</summary>
    public int RVCount
    {
        get => GetData().rv_count;
        set => Store(ref GetData().rv_count, value);
    }

    /// <summary>The player wants no dots for summoning.</summary>
    public bool HideSummonRed
    {
        get => GetData().hideSummonRed;
        set
        {
            Store(ref GetData().hideSummonRed, value);
            RedDotMgr.Instance.Refresh(EFunction.Pet);
        }
    }

    public bool SkipSummonAnim
    {
        get => GetData().skipSummonAnim;
        set => Store(ref GetData().skipSummonAnim, value);
    }

    public bool IsSummonRed() => !HideSummonRed && (RVCount < 1 || MoneyManager.Instance.CheckMoney(Constants.PetSummonMoney.id, Constants.PetSummonMoney.num));

    /// <summary>Draws a number of times. The list has an entry for each draw or, merged, for each kind of money.</summary>
    public static List<MoneyData> GetPetReward(int num, bool mergeResult)
    {
        List<MoneyData> rewards = [];
        if (num <= 0) return rewards;
        if (Constants.PetSummonReward.Count == 0)
        {
            DLog.Log("宠物碎片抽奖失败:PetSummonReward配置为空");
            return rewards;
        }
        List<WeightedItem<Int3>> prizes = Weighted(Constants.PetSummonReward);
        for (int i = 0; i < num; i++)
        {
            Int3 prize = RandomUtils.WeightedRandom(prizes);
            if (mergeResult && rewards.Find(one => one.id == prize.x) is { } known) known.num += prize.y;
            else rewards.Add(new(prize.x, prize.y));
        }
        return rewards;
    }

    /// <summary>Summons a number of times, and shows what came. False when nothing did.</summary>
    public static bool GetPetSide(int num, bool free)
    {
        if (Summon(num, free) is not { } reward) return false;
        MoneyManager.Tell(reward);
        return true;
    }

    /// <summary>Summons for today's video. What came is the player's at once, but he doesn't know of it yet.</summary>
    public CommonRewardData? SummonForVideo()
    {
        CommonRewardData? reward = Summon(1, true);
        if (reward != null) RVCount++;
        return reward;
    }

    static CommonRewardData? Summon(int num, bool free)
    {
        List<MoneyData> rewards = GetPetReward(num, false);
        if (rewards.Count == 0)
        {
            DLog.LogFormat("宠物召唤失败:奖励为空 num:{0}", num);
            return null;
        }
        if (!free && !Pay(Constants.PetSummonMoney, num))
        {
            DLog.Log("宠物召唤失败:货币不足");
            return null;
        }
        CommonRewardData reward = MoneyManager.ExchangeRewardsNoMerge(rewards);
        MoneyManager.Instance.Give(reward, ItemTransactionPlacement.pet);
        return reward;
    }

    static bool Pay(MoneyData price, int times) => MoneyManager.Pay([new(price.id, price.num * times)], ItemTransactionPlacement.pet);

    static List<WeightedItem<Int3>> Weighted(List<Int3> prizes) => [.. prizes.Select(static prize => new WeightedItem<Int3>(prize, prize.z))];
}
