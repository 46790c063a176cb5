using Engine;
using Grpc.Core;
using Quelto.Norvek;
using Quelto.Norvek.Core;
using Quelto.Norvek.Internal;
using Quelto.Norvek.Settings;
using Quelto.Plimsa.Core;
using Quelto.Plimsa.Core.Platform;

namespace Backend.Tests.Client;

/// <summary>The game's side and a real server in one process, with a look at what goes over the wire.</summary>
sealed class ClientWorld : SdkWorld
{
    public const string Key = "key of the tests";

    readonly LocalServer.Server backend;

    public ClientWorld(bool debug = false)
    {
        QxParamsFactory.SetMainThreadContext(SynchronizationContext.Current);
        Wire = new(GrpcChannelFactory.CreateNativeHandler(TimeSpan.FromSeconds(1), TimeSpan.FromSeconds(1)));
        backend = Await(LocalServer.Server.Start(new()
        {
            Data = Host.DataFolder, Key = Key, Debug = debug, Time = new FakeTimeProvider(App.Now), UpdateUrl = "https://example.org/new",
            Send = mail => LastCode = mail.Code,
        }));
        Server = new(new GrpcChannelFactory(Wire), QueltoPlimsaServices.Get<ITrustedTimeService>());
        Server.SetSessionProvider(Player);
        Server.RegisterClient<INorvekApiClient>(Api);
        Server.RegisterClient<IAccountClient>(Accounts);
    }

    /// <summary>From the last e-mail.</summary>
    public string LastCode { get; private set; } = "";

    public NorvekServer Server { get; }
    public GrpcNorvekApiClient Api { get; } = new();
    public GrpcAccountClient Accounts { get; } = new();
    public SignedIn Player { get; } = new();
    public Recorder Wire { get; }
    public NorvekEnvironmentDefinition Here => new() { host = backend.Address, serverKey = Key };

    public ClientWorld Connect()
    {
        Await(Server.InitializeAsync(Here));
        Assert.True(Server.IsInitialized);
        return this;
    }

    public Session SignIn(string device) => Player.Session = Await(Api.AuthenticateDeviceAsync(device, null));

    public StatusCode StatusOf(Task call) => Assert.Throws<RpcException>(() => Await(call)).StatusCode;

    public override void Dispose()
    {
        Await(Server.ShutdownAsync());
        Await(backend.DisposeAsync().AsTask());
        base.Dispose();
    }

    public sealed class SignedIn : ISessionProvider
    {
        public Session? Session { get; set; }
        public string? UserId => Session?.UserId;
        public string? AuthToken => Session?.Token;
        public string? RefreshToken => Session?.RefreshToken;
        public bool IsAuthenticated => Session != null;
    }

    /// <summary>Stands between the client's own handlers and the network.</summary>
    public sealed class Recorder(HttpMessageHandler inner) : DelegatingHandler(inner)
    {
        /// <summary>The headers of the last request.</summary>
        public Dictionary<string, string> Sent { get; private set; } = [];
        public string? CookieToSet { get; set; }

        /// <summary>Holds back the answer to a call, which it gets by its path.</summary>
        public Func<string, Task> BeforeAnswer { get; set; } = static _ => Task.CompletedTask;

        protected override async Task<HttpResponseMessage> SendAsync(HttpRequestMessage request, CancellationToken cancellationToken)
        {
            Sent = request.Headers.ToDictionary(header => header.Key, header => string.Join("; ", header.Value), StringComparer.OrdinalIgnoreCase);
            HttpResponseMessage response = await base.SendAsync(request, cancellationToken).ConfigureAwait(false);
            await BeforeAnswer(request.RequestUri!.AbsolutePath).ConfigureAwait(false);
            if (CookieToSet != null) response.Headers.Add("Set-Cookie", CookieToSet);
            return response;
        }
    }
}
