using System.Globalization;

namespace GamePlay;

/// <summary>What the whole game needs now and then: this part is about clock and calendar.</summary>
public static partial class Utils
{
    /// <summary>The game's local time.</summary>
    public static DateTime GetTimeNow() => DateTime.SpecifyKind(TimeUtils.GetCorrectedNow(), DateTimeKind.Local);

    /// <summary>The game's time in Unix seconds. The device says which of two hours it is when the clocks go back.</summary>
    public static long GetTime() => new DateTimeOffset(TimeUtils.GetCorrectedNow(), App.Now.Offset).ToUnixTimeSeconds();

    public static long ToSeconds(DateTime date) => new DateTimeOffset(date.Ticks, TimeZoneInfo.Local.GetUtcOffset(date)).ToUnixTimeSeconds();

    /// <summary>
    /// How long it is until the clock shows that time: an hour more or less than the difference, when the clocks change before. What it shows twice has come with
    /// the first.
    /// </summary>
    public static TimeSpan TimeUntil(DateTime end) =>
        TimeZoneInfo.Local.IsAmbiguousTime(end) ? end - GetTimeNow() : TimeSpan.FromSeconds(ToSeconds(end) - GetTime());

    public static DateTime ToLocalTime(long seconds) => DateTimeOffset.FromUnixTimeSeconds(seconds).LocalDateTime;

    /// <summary>Weeks begin on Monday, and anew with each year.</summary>
    public static bool IsAtSameWeek(DateTime now, DateTime last) => now.Year == last.Year && Week(now) == Week(last);

    public static bool IsAtSameMonth(DateTime now, DateTime last) => now.Year == last.Year && now.Month == last.Month;

    /// <summary>The next such weekday, from tomorrow on.</summary>
    public static DateTime NextTime(DateTime dt, int day, int hour, int min) => At(dt.AddDays(DaysUpTo(day - (int)dt.DayOfWeek)), hour, min);

    /// <summary>The last such weekday, up to yesterday, or up to today.</summary>
    public static DateTime LastTime(DateTime dt, int day, int hour, int min, bool allowSameDay) =>
        allowSameDay && (int)dt.DayOfWeek == day ? At(dt, hour, min) : At(dt.AddDays(-DaysUpTo((int)dt.DayOfWeek - day)), hour, min);

    /// <summary>When the next week begins: on Monday, or with the new year.</summary>
    public static DateTime GetNextWeek(DateTime now)
    {
        DateTime monday = NextTime(now, (int)DayOfWeek.Monday, 0, 0);
        return monday.Year == now.Year ? monday : new(monday.Year, 1, 1, 0, 0, 0, now.Kind);
    }

    /// <summary>When the week of that day began.</summary>
    public static DateTime GetMonday(DateTime dt) => LastTime(dt, (int)DayOfWeek.Monday, 0, 0, true);

    public static long GetMinuteStartTimestamp(long timestamp) => timestamp - timestamp % TimeUtils.MINUTE_SECOND;

    public static long GetHourStartTimestamp(long timestamp) => timestamp - timestamp % TimeUtils.HOUR_SECOND;

    /// <summary>When this day began.</summary>
    public static long GetZeroTime() => ToSeconds(GetTimeNow().Date);

    /// <summary>A remaining time in its largest two units.</summary>
    public static string FormatTime(TimeSpan ts) => ts switch
    {
        { Days: >= 1 } => FormatLanguage("UIMainScript1", ts.Days, ts.Hours),
        { Hours: < 1 } => FormatLanguage("UIMainScript3", ts.Minutes, ts.Seconds),
        { Minutes: 0 } => FormatLanguage("UIMainScript2b", ts.Hours),
        _ => FormatLanguage("UIMainScript2", ts.Hours, ts.Minutes),
    };

    public static string FormatTime(int seconds) => FormatTime(TimeSpan.FromSeconds(seconds));

    public static string FormatRemainTime(TimeSpan ts) => ts.Days.ToString(CultureInfo.InvariantCulture);

    /// <summary>A remaining time in its largest unit.</summary>
    public static string RefreshTimeTxt(int seconds)
    {
        (string key, int count) = seconds switch
        {
            > TimeUtils.DAY_SECOND => ("dayLeft", seconds / TimeUtils.DAY_SECOND),
            > TimeUtils.HOUR_SECOND => ("hourLeft", seconds / TimeUtils.HOUR_SECOND),
            > TimeUtils.MINUTE_SECOND => ("minLeft", seconds / TimeUtils.MINUTE_SECOND),
            _ => ("secLeft", seconds),
        };
        return FormatLanguage(key, count);
    }

    static int Week(DateTime date) => CultureInfo.InvariantCulture.Calendar.GetWeekOfYear(date, CalendarWeekRule.FirstDay, DayOfWeek.Monday);

    /// <summary>From 1 to 7.</summary>
    static int DaysUpTo(int difference) => (difference + 6) % 7 + 1;

    static DateTime At(DateTime day, int hour, int min) => day.Date.AddHours(hour).AddMinutes(min);
}
