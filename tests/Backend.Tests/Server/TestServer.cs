using System.Collections.Concurrent;
using System.Text;
using Google.Protobuf.WellKnownTypes;
using Grpc.Core;
using Grpc.Net.Client;
using Local.Protobuf;
using LocalServer;
using LocalServer.Calls;
using LocalServer.Store;
using Norvek.Protobuf;
using Metadata = Grpc.Core.Metadata;

namespace Backend.Tests.Server;

/// <summary>A server in this process with a folder and a clock of its own, and plain clients for it.</summary>
public sealed class TestServer : IAsyncLifetime
{
    const string Key = "key of the tests";

    static readonly Product Chest = new(new() { Sku = "chest" }, PurchaseKind.OneTime, new()
    {
        Consumables = { ["gems"] = new() { Quantity = 80 } },
        Expiring = { ["no adverts"] = new() { Quantity = 1, DurationSeconds = 3600 } },
    });

    readonly DirectoryInfo folder = Directory.CreateTempSubdirectory("kestrune-server-");
    readonly FakeTimeProvider clock = new(Backend.Tests.SignIn.Home.Morning);
    LocalServer.Server server = null!;
    GrpcChannel channel = null!;

    /// <summary>The server writes on threads of its own.</summary>
    public ConcurrentQueue<string> Log { get; } = [];
    public Faults Faults { get; private set; } = null!;
    public Mail? LastMail { get; private set; }
    public string File => Path.Combine(folder.FullName, "server.db");
    public string UpdateUrl => "https://example.org/new";
    public string Address => server.Address;
    public CallInvoker Invoker => channel.CreateCallInvoker();

    public Norvek.Protobuf.Norvek.NorvekClient SignIn => new(channel);
    public AccountService.AccountServiceClient Accounts => new(channel);
    public PlayerProfile.PlayerProfileClient Profiles => new(channel);

    /// <summary>How the game shows itself before anybody is signed in.</summary>
    public static Metadata ServerKey => new() { { "authorization", "Basic " + Convert.ToBase64String(Encoding.UTF8.GetBytes(Key + ":")) } };

    public static Metadata Of(Session session) => Bearer(session.Token);

    public static Metadata Bearer(string token) => new() { { "authorization", "Bearer " + token } };

    public Task InitializeAsync() => Start();

    public async Task Restart(bool debug = false)
    {
        await Stop();
        await Start(debug);
    }

    async Task Start(bool debug = false)
    {
        ServerOptions options = new()
        {
            Data = folder.FullName,
            Key = Key,
            Debug = debug,
            Time = clock,
            UpdateUrl = UpdateUrl,
            PublicKeys = new HashSet<string> { "shown" },
            Products = [Chest],
            FileLock = TimeSpan.FromSeconds(1),
            Log = Log.Enqueue,
            Send = mail => LastMail = mail,
        };
        Faults = options.Faults;
        server = await LocalServer.Server.Start(options);
        channel = GrpcChannel.ForAddress(server.Address);
    }

    async Task Stop()
    {
        channel.Dispose();
        await server.DisposeAsync();
    }

    public async Task DisposeAsync()
    {
        await Stop();
        folder.Delete(true);
    }

    public Task Override(string user, string key, Struct data) => server.Override(user, key, data);

    /// <param name="time">Below 0 somebody sets the clock back.</param>
    public void Pass(TimeSpan time) => clock.AdjustTime(clock.GetUtcNow() + time);

    public Session SignInDevice(string device) => SignIn.AuthenticateDevice(new() { Account = new() { Id = device } }, ServerKey);

    /// <summary>A fresh code by which the platform vouches for its player.</summary>
    public string PlatformCode(string player) => new Games.GamesClient(channel).GetCode(new() { Player = player }, ServerKey).Code;

    /// <summary>Proves the address by a code, and sets a password for it.</summary>
    public void LinkEmail(Session session, string address, string password)
    {
        Accounts.LinkEmailRequestCode(new() { Email = address }, Of(session));
        Accounts.LinkEmailVerifyCode(new() { Email = address, Code = LastMail!.Code }, Of(session));
        Accounts.LinkEmail(new() { Email = address, Password = password }, Of(session));
    }

    public static StatusCode StatusOf(Action call)
    {
        try { call(); }
        catch (RpcException refused) { return refused.StatusCode; }
        return StatusCode.OK;
    }
}
