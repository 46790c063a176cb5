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
    public void The_game_can_end_itself_at_once()
    {
        App.FinishFirst(MainThread.Delay(10));
        Assert.False(host.IsOver);
        App.Quit(1);
        Assert.True(host.IsOver);
    }
}
