using ConfigData;

namespace GamePlay.Manager;

// The patrol brings the rewards of the last passed chapter by the hour, whether the player is there or not.
public sealed partial class PowerManager
{
    /// <summary>Since when rewards gather; 0 before the feature opens.</summary>
    public long PatrolStartTime { get => GetData().patrolStartTime; set => Store(ref GetData().patrolStartTime, value); }

    /// <summary>Quick patrols today.</summary>
    public int QuickPatrolTimes
    {
        get => GetData().quickPatrolTimes;
        set
        {
            Store(ref GetData().quickPatrolTimes, value);
            RedDotMgr.Instance.Refresh(EFunction.Patrol);
        }
    }

    public bool PatrolUseCardSkin
    {
        get => GetData().patrolUseCardSkin;
        set
        {
            Store(ref GetData().patrolUseCardSkin, value);
            MessageCenter.Announce(MessageConst.PartialUseCardSkinChange);
        }
    }

    static float CardFactor => 1 + (HasSupremeCard ? Constants.PATROL_LIFT_TIME_CARD_REWARD_RATIO : 0);

    public void CheckFirstPatrolStart()
    {
        if (PatrolStartTime == 0 && FunctionUnlockMgr.Instance.IsUnlock(EFunction.Patrol)) PatrolStartTime = Utils.GetTime();
    }

    public int GetPatrolMaxHours() => (int)(Constants.PATROL_MAX_HOURS * (1 + (HasSupremeCard ? Constants.PATROL_MONTH_CARD_MAX_HOUR_RATIO : 0)));

    public int GetPatrolMaxSeconds() => GetPatrolMaxHours() * TimeUtils.HOUR_SECOND;

    /// <summary>How long the patrol has been out, in seconds, up to its limit.</summary>
    public int GetPatrolSeconds() => PatrolStartTime == 0 ? 0 : (int)Math.Clamp(Utils.GetTime() - PatrolStartTime, 0, GetPatrolMaxSeconds());

    /// <summary>Rewards come for whole hours.</summary>
    public int GetPatrolHours() => GetPatrolSeconds() / TimeUtils.HOUR_SECOND;

    /// <summary>The row of a chapter in the table that is in use; null when it has none.</summary>
    public static ChapterTemplate.Data? GetChapterProperty(int lv)
    {
        string table = ABConfig.chapter.GetChapterName();
        return ChapterTemplate.ExistClassRow(table, lv) ? ChapterTemplate.Get(table, lv) : null;
    }

    /// <summary>What an hour of a chapter's patrol brings, with what a card adds: as the player reads it, so it is paid.</summary>
    /// <param name="mul">The number of patrols at a time.</param>
    public static List<MoneyData> GetHourReward(ChapterTemplate.Data row, int mul = 1) =>
        [.. row.PatrolIDs.Zip(row.PatrolNums, (id, num) => new MoneyData(id, WithCard(id, num * mul)))];

    /// <summary>What a quick patrol brings for sure: an hour's rewards, and stones that show what they are when they come.</summary>
    public static List<MoneyData> GetQuickReward(ChapterTemplate.Data row, int mul)
    {
        List<MoneyData> rewards = GetHourReward(row, mul);
        if (row.StoneNums.Length == 0) return rewards;
        EQuality quality = row.StoneQuality.Min();
        int stone = MoneyConfig.Keys.FirstOrDefault(id => MoneyConfig.Get(id) is { Type: EMoneyType.RandomStone } token && token.Quality == quality);
        if (stone != 0) rewards.Add(new(stone, row.StoneNums.Min() * mul));
        return rewards;
    }

    /// <summary>Pays the whole hours and keeps the one that has begun; what lies beyond the limit is lost.</summary>
    public void PatrolGetClaimReward()
    {
        int hours = GetPatrolHours();
        if (hours < 1 || GetChapterProperty(ChapterManager.Instance.FinishedChapters) is not { } row) return;
        PatrolStartTime = GetPatrolSeconds() == GetPatrolMaxSeconds() ? Utils.GetTime() : PatrolStartTime + hours * TimeUtils.HOUR_SECOND;
        CommonRewardData reward = MoneyManager.ExchangeRewards(GetHourReward(row), ratio: hours);
        MoneyManager.Instance.Grant(reward, ItemTransactionPlacement.patrol);
        MessageCenter.Announce(MessageConst.PatrolGetRewardClaim);
        RedDotMgr.Instance.Refresh(EFunction.Patrol);
    }

    /// <summary>Pays power for some patrol at once.</summary>
    public void PatrolGetQuickReward(int mul)
    {
        int level = ChapterManager.Instance.FinishedChapters;
        MoneyData price = new(MoneyType.Power, mul * Constants.QUICK_PATROL_COST_POWER);
        if (GetChapterProperty(level) == null || !MoneyManager.Pay([price], ItemTransactionPlacement.patrol)) return;
        (List<MoneyData> moneys, List<StoneData> stones) = CalcChapterPatrolReward(level, 1, 1, mul);
        foreach (MoneyData money in moneys) money.num = WithCard(money.id, money.num);
        MoneyManager.Instance.Grant(new() { moneyList = moneys, stoneList = stones }, ItemTransactionPlacement.patrol);
        if (!HasSupremeCard) QuickPatrolTimes++;
        TaskManager.Instance.DoneTaskType(ETaskType.QuickPatrol, mul);
        MessageCenter.Announce(MessageConst.PatrolGetRewardQuick);
    }

    /// <summary>
    /// What some patrols of a chapter bring, each a share of an hour's rewards: the product of <paramref name="delta"/> and <paramref name="rate"/>.
    /// </summary>
    public static (List<MoneyData> Moneys, List<StoneData> Stones) CalcChapterPatrolReward(int level, float delta, float rate, int mul)
    {
        ChapterTemplate.Data row = GetChapterProperty(level)!;
        CommonRewardData reward = MoneyManager.ExchangeRewards(row.PatrolIDs, [.. row.PatrolNums.Select(num => Share(num) * mul)]);
        reward.moneyList.RemoveAll(money => money.num == 0);
        if (row.StoneNums.Length > 0)
        {
            int count = Share(RandomUtils.WeightedRandom(Weighted(row.StoneNums, row.StoneNumRatios))) * mul;
            List<WeightedItem<EQuality>> qualities = Weighted(row.StoneQuality, row.StoneQualityRatio);
            for (int i = 0; i < count; i++)
            {
                if (StoneManager.stoneStagePoolDic.TryGetValue(RandomUtils.WeightedRandom(qualities), out List<int>? pool))
                    reward.stoneList.Add(new(pool[Dice.Play.Int(0, pool.Count)], 1));
            }
        }
        return (reward.moneyList, reward.stoneList);

        int Share(int num) => Math.Min((int)MathF.Round(num * rate * delta), num);
    }

    /// <summary>A quick patrol without a video can be had.</summary>
    public bool HasPatrolRed() => !HasSupremeCard && QuickPatrolTimes < Constants.QUICK_PATROL_NO_AD_MAX_TIMES && Power >= Constants.QUICK_PATROL_COST_POWER;

    static int WithCard(int id, int num) =>
        Constants.QUICK_PATROL_RATIO_MONEY_IDS.Contains(id) || MoneyConfig.Get(id)?.Type == EMoneyType.RandomWeaponPiece
            ? (int)MathF.Round(CardFactor * num)
            : num;

    static List<WeightedItem<T>> Weighted<T>(T[] items, int[] weights) => [.. items.Select((item, i) => new WeightedItem<T>(item, weights[i]))];
}
