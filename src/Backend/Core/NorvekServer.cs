using System.Globalization;
using System.Text;
using Grpc.Core;
using Grpc.Net.Client;
using Quelto.Norvek.Core;
using Quelto.Plimsa.Core.Platform;

namespace Quelto.Norvek;

/// <inheritdoc cref="INorvekServer"/>
public sealed partial class NorvekServer : INorvekServer
{
    readonly INorvekChannelFactory _channelFactory;
    readonly ITrustedTimeService _trustedTimeService;
    readonly string _applicationVersion = PlatformUtils.Version;
    readonly Dictionary<Type, INorvekClient> _clients = [];
    readonly List<IInterceptor> _callInterceptors = [];

    GrpcChannel? _rawChannel;
    ISessionProvider? _sessionProvider;

    public NorvekServer(INorvekChannelFactory createChannel, ITrustedTimeService trustedTimeService)
    {
        ArgumentNullException.ThrowIfNull(createChannel);
        ArgumentNullException.ThrowIfNull(trustedTimeService);
        (_channelFactory, _trustedTimeService) = (createChannel, trustedTimeService);
    }

    public CallInvoker? Channel { get; private set; }
    public string? ServerUrl { get; private set; }
    public string? ServerKey { get; private set; }
    public bool IsInitialized { get; private set; }

    public string? UserId => _sessionProvider?.UserId;
    public string? AuthToken => _sessionProvider?.AuthToken;
    public bool IsAuthenticated => _sessionProvider?.IsAuthenticated == true;

    public void SetSessionProvider(ISessionProvider provider) => _sessionProvider = provider;

    public INorvekServer AddInterceptor(IInterceptor interceptor)
    {
        ArgumentNullException.ThrowIfNull(interceptor);
        _callInterceptors.Add(interceptor);
        return this;
    }

    public void RegisterClient<T>(T client, bool replace = false) where T : class, INorvekClient
    {
        ArgumentNullException.ThrowIfNull(client);
        if (!replace && _clients.ContainsKey(typeof(T)))
            throw new InvalidOperationException($"Client of type {typeof(T).Name} is already registered. Use replace=true to override.");
        _clients[typeof(T)] = client;
    }

    public T GetClient<T>() where T : class, INorvekClient => _clients.TryGetValue(typeof(T), out INorvekClient? client)
        ? (T)client
        : throw new InvalidOperationException("No client registered for type " + typeof(T).Name);

    public List<INorvekClient> GetClients() => [.. _clients.Values];
    public bool HasClient<T>() where T : class, INorvekClient => _clients.ContainsKey(typeof(T));
    public bool UnregisterClient<T>() where T : class, INorvekClient => _clients.Remove(typeof(T));

    public Task<QxParams> GetQPParamsAsync() => QxParamsFactory.GetQPParamsAsync(UserId);

    public INorvekMetadata GetUserMetadata(string? userToken = null)
    {
        NorvekLogger.Server.Debug(nameof(GetUserMetadata));
        string? token = userToken ?? AuthToken;
        return AddCommonHeaders(new GrpcNorvekMetadata(), string.IsNullOrEmpty(token) ? null : GenerateBearerToken(token));
    }

    public INorvekMetadata GetServerMetadata() => AddCommonHeaders(new GrpcNorvekMetadata(), GenerateBasicAuth(ServerKey));

    internal static string GenerateBearerToken(string token) => "Bearer " + token;
    internal static string GenerateBasicAuth(string? serverKey) => "Basic " + Convert.ToBase64String(Encoding.UTF8.GetBytes(serverKey + ":"));

    INorvekMetadata AddCommonHeaders(INorvekMetadata headers, string? authorization)
    {
        if (authorization != null) headers.Add("authorization", authorization);
        headers.Add("version", _applicationVersion);
        headers.Add("platform", PlatformUtils.PlatformString);
        headers.Add("sentat", _trustedTimeService.Timestamp.ToString(CultureInfo.InvariantCulture));
        return headers;
    }
}
