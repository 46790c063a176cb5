using ConfigData;

namespace Game.Tests.Managers;

public sealed class ShelterTests : IDisposable
{
    const int Living = 1, Greenhouse = 2, Training = 4;

    readonly Session session = new();

    public ShelterTests()
    {
        ABConfig.shelterUpTime.Open = true;
        AccountManager.Instance.PlayerLv = 12;
        Give(MoneyType.Gold, 100_000);
        Give(MoneyType.Survivor, 20);
    }

    public void Dispose()
    {
        ABConfig.shelterUpTime.Open = false;
        session.Dispose();
    }

    static ShelterManager Shelter => ShelterManager.Instance;
    static int Gold => MoneyManager.Instance.GetMoneyNum(MoneyType.Gold);

    /// <summary>
    /// A room that takes an hour to build, and one that earns 50 an hour for twelve hours, over a time in which the game is closed. A
    /// clock that is set back takes nothing away, and gives nothing twice.
    /// </summary>
    [Theory]
    [InlineData(0.99, false, 0), InlineData(1.01, true, 50), InlineData(11.99, true, 550), InlineData(30, true, 600), InlineData(24 * 400, true, 600)]
    [InlineData(-2, false, 0), InlineData(-24 * 400, false, 0)]
    public void Rooms_are_built_and_earn_while_the_game_is_closed(double hours, bool isReady, int earned)
    {
        Shelter.ShelterLevel[Living] = Shelter.ShelterLevel[Greenhouse] = 2;
        Shelter.ShelterGetTime[Greenhouse] = Utils.GetTime();
        int gold = Gold;
        Shelter.ShelterUpgradeStart(Living);
        Assert.Equal((gold - 1000, 19), (Gold, MoneyManager.Instance.GetMoneyNum(MoneyType.Survivor)));
        Shelter.ShelterUpgradeStart(Living);
        Assert.Equal(gold - 1000, Gold);

        // The timers read the clock once a frame.
        session.Restart(TimeSpan.FromHours(hours), () => session.Host.Frame(0));
        List<int> finished = [];
        MessageCenter.Register(MessageConst.ShelterUpgradeTimeFinish, args => finished.Add((int)args[0]));
        session.Host.Run(2);
        Assert.Equal(isReady ? [Living] : [], finished);
        Assert.Equal(isReady, Shelter.IsShelterUpgradeTimeFinish(Living));
        // Never longer than it takes from now on.
        Assert.InRange(Shelter.GetShelterUpgradeRemainTime(Living), int.MinValue, 3600);
        Assert.Equal(2, Shelter.GetShelterLv(Living));

        gold = Gold;
        Assert.Equal(earned, Shelter.GetShelterRoomCanRewardNum(Greenhouse));
        Shelter.GetShelterRoomReward(Greenhouse);
        Shelter.GetShelterRoomReward(Greenhouse);
        Assert.Equal(gold + earned, Gold);
        Assert.Empty(session.Errors);
    }

    [Fact]
    public void With_the_supreme_card_a_store_fills_for_half_as_long_again()
    {
        Shelter.ShelterLevel[Greenhouse] = 2;
        Shelter.ShelterGetTime[Greenhouse] = Utils.GetTime();
        PurchaseManager.Instance.OpenCard(EPrivilegeCardType.LifeTime);
        session.Restart(TimeSpan.FromHours(30));
        Assert.Equal(18 * 50, Shelter.GetShelterRoomCanRewardNum(Greenhouse));
    }

    /// <summary>A claim before the first hour is over must not take the begun one.</summary>
    [Fact]
    public void An_income_begins_with_the_first_level_and_pays_whole_hours()
    {
        Assert.Equal(0, Shelter.GetShelterRoomCanRewardNum(Greenhouse));
        Shelter.ShelterUpgradeFinish(Greenhouse);
        int gold = Gold;
        for (int i = 0; i < 2; i++)
        {
            session.Restart(TimeSpan.FromMinutes(31));
            Shelter.GetShelterRoomReward(Greenhouse);
        }
        Assert.Equal(gold + 30, Gold);
        Assert.False(Shelter.CanShelterGetReward());
        session.Restart(TimeSpan.FromHours(12));
        Assert.True(Shelter.CanShelterGetReward());
        // What has gathered stays when the room gets better.
        Shelter.ShelterUpgradeFinish(Greenhouse);
        Assert.True(Shelter.CanShelterGetReward());
    }

    [Fact]
    public void Every_room_that_earns_tells_when_its_store_is_full()
    {
        foreach (int room in ShelterUnlock.Keys.Where(static key => ShelterUnlock.Get(key)!.MoneyId > 0).Select(static key => key.Id).Distinct().ToArray())
        {
            Shelter.ResetShelterLv();
            Shelter.ShelterUpgradeFinish(room);
            session.Restart(TimeSpan.FromHours(ShelterManager.GetMaxRewardHours() - 1));
            Assert.False(Shelter.CanShelterGetReward(), $"room {room} too early");
            session.Restart(TimeSpan.FromHours(1));
            Assert.True(Shelter.CanShelterGetReward(), $"room {room}");
            Shelter.GetShelterRoomReward(room);
            Assert.False(Shelter.CanShelterGetReward(), $"room {room} after its claim");
        }
    }

    /// <summary>The mark leads to where the works can be shortened, and stays until the room is opened.</summary>
    [Fact]
    public void A_room_that_is_built_is_marked()
    {
        Shelter.ResetConditionReward();
        MoneyManager.Instance.CostMoney(MoneyType.Survivor, 19, ItemTransactionPlacement.gm);
        Assert.True(RedDotMgr.Instance.IsRed(EFunction.Shelter));
        Shelter.ShelterUpgradeStart(Living);
        Assert.True(RedDotMgr.Instance.IsRed(EFunction.Shelter));
        session.Host.Run(62, 1);
        Assert.True(RedDotMgr.Instance.IsRed(EFunction.Shelter));
        Shelter.ShelterUpgradeFinish(Living);
        Assert.False(RedDotMgr.Instance.IsRed(EFunction.Shelter));
    }

    [Fact]
    public void Works_are_shortened_to_the_players_advantage()
    {
        Shelter.ShelterLevel[Living] = 1;
        Shelter.ShelterUpgradeStart(Living);
        Shelter.ShelterUpgradeStartTime[Living] += 1;
        Assert.Equal(601, Shelter.GetShelterUpgradeRemainTime(Living));
        Shelter.ReduceShelterUpgradeTime(Living, 0.5f);
        Assert.Equal((300, true), (Shelter.GetShelterUpgradeRemainTime(Living), Shelter.IsShelterUpgradeWatchAd(Living)));
        Shelter.ReduceShelterUpgradeTime(Living, 2);
        Assert.True(Shelter.IsShelterUpgradeTimeFinish(Living));
        Shelter.ShelterUpgradeFinish(Living);
        Assert.Equal((2, false, false), (Shelter.GetShelterLv(Living), Shelter.HasShelterUpgradeWaitTime(Living), Shelter.IsShelterUpgradeWatchAd(Living)));
    }

    [Fact]
    public void Each_room_adds_what_stands_in_the_row_of_its_level()
    {
        ShelterUnlock.Get((Training, 2))!.ChooseId = 900;
        (ShelterUnlock.Get((Training, 1))!.SeriesType, ShelterUnlock.Get((Training, 1))!.SeriesDmgDelta) = ([ESeriesType.FIR], [0.1f]);
        (ShelterUnlock.Get((Living, 3))!.SeriesType, ShelterUnlock.Get((Living, 3))!.SeriesDmgDelta) = ([ESeriesType.FIR], [0.2f]);
        Shelter.ShelterLevel[Living] = 99;
        session.Restart();
        Assert.Equal(5, Shelter.GetShelterLv(Living));

        Shelter.ShelterLevel[Living] = 3;
        Shelter.ShelterLevel[Training] = 1;
        CommonProperty sum = Shelter.GetAllShelterProperty();
        Assert.Equal((ShelterUnlock.Get((Living, 3))!.Hp, 0.3f, 0.4f), (sum.Hp, sum.seriesAtk[ESeriesType.FIR], sum.survivorAtkDelta));
        Assert.Equal(3, Shelter.GetShelterSurvivorNum(Living));
        Assert.Empty(Shelter.GetUnlockShelterChooseIds());
        Shelter.ShelterLevel[Training] = 3;
        Assert.Equal([900], Shelter.GetUnlockShelterChooseIds());
    }

    /// <summary>Time in the game opens one present after the other; midnight begins anew, and doesn't wait for the next start.</summary>
    [Fact]
    public void Presents_come_with_time_and_anew_each_day()
    {
        int changes = 0;
        MessageCenter.Register(MessageConst.UIShelterConditionRewardChanged, _ => changes++);
        Shelter.ResetConditionReward();
        session.Host.Run(299, 1);
        Assert.False(Shelter.CheckCurConditionReward());
        session.Host.Run(2, 1);
        Assert.True(Shelter.CheckCurConditionReward() && RedDotMgr.Instance.IsRed(EFunction.Shelter));
        int gold = Gold;
        Shelter.GetConditionReward();
        Assert.Equal((gold + 100, 2, 0f, 2), (Gold, Shelter.ConditionRewardId, Shelter.OnlineTime, changes));
        Shelter.ConditionRewardId = ShelterConditionReward.Count + 1;
        Shelter.GetConditionReward();
        Assert.Null(Shelter.GetCurShelterConditionReward());

        session.Restart(new DateTimeOffset(new DateTime(2026, 3, 4, 0, 1, 0)) - session.Host.Now);
        Assert.Equal((1, 0f), (Shelter.ConditionRewardId, Shelter.OnlineTime));
    }

    static void Give(MoneyType money, int count) => MoneyManager.Instance.AddMoney(money, count, ItemTransactionPlacement.gm);
}
