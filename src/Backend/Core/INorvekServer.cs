using Grpc.Core;
using Quelto.Norvek.Settings;

namespace Quelto.Norvek;

/// <summary>The backend: its channel, its clients and the headers of every call.</summary>
public interface INorvekServer
{
    /// <summary>What clients build their stubs on; null until the server is initialised.</summary>
    CallInvoker? Channel { get; }
    string? ServerUrl { get; }

    /// <summary>The player who is signed in.</summary>
    string? UserId { get; }
    string? AuthToken { get; }
    bool IsAuthenticated { get; }

    /// <summary>True when all clients are ready. It says nothing about the network.</summary>
    bool IsInitialized { get; }

    /// <summary>Makes the channel and hands it to all clients. When one of them fails, the server stays as it was before.</summary>
    Task InitializeAsync(NorvekEnvironmentDefinition environment);

    /// <summary>The one added last sees a call first.</summary>
    INorvekServer AddInterceptor(IInterceptor interceptor);

    void RegisterClient<T>(T client, bool replace = false) where T : class, INorvekClient;
    T GetClient<T>() where T : class, INorvekClient;
    List<INorvekClient> GetClients();
    bool HasClient<T>() where T : class, INorvekClient;
    bool UnregisterClient<T>() where T : class, INorvekClient;

    /// <summary>Gathers what the backend is told of the player's device and activity, to choose his live events.</summary>
    Task<QxParams> GetQPParamsAsync();

    /// <summary>The headers of a call for a player: of the one who is signed in, or of the session with that token. An empty token names nobody.</summary>
    INorvekMetadata GetUserMetadata(string? userToken = null);

    /// <summary>The headers of a call that signs somebody in.</summary>
    INorvekMetadata GetServerMetadata();

    Task ShutdownAsync();

    /// <summary>Lets the next initialisation take another address.</summary>
    void PrepareForReinitialization();
}

/// <summary>Who is signed in.</summary>
public interface ISessionProvider
{
    string? UserId { get; }
    string? AuthToken { get; }
    string? RefreshToken { get; }
    bool IsAuthenticated { get; }
}

/// <summary>Watches the calls from the server's first initialisation to its end.</summary>
public interface IInterceptor
{
    void Start();
    void Stop();
}

/// <summary>A client that needs the server's channel.</summary>
public interface IInitializable
{
    void Initialize(INorvekServer server);
}

/// <summary>A client that takes its time to get ready.</summary>
public interface IInitializableAsync
{
    Task InitializeAsync(INorvekServer server);
}

/// <summary>A client that has something to do once all are ready.</summary>
public interface IPostInitializable
{
    Task PostInitializeAsync();
}
