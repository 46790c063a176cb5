using ConfigData;

namespace Game.Tests.Managers;

/// <summary>A player in Berlin, where one night of the year is an hour longer and one an hour shorter. He plays around midnight.</summary>
public sealed class ClockChangeTests : IDisposable
{
    const string ZoneSetting = "TZ";

    readonly string? zone = Environment.GetEnvironmentVariable(ZoneSetting);

    public ClockChangeTests() => MoveTo("Europe/Berlin");

    public void Dispose()
    {
        MoveTo(zone);
        ABConfig.customActivity = new();
    }

    [Theory, InlineData(10, 23), InlineData(3, 0)]
    public void An_event_has_all_its_days_when_the_clocks_change(int month, int hour)
    {
        ABConfig.customActivity = new() { DaySinceInstall = 0 };
        using Session session = new();
        DateTime visit = new(2027, month, 14, hour, 30, 0);
        session.Host.SetClock(At(visit));
        session.Restart();
        AccountManager.Instance.PlayerLv = FunctionUnlock.Get(EFunction.CustomFund)!.ParamArgs1[0];
        FunctionUnlockMgr.Instance.CheckAll(true);
        string days = "";
        for (int i = 0; i < 28; i++)
        {
            session.Host.SetClock(At(visit.AddDays(i)));
            session.Restart();
            days += ActivityManager.IsCustomOpen ? "o" : "-";
        }
        Assert.Equal("ooo----ooo----ooo----ooo----", days);
    }

    static DateTimeOffset At(DateTime local) => new(local, TimeZoneInfo.Local.GetUtcOffset(local));

    static void MoveTo(string? zone)
    {
        Environment.SetEnvironmentVariable(ZoneSetting, zone);
        TimeZoneInfo.ClearCachedData();
    }
}
