using System.Collections;
using Engine.Tests;
using GameUtils;

namespace Game.Tests;

public sealed class TimerMgrTests : IDisposable
{
    readonly HeadlessHost host = new();
    readonly TimerMgr timers = new SceneObject("timers").Add<TimerMgr>();

    // The first frame only starts the service.
    public TimerMgrTests() => host.Frame(0);

    public void Dispose() => host.Dispose();

    [Theory]
    [InlineData(1f, new[] { 0.4f, 0.4f, 0.4f, 0.4f, 0.4f }, new[] { 3, 5 })]
    [InlineData(0.25f, new[] { 1f, 0f, 0f, 0f, 0f }, new[] { 1, 2, 3, 4 })]
    public void A_timer_fires_once_a_frame_at_most_and_carries_the_rest(float interval, float[] frames, int[] expected)
    {
        List<int> fired = [];
        int frame = 0;
        timers.AddLoopTimer(interval, () => fired.Add(frame));
        foreach (float length in frames)
        {
            frame++;
            host.Frame(length);
        }
        Assert.Equal(expected, fired);
    }

    [Fact]
    public void An_old_handle_stops_nobody_else()
    {
        Timer first = timers.AddSingleTimer(0.1f, () => { })!;
        int use = first.ReIdx;
        host.Frame(0.2f);
        Timer second = timers.AddSingleTimer(0.1f, () => { })!;
        Assert.Same(first, second);
        Assert.Equal(use + 1, second.ReIdx);

        timers.DestroyAllTimer();
        bool fired = false;
        Timer fresh = timers.AddSingleTimer(0.1f, () => fired = true)!;
        first.Destroy();
        Assert.NotSame(first, fresh);
        host.Frame(0.2f);
        Assert.True(fired);
    }

    [Fact]
    public void A_paused_timer_goes_on_where_it_stood()
    {
        int calls = 0;
        Timer timer = timers.AddLoopTimer(1, () => calls++)!;
        host.Frame(0.6f);
        timer.Pause();
        host.Frame(5);
        timer.Resume();
        host.Frame(0.3f);
        Assert.Equal(0, calls);
        host.Frame(0.2f);
        Assert.Equal(1, calls);
    }

    [Fact]
    public void Wiping_all_timers_inside_a_callback_ends_the_pass()
    {
        int calls = 0;
        for (int i = 0; i < 3; i++)
            timers.AddLoopTimer(0.1f, () =>
            {
                calls++;
                timers.DestroyAllTimer();
            });
        host.Frame(0.2f);
        host.Frame(0.2f);
        Assert.Equal(1, calls);
    }

    [Fact]
    public void A_countdown_reports_each_second_and_then_stops()
    {
        List<int> seconds = [];
        host.Run(0.5);
        timers.StartCountDownTimer(3, seconds.Add);
        host.Run(6);
        Assert.Equal([3, 2, 1, 0], seconds);
    }

    /// <summary>As a button's does that begins anew when something has ended.</summary>
    [Fact]
    public void A_countdown_that_begins_with_a_second_leaves_no_number_out()
    {
        List<int> seconds = [];
        DateTime second = new(2026, 3, 3, 12, 0, 0);
        double late = 0.005;
        timers.SetGetTimeFunc(() => second.AddSeconds(late));
        timers.StartCountDownTimer(5, seconds.Add);
        foreach (double next in (double[])[0.015, 0.002, 0.014, 0.003, 0.015, 0.001])
        {
            second = second.AddSeconds(1);
            late = next;
            host.Frame();
        }
        Assert.Equal([5, 4, 3, 2, 1, 0], seconds);
    }

    [Fact]
    public void Midnight_comes_once_a_day_even_when_its_callback_throws()
    {
        host.SetClock(new(new DateTime(2026, 3, 3, 23, 59, 58)));
        timers.SetGetTimeFunc(() => App.Now.DateTime);
        int midnights = 0, mondays = 0;
        timers.RegisterPeriodically(0, 0, () =>
        {
            midnights++;
            throw new InvalidOperationException("on purpose");
        });
        timers.RegisterPeriodically(DayOfWeek.Monday, 0, 0, () => mondays++);
        host.Run(70, 0.5f);
        Assert.Equal((1, 0), (midnights, mondays));
        host.SetClock(new(new DateTime(2026, 3, 9, 0, 0, 1)));
        // What the throwing callback held up is caught up with a minute later.
        host.Run(62, 0.5f);
        Assert.Equal((2, 1), (midnights, mondays));
    }

    [Fact]
    public void Tasks_run_one_after_another_or_side_by_side()
    {
        List<string> done = [];
        CoroutineManager.Series([() => Work("slow", 0.3f), () => Work("quick", 0.1f)], () => done.Add("both"));
        host.Run(0.6);
        CoroutineManager.Parallel([() => Work("slow", 0.3f), () => Work("quick", 0.1f)], () => done.Add("both"));
        host.Run(0.6);
        Assert.Equal(["slow", "quick", "both", "quick", "slow", "both"], done);

        IEnumerator Work(string name, float seconds)
        {
            yield return new Wait(seconds);
            done.Add(name);
        }
    }

    [Fact]
    public void Ticking_allocates_nothing()
    {
        for (int i = 0; i < 50; i++) timers.AddLoopTimer(0.05f, static () => { });
        host.Run(2);
        Assert.Equal(0, Garbage.Of(() => host.Run(0.9)));
    }
}
