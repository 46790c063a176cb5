using ConfigData;

namespace GamePlay.Manager;

// The pets' lottery: an activity of some days with a currency of its own. After so many draws without a grand prize the next one is one.
public sealed partial class PetManager
{
    /// <summary>The lottery's passes. Their level is <see cref="LotteryPassPoint"/>.</summary>
    public static readonly List<int> LEVEL_PASS_IDS = [15, 16];

    /// <summary>One for each day of the activity on which the player came.</summary>
    public int LotteryPassPoint
    {
        get => GetData().lotteryPassPoint;
        set
        {
            Store(ref GetData().lotteryPassPoint, value);
            MessageCenter.Announce(MessageConst.PetLotteryPassDataChanged);
        }
    }

    /// <summary>Draws since the last grand prize.</summary>
    public int PetLotteryLuckyValue
    {
        get => GetData().petLotteryLuckyValue;
        set => Store(ref GetData().petLotteryLuckyValue, value);
    }

    /// <summary>Draws in this activity.</summary>
    public int PetLotteryTotalNum
    {
        get => GetData().petLotteryTotalNum;
        set => Store(ref GetData().petLotteryTotalNum, value);
    }

    /// <summary>The presents for many draws that the player has had.</summary>
    public List<int> PetLotteryClaimedPoints => GetData().petLotteryClaimedPoints;

    public static bool IsPetLotteryOpen => LimitedTimeActivityManager.Instance.GetActivityOpenStatus(EFunction.PetLottery);
    public static long PetLotteryFinishTime => LimitedTimeActivityManager.Instance.GetFinishTime(EFunction.PetLottery);

    public bool PetLottery(int num)
    {
        if (num <= 0) return false;
        List<Int3> prizes = Constants.PetLotteryReward;
        int[] grand = Constants.PetLotteryMaxRewardIndex;
        if (!IsPetLotteryOpen) return RefuseDraw("宠物抽奖失败:活动未开启");
        if (prizes.Count == 0) return RefuseDraw("宠物抽奖失败:PetLotteryReward配置为空");
        if (grand.Length == 0) return RefuseDraw("宠物抽奖失败:大奖索引配置为空");
        if (Array.Exists(grand, index => index < 0 || index >= prizes.Count))
            return RefuseDraw($"宠物抽奖失败:大奖索引越界 index:{Array.Find(grand, index => index < 0 || index >= prizes.Count)}");
        if (!Pay(Constants.PetLotteryCostMoney, num)) return RefuseDraw("宠物抽奖失败:货币不足");

        List<WeightedItem<int>> weighted = [.. prizes.Select(static (prize, index) => new WeightedItem<int>(index, prize.z))];
        List<MoneyData> rewards = [];
        int lucky = PetLotteryLuckyValue;
        for (int i = 0; i < num; i++)
        {
            int index = lucky + 1 > Constants.PetLotteryMaxRewardNum ? grand[Dice.Play.Int(0, grand.Length)] : RandomUtils.WeightedRandom(weighted);
            rewards.Add(new(prizes[index].x, prizes[index].y));
            lucky = grand.Contains(index) ? 0 : lucky + 1;
        }
        PetLotteryLuckyValue = lucky;
        PetLotteryTotalNum += num;
        MessageCenter.Announce(MessageConst.PetLotteryDataChanged);
        MoneyManager.Instance.Grant(MoneyManager.ExchangeRewardsNoMerge(rewards), ItemTransactionPlacement.pet);
        return true;
    }

    public bool IsPetLotteryPointClaimed(int pointId) => PetLotteryClaimedPoints.Contains(pointId);

    public bool CanClaimPetLotteryPoint(int pointId) =>
        !IsPetLotteryPointClaimed(pointId) && PetLotteryPoint.Get(pointId) is { } row && PetLotteryTotalNum >= row.Point;

    public bool ClaimPetLotteryPointReward(int pointId)
    {
        if (!IsPetLotteryOpen) return Refuse("领取宠物抽奖阶段奖励失败:活动未开启 id:{0}", pointId);
        if (!CanClaimPetLotteryPoint(pointId)) return Refuse("领取宠物抽奖阶段奖励失败:未达成或已领取 id:{0}", pointId);
        PetLotteryClaimedPoints.Add(pointId);
        SaveImmediate();
        MessageCenter.Announce(MessageConst.PetLotteryDataChanged);
        MoneyManager.Instance.Grant(MoneyManager.ExchangeRewards(PetLotteryPoint.Get(pointId)!.Money), ItemTransactionPlacement.pet);
        return true;
    }

    /// <summary>The lottery is over: its presents and tasks pay what waits. The pass does so when the next one begins, for it owes tickets.</summary>
    public void PayLotteryLeftovers()
    {
        CommonRewardData reward = new();
        foreach (int id in PetLotteryPoint.Keys.Where(CanClaimPetLotteryPoint))
        {
            PetLotteryClaimedPoints.Add(id);
            reward.Merge(MoneyManager.ExchangeRewards(PetLotteryPoint.Get(id)!.Money));
        }
        Save();
        MoneyManager.Instance.Give(reward, ItemTransactionPlacement.pet);
        LevelPassManager.Instance.TellLater(reward);
        LevelPassManager.Instance.TellLater(TaskManager.Instance.ClaimAll(ETaskSystem.PetLottery));
    }

    /// <summary>A new lottery begins: all that belongs to the last one is over, but not the draws without a grand prize.</summary>
    public void ReOpenPetLottery()
    {
        // Old tickets go before the pass pays: those that it owes are good for this lottery.
        List<MoneyData> gain = MoneyManager.CleanExchangeMoney(Constants.PetLotteryCostMoney.id, ItemTransactionPlacement.pet_lottery);
        LevelPassManager.Instance.TellNothingOf(Constants.PetLotteryCostMoney.id);
        LevelPassManager.Instance.TellLater(new() { moneyList = gain });
        LevelPassManager.Instance.PayLeftovers(LEVEL_PASS_IDS, LotteryPassPoint);
        GetData().lotteryPassPointDay = Utils.GetZeroTime();
        LotteryPassPoint = 1;
        PetLotteryTotalNum = 0;
        PetLotteryClaimedPoints.Clear();
        PurchaseManager.Instance.ResetFundData(LEVEL_PASS_IDS);
        TaskManager.Instance.ResetTask(ETaskSystem.PetLottery);
        ShopManager.Instance.ResetActivityGiftData(EFunction.PetLotteryGift);
        SaveImmediate();
        MessageCenter.Announce(MessageConst.PetLotteryDataChanged);
        foreach (EFunction dot in (EFunction[])[EFunction.PetLotteryGift, EFunction.PetLotteryPass, EFunction.PetLotteryTask]) RedDotMgr.Instance.Refresh(dot);
    }

    /// <summary>One point, however many days have passed.</summary>
    void CountLotteryDay()
    {
        long today = Utils.GetZeroTime();
        if (GetData().lotteryPassPointDay >= today) return;
        GetData().lotteryPassPointDay = today;
        LotteryPassPoint++;
    }

    static void InitLotteryDots()
    {
        RedDotMgr dots = RedDotMgr.Instance;
        dots.SetCheckFunc(EFunction.PetLottery, static () => IsPetLotteryOpen && MoneyManager.Instance.GetMoneyNum(MoneyType.PetEventDrawTicket) > 0);
        dots.SetMessage(EFunction.PetLottery, MessageConst.MoneyChanged);
        dots.SetCheckFunc(EFunction.PetLotteryGift, static () => IsPetLotteryOpen && ShopManager.HasFreeActivityGift(EFunction.PetLotteryGift));
        dots.SetMessage(EFunction.PetLotteryGift, MessageConst.ActivityGiftDataChanged);
        dots.SetCheckFunc(EFunction.PetLotteryTask, static () => IsPetLotteryOpen && TaskManager.Instance.IsRed(ETaskSystem.PetLottery));
        dots.SetCheckFunc(EFunction.PetLotteryPass, () => IsPetLotteryOpen && LevelPassManager.Instance.HasReward(LEVEL_PASS_IDS, Instance.LotteryPassPoint));
        foreach (int message in (int[])[MessageConst.MoneyChanged, MessageConst.LevelPassChanged, MessageConst.PetLotteryPassDataChanged])
            dots.SetMessage(EFunction.PetLotteryPass, message);
        foreach (EFunction dot in (EFunction[])[EFunction.PetLottery, EFunction.PetLotteryGift, EFunction.PetLotteryTask, EFunction.PetLotteryPass])
            dots.SetMessage(dot, MessageConst.LimitedTimeActivityRefresh);
    }

    static bool RefuseDraw(string reason)
    {
        DLog.Log(reason);
        return false;
    }
}
