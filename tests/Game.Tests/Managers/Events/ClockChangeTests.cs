using System.Globalization;
using ConfigData;

namespace Game.Tests.Managers;

/// <summary>A player in Berlin, where one night of the year is an hour longer and one an hour shorter.</summary>
public sealed class ClockChangeTests : IDisposable
{
    public ClockChangeTests() => HeadlessHost.SetZone("Europe/Berlin");

    public void Dispose()
    {
        HeadlessHost.SetZone();
        ABConfig.customActivity = new();
        ABConfig.shelterUpTime.Open = false;
    }

    /// <summary>He plays around midnight.</summary>
    [ElsewhereTheory, InlineData(10, 23), InlineData(3, 0)]
    public void An_event_has_all_its_days_when_the_clocks_change(int month, int hour) => PlayFourWeeks(new(2027, month, 14, hour, 30, 0), static _ => { });

    /// <summary>He leaves the game open for the night. The clock shows two o'clock twice in one of them, and never in another.</summary>
    [ElsewhereTheory, InlineData(3, 28), InlineData(5, 9), InlineData(10, 31)]
    public void Works_and_events_end_on_time_though_the_clocks_change(int month, int sunday)
    {
        const int Room = 1, Level = 4;
        ABConfig.customActivity = new() { DaySinceInstall = 0 };
        ABConfig.shelterUpTime.Open = true;
        using Session session = new();
        session.Host.SetClock(At(new(2027, month, sunday, 0, 30, 0)));
        session.Restart();
        TimerMgr.Instance.SetGetTimeFunc(Utils.GetTimeNow);
        AccountManager.Instance.PlayerLv = 20;
        session.Restart();
        ShelterManager shelter = ShelterManager.Instance;
        shelter.ShelterLevel[Room] = Level;
        MoneyManager.Instance.AddMoney(shelter.GetShelterUpgradeNeedMoney(Room), default);
        shelter.ShelterUpgradeStart(Room);
        double start = session.Host.Uptime, end = 0;
        MessageCenter.Register(MessageConst.ShelterUpgradeTimeFinish, _ => end = session.Host.Uptime);
        int wrong = 0;
        for (int seconds = shelter.GetShelterUpgradeRemainTime(Room); ActivityManager.IsCustomOpen; session.Host.Frame(10))
            if (end == 0 && Math.Abs(shelter.GetShelterUpgradeRemainTime(Room) - (seconds - (session.Host.Uptime - start))) > 1) wrong++;
        Assert.Equal((8.0, 0), (Math.Round((end - start) / TimeUtils.HOUR_SECOND, 1), wrong));
        Assert.InRange(session.Host.Now.TimeOfDay, TimeSpan.Zero, TimeSpan.FromMinutes(1));
        Assert.Empty(session.Errors);
    }

    /// <summary>The evening before the clocks change.</summary>
    [ElsewhereTheory, InlineData("2027-03-28T12:00", 13), InlineData("2027-10-31T12:00", 15), InlineData("2027-10-31T02:00", 4)]
    public void An_offer_counts_the_hours_that_the_night_has(string end, int hours)
    {
        using Session session = new();
        session.Host.SetClock(At(DateTime.Parse(end, CultureInfo.InvariantCulture).Date.AddHours(-2)));
        session.Restart();
        ChapterManager.Instance.PowerResetTime = end;
        Assert.Equal(TimeSpan.FromHours(hours), LevelPassManager.GetTimeLeft(LevelPassManager.PowerPasses[1]));
    }

    /// <summary>The game was left open on the evening before the clocks change, and the festival is for the next day.</summary>
    [ElsewhereTheory, InlineData(3, 28, 13), InlineData(10, 31, 15)]
    public void A_festival_begins_and_ends_by_the_new_time(int month, int sunday, int hoursToNoon)
    {
        ABConfig.festivalActivityABConfig = new() { Open = true };
        using Session session = new();
        foreach (int id in FestivalActivity.Keys) FestivalActivity.Get(id)!.StartTime = FestivalActivity.Get(id)!.EndTime = "2020-01-01";
        (FestivalActivity.Get(1)!.StartTime, FestivalActivity.Get(1)!.EndTime) = ($"yyyy-{month}-{sunday} 12:00:00", $"yyyy-{month}-{sunday} 20:59:59");
        session.Host.SetClock(At(new(2027, month, sunday - 1, 22, 0, 0)));
        session.Restart();
        TimerMgr.Instance.SetGetTimeFunc(Utils.GetTimeNow);
        FestivalActivityManager festival = FestivalActivityManager.Instance;
        double start = session.Host.Uptime;
        while (festival.Current == null) session.Host.Frame(10);
        Assert.Equal((hoursToNoon, 9), (Hours(session.Host.Uptime - start), Hours(festival.RemainSeconds)));
        int longest = 0;
        for (start = session.Host.Uptime; festival.Current != null; session.Host.Frame(festival.RemainSeconds > 60 ? 10 : 0.2f))
            longest = Math.Max(longest, festival.RemainSeconds);
        Assert.Equal((9, 9), (Hours(session.Host.Uptime - start), Hours(longest)));
        ABConfig.festivalActivityABConfig = new();

        static int Hours(double seconds) => (int)Math.Round(seconds / TimeUtils.HOUR_SECOND);
    }

    /// <summary>He plays in the evening, there as well as at home. Eastwards his day is much shorter, there or back.</summary>
    [ElsewhereTheory, InlineData("Asia/Tokyo", 1), InlineData("Asia/Tokyo", 5), InlineData("America/Los_Angeles", 5)]
    public void A_journey_costs_no_day(string there, int departure) => PlayFourWeeks(new(2027, 5, 3, 19, 30, 0), day =>
    {
        if (day == departure) HeadlessHost.SetZone(there);
        if (day == departure + 12) HeadlessHost.SetZone("Europe/Berlin");
    });

    /// <summary>He has played at home on Monday morning, when it was still Sunday in America, and plays there in the evening.</summary>
    [ElsewhereFact]
    public void On_a_journey_a_week_begins_once_and_the_weapon_supply_stays_for_all_its_days()
    {
        using Session session = new();
        DateTime monday = new(2027, 5, 3, 7, 0, 0);
        ComeBack(monday.AddDays(-1));
        ChapterManager.Instance.ChangeChapter(4);
        ComeBack(monday);
        AccountManager.Instance.PlayerLv = 15;
        FunctionUnlockMgr.Instance.CheckAll(true);
        HeadlessHost.SetZone("America/Los_Angeles");
        string groups = "", supplies = "";
        for (int day = 0; day < 9; day++)
        {
            ComeBack(monday.AddDays(day).AddHours(12));
            groups += ModTaskManager.Instance.ModTaskGroup;
            supplies += ActivityManager.Instance.IsOpen ? ActivityManager.Instance.GroupId : "-";
        }
        Assert.Equal(("222222233", "0000000-1"), (groups, supplies));

        void ComeBack(DateTime local)
        {
            session.Host.SetClock(At(local));
            session.Restart();
        }
    }

    /// <summary>Each date brings a new day, and three of seven are the event's.</summary>
    static void PlayFourWeeks(DateTime visit, Action<int> travel)
    {
        ABConfig.customActivity = new() { DaySinceInstall = 0 };
        using Session session = new();
        session.Host.SetClock(At(visit));
        session.Restart();
        AccountManager.Instance.PlayerLv = FunctionUnlock.Get(EFunction.CustomFund)!.ParamArgs1[0];
        FunctionUnlockMgr.Instance.CheckAll(true);
        string events = "";
        List<int> days = [];
        for (int i = 0; i < 28; i++)
        {
            travel(i);
            session.Host.SetClock(At(visit.AddDays(i)));
            session.Restart();
            events += ActivityManager.IsCustomOpen ? "o" : "-";
            days.Add(AccountManager.Instance.PlayDays - i);
        }
        Assert.Equal("ooo----ooo----ooo----ooo----", events);
        Assert.Single(days.Distinct());
    }

    static DateTimeOffset At(DateTime local) => new(local, TimeZoneInfo.Local.GetUtcOffset(local));
}
