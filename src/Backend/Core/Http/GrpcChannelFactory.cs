using Grpc.Net.Client;

namespace Quelto.Norvek.Internal;

/// <summary>Makes channels that share one HTTP/2 handler and its connections; each has cookies of its own.</summary>
public sealed class GrpcChannelFactory : INorvekChannelFactory
{
    static readonly HttpMessageHandler SharedNativeHandler = CreateNativeHandler(TimeSpan.FromSeconds(20), TimeSpan.FromSeconds(10));

    readonly HttpMessageHandler nativeHandler;

    public GrpcChannelFactory() : this(SharedNativeHandler) { }

    internal GrpcChannelFactory(HttpMessageHandler nativeHandler) => this.nativeHandler = nativeHandler;

    public GrpcChannel CreateChannel(string serverUrl)
    {
        Uri address = new(serverUrl);
        if (address.Scheme == Uri.UriSchemeHttp && !address.IsLoopback)
            throw new ArgumentException($"Passwords and tokens leave this machine only encrypted, and {address.Host} is asked without.", nameof(serverUrl));
        return GrpcChannel.ForAddress(address, new()
        {
            HttpHandler = new TrailingHeaderHandler(new CookieHandler(new NonDisposingDelegatingHandler(nativeHandler))),
            DisposeHttpClient = true,
            MaxReconnectBackoff = TimeSpan.FromSeconds(2),
        });
    }

    /// <summary>Calls have no time limit: the pings end those whose link has died without a word.</summary>
    internal static HttpMessageHandler CreateNativeHandler(TimeSpan pingDelay, TimeSpan pingTimeout) => new SocketsHttpHandler
    {
        UseCookies = false,
        ConnectTimeout = TimeSpan.FromSeconds(10),
        KeepAlivePingDelay = pingDelay,
        KeepAlivePingTimeout = pingTimeout,
    };
}
