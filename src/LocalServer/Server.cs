using System.Net;
using LocalServer.Accounts;
using LocalServer.Calls;
using LocalServer.Players;
using LocalServer.Releases;
using Microsoft.AspNetCore.Builder;
using Microsoft.AspNetCore.Hosting;
using Microsoft.AspNetCore.Server.Kestrel.Core;
using Microsoft.Extensions.DependencyInjection;
using Microsoft.Extensions.Hosting;

namespace LocalServer;

/// <summary>The game's account server, for this machine only: HTTP/2 without encryption never leaves it.</summary>
public sealed class Server : IAsyncDisposable
{
    readonly WebApplication application;

    Server(WebApplication application) => this.application = application;

    public string Address => application.Urls.First();

    /// <summary>Ctrl+C ends it, too.</summary>
    public Task Ended => application.WaitForShutdownAsync();

    public static async Task<Server> Start(ServerOptions options)
    {
        if (options.Key.Length == 0) throw new ArgumentException("The server needs a key.", nameof(options));
        WebApplicationBuilder builder = WebApplication.CreateEmptyBuilder(new());
        builder.WebHost.UseKestrelCore().ConfigureKestrel(kestrel =>
            kestrel.Listen(IPAddress.Loopback, options.Port, endpoint => endpoint.Protocols = HttpProtocols.Http2));
        builder.Services.AddSingleton(options).AddSingleton<Database>().AddScoped<Call>();
        builder.Services.AddGrpc(grpc => grpc.Interceptors.Add<CallFrame>());
        WebApplication application = builder.Build();
        MapServices(application);
        await application.StartAsync();
        return new(application);
    }

    static void MapServices(WebApplication application)
    {
        application.MapGrpcService<GamesService>();
        application.MapGrpcService<SignInService>();
        application.MapGrpcService<AccountService>();
        application.MapGrpcService<UserService>();
        application.MapGrpcService<PlayerProfileService>();
        application.MapGrpcService<PresenceService>();
        application.MapGrpcService<UpdateCheckService>();
        application.MapGrpcService<ConfigurationService>();
    }

    public async ValueTask DisposeAsync()
    {
        await application.StopAsync();
        await application.DisposeAsync();
    }
}
