namespace Game.Tests;

public sealed class TimeUtilsTests : IDisposable
{
    readonly HeadlessHost host = new();

    public void Dispose() => host.Dispose();

    [Theory]
    [InlineData(false, 0, 0, "2026-03-03 23:59", "2026-03-04 00:00", true)]
    [InlineData(false, 0, 0, "2026-03-04 00:00", "2026-03-04 00:01", false)]
    [InlineData(false, 0, 0, "2026-03-03 10:00", "2026-03-05 10:00", true)]
    [InlineData(false, 5, 0, "2026-03-03 04:59", "2026-03-03 05:00", true)]
    [InlineData(false, 5, 0, "2026-03-03 05:00:30", "2026-03-03 05:01", false)]
    [InlineData(true, 0, 0, "2026-03-08 23:59", "2026-03-09 00:00", true)]
    [InlineData(true, 0, 0, "2026-03-09 00:00:20", "2026-03-09 00:01", false)]
    [InlineData(true, 0, 0, "2026-03-09 00:01", "2026-03-15 23:00", false)]
    [InlineData(true, 0, 0, "2026-03-09 00:01", "2026-03-17 00:01", true)]
    public void A_moment_has_passed_when_it_lies_between_two_readings(bool weekly, int hour, int min, string last, string now, bool expected) =>
        Assert.Equal(expected, TimeUtils.CheckTimePass(weekly, DayOfWeek.Monday, hour, min, DateTime.Parse(now), DateTime.Parse(last)));

    [Fact]
    public void Moving_the_clock_of_the_device_moves_nothing_in_the_game()
    {
        TimeUtils.ResetNetTime();
        DateTime before = TimeUtils.GetCorrectedNow();
        host.SetClock(host.Now.AddHours(1));
        Assert.Equal(before, TimeUtils.GetCorrectedNow());
        host.SetClock(host.Now.AddHours(-3));
        Assert.Equal(before, TimeUtils.GetCorrectedNow());
        host.SetClock(host.Now.AddSeconds(0.5));
        Assert.Equal(before.AddSeconds(0.5), TimeUtils.GetCorrectedNow());
    }

    [ElsewhereFact]
    public void Summer_time_is_no_moved_clock()
    {
        // The sign is the other way round there.
        HeadlessHost.SetZone("Etc/GMT-1");
        try
        {
            TimeUtils.ResetNetTime();
            DateTime before = TimeUtils.GetCorrectedNow();
            HeadlessHost.SetZone("Etc/GMT-2");
            Assert.Equal(before.AddHours(1), TimeUtils.GetCorrectedNow());
            Assert.Empty(host.Logged(LogLevel.Warning));
        }
        finally { HeadlessHost.SetZone(); }
    }

    [Fact]
    public void A_clock_behind_the_servers_last_time_goes_on_there_and_one_ahead_of_it_as_it_is()
    {
        long told = host.Now.AddYears(2).ToUnixTimeSeconds();
        TimeUtils.SetServerEpochTime(told);
        host.Run(60.5);
        TimeUtils.OnApplicationPause(true);
        Assert.Equal(told + 60, Start());
        host.SetClock(host.Now.AddYears(3));
        Assert.Equal(host.Now.ToUnixTimeSeconds(), Start());
    }

    /// <summary>Each start would bring a new day, until the server has told its time.</summary>
    [Fact]
    public void A_clock_that_was_ahead_of_the_servers_still_is_until_somebody_sets_it_back()
    {
        long told = host.Now.AddHours(-30).ToUnixTimeSeconds();
        TimeUtils.SetServerEpochTime(told);
        for (int start = 1; start <= 2; start++)
        {
            TimeUtils.OnApplicationPause(true);
            host.SetClock(host.Now.AddHours(2));
            Assert.Equal(told + start * 2 * TimeUtils.HOUR_SECOND, Start());
        }
        host.SetClock(host.Now.AddHours(-29));
        Assert.Equal(host.Now.ToUnixTimeSeconds(), Start());
    }

    /// <summary>Its battery was empty for one start. Seasons would have ended meanwhile, with the passes that were bought for them.</summary>
    [Fact]
    public void A_device_that_has_forgotten_the_time_goes_on_where_the_game_stopped()
    {
        DateTimeOffset right = host.Now;
        Start();
        TimeUtils.OnApplicationPause(true);
        host.SetClock(right.AddYears(-16));
        Assert.Equal(right.ToUnixTimeSeconds(), Start());
        TimeUtils.OnApplicationPause(true);
        host.SetClock(right.AddDays(1));
        Assert.Equal(host.Now.ToUnixTimeSeconds(), Start());
    }

    static long Start()
    {
        TimeUtils.ResetNetTime();
        TimeUtils.ResumeServerTime();
        return new DateTimeOffset(TimeUtils.GetCorrectedNow()).ToUnixTimeSeconds();
    }

    [Theory]
    [InlineData(-5, "00:00"), InlineData(3599, "59:59"), InlineData(3661, "01:01"), InlineData(86399, "23:59"), InlineData(2 * 86400, "02:00")]
    public void A_duration_shows_its_two_largest_units(int seconds, string expected) => Assert.Equal(expected, TimeUtils.ToCustomTimeFormat(seconds));
}
