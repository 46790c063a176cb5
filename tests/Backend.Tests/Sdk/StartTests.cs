/*
 * Checks what the SDK does around a start: the order of packages, settings records, counters kept
 * on the device, sessions, the gaming id, trusted time, connectivity and lifecycle events. Apart
 * from the connectivity test, each test opens an SdkWorld, which starts engine and SDK together,
 * and then moves the host's clock or runs frames. Where something has to outlast a restart,
 * several worlds are opened one after another on the same temporary folder, and each is disposed
 * before the next begins.
 */
using System.Collections.Concurrent;
using Engine;
using Quelto.Plimsa.Analytics;
using Quelto.Plimsa.Core;
using Quelto.Plimsa.Core.Packages;
using Quelto.Plimsa.Core.Platform;
using Quelto.Plimsa.Internal.Analytics;

namespace Backend.Tests.Sdk;

public sealed class StartTests
{
    [Fact]
    public void Packages_start_by_priority_and_a_bad_one_stops_no_other()
    {
        using SdkWorld world = new();
        List<string> heard = [];
        IPackageRegistry registry = QueltoPlimsaServices.Get<IPackageRegistry>();
        // The packages are added out of order. The smallest number starts first, and of the two
        // with 100 "a" comes before "b" although it was added later.
        foreach ((string name, int priority) in new[] { ("last", int.MaxValue), ("b", 100), ("a", 100), ("first", -int.MaxValue) })
            registry.AddPackage(new Package(name, priority, heard));
        registry.Initialize();
        Assert.Equal(["first", "a", "b", "last"], heard);
        // Package "a" fails, yet "b" and "last" still start. The one failure leaves two errors,
        // the second of which is the summary for the whole run.
        Assert.Equal(2, world.Logged(LogLevel.Error).Length);
        Assert.EndsWith("Failed to initialize packages, some features might not work as expected!", world.Logged(LogLevel.Error)[1]);
        // All four packages share one type, so a lookup by type can give just one of them: "last",
        // which was added first and started last.
        Assert.True(registry.TryGetPackage(out Package? first) && first.Name == "last");
    }

    [Fact]
    public void A_missing_settings_record_is_told_and_a_broken_one_too()
    {
        using SdkWorld world = new();
        Assert.Null(HarbourSettingsAsset.Load());
        // The world looks records up in this dictionary when they are asked for, so a change shows
        // at the next load. "many" is no number, which makes the record unreadable.
        world.Resources["HarbourSettings"] = """{"ships": "many"}""";
        Assert.Null(HarbourSettingsAsset.Load());
        Assert.Contains("HarbourSettings settings not found in this build", world.Logged(LogLevel.Error)[0]);
        Assert.Contains("HarbourSettings could not be read", world.Logged(LogLevel.Error)[1]);
        // A failed load is not kept: once the record is good, the same call reads 3. From then on
        // the loaded object is kept and handed out again.
        world.Resources["HarbourSettings"] = """{"ships": 3}""";
        Assert.Equal(3, HarbourSettingsAsset.Load()!.ships);
        Assert.Same(HarbourSettingsAsset.Load(), HarbourSettingsAsset.Load());
    }

    [Fact]
    public void Everything_that_is_told_of_this_device_is_counted_over_restarts()
    {
        string folder = Directory.CreateTempSubdirectory("kestrune-").FullName;
        string? user = null, session = null;
        // Three starts on two days. The third, on day 5, is launch 3 and comes 3 days after the
        // last one, but it is just the second active day, because days without a start don't
        // count.
        foreach ((int day, string launches, string sinceLast, string days) in new[] { (2, "1", "0", "1"), (2, "2", "0", "1"), (5, "3", "3", "2") })
        {
            HeadlessHost host = new(folder);
            // The clock is set before the SdkWorld is made, so that the SDK's start already falls
            // on the wanted day.
            host.SetClock(new(2026, 3, day, 23, 59, 0, TimeSpan.FromHours(2)));
            using SdkWorld world = new(host);
            Dictionary<string, string> known = world.Await(QpParamsBridge.GetQpParamsAsync());
            Assert.Equal((launches, launches, sinceLast, days, (day - 2).ToString(), "4.12.0"), (known["app_open_count"], known["sessions_count"],
                known["last_active_since"], known["activity_days"], known["days_since_install"], known["qp_version"]));
            Assert.Equal(user ??= known["user_id"], known["user_id"]);
            // Arguments are evaluated from left to right, so the session of the round before is
            // compared with the new one before the assignment replaces it.
            Assert.NotEqual(session, session = known["session_id"]);
            Assert.DoesNotContain(Environment.MachineName, string.Concat(known.Values));
        }
        Directory.Delete(folder, true);
    }

    [Fact]
    public void Days_count_also_when_nobody_asks_for_them()
    {
        string folder = Directory.CreateTempSubdirectory("kestrune-").FullName;
        for (int day = 2; day <= 5; day++)
        {
            HeadlessHost host = new(folder);
            host.SetClock(new(2026, 3, day, 12, 0, 0, TimeSpan.Zero));
            using SdkWorld world = new(host);
            // Days 2 to 4 just start and end. If a day were counted when the parameters are asked
            // for, day 5 would give 1 instead of 4.
            if (day < 5) continue;
            Dictionary<string, string> known = world.Await(QpParamsBridge.GetQpParamsAsync());
            Assert.Equal(("4", "4"), (known["sessions_count"], known["activity_days"]));
        }
        Directory.Delete(folder, true);
    }

    /// <summary>A clock that was ahead at first has shown one day more.</summary>
    [Theory]
    [InlineData(0, "4")]
    [InlineData(365, "5")]
    public void Who_never_closes_the_game_is_there_on_each_day_on_which_he_fights(int daysAhead, string days)
    {
        using SdkWorld world = new();
        // With 365 the first game begins a year ahead and the clock then goes back: that day and
        // the four that follow make 5. With 0 the first call falls on the same day as the first
        // round of the loop and adds nothing.
        world.Host.SetClock(world.Host.Now.AddDays(daysAhead));
        QueltoPlimsa.OnGameStarted("1", []);
        world.Host.SetClock(world.Host.Now.AddDays(-daysAhead));
        for (int day = 0; day < 4; day++)
        {
            if (day > 0) world.Host.SetClock(world.Host.Now.AddDays(1));
            QueltoPlimsa.OnGameStarted("1", []);
        }
        Assert.Equal(days, world.Await(QpParamsBridge.GetQpParamsAsync())["activity_days"]);
    }

    [Fact]
    public void Who_comes_back_after_a_long_time_begins_a_new_session()
    {
        using SdkWorld world = new();
        SessionInfo first = AnalyticsSessionManager.Instance.SessionInfo;
        // Ten seconds of play, then a pause of 600 seconds that keeps the session and one of 1800
        // that ends it. The length stays 10, so paused time is not counted as play.
        world.Host.Run(10, 1);
        world.Host.Pause(true);
        world.Host.Run(600, 10);
        world.Host.Pause(false);
        Assert.Same(first, AnalyticsSessionManager.Instance.SessionInfo);
        world.Host.Pause(true);
        world.Host.Run(1800, 10);
        world.Host.Pause(false);
        Assert.Equal((1, 10, 2), (first.count, first.length, AnalyticsSessionManager.Instance.SessionInfo.count));
    }

    [Fact]
    public void The_gaming_id_lasts_until_it_is_cleared()
    {
        string folder = Directory.CreateTempSubdirectory("kestrune-").FullName;
        // Three starts on one folder: the first sets the id, the second finds and clears it, and
        // the third must read an empty string, not null.
        using (SdkWorld world = new(new(folder))) QueltoPlimsa.SetGamingId("u1");
        using (SdkWorld world = new(new(folder)))
        {
            Assert.Equal("u1", AnalyticsManager.GamingId);
            QueltoPlimsa.ClearGamingId();
        }
        using (SdkWorld world = new(new(folder))) Assert.Equal("", AnalyticsManager.GamingId);
        Directory.Delete(folder, true);
    }

    [Fact]
    public void The_trusted_time_leaves_the_players_clock_once_a_server_has_told_it()
    {
        using SdkWorld world = new();
        TrustedTimeService time = (TrustedTimeService)QueltoPlimsaServices.Get<ITrustedTimeService>();
        // Before a sync the service passes on the app's own clock and says that it can't be
        // trusted.
        Assert.Equal((false, App.Now.ToUnixTimeSeconds()), (time.Trusted, time.Timestamp));
        time.Sync(1000);
        // The jump of nine days is ignored, and just the 2.5 seconds that are run count on from
        // 1000. Timestamp cuts this to 1002, while UtcNow keeps the half second.
        world.Host.SetClock(world.Host.Now.AddDays(9));
        world.Host.Run(2.5, 0.5f);
        Assert.Equal((true, 1002), (time.Trusted, time.Timestamp));
        Assert.Equal(DateTime.UnixEpoch.AddSeconds(1002.5), time.UtcNow);
    }

    [Fact]
    public void The_network_is_asked_for_until_it_is_there()
    {
        // The first look says at once that there is no network, and later looks wait for this
        // answer. The lambda captures the variable, not its value, so looks made after it is
        // replaced below wait for the new task.
        TaskCompletionSource<bool> answer = new();
        ConcurrentQueue<NetworkState> heard = [];
        int looks = 0;
        using ConnectivityService service = new(() => looks++ == 0 ? Task.FromResult(false) : answer.Task);
        service.OnConnectivityChanged += heard.Enqueue;
        service.StartMonitoring();
        Assert.Equal(NetworkState.Unknown, service.CurrentState);
        // This wait and the next give up after 30 seconds without failing; the comparison of the
        // whole list below is what would show a missing report.
        SpinWait.SpinUntil(() => heard.Count > 0, 30_000);
        answer.SetResult(true);
        SpinWait.SpinUntil(() => heard.Count > 1, 30_000);
        // On a slow line the answer comes late. Whoever waits before he tries again would take that for a network that is back.
        answer = new();
        service.StartMonitoring();
        Thread.Sleep(2000);
        answer.SetResult(true);
        // The second round of monitoring ends in Connected as the first did, so it adds no third
        // entry: an event is raised for a change, not for each look.
        Assert.Equal([NetworkState.Disconnected, NetworkState.Connected], heard);
        // With no way to look given, the service takes the network to be there.
        Assert.Equal(NetworkState.Connected, new ConnectivityService(null).CurrentState);
    }

    [Fact]
    public void The_life_of_the_program_is_heard_and_forgotten_with_it()
    {
        List<string> heard = [];
        // Disposing the world is what raises OnQuit, so the list is compared after the block. By
        // then the service must be gone from the registry as well.
        using (SdkWorld world = new())
        {
            IAppLifecycleService life = QueltoPlimsaServices.Get<IAppLifecycleService>();
            life.OnLateUpdate += () => heard.Add("frame");
            life.OnFocus += focused => heard.Add("focus " + focused);
            life.OnQuit += () => heard.Add("quit");
            world.Host.Frame();
            world.Host.Focus(false);
        }
        Assert.Equal(["frame", "focus False", "quit"], heard);
        Assert.False(QueltoPlimsaServices.IsRegistered<IAppLifecycleService>());
    }

    /// <summary>
    /// Its record is looked up as "HarbourSettings", the class name without "Asset", and the
    /// property is spelled like the key in the JSON.
    /// </summary>
    sealed class HarbourSettingsAsset : SettingsAsset<HarbourSettingsAsset>
    {
        public int ships { get; init; }
    }

    sealed class Package(string name, int priority, List<string> heard) : IPackage
    {
        public string Name => name;
        public string DisplayName => name;
        public Version Version { get; } = new(1, 0);
        public int Priority => priority;

        public void Initialize()
        {
            // The name is noted before the throw, so that the failing package shows its place in
            // the order too.
            heard.Add(name);
            if (name == "a") throw new InvalidDataException("This one fails.");
        }
    }
}
