using System.Text;
using Engine;
using Grpc.Core;
using Quelto.Norvek;
using Quelto.Norvek.Settings;
using Quelto.Plimsa.Core.Platform;

namespace Backend.Tests.Client;

public sealed class ServerTests : IDisposable
{
    readonly ClientWorld world = new();

    public void Dispose() => world.Dispose();

    [Fact]
    public void The_server_answers_and_neither_tokens_nor_keys_reach_the_log()
    {
        world.Connect();
        Assert.Equal(["127.0.0.1"], world.Await(world.Api.EchoAsync()).Ips);
        Assert.NotEmpty(world.Await(world.Api.GetVersionAsync()));
        Assert.InRange(App.Now.ToUnixTimeSeconds() - world.Await(world.Api.GetServerTimeAsync()).EpochSeconds, 0, 5);

        Session session = world.SignIn("device-4711-of-the-tests");
        world.Await(world.Api.OnSessionInitAsync());
        Session renewed = world.Await(world.Api.SessionRefreshAsync(session.RefreshToken!));
        Assert.Equal(session.UserId, renewed.UserId);
        Assert.Equal(StatusCode.Unauthenticated, world.StatusOf(world.Api.SessionRefreshAsync("made up")));
        string log = string.Join('\n', world.Lines);
        Assert.DoesNotContain(new[] { session.Token!, session.RefreshToken!, renewed.Token!, ClientWorld.Key, "device-4711" }, log.Contains);
        Assert.Empty(world.Logged(LogLevel.Error));
    }

    [Theory]
    [InlineData(null, "Bearer token of the session")]
    [InlineData("another one", "Bearer another one")]
    [InlineData("", null)]
    public void A_players_call_names_its_session(string? explicitToken, string? expected)
    {
        world.Connect().Player.Session = new() { Token = "token of the session" };
        Assert.Equal(StatusCode.Unauthenticated, world.StatusOf(world.Accounts.GetAccountAsync(sessionToken: explicitToken)));
        Assert.Equal(expected, world.Wire.Sent.GetValueOrDefault("authorization"));
        Assert.Equal((PlatformUtils.Version, "android"), (world.Wire.Sent["version"], world.Wire.Sent["platform"]));
        Assert.InRange(App.Now.ToUnixTimeSeconds() - long.Parse(world.Wire.Sent["sentat"]), 0, 5);
    }

    [Fact]
    public void A_sign_in_shows_the_key_alone()
    {
        world.Connect().Player.Session = new() { Token = "token of the session" };
        world.SignIn("device");
        Assert.Equal("Basic " + Convert.ToBase64String(Encoding.UTF8.GetBytes(ClientWorld.Key + ":")), world.Wire.Sent["authorization"]);
        world.Await(world.Api.EchoAsync());
        Assert.DoesNotContain("authorization", world.Wire.Sent.Keys);
    }

    [Fact]
    public void Cookies_come_back_once_and_go_with_their_channel()
    {
        world.Connect().Wire.CookieToSet = "place=7; Path=/";
        world.Await(world.Api.EchoAsync());
        world.Wire.CookieToSet = "=;;=,";
        world.Await(world.Api.EchoAsync());
        Assert.Equal("place=7", world.Wire.Sent["cookie"]);

        CallInvoker old = world.Server.Channel!;
        world.Server.PrepareForReinitialization();
        world.Connect().Await(world.Api.EchoAsync());
        Assert.DoesNotContain("cookie", world.Wire.Sent.Keys);
        Assert.Throws<ObjectDisposedException>(() => new Norvek.Protobuf.Norvek.NorvekClient(old).Echo(new()));
    }

    [Theory]
    [InlineData("http://127.0.0.1:5121", true)]
    [InlineData("http://localhost:5121", true)]
    [InlineData("https://example.org", true)]
    [InlineData("http://example.org", false)]
    public void Secrets_leave_the_machine_only_encrypted(string address, bool isFine)
    {
        Task connecting = world.Server.InitializeAsync(new() { host = address, serverKey = ClientWorld.Key });
        Assert.Equal(isFine, connecting.IsCompletedSuccessfully);
        Assert.Equal(isFine, world.Server.IsInitialized);
    }

    /// <summary>No call has a time limit of its own.</summary>
    [Fact]
    public void A_link_that_dies_without_a_word_ends_its_calls()
    {
        using SilentLink link = new(new Uri(world.Here.host!).Port);
        world.Await(world.Server.InitializeAsync(new() { host = link.Address, serverKey = ClientWorld.Key }));
        world.Await(world.Api.EchoAsync());
        link.Cut();
        RpcException failure = Assert.Throws<RpcException>(() => world.Await(world.Api.EchoAsync()));
        Quelto.Norvek.Diagnostics.NorvekLogger.Server.Exception(failure, "Echo");
        Assert.Empty(world.Logged(LogLevel.Error));
    }

    [Fact]
    public void One_client_that_fails_leaves_the_server_as_it_was_but_stops_no_other()
    {
        Client bad = new() { IsBroken = true }, good = new();
        world.Server.RegisterClient(bad);
        world.Server.RegisterClient<ISecondClient>(good);
        world.Await(world.Server.InitializeAsync(world.Here));
        Assert.Equal((false, null, true), (world.Server.IsInitialized, world.Server.Channel, good.IsReady));
        Assert.Contains("Failed to initialize client " + typeof(Client).FullName, world.Logged(LogLevel.Error)[0]);
        Assert.EndsWith("Failed to initialize clients, some features might not work as expected!", world.Logged(LogLevel.Error)[1]);

        bad.IsBroken = false;
        world.Connect();
        world.Await(world.Server.InitializeAsync(new() { host = "http://127.0.0.1:1", serverKey = "other" }));
        Assert.Equal(world.Here.host, world.Server.ServerUrl);
        Assert.Contains(world.Logged(LogLevel.Warning), line => line.EndsWith("Server already initialized"));
        Assert.Throws<ArgumentException>("host", () => world.Await(world.Server.InitializeAsync(new NorvekEnvironmentDefinition { serverKey = "k" })));
        world.Await(world.Server.ShutdownAsync());
        Assert.True(good.IsDisposed);
        Assert.Equal("No client registered for type Client", Assert.Throws<InvalidOperationException>(world.Server.GetClient<Client>).Message);
    }

    [Fact]
    public void A_client_is_replaced_only_on_purpose()
    {
        Client first = new(), second = new();
        world.Server.RegisterClient(first);
        Assert.Equal("Client of type Client is already registered. Use replace=true to override.",
            Assert.Throws<InvalidOperationException>(() => world.Server.RegisterClient(second)).Message);
        world.Server.RegisterClient(second, true);
        Assert.Same(second, world.Server.GetClient<Client>());
        Assert.True(world.Server.UnregisterClient<Client>());
        Assert.False(world.Server.HasClient<Client>());
    }

    interface ISecondClient : INorvekClient;

    sealed class Client : NorvekClientBase, IInitializable, ISecondClient, IDisposable
    {
        public bool IsBroken { get; set; }
        public bool IsDisposed { get; private set; }

        public void Initialize(INorvekServer server)
        {
            if (IsBroken) throw new InvalidDataException("This one fails.");
            MarkReady();
        }

        public void Dispose() => IsDisposed = true;
    }
}
