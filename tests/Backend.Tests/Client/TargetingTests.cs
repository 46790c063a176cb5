using Engine;
using Quelto.Norvek;
using Quelto.Norvek.Core;
using Quelto.Plimsa.Core;

namespace Backend.Tests.Client;

public sealed class TargetingTests : IDisposable
{
    readonly SdkWorld world = new();

    public TargetingTests() => QxParamsFactory.SetMainThreadContext(SynchronizationContext.Current);

    public void Dispose()
    {
        QxParamsFactory.ParameterSource = QpParamsBridge.GetQpParamsAsync;
        world.Dispose();
    }

    [Fact]
    public void What_this_device_tells_is_complete_and_gathered_on_the_main_thread()
    {
        int main = Environment.CurrentManagedThreadId, asked = 0;
        QpParamsBridge.Add(() =>
        {
            asked = Environment.CurrentManagedThreadId;
            return new Dictionary<string, string> { ["level"] = "7", ["pets"] = "2" };
        });
        QxParams known = world.Await(Task.Run(() => QxParamsFactory.GetQPParamsAsync("u1")));
        Assert.Equal((main, "7", 1, "PC", "com.kestrune"), (asked, known.Level, known.AppOpenCount, known.DeviceManufacturer, known.BundleId));
        Assert.Equal(["pets"], known.CustomParams!.Keys);
        Assert.Empty(world.Logged(LogLevel.Error));
    }

    [Fact]
    public void Missing_and_odd_values_are_told_and_sent_all_the_same()
    {
        QxParamsFactory.ParameterSource = () => Task.FromResult(new Dictionary<string, string>
        {
            ["sessions_count"] = "many", ["best_score"] = "1.5", ["games_count"] = " -3 ", ["qp_version"] = "", ["x"] = "y",
        });
        QxParams known = world.Await(QxParamsFactory.GetQPParamsAsync("u1"));
        Assert.Equal(("u1", 0, -3, ""), (known.UserId, known.SessionCount, known.GamesCount, known.QpVersion));
        Assert.Equal(["best_score", "sessions_count", "x"], known.CustomParams!.Keys.Order());
        Assert.Equal(8, world.Logged(LogLevel.Error).Length);
        Assert.Contains(world.Logged(LogLevel.Error), line => line.EndsWith("[QxParamsFactory] Missing value for key sessions_count or not an int"));
        Norvek.Protobuf.QXParams sent = NorvekProtoMapper.MapQxParams(known);
        Assert.Equal(("", -3, "y"), (sent.DeviceModel, sent.GamesCount, sent.CustomParams["x"]));
    }

    [Theory]
    [InlineData(null, "click", null)]
    [InlineData(" automatic ", "automatic", null)]
    [InlineData("Click", "click", "impressionTriggerType 'Click' is not a QAN enum value (automatic, click); coercing to 'click'.")]
    public void Words_of_events_are_those_that_analytics_know(string? word, string expected, string? complaint)
    {
        string? heard = null;
        Assert.Equal(expected, ImpressionSanitizer.SanitizeImpressionTriggerType(word, text => heard = text));
        Assert.Equal(complaint, heard);
        Assert.Equal(("main_menu", "shop"), (ImpressionSanitizer.SanitizePlacement(" "), ImpressionSanitizer.SanitizePlacement(" shop ")));
    }
}
