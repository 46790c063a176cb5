using System.Globalization;
using ConfigData;

namespace Game.Tests.Managers;

public sealed class FestivalTests : IDisposable
{
    const int Candy = (int)MoneyType.Halloween, FreePass = 18, PaidPass = 19;

    readonly Session session = new();

    public FestivalTests()
    {
        ABConfig.festivalActivityABConfig = new() { Open = true };
        AccountManager.Instance.PlayerLv = FunctionUnlock.Get(EFunction.FestivalActivity)!.ParamArgs1[0];
    }

    public void Dispose()
    {
        session.Dispose();
        ABConfig.festivalActivityABConfig = new();
    }

    static FestivalActivityManager Festival => FestivalActivityManager.Instance;

    /// <summary>Both ends belong to it, and it comes every year.</summary>
    [Theory]
    [InlineData("2026-03-31 23:59:58", null), InlineData("2026-04-01 00:00:00", 2), InlineData("2026-04-14 23:59:59", 2), InlineData("2026-04-15 00:00:00", null)]
    [InlineData("2031-12-31 23:59:59", 6), InlineData("2032-01-01 00:00:00", null)]
    public void A_festival_has_its_dates(string now, int? expected)
    {
        Start(now);
        Assert.Equal(expected, Festival.Current?.ID);
        Assert.Equal(expected != null, Festival.IsOpen && Festival.CurrentPassIds is [FreePass, PaidPass]);
    }

    [Fact]
    public void It_begins_and_ends_while_somebody_plays()
    {
        Start("2026-03-31 23:59:57");
        session.Host.Run(5);
        Assert.Equal(2, Festival.Current?.ID);
        Start("2026-04-14 23:59:57");
        Assert.Equal(2, Festival.RemainSeconds);
        session.Host.Run(5);
        Assert.Null(Festival.Current);
    }

    /// <summary>Of two at once the later row counts, as long as it lasts. One with dates that nobody can read is passed over.</summary>
    [Fact]
    public void Festivals_may_overlap()
    {
        FestivalActivity.Get(1)!.StartTime = "2026-03-01";
        FestivalActivity.Get(1)!.EndTime = "2026-05-01";
        FestivalActivity.Get(3)!.EndTime = "soon";
        foreach ((string now, int expected) in ((string, int)[])[("2026-03-31", 1), ("2026-04-02", 2), ("2026-04-15", 1)])
        {
            Start(now);
            Assert.Equal(expected, Festival.Current?.ID);
        }
        Assert.False(FestivalActivityManager.TryParseTime(FestivalActivity.Get(3), out _, out _));
    }

    [Theory, InlineData("2026-12-27", false), InlineData("2026-12-28", true), InlineData("2027-01-01", true), InlineData("2027-01-04 23:59", true), InlineData("2027-01-06", false)]
    public void One_may_last_over_New_Year(string now, bool isOn)
    {
        FestivalActivity.Get(6)!.StartTime = "yyyy-12-28";
        FestivalActivity.Get(6)!.EndTime = "yyyy-01-05";
        Start(now);
        Assert.Equal(isOn ? 6 : null, Festival.Current?.ID);
    }

    /// <summary>Candy gathered, then days until the next visits. What was reached is paid once, and the next festival begins with nothing.</summary>
    [Theory]
    [InlineData(12), InlineData(13, 20, 13), InlineData(60), InlineData(0.3, -40, 52), InlineData(600, -600, 61)]
    public void What_was_left_is_paid_and_the_next_festival_begins_anew(params double[] days)
    {
        Start("2026-04-03 12:00");
        MoneyManager money = MoneyManager.Instance;
        PurchaseManager.Instance.OpenPass(PaidPass);
        money.AddMoney(Candy, 120, ItemTransactionPlacement.gm);
        int heads = (int)MoneyType.HalloweenHead, before = money.GetMoneyNum(heads);
        foreach (double wait in days) session.Restart(TimeSpan.FromDays(wait));
        Start("2026-06-03 12:00");
        Assert.Equal(3, Festival.Current?.ID);
        Assert.Equal((string.Join(" ", days), 3), (string.Join(" ", days), MoneyManager.Instance.GetMoneyNum(heads) - before));
        Assert.Equal((0, false), (Festival.FundPoint, PurchaseManager.Instance.CheckPassOpen(PaidPass)));
        Assert.False(LevelPassManager.Instance.CheckPassReward(FreePass, 1));
        Assert.Empty(session.Errors);
    }

    /// <summary>An update may give a festival some more days, and who flies west has some more hours of it.</summary>
    [ElsewhereTheory, InlineData("yyyy-04-18 23:59:59", null), InlineData(null, "America/New_York")]
    public void A_festival_that_ends_later_than_it_said_is_still_the_same(string? laterEnd, string? journey)
    {
        Start("2026-04-03 12:00");
        PurchaseManager.Instance.OpenPass(PaidPass);
        MoneyManager.Instance.AddMoney(Candy, 120, ItemTransactionPlacement.gm);
        try
        {
            session.Restart(TimeSpan.FromDays(1), () =>
            {
                FestivalActivity.Get(2)!.EndTime = laterEnd ?? FestivalActivity.Get(2)!.EndTime;
                HeadlessHost.SetZone(journey);
            });
            Assert.Equal((2, 120, true), (Festival.Current?.ID, Festival.FundPoint, PurchaseManager.Instance.CheckPassOpen(PaidPass)));
        }
        finally { HeadlessHost.SetZone(); }
    }

    void Start(string now) => session.Restart(new DateTimeOffset(DateTime.Parse(now, CultureInfo.InvariantCulture)) - session.Host.Now);
}
