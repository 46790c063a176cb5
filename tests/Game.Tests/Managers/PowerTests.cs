/*
 * Checks what time brings to the player: power, supplies and patrol rewards, also when the clock
 * jumps years ahead or back. The constructor opens patrols in chapter 2, and session.Restart with
 * a time span closes the game and starts it that much later or earlier. Manager and Power look the
 * instances up at each use, so they hold across a restart.
 */
using ConfigData;

namespace Game.Tests.Managers;

public sealed class PowerTests : IDisposable
{
    readonly Session session = new();

    public PowerTests()
    {
        // Comes before the change of chapter, since that is the moment when conditions are checked
        // and a patrol gets its start time.
        FunctionUnlock.Get(EFunction.Patrol)!.ParamArgs1 = [1];
        ChapterManager.Instance.ChangeChapter(2);
    }

    public void Dispose() => session.Dispose();

    static PowerManager Manager => PowerManager.Instance;
    static int Power => MoneyManager.Instance.GetMoneyNum(MoneyType.Power);

    /// <summary>The game opens at ten in the morning; supplies come at 12, 18 and 21 o'clock and wait for three days.</summary>
    [Theory]
    [InlineData(1.5, 0, 1), InlineData(25, 3, 12), InlineData(72, 9, 12), InlineData(24 * 400, 9, 12), InlineData(24 * 365 * 11, 9, 12)]
    [InlineData(-1.5, 0, 0), InlineData(-11, 0, 0), InlineData(-24 * 3000, 0, 0)]
    public void Time_brings_power_supplies_and_patrols_and_no_clock_takes_anything_away(double hours, int supplies, int patrolled)
    {
        // Leaves 10 of the 60, so there is room to see power return.
        MoneyManager.Instance.CostMoney(MoneyType.Power, 50, ItemTransactionPlacement.power_battle_cost);
        session.Restart();
        // A copy, so it keeps the old amounts whatever the game does to its own.
        Dictionary<int, int> before = new(MoneyManager.Instance.moneys);

        session.Restart(TimeSpan.FromHours(hours));
        session.Host.Run(11, 1);
        // The second claim finds no whole hour left and must add nothing.
        for (int claim = 0; claim < 2; claim++) Manager.PatrolGetClaimReward();
        // Power grows by one for each full interval up to 60, and a clock set back leaves the 10.
        // After 25 hours it is 11 o'clock the next day, so three supplies have come; from three
        // days on they stay at nine.
        Assert.Equal(Math.Clamp(10 + (int)(hours * 3600 / Constants.POWER_AUTO_ADD_TIME), 10, 60), Power);
        Assert.Equal(supplies, Manager.SupplyTimeList.Count);
        Assert.Equal(patrolled * 120, MoneyManager.Instance.GetMoneyNum(MoneyType.Gold));

        session.Restart(-TimeSpan.FromHours(hours));
        session.Host.Run(11, 1);
        Manager.PatrolGetClaimReward();
        Assert.All(before, money => Assert.True(MoneyManager.Instance.GetMoneyNum(money.Key) >= money.Value));
        Assert.Empty(session.Errors);
    }

    /// <summary>The second one lies beyond what 32 bits can count.</summary>
    [Theory]
    [InlineData(1), InlineData(20)]
    public void After_a_clock_that_was_years_ahead_time_goes_on_from_today(int years)
    {
        session.Restart(TimeSpan.FromDays(365 * years));
        session.Host.Run(11, 1);
        Assert.Equal((9, session.Host.Now.Year), (Manager.SupplyTimeList.Count, Utils.ToLocalTime(Manager.LastSupplyTime).Year));
        Manager.SupplyClaimAll();
        MoneyManager.Instance.CostMoney(MoneyType.Power, Power - 20, ItemTransactionPlacement.power_battle_cost);
        session.Restart(TimeSpan.FromDays(-365 * years));
        Assert.Equal(20, Power);
        // A mark that the daily reset has to overwrite, which shows that days are counted again
        // although the record has seen a later year.
        ChapterManager.Instance.ResultDoubleCount = -1;
        session.Restart(TimeSpan.FromDays(1));
        session.Host.Run(11, 1);
        Manager.PatrolGetClaimReward();
        Assert.Equal((60, 3, 12 * 120), (Power, Manager.SupplyTimeList.Count, MoneyManager.Instance.GetMoneyNum(MoneyType.Gold)));
        Assert.NotEqual(-1, ChapterManager.Instance.ResultDoubleCount);
    }

    [Fact]
    public void A_begun_interval_and_a_begun_hour_are_kept()
    {
        MoneyManager.Instance.CostMoney(MoneyType.Power, 10, ItemTransactionPlacement.power_battle_cost);
        long start = Manager.LastAutoAddTime, patrol = Manager.PatrolStartTime;
        session.Restart(TimeSpan.FromSeconds(Constants.POWER_AUTO_ADD_TIME * 1.5));
        // One and a half intervals give one point, and the start moves by one interval, not to the
        // present, so the half is kept. A patrol does the same with its whole hours.
        Assert.Equal((51, start + Constants.POWER_AUTO_ADD_TIME), (Power, Manager.LastAutoAddTime));
        session.Restart(TimeSpan.FromHours(2));
        Manager.PatrolGetClaimReward();
        Assert.Equal(patrol + 2 * 3600, Manager.PatrolStartTime);
        Manager.PatrolGetClaimReward();
        Assert.Equal(240, MoneyManager.Instance.GetMoneyNum(MoneyType.Gold));
    }

    [Fact]
    public void Bought_power_goes_beyond_the_cap_and_nothing_comes_back_up_there()
    {
        Manager.PowerAdd(20, false);
        session.Restart(TimeSpan.FromDays(2));
        Assert.Equal(80, Power);
        // The price rises with the purchases made and stays at its last step, so 9 costs as much
        // as 2.
        Assert.Equal([50, 80, 120, 120], ((int[])[0, 1, 2, 9]).Select(times =>
        {
            Manager.BuyTimes = times;
            return Manager.GetBuyNeedGem();
        }));
        Manager.BuyRemainTimes = 1;
        Manager.OnPassDays(1, false);
        // One day adds three purchases to the one left and sets the price back to its first step;
        // longer absences stop at the maximum.
        Assert.Equal((4, 0), (Manager.BuyRemainTimes, Manager.BuyTimes));
        Manager.OnPassDays(3, false);
        Assert.Equal(Constants.POWER_EXCHANGE_BUY_ADD_MAX, Manager.BuyRemainTimes);
    }

    [Fact]
    public void Supplies_are_claimed_one_by_one_or_all_together()
    {
        session.Restart(TimeSpan.FromHours(25));
        session.Host.Run(11, 1);
        Assert.Equal([12, 18, 21], Manager.SupplyTimeList.Select(time => Utils.ToLocalTime(time).Hour));
        // The argument is a supply's time, not its index. No supply has the time 1, so nothing is
        // claimed.
        Manager.SupplyClaim(1);
        Manager.SupplyClaim(Manager.SupplyTimeList[1]);
        Assert.Equal((2, 60 + Constants.POWER_SUPPLY_GET), (Manager.SupplyTimeList.Count, Power));
        Manager.SupplyClaimAll();
        Manager.SupplyClaimAll();
        Assert.Equal(60 + 3 * Constants.POWER_SUPPLY_GET, Power);
    }

    /// <summary>A card adds a fifth: 144 an hour stand on the screen.</summary>
    [Theory]
    [InlineData(1), InlineData(2), InlineData(3), InlineData(5), InlineData(12), InlineData(18)]
    public void A_card_adds_to_each_hour_of_a_patrol_what_the_screen_says(int hours)
    {
        PurchaseManager.Instance.OpenCard(EPrivilegeCardType.LifeTime);
        session.Restart(TimeSpan.FromHours(hours));
        int gold = MoneyManager.Instance.GetMoneyNum(MoneyType.Gold), shown = PowerManager.GetHourReward(PowerManager.GetChapterProperty(1)!).Single().num;
        Manager.PatrolGetClaimReward();
        // 120 and a fifth make 144. At 18 hours the full time is paid, beyond the 12 that count
        // without the card.
        Assert.Equal((144, hours * 144), (shown, MoneyManager.Instance.GetMoneyNum(MoneyType.Gold) - gold));
    }

    [Fact]
    public void A_quick_patrol_pays_power_for_an_hour_of_the_last_chapter()
    {
        Assert.True(Manager.HasPatrolRed());
        Manager.PatrolGetQuickReward(2);
        Assert.Equal((60 - 10, 240, 1), (Power, MoneyManager.Instance.GetMoneyNum(MoneyType.Gold), Manager.QuickPatrolTimes));
        Assert.Equal(4, StoneManager.Instance.stoneDatas.Values.Sum(static stone => StoneManager.GetStoneConfig(stone.id)!.Quality == EQuality.Quality2 ? stone.count : 0));
        // The first call took 10 power for 2. At that rate 11 would cost 55, more than the 50
        // left, and nothing is taken.
        Manager.PatrolGetQuickReward(11);
        Assert.Equal(50, Power);
    }
}
