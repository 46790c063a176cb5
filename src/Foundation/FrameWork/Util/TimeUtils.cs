using System.Globalization;

namespace FrameWork;

/// <summary>
/// The game's clock: the device's local time, corrected by a trusted time where there is one, and blind to players who move the
/// device's clock. Date-times are local and carry no zone.
/// </summary>
public static class TimeUtils
{
    public const long SECOND_TO_TICK = TimeSpan.TicksPerSecond;
    public const int DAY_SECOND = 86400;
    public const int HOUR_SECOND = 3600;
    public const int MINUTE_SECOND = 60;
    const long TAMPER_THRESHOLD_TICKS = TimeSpan.TicksPerSecond;
    const string DebugAddTimeKey = "DebugAddTime";
    const string LastTimeKey = "LastTime", LastServerTimeKey = "LastServerTime";

    // What the device's clock showed then.
    const string LastDeviceTimeKey = "LastDeviceTime";

    /// <summary>The year before which there was no game. A device that shows an earlier one has forgotten the time.</summary>
    const int FirstYear = 2026;

    static readonly DateTime Epoch = new(1970, 1, 1);

    static long _serverTimeDiffTicks;
    static DateTime _lastUtcTime;
    static double _lastRealtimeSinceStartup;
    static bool _isInitialized, _followsServer;
    static int debugAddTime;

    /// <summary>The server's time zone in hours, for the Unix-time conversions.</summary>
    public static int NetTimeZone { get; set; }

    public static void SetNetTimeZone(int netTimeZone) => NetTimeZone = netTimeZone;

    /// <summary>Trusts the device's clock as it is now.</summary>
    public static void ResetNetTime()
    {
        _serverTimeDiffTicks = 0;
        _followsServer = false;
        TakeBaseline();
    }

    public static void SetServerTime(DateTime serverTime)
    {
        _serverTimeDiffTicks = serverTime.Ticks - App.Now.DateTime.Ticks;
        TakeBaseline();
    }

    public static void SetServerEpochTime(long epochSeconds)
    {
        SetServerTime(DateTimeOffset.FromUnixTimeSeconds(epochSeconds).ToOffset(App.Now.Offset).DateTime);
        _followsServer = true;
        KeepTime();
    }

    /// <summary>
    /// Goes on by a server's clock until that tells its time again. When the device's is behind it, what was won since would be won again; when it
    /// was ahead and nobody has set it back, each start would bring a new day. A device whose battery is empty wakes up years ago: there the game
    /// goes on where it stopped, or all seasons would begin anew when the time is right again, and the player would have to buy their passes once
    /// more.
    /// </summary>
    public static void ResumeServerTime()
    {
        long server = GetKept(LastServerTimeKey), device = GetKept(LastDeviceTimeKey), now = App.Now.ToUnixTimeSeconds();
        long ahead = device > server && now >= device ? device - server : 0;
        if (App.Now.Year < FirstYear) server = Math.Max(server, GetKept(LastTimeKey));
        long time = Math.Max(now - ahead, server);
        if (time != now) SetServerEpochTime(time);
    }

    public static void OnApplicationPause(bool pauseStatus)
    {
        if (!_isInitialized) return;
        if (pauseStatus)
        {
            TakeBaseline();
            KeepTime();
        }
        else DetectAndCompensate();
    }

    public static void CheckTamper()
    {
        if (_isInitialized) DetectAndCompensate();
    }

    /// <summary>The game's "now".</summary>
    public static DateTime GetCorrectedNow()
    {
        if (!_isInitialized) ResetNetTime();
        DetectAndCompensate();
        return CorrectedNow;
    }

    public static DateTime GetNowDateTime() => GetCorrectedNow().AddSeconds(debugAddTime);

    public static long GetNowTimeStamp() => DateTimeToTimeStamp(GetNowDateTime());

    public static long GetUNIXTimeStamp() => GetNowTimeStamp() - NetTimeZone * HOUR_SECOND;

    /// <summary>Seconds since 1970 on the same clock; no zone is applied.</summary>
    public static long DateTimeToTimeStamp(DateTime dt) => (dt - Epoch).Ticks / SECOND_TO_TICK;

    public static DateTime TimeStampToDateTime(long timeStamp) => Epoch.AddSeconds(timeStamp);

    public static long StampTimeUnixToUTC(long unixTime) => unixTime + NetTimeZone * HOUR_SECOND;

    public static int GetLocalTimeZone() => App.Now.Offset.Hours;

    public static void InitDebugAddTime() => debugAddTime = Preferences.GetInt(DebugAddTimeKey);

    public static int GetDebugAddTime() => debugAddTime;

    public static void SetDebugAddTime(int addTime)
    {
        debugAddTime = addTime;
        Preferences.SetInt(DebugAddTimeKey, addTime);
    }

    /// <summary>The two largest units of a duration, as in "01:30": days and hours, hours and minutes, or minutes and seconds.</summary>
    public static string ToCustomTimeFormat(int totalSeconds)
    {
        int seconds = Math.Max(totalSeconds, 0);
        (int first, int second) = seconds switch
        {
            >= DAY_SECOND => (seconds / DAY_SECOND, seconds % DAY_SECOND / HOUR_SECOND),
            >= HOUR_SECOND => (seconds / HOUR_SECOND, seconds % HOUR_SECOND / MINUTE_SECOND),
            _ => (seconds / MINUTE_SECOND, seconds % MINUTE_SECOND),
        };
        return string.Create(CultureInfo.InvariantCulture, $"{first:D2}:{second:D2}");
    }

    public static bool CheckTimePass(bool checkDay, DayOfWeek day, int hour, int min, DateTime dtNow, long stLast) =>
        CheckTimePass(checkDay, day, hour, min, dtNow, TimeStampToDateTime(stLast));

    /// <summary>True when a time of day (or of one day of the week) was reached between two readings of the clock.</summary>
    public static bool CheckTimePass(bool checkDay, DayOfWeek day, int hour, int min, DateTime dtNow, DateTime dtLast)
    {
        TimeSpan time = new(hour, min, 0);
        bool isLastBefore = dtLast.TimeOfDay < time;
        if (checkDay)
        {
            if ((dtNow - dtLast).TotalDays >= 7) return true;
            int days = ((int)day - (int)dtLast.DayOfWeek + 7) % 7;
            if (days == 0 && !isLastBefore) days = 7;
            return dtNow >= dtLast.Date.AddDays(days) + time;
        }
        if ((dtNow - dtLast).TotalDays >= 1) return true;
        if (isLastBefore && dtLast.Date < dtNow.Date) return true;
        if (!isLastBefore && dtLast.Date == dtNow.Date) return false;
        return dtNow.TimeOfDay >= time;
    }

    static DateTime CorrectedNow => App.Now.DateTime.AddTicks(_serverTimeDiffTicks);

    static void KeepTime()
    {
        DateTimeOffset time = App.Now.AddTicks(_serverTimeDiffTicks);
        Keep(LastTimeKey, time);
        if (!_followsServer) return;
        Keep(LastServerTimeKey, time);
        Keep(LastDeviceTimeKey, App.Now);
    }

    static void Keep(string key, DateTimeOffset time) => Preferences.SetText(key, time.ToUnixTimeSeconds().ToString(CultureInfo.InvariantCulture));

    /// <summary>0 when none was kept.</summary>
    static long GetKept(string key) => long.TryParse(Preferences.GetText(key), CultureInfo.InvariantCulture, out long seconds) ? seconds : 0;

    static void TakeBaseline()
    {
        _lastUtcTime = App.Now.UtcDateTime;
        _lastRealtimeSinceStartup = App.Uptime;
        _isInitialized = true;
    }

    /// <summary>
    /// A device clock that ran more than a second ahead of, or behind, the time that really passed was moved by hand. Summer time moves only what it shows, and
    /// the game goes with it.
    /// </summary>
    static void DetectAndCompensate()
    {
        long elapsedWall = App.Now.UtcTicks - _lastUtcTime.Ticks;
        long drift = elapsedWall - (long)((App.Uptime - _lastRealtimeSinceStartup) * SECOND_TO_TICK);
        if (Math.Abs(drift) > TAMPER_THRESHOLD_TICKS)
        {
            _serverTimeDiffTicks -= drift;
            DLog.LogWarning(string.Create(CultureInfo.InvariantCulture,
                $"[TimeUtils] 检测到系统时间被修改! 偏差: {drift / (double)SECOND_TO_TICK:F1}s, 已自动补偿。校正后时间: {CorrectedNow:yyyy-MM-dd HH:mm:ss}"));
        }
        TakeBaseline();
    }
}
