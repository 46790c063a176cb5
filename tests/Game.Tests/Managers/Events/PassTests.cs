using ConfigData;
using Structure;

namespace Game.Tests.Managers;

public sealed class PassTests : IDisposable
{
    /// <summary>Passes that begin anew, by their first one.</summary>
    const int Power = 7, Dice = 10, Match = 12, Lottery = 15, Festival = 18;

    /// <summary>The steps that the player reaches in each run.</summary>
    const int Reached = 4;

    readonly Session session;

    /// <summary>As the game ships.</summary>
    public PassTests()
    {
        ABConfig.petABConfig = new() { Open = true, UnlockLv = 4 };
        ABConfig.petLotteryABConfig = new() { Open = true, PetLotteryPassOpenOffset = 11 };
        ABConfig.festivalActivityABConfig = new() { Open = true };
        session = new();
    }

    public void Dispose()
    {
        (ABConfig.petABConfig, ABConfig.petLotteryABConfig, ABConfig.festivalActivityABConfig, ABConfig.pvpOpen) = (new(), new(), new(), new());
        session.Dispose();
    }

    static LevelPassManager Passes => LevelPassManager.Instance;
    static MoneyManager Money => MoneyManager.Instance;
    static int Gems => Money.GetMoneyNum(MoneyType.Gem);

    [Fact]
    public void A_step_that_was_claimed_has_nothing_left()
    {
        PassPoint.Data step = PassPoint.Get((4, 1))!;
        Passes.Claim(step, new() { moneyList = [new(MoneyType.Gem, 1)] });
        Assert.True(Passes.CheckPassReward(step.Type, step.Id));
    }

    /// <summary>The player would have to wait for years until the next one.</summary>
    [Fact]
    public void A_power_fund_that_began_while_the_clock_was_ahead_lasts_no_longer_than_others()
    {
        AccountManager.Instance.PlayerLv = 12;
        FunctionUnlockMgr.Instance.CheckAll(true);
        session.Restart(TimeSpan.FromDays(1000));
        session.Restart(TimeSpan.FromDays(-1000));
        Assert.InRange(LevelPassManager.PowerFundEnd!.Value, Utils.GetTimeNow(), Utils.GetTimeNow().AddDays(Constants.POWER_FUND_RESET_DAY_LENGTH));
    }

    /// <summary>Nobody has looked at the fund since.</summary>
    [Fact]
    public void Power_that_is_spent_after_a_funds_end_counts_for_the_next_one()
    {
        AccountManager.Instance.PlayerLv = 12;
        FunctionUnlockMgr.Instance.CheckAll(true);
        Passes.CheckPowerFundReset();
        ChapterManager.Instance.PowerLv = 3;
        session.Host.SetClock(session.Host.Now.AddDays(Constants.POWER_FUND_RESET_DAY_LENGTH));
        TimeUtils.ResetNetTime();
        Money.CostMoney(MoneyType.Power, 5, ItemTransactionPlacement.patrol);
        Assert.Equal((0, 5), (ChapterManager.Instance.PowerLv, ChapterManager.Instance.PowerExp));
    }

    /// <summary>
    /// Days that pass between so many visits. He plays and buys a pass on the first visit of each run, sometimes claims, and in the
    /// end has had the gems of every run once.
    /// </summary>
    [Theory]
    [InlineData(Power, 1, 60, 5), InlineData(Power, 5, 12, 4), InlineData(Power, 40, 3, 3), InlineData(Power, -1, 6, 1)]
    [InlineData(Dice, 1, 60, 9), InlineData(Dice, 3, 20, 9), InlineData(Dice, 30, 2, 2), InlineData(Dice, -1, 6, 1)]
    [InlineData(Lottery, 1, 60, 5), InlineData(Lottery, 4, 15, 5), InlineData(Lottery, 14, 4, 4), InlineData(Lottery, -1, 6, 1)]
    [InlineData(Festival, 1, 60, 1), InlineData(Festival, 3, 40, 2), InlineData(Festival, -1, 6, 0)]
    public void What_is_left_unclaimed_is_paid_once_when_a_track_ends(int pass, int step, int visits, int runs)
    {
        List<int> passes = pass == Power ? [pass, pass + 1, pass + 2] : [pass, pass + 1];
        AccountManager.Instance.PlayerLv = pass == Lottery ? 15 : 12;
        FunctionUnlockMgr.Instance.CheckAll(true);
        session.Restart();
        int before = Gems, played = 0;
        for (int visit = 0; visit < visits; visit++)
        {
            Assert.Equal(IsRunning(pass), LevelPassManager.IsOnSale(passes[1]));
            if (IsRunning(pass) && !PurchaseManager.Instance.CheckPassOpen(passes[1]))
            {
                played++;
                SetLevel(pass, PassPoint.Get((pass, Reached))!.Point);
                Assert.True(PurchaseManager.Instance.OpenPass(passes[1]));
                if (played % 2 == 0) Passes.ClaimAll(passes, Reached);
            }
            session.Restart(TimeSpan.FromDays(step));
        }
        session.Restart(TimeSpan.FromDays(15));
        session.Restart(TimeSpan.FromDays(60));
        int perRun = passes[..2].Sum(GemsOf);
        Assert.Equal((runs, runs * perRun), (played, Gems - before));
        Assert.Empty(session.Errors);
    }

    /// <summary>Whoever pays late gets what he has reached, and has that long for the rest.</summary>
    [Theory, InlineData(Power), InlineData(Dice), InlineData(Lottery), InlineData(Festival)]
    public void An_offer_tells_what_a_pass_pays_at_once_and_when_it_ends(int pass)
    {
        AccountManager.Instance.PlayerLv = 15;
        FunctionUnlockMgr.Instance.CheckAll(true);
        session.Restart();
        while (!IsRunning(pass)) session.Restart(TimeSpan.FromDays(1));
        SetLevel(pass, PassPoint.Get((pass, Reached))!.Point);
        Assert.Equal(GemsOf(pass + 1), Passes.GetReachedRewards(pass + 1).Find(static money => money.id == (int)MoneyType.Gem)!.num);
        session.Restart(LevelPassManager.GetTimeLeft(pass + 1)!.Value - TimeSpan.FromMinutes(1));
        Assert.False(IsOver());
        session.Restart(TimeSpan.FromMinutes(2));
        Assert.True(IsOver());

        bool IsOver() => pass == Power ? ChapterManager.Instance.PowerLv == 0 : !IsRunning(pass);
    }

    /// <summary>The till was open at midnight, or his bank took its time. The track was settled without the pass.</summary>
    [Theory, InlineData(Dice), InlineData(Festival)]
    public void A_pass_whose_payment_comes_after_its_event_pays_at_once_what_was_reached(int pass)
    {
        AccountManager.Instance.PlayerLv = 12;
        FunctionUnlockMgr.Instance.CheckAll(true);
        while (!IsRunning(pass)) session.Restart(TimeSpan.FromDays(1));
        SetLevel(pass, PassPoint.Get((pass, Reached))!.Point);
        while (IsRunning(pass)) session.Restart(TimeSpan.FromDays(1));
        int before = Gems, paid = GemsOf(pass + 1);
        PurchaseManager.Instance.OnCheckPass(Pass.Get(pass + 1)!.ProductId!, false);
        Assert.Equal(paid, Gems - before);
        session.Restart(TimeSpan.FromDays(4));
        Assert.Equal(paid, Gems - before);
    }

    /// <summary>Its track has left the screen, and that of the matches begins at 0 when they come back.</summary>
    [Theory, InlineData(Power), InlineData(Match), InlineData(Lottery)]
    public void What_was_reached_on_a_track_that_the_publisher_closes_is_paid_once(int pass)
    {
        ABConfig.pvpOpen.Open = true;
        AccountManager.Instance.PlayerLv = 15;
        session.Restart();
        SetLevel(pass, PassPoint.Get((pass, Reached))!.Point);
        PurchaseManager.Instance.OpenPass(pass + 1);
        int before = Gems;
        session.Restart();
        Assert.Equal(0, Gems - before);
        for (int start = 0; start < 2; start++)
        {
            // A lottery that has begun is played to its end.
            session.Restart(TimeSpan.FromDays(6), static () => (ABConfig.petABConfig.Open, ABConfig.petLotteryABConfig.Open, ABConfig.pvpOpen.Open) = (false, false, false));
            Assert.Equal(GemsOf(pass) + GemsOf(pass + 1), Gems - before);
        }
    }

    /// <summary>Steps ask for levels 2, 4, 6 … 20, 25, 30.</summary>
    [Theory]
    [InlineData(1, 0, 0), InlineData(2, 1, 1), InlineData(3, 1, 1), InlineData(6, 3, 3), InlineData(29, 11, 11), InlineData(60, 12, 12)]
    public void A_level_reaches_its_steps_and_a_pass_opens_its_own(int level, int reached, int free)
    {
        List<int> passes = [4, 5, 6];
        Assert.Equal(reached, Passes.GetTarget(passes, level));
        Assert.Equal(free, Passes.GetCanGetPassRewards(passes, reached).Steps.Count);
        Assert.Equal(free > 0, Passes.HasReward(passes, level));
        PurchaseManager.Instance.OpenPass(6);
        Passes.ClaimAll(passes, reached);
        Assert.Equal((reached, false, reached),
            (Passes.PassStatus.GetValueOrDefault(6, []).Count, Passes.PassStatus.ContainsKey(5), Passes.PassStatus.GetValueOrDefault(4, []).Count));
        Assert.False(Passes.HasReward(passes, level));
    }

    /// <summary>What its window has shown, claimed over the whole track.</summary>
    [Fact]
    public void A_pass_pays_all_that_its_offer_shows()
    {
        foreach (int pass in Pass.Keys.Where(static id => Pass.Get(id)!.ProductId != null))
        {
            Money.moneys.Clear();
            Assert.False(PurchaseManager.Instance.OnCheckPass(Pass.Get(pass)!.ProductId!, false));
            List<MoneyData> shown = Passes.GetPassRewards(pass);
            CommonRewardData got = Passes.ClaimAll([pass], int.MaxValue);
            foreach (MoneyData promised in shown.Where(static one => MoneyConfig.Get(one.id)!.Type == EMoneyType.None))
                Assert.Equal((pass, promised.id, promised.num), (pass, promised.id, Money.GetMoneyNum(promised.id)));
            Assert.Equal(Count(shown, EMoneyType.RandomStone), got.stoneList.Sum(static stone => stone.count));
            Assert.Equal(Count(shown, EMoneyType.RandomWeaponPiece), Count(got.moneyList, EMoneyType.WeaponPiece));
            Assert.True(Passes.CheckPassAllGot([pass]));
            Assert.Empty(Passes.ClaimAll([pass], int.MaxValue).moneyList);
        }

        static int Count(List<MoneyData> moneys, EMoneyType type) => moneys.Where(one => MoneyConfig.Get(one.id)!.Type == type).Sum(static one => one.num);
    }

    /// <summary>What the steps bring that he reaches.</summary>
    static int GemsOf(int pass) =>
        Enumerable.Range(1, Reached).Sum(step => PassPoint.Get((pass, step))!.Rewards.Where(static reward => reward.x == (int)MoneyType.Gem).Sum(static reward => reward.y));

    static bool IsRunning(int pass) => pass switch
    {
        Dice => DiceGameManager.Instance.IsOpen,
        Lottery => PetManager.IsPetLotteryOpen,
        Festival => FestivalActivityManager.Instance.IsOpen,
        _ => true,
    };

    static void SetLevel(int pass, int level)
    {
        if (pass == Power) ChapterManager.Instance.PowerLv = level;
        else if (pass == Lottery) PetManager.Instance.LotteryPassPoint = level;
        else if (pass == Match) RobotDataManager.Instance.Score = level;
        else Money.AddMoney(pass == Dice ? MoneyType.Shell : MoneyType.Halloween, level, ItemTransactionPlacement.gm);
    }
}
