namespace Engine.Tests;

public sealed class HostTests : IDisposable
{
    readonly HeadlessHost host = new();

    public void Dispose() => host.Dispose();

    [Theory]
    [InlineData(0, 0)]
    [InlineData(1, 1)]
    [InlineData(10, 3)]
    public void A_closed_game_may_finish_its_work_for_a_moment(double work, double expected)
    {
        List<bool> heard = [];
        App.Paused += paused =>
        {
            heard.Add(paused);
            if (work > 0) App.FinishFirst(MainThread.Delay(work));
        };
        host.Close();
        double start = App.Uptime;
        while (!host.IsOver) host.Frame();
        Assert.Equal(expected, App.Uptime - start, 0.05);
        host.Close();
        Assert.Equal([true], heard);
    }

    [Fact]
    public void Preferences_that_cannot_be_written_are_told_once_and_written_later()
    {
        string blocked = Path.Combine(host.DataFolder, "preferences.json.tmp");
        Directory.CreateDirectory(blocked);
        Preferences.SetInt("a", 1);
        host.Run(1);
        Assert.Equal(1, Log.Errors);
        Directory.Delete(blocked);
        host.Pause(true);
        Assert.Equal("""{"a":"1"}""", File.ReadAllText(Path.Combine(host.DataFolder, "preferences.json")));
    }

    [Fact]
    public void The_game_can_end_itself_at_once()
    {
        App.FinishFirst(MainThread.Delay(10));
        Assert.False(host.IsOver);
        App.Quit(1);
        Assert.True(host.IsOver);
    }

    [Fact]
    public void What_an_ended_game_still_says_is_not_the_next_ones()
    {
        using ManualResetEventSlim hasEnded = new();
        Thread late = new(() =>
        {
            hasEnded.Wait();
            Log.Error("late");
        });
        late.Start();
        using HeadlessHost next = new();
        hasEnded.Set();
        late.Join();
        Log.Error("its own");
        Assert.Equal(["its own"], next.Errors);
    }

    /// <summary>Whoever failed while he set up his game has nothing to dispose.</summary>
    [Fact]
    public void A_new_game_ends_the_one_that_was_left_running()
    {
        List<string> heard = [];
        Screen.Choose(100, 100);
        SceneObject left = new("left");
        App.Quitting += () => heard.Add($"quitting {left.Exists()}");
        App.Ended += () => heard.Add($"ended {left.Exists()}");
        using HeadlessHost next = new(host.DataFolder);
        Assert.Equal(["quitting True", "ended False"], heard);
        Assert.Equal((1080, 1920), (Screen.Width, Screen.Height));
        host.Dispose();
        next.Frame();
    }

    [Fact]
    public void Each_game_counts_its_own_errors()
    {
        Log.Error("in the first");
        host.Dispose();
        Log.Error("between the two");
        using HeadlessHost second = new();
        Assert.Equal(0, Log.Errors);
    }
}
