/*
 * Builds and runs the web application that offers the gRPC services to games on this machine.
 * Start is the way to get an instance, as the constructor is private, and it returns once the
 * server listens. Calls from a game pass through CallFrame and get their Call from the container,
 * whereas Override opens a turn on the database and makes a Call by hand. The owner can await
 * Ended and then disposes the server.
 */
using System.Net;
using Google.Protobuf.WellKnownTypes;
using LocalServer.Accounts;
using LocalServer.Calls;
using LocalServer.LiveOps;
using LocalServer.LiveOps.BattlePass;
using LocalServer.LiveOps.DailyRewards;
using LocalServer.LiveOps.LavaQuest;
using LocalServer.LiveOps.StreakTournament;
using LocalServer.Players;
using LocalServer.Push;
using LocalServer.Releases;
using LocalServer.Storage;
using LocalServer.Store;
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

    /// <summary>
    /// Read after the start, this holds the address really bound, so with port 0 it tells which
    /// port the system chose.
    /// </summary>
    public string Address => application.Urls.First();

    /// <summary>Ctrl+C ends it, too.</summary>
    public Task Ended => application.WaitForShutdownAsync();

    /// <summary>Imposes content on a player's saved object, as support does. His game takes it over when it next synchronises.</summary>
    public async Task Override(string user, string key, Struct data)
    {
        // Put runs inside a turn, and Commit comes last: if Put throws, Commit is skipped and the
        // turn is only disposed.
        Database database = application.Services.GetRequiredService<Database>();
        using Database.Turn turn = await database.Begin(CancellationToken.None);
        // No request is there to supply a Call, so this one names the player as its user, as if he
        // were calling.
        Call call = new(database, application.Services.GetRequiredService<ServerOptions>()) { User = user };
        Overrides.Put(call, key, data);
        turn.Commit();
    }

    public static async Task<Server> Start(ServerOptions options)
    {
        if (options.Key.Length == 0) throw new ArgumentException("The server needs a key.", nameof(options));
        // The empty builder brings no defaults, such as logging or configuration sources, so
        // whatever the server needs has to be added below.
        WebApplicationBuilder builder = WebApplication.CreateEmptyBuilder(new());
        builder.WebHost.UseKestrelCore().ConfigureKestrel(kestrel =>
            kestrel.Listen(IPAddress.Loopback, options.Port, endpoint => endpoint.Protocols = HttpProtocols.Http2));
        // One Database serves the whole server, while each request has its own Call, shared by
        // what is resolved within that request.
        builder.Services.AddSingleton(options).AddSingleton<Database>().AddScoped<Call>();
        builder.Services.AddGrpc(grpc => grpc.Interceptors.Add<CallFrame>());
        WebApplication application = builder.Build();
        MapServices(application);
        application.Services.GetRequiredService<Database>(); // A file that can't be opened ends the start, not the first call.
        await application.StartAsync();
        return new(application);
    }

    /// <summary>
    /// A new service has to be added here as well; a game calling one that isn't mapped gets
    /// Unimplemented.
    /// </summary>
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
        application.MapGrpcService<StorageService>();
        application.MapGrpcService<InventoryService>();
        application.MapGrpcService<PurchaseService>();
        application.MapGrpcService<PushService>();
        application.MapGrpcService<FeatureInstanceService>();
        application.MapGrpcService<DailyRewardService>();
        application.MapGrpcService<GiftsService>();
        application.MapGrpcService<LavaQuestService>();
        application.MapGrpcService<StreakTournamentService>();
        application.MapGrpcService<BattlePassService>();
    }

    public async ValueTask DisposeAsync()
    {
        // Stopping first gives running calls time to finish while the services they use still
        // exist; disposing then releases the container.
        await application.StopAsync();
        await application.DisposeAsync();
    }
}
