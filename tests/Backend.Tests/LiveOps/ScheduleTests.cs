/*
 * Checks the schedule of the live events against a real server: how long the list is kept, what it
 * says about a season's time, and how changes by testers show up in it. The service keeps one list
 * until InvalidateListCache is called, and TryGetTiming answers from that list alone. So List has
 * to be awaited after each invalidation before a timing can be had.
 */
using Backend.Tests.SignIn;
using Quelto.Norvek.FeatureInstance;

namespace Backend.Tests.LiveOps;

public sealed class ScheduleTests : IDisposable
{
    const int Day = 86_400;

    readonly FakeTimeProvider clock = new(Home.Morning);
    readonly Home home;

    public ScheduleTests() => home = new(clock: clock);

    public void Dispose() => home.Dispose();

    [Fact]
    public void The_schedule_comes_once_for_each_sign_in_and_tells_when_a_season_ends()
    {
        using LiveGame game = new LiveGame(home, clock).SignIn();
        IFeatureInstanceService service = FeatureInstanceModule.Api;
        FeatureInstanceListResult list = game.Await(service.List());
        // The same object and not merely an equal one, which shows that the second call was
        // answered from the kept list.
        Assert.Same(list, game.Await(service.List()));
        Assert.Equal([("daily_rewards", "daily"), ("lava_quest", "quest"), ("streak_tournament", "tournament")],
            list.PermanentInstances.Select(one => (one.FeatureId, one.ContainerId)));
        Quelto.Norvek.FeatureInstance.FeatureInstance season = Assert.Single(list.Instances);
        Assert.Equal(("battle_pass", "pass", FeatureState.Running), (season.FeatureId, season.ContainerId, season.State));

        Assert.True(service.TryGetTiming("pass", out FeatureInstanceTiming timing));
        Assert.True(timing is { HasStarted: true, HasEnded: false });
        Assert.Equal(26 * Day, (timing.EndUtc - timing.StartUtc).TotalSeconds);
        // End less remaining time gives the present as the service sees it, which has to match the
        // server's clock. Two seconds are left for rounding and for the time the test takes.
        Assert.Equal(clock.GetUtcNow().UtcDateTime, timing.EndUtc - timing.Remaining, TimeSpan.FromSeconds(2));
        // Goes five seconds past the end. The list isn't fetched again, so the check below shows
        // that HasEnded follows the clock.
        game.Pass(timing.Remaining.TotalSeconds + 5);
        Assert.True(service.TryGetTiming("pass", out timing) && timing.HasEnded);
        service.InvalidateListCache();
        // Without a list there is no timing, and the call says so and doesn't fetch one.
        Assert.False(service.TryGetTiming("pass", out _));
        // A season that is over stays in the new list as Finished, so its timing can still be had.
        Assert.Equal(FeatureState.Finished, Assert.Single(game.Await(service.List()).Instances).State);
        Assert.True(service.TryGetTiming("pass", out timing) && timing.HasEnded);
        Assert.Empty(game.Troubles);
    }

    [Fact]
    public void Testers_change_the_schedule()
    {
        using LiveGame game = new LiveGame(home, clock).SignIn();
        IFeatureInstanceDebugService debug = LiveGame.Get<IFeatureInstanceDebugService>();
        string season = game.Await(FeatureInstanceModule.Api.List()).Instances[0].InstanceId!;
        // Changes the server only. The list fetched above stays as it was until it is invalidated
        // further down.
        game.Await(debug.DebugEndAsync(season));
        game.Await(debug.DebugSetParentAsync(["pass"], "daily"));
        FeatureInstanceConfig? config = game.Await(debug.UpsertConfigAsync(new() { FeatureId = "battle_pass", Name = "short" }));
        Assert.Equal(("battle_pass", "short"), (config?.FeatureId, config?.Name));
        // The new config was sent without an id, so the one in the server's answer is needed to
        // delete it.
        game.Await(debug.DeleteConfigAsync(config!.Id!));
        FeatureInstanceModule.Api.InvalidateListCache();
        Quelto.Norvek.FeatureInstance.FeatureInstance ended = game.Await(FeatureInstanceModule.Api.List()).Instances[0];
        Assert.Equal((FeatureState.Finished, "daily"), (ended.State, ended.ParentContainerId));
        // A blank id is refused like a missing one, with an exception that names the parameter.
        Assert.Equal("instanceId", Assert.Throws<ArgumentNullException>(() => game.Await(debug.DebugEndAsync(" "))).ParamName);
    }
}
