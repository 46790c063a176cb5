using Engine;
using Engine.Drawing;
using Engine.UI;
using Grpc.Core;
using Quelto.Norvek.Profiling;
using Quelto.Plimsa.Core;
using Quelto.Plimsa.Core.Platform;

namespace Backend.Tests.Client;

public sealed class ProfilerTests : IDisposable
{
    readonly ClientWorld world = new();
    readonly NorvekProfiler profiler = new(QueltoPlimsaServices.Get<IAppLifecycleService>());

    public void Dispose() => world.Dispose();

    [Fact]
    public void Each_call_leaves_a_trace_that_shows_no_device()
    {
        world.Server.AddInterceptor(new GrpcRequestTracker(profiler, true));
        world.Connect().SignIn("device A");
        QpParamsBridge.Add(() => new Dictionary<string, string> { ["developer_device_id"] = "4711-0815", ["pets"] = "2" });
        world.Await(world.Api.OnSessionInitAsync());
        Assert.Equal(StatusCode.Unauthenticated, world.StatusOf(world.Api.SessionRefreshAsync("x")));
        string[] lines = [.. world.Lines.Select(line => line.Text).Where(line => line.StartsWith("NorvekLogger.Tracking: "))];
        Assert.Matches(@"\] Request started: /norvek.api.Norvek/AuthenticateDevice \(size: 17 bytes\)", lines[0]);
        Assert.Matches(@"\] Request completed: /norvek.api.Norvek/AuthenticateDevice \(duration: \d+\.\d\dms, response size: \d+ bytes\)", lines[1]);
        Assert.Matches("DeveloperDeviceId=4711…,.*CustomParams=\\[\\[pets, 2\\]\\]$", lines[3]);
        Assert.Matches(@"Request failed: /norvek.api.Norvek/SessionRefresh - Unauthenticated: ", Assert.Single(world.Logged(LogLevel.Error)));
        // An answer that came at once was awaited without a frame, and the profiler looks once a frame.
        world.Host.Frame();
        Assert.Equal([CallStatus.Success, CallStatus.Success, CallStatus.Failure], profiler.DisplayLogs.Select(record => record.Status));
        Assert.Empty(profiler.RequestsFrameData.Values);
    }

    [Fact]
    public void The_newest_calls_are_listed_in_colours_that_tell_how_they_went()
    {
        Camera camera = new SceneObject("camera").Add<Camera>();
        camera.IsMain = true;
        profiler.Start();
        profiler.Start();
        profiler.ShowDebugOverlay(true);
        for (int id = 1; id <= 60; id++) profiler.TrackRequestStart(id, "/norvek.api.Norvek/Echo", 5);
        profiler.TrackRequestEnd(60, 2048, TimeSpan.FromSeconds(1.5), CallStatus.Success, "");
        profiler.TrackRequestEnd(59, 0, TimeSpan.FromMilliseconds(20), CallStatus.Broken, "no way");
        profiler.TrackRequestEnd(99, 0, default, CallStatus.Success, "");
        world.Host.Run(0.1);
        Assert.Equal((50, 11, 58), (profiler.DisplayLogs.Count, profiler.DisplayLogs[0].Id, profiler.RequestsFrameData.Values.Length));
        AssertRow(60, ["60", "Echo", "OK", "1500ms", "5 B / 2.0 KB"], new(1, 0.92156863f, 0.015686275f));
        AssertRow(59, ["59", "Echo", "ERR", "20ms", "5 B / -"], new(1, 0, 0));
        AssertRow(58, ["58", "Echo", "...", "-", "5 B / -"], new(0, 1, 1));

        SceneObject owner = QueltoPlimsaServices.Get<IAppLifecycleService>().Owner;
        Assert.Equal("60", owner.FindBelow("row")!.FindBelow("column")!.Get<Text>()!.Content);
        profiler.ShowDebugOverlay(false);
        Assert.False(owner.FindBelow("window")?.IsActive ?? false);
        Assert.Empty(world.Logged(LogLevel.Error));

        void AssertRow(long id, string[] texts, Color color)
        {
            (string[] shown, Color colour) = ProfilerRow.Describe(profiler.DisplayLogs.First(record => record.Id == id));
            Assert.Equal(texts, shown);
            Assert.Equal(color, colour);
        }
    }
}
