/*
 * Checks two things that are set up on a debug server and then asked for by clients: rules on
 * which app versions must update, and configurations with a fallback. InitializeAsync restarts the
 * server in debug mode before it signs in, and both tests use that session for setting as well as
 * for asking. What is set in a test stays for its later steps, so their order matters.
 */
using Grpc.Core;
using Norvek.Protobuf;

namespace Backend.Tests.Server;

public sealed class ReleaseTests : IAsyncLifetime
{
    readonly TestServer server = new();
    Session session = null!;

    public async Task InitializeAsync()
    {
        await server.InitializeAsync();
        await server.Restart(debug: true);
        session = server.SignInDevice("device A");
    }

    public Task DisposeAsync() => server.DisposeAsync();

    [Fact]
    public void The_first_rule_that_holds_a_version_decides()
    {
        UpdateCheck.UpdateCheckClient client = new(server.Invoker);
        // An empty bound is open. The two rules overlap from 1.5 to 1.9, and there the one added
        // first decides.
        Assert.True(Add("", "1.9", UpdateCheckAction.Force));
        Assert.True(Add("1.5", "", UpdateCheckAction.Recommend));
        // The same rule can't be added twice, and the answer is false rather than an error.
        Assert.False(Add("1.5", "", UpdateCheckAction.Recommend));
        Assert.Equal((UpdateCheckAction.Force, server.UpdateUrl), Ask("1.5"));
        // 1.9.0 counts as 1.9, and the end of a range belongs to it.
        Assert.Equal((UpdateCheckAction.Force, server.UpdateUrl), Ask("1.9.0"));
        // Parts are compared as numbers: 10 is above 9, so 1.10 is past the first rule, though as
        // text it would come before 1.9.
        Assert.Equal((UpdateCheckAction.Recommend, server.UpdateUrl), Ask("1.10"));
        // A rule has no id here and is removed by naming its bounds and action again.
        Assert.True(client.RemoveUpdateCheckRule(new() { VersionStart = "1.5", Action = UpdateCheckAction.Recommend }, TestServer.Of(session)).Value);
        Assert.Equal((UpdateCheckAction.None, ""), Ask("1.10"));

        bool Add(string from, string to, UpdateCheckAction action) =>
            client.AddUpdateCheckRule(new() { VersionStart = from, VersionEnd = to, Action = action }, TestServer.Of(session)).Value;
        (UpdateCheckAction, string) Ask(string version)
        {
            UpdateCheckResponse answer = client.UpdateCheck(new() { CurrentVersion = version }, TestServer.Of(session));
            return (answer.Action, answer.UpdateUrl);
        }
    }

    [Fact]
    public void A_configuration_for_all_stands_in_for_a_features_own()
    {
        QueltoTune.QueltoTuneClient client = new(server.Invoker);
        GetQueltoTuneConfigReq request = new() { ConfigId = "shop", FeatureId = "winter" };
        Assert.Equal(StatusCode.NotFound, TestServer.StatusOf(() => client.GetQueltoTuneConfigWithFallback(request, TestServer.Of(session))));
        Assert.Equal(StatusCode.InvalidArgument, TestServer.StatusOf(() => Set("{")));
        Set("""{"price":3}""");
        Assert.Equal("""{"price":3}""", client.GetQueltoTuneConfigWithFallback(request, TestServer.Of(session)).ConfigJson);
        // The plain call doesn't fall back: the configuration was set without a feature, so winter
        // still has none of its own.
        Assert.Equal(StatusCode.NotFound, TestServer.StatusOf(() => client.GetQueltoTuneConfig(request, TestServer.Of(session))));

        void Set(string json) => client.SetQueltoTuneConfigDebug(new() { ConfigId = "shop", ConfigJson = json }, TestServer.Of(session));
    }
}
