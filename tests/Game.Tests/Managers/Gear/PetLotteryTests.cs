using ConfigData;

namespace Game.Tests.Managers;

public sealed class PetLotteryTests : IDisposable
{
    readonly Session session;

    public PetLotteryTests()
    {
        ABConfig.petABConfig = new() { Open = true, UnlockLv = 4 };
        ABConfig.petLotteryABConfig = new() { Open = true };
        session = new();
        AccountManager.Instance.PlayerLv = FunctionUnlock.Get(EFunction.PetLottery)!.ParamArgs1[0];
        FunctionUnlockMgr.Instance.CheckAll(true);
    }

    public void Dispose()
    {
        session.Dispose();
        (ABConfig.petABConfig, ABConfig.petLotteryABConfig) = (new(), new());
    }

    [Fact]
    public void A_finished_task_shows_and_the_next_lottery_begins_with_none_done()
    {
        Assert.True(PetManager.IsPetLotteryOpen);
        TaskManager.Instance.DoneTaskType(ETaskType.KillEnemy, 500);
        session.Host.Run(1);
        Assert.True(RedDotMgr.Instance.IsRed(EFunction.PetLotteryTask));
        session.Restart(TimeSpan.FromDays(14));
        Assert.True(PetManager.IsPetLotteryOpen);
        Assert.Null(TaskManager.Instance.GetTaskData(ETaskSystem.PetLottery, ETaskType.KillEnemy));
    }

    [Fact]
    public void Tickets_that_were_sold_out_are_for_sale_again_in_the_next_lottery()
    {
        const int TicketsForGems = 13;
        ShopManager.Instance.BuyActivityGift(TicketsForGems);
        session.Restart(TimeSpan.FromDays(1));
        Assert.Equal(1, ShopManager.Instance.GetActivityGiftBuyCount(TicketsForGems));
        session.Restart(TimeSpan.FromDays(13));
        Assert.Equal((true, 0), (PetManager.IsPetLotteryOpen, ShopManager.Instance.GetActivityGiftBuyCount(TicketsForGems)));
    }

    /// <summary>For whoever comes each day, does all tasks and has some gems. Tickets are good for one lottery.</summary>
    [Fact]
    public void One_lottery_has_tickets_enough_for_all_presents_without_a_payment()
    {
        int days = LimitedTimeActivity.Keys.Select(static id => LimitedTimeActivity.Get(id)!).Single(static row => row.FuncType == EFunction.PetLottery).OpenDays;
        int gifts = ShopManager.GetActivityGifts(EFunction.PetLotteryGift).Where(static gift => gift.BuyType != EBuyType.Pay)
            .Sum(gift => Tickets(gift.Rewards) * gift.LimitCount * (gift.LimitType == 1 ? days : 1));
        int tasks = ConfigData.Task.Keys.Select(static id => ConfigData.Task.Get(id)!)
            .Where(static task => task.Sys == ETaskSystem.PetLottery).Sum(static task => Tickets(task.Rewards));
        int pass = PassPoint.Keys.Select(static key => PassPoint.Get(key)!)
            .Where(step => step.Type == PetManager.LEVEL_PASS_IDS[0] && step.Point <= days).Sum(static step => Tickets(step.Rewards));
        Assert.InRange(PetLotteryPoint.Keys.Max(static id => PetLotteryPoint.Get(id)!.Point), 1, gifts + tasks + pass);

        static int Tickets(Int2[] rewards) => rewards.Where(static reward => reward.x == Constants.PetLotteryCostMoney.id).Sum(static reward => reward.y);
    }

    /// <summary>The screen shows how far it is to the sure one. Here chance never gives it.</summary>
    [Fact]
    public void After_so_many_draws_without_a_grand_prize_the_next_one_is_one()
    {
        int grand = Constants.PetLotteryMaxRewardIndex.Single(), sure = Constants.PetLotteryMaxRewardNum;
        Int3 prize = Constants.PetLotteryReward[grand];
        Constants.PetLotteryReward[grand] = prize with { z = 0 };
        MoneyManager.Instance.AddMoney(Constants.PetLotteryCostMoney.id, sure + 1, ItemTransactionPlacement.gm);
        Assert.True(PetManager.Instance.PetLottery(sure));
        Assert.Equal(sure, PetManager.Instance.PetLotteryLuckyValue);
        int before = MoneyManager.Instance.GetMoneyNum(prize.x);
        Assert.True(PetManager.Instance.PetLottery(1));
        Assert.Equal((0, before + prize.y), (PetManager.Instance.PetLotteryLuckyValue, MoneyManager.Instance.GetMoneyNum(prize.x)));
        Assert.False(PetManager.Instance.PetLottery(1));
    }

    /// <summary>Thirty draws have reached two presents; he has claimed the first.</summary>
    [Theory]
    [InlineData(5, 3), InlineData(14), InlineData(60)]
    public void A_present_that_was_left_is_paid_once(params int[] days)
    {
        int[] presents = [1, 2];
        int[] before = [.. presents.Select(Owned)];
        PetManager.Instance.PetLotteryTotalNum = 30;
        Assert.True(PetManager.Instance.ClaimPetLotteryPointReward(1));
        foreach (int wait in days) session.Restart(TimeSpan.FromDays(wait));
        session.Restart();
        Assert.Equal(presents.Select(static id => PetLotteryPoint.Get(id)!.Money[0].y), presents.Select((id, i) => Owned(id) - before[i]));

        static int Owned(int present) => MoneyManager.Instance.GetMoneyNum(PetLotteryPoint.Get(present)!.Money[0].x);
    }

    /// <summary>He saves his tickets for the next lottery, which doesn't take them.</summary>
    [Fact]
    public void Whoever_has_tickets_left_learns_what_he_got_for_them()
    {
        const int saved = 30;
        int ticket = Constants.PetLotteryCostMoney.id;
        Int2 worth = MoneyConfig.Get(ticket)!.ExchangeMoney;
        MoneyManager.Instance.AddMoney(ticket, saved, ItemTransactionPlacement.gm);
        session.Restart(TimeSpan.FromDays(7));
        LevelPassManager.Instance.TakeLeftovers();
        int before = MoneyManager.Instance.GetMoneyNum(worth.x);
        session.Restart(TimeSpan.FromDays(7));
        int got = MoneyManager.Instance.GetMoneyNum(worth.x) - before;
        Assert.InRange(got, saved * worth.y, int.MaxValue);
        Assert.Equal(got, LevelPassManager.Instance.TakeLeftovers()!.moneyList.Find(money => money.id == worth.x)?.num);
    }

    /// <summary>His tasks owe tickets when the lottery ends. He comes back in the next one, for which only the pass's tickets are good.</summary>
    [Fact]
    public void Whoever_comes_back_in_the_next_lottery_finds_as_many_tickets_as_he_is_told()
    {
        int ticket = Constants.PetLotteryCostMoney.id;
        TaskManager.Instance.DoneTaskType(ETaskType.KillEnemy, 500);
        session.Restart(TimeSpan.FromDays(14));
        Assert.Equal(MoneyManager.Instance.GetMoneyNum(ticket), LevelPassManager.Instance.TakeLeftovers()!.moneyList.Find(money => money.id == ticket)?.num ?? 0);
    }

    /// <summary>The clock was ahead, and is right again: each of the lottery's five days counts.</summary>
    [Theory, InlineData(0), InlineData(14), InlineData(28)]
    public void Each_day_counts_for_the_pass(int daysAhead)
    {
        session.Restart(TimeSpan.FromDays(daysAhead));
        session.Restart(-TimeSpan.FromDays(daysAhead));
        for (int day = 1; day < 5; day++) session.Restart(TimeSpan.FromDays(1));
        Assert.Equal((true, 5), (PetManager.IsPetLotteryOpen, PetManager.Instance.LotteryPassPoint));
    }

    /// <summary>Else he buys tickets and a pass that nobody takes any more.</summary>
    [Fact]
    public void The_way_in_shows_as_long_as_an_event_runs()
    {
        for (int day = 0; day < 14; day++, session.Restart(TimeSpan.FromDays(1)))
            foreach (EFunction activity in (EFunction[])[EFunction.PetLottery, EFunction.DiceGame, EFunction.CustomFund])
                Assert.Equal((day, activity, LimitedTimeActivityManager.Instance.GetActivityOpenStatus(activity)), (day, activity, FunctionUnlockWrapper.IsFuncShow(activity)));
    }
}
