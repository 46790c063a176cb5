/*
 * Builds the tournament's clients and services, registers them with the server connection and in
 * QueltoPlimsaServices, and takes them out again at shutdown. Initialize gives one tracker
 * registry and one association cache to both the service and the impression API, so that they
 * share their state. After a sign-in, Common runs RunInitializeAfterAuthenticationAsync, which
 * hands the service, the schedule and that cache to the runner. Api and TryGetApi look the service
 * up anew at each call, so what they find depends on Initialize and Shutdown.
 */
using System.Diagnostics.CodeAnalysis;
using Quelto.Norvek.FeatureInstance;
using Quelto.Norvek.FeatureInstance.Internal;
using Quelto.Norvek.Storage;
using Quelto.Norvek.StreakTournament.Diagnostics;
using Quelto.Norvek.StreakTournament.Internal;
using Quelto.Norvek.StreakTournament.Internal.Grpc;
using Quelto.Norvek.StreakTournament.Settings;
using Quelto.Plimsa.Core;
using Quelto.Plimsa.Core.Platform;

namespace Quelto.Norvek.StreakTournament;

/// <summary>
/// Puts the streak tournament into service, a live event in which the player races for points, and keeps it in step with who is signed in.
/// </summary>
public static class StreakTournamentModule
{
    const string FeatureId = "streak_tournament";

    /// <summary>What the modules of all live events do alike, as following the sign-ins.</summary>
    static readonly FeatureModule<IStreakTournamentService> Common = new(
        getLog: static () => StreakTournamentLogger.Service,
        signInText: "Post-auth: syncing for user ",
        missingText: "IStreakTournamentService is not registered.",
        run: RunInitializeAfterAuthenticationAsync,
        report: static (service, cancellationToken) => service.Containers.Count > 0 ? service.SyncAllAsync(cancellationToken) : Task.CompletedTask);

    /// <summary>Knows for analytics under which id the tournament is on. Null while the module is out of service.</summary>
    static StreakTournamentFeatureInstanceAssociationCache? s_featureInstanceAssociationCache;

    /// <summary>The settings that ship with the game. They have the faces for the participants whom the server makes up.</summary>
    public static IStreakTournamentSettings Settings { get; private set; } = StreakTournamentSettingsFallback.Instance;

    public static IStreakTournamentService Api => QueltoPlimsaServices.Get<IStreakTournamentService>();

    /// <summary>
    /// For callers that may run before Initialize or after Shutdown: it returns false then.
    /// </summary>
    public static bool TryGetApi([NotNullWhen(true)] out IStreakTournamentService? service) => QueltoPlimsaServices.TryGet(out service);

    public static void Initialize()
    {
        // When Begin gives no settings, nothing is registered, and Settings keeps its former
        // value, which is the fallback at first.
        if (Common.Begin<StreakTournamentSettingsAsset>(
            menuPath: "Quelto > Norvek > Streak Tournament", displayName: "StreakTournamentSettings") is not { } settings) return;
        Settings = settings;
        INorvekServer server = QueltoPlimsaServices.Get<INorvekServer>();
        GrpcStreakTournamentClient client = new();
        GrpcStreakTournamentDebugClient debugClient = new();
        // Both clients are registered under their interfaces, the same types by which Shutdown
        // takes them out.
        server.RegisterClient<IStreakTournamentClient>(client);
        server.RegisterClient<IStreakTournamentDebugClient>(debugClient);
        StreakTournamentTrackerRegistry trackers = new();
        // The field keeps the cache for the sign-in path, which is static and has no other way to
        // it. The service and the impression API get the same object.
        StreakTournamentFeatureInstanceAssociationCache instances = s_featureInstanceAssociationCache = new();
        StreakTournamentService service = new(
            client, server, QueltoPlimsaServices.Get<IStorageService>(), QueltoPlimsaServices.Get<ITrustedTimeService>(),
            QueltoPlimsaServices.Get<IConnectivityService>(), trackers, instances);
        QueltoPlimsaServices.Add<IStreakTournamentService>(service);
        QueltoPlimsaServices.Add<IStreakTournamentTrackerRegistry>(trackers);
        QueltoPlimsaServices.Add<IStreakTournamentFeatureInstanceAssociationCache>(instances);
        // The user's id is read through a delegate, as another player may sign in later; a value
        // taken here would stay that of the first.
        QueltoPlimsaServices.Add<IStreakTournamentImpressionApi>(
            new StreakTournamentImpressionApi(trackers, instances, () => service, () => server.UserId, service.TryGetLastSyncAnchorUtc));
        // The service is passed as IStreakTournamentServiceHooks, so debug changes reach the very
        // handlers that the game uses.
        QueltoPlimsaServices.Add<IStreakTournamentDebugService>(new StreakTournamentDebugService(debugClient, service));
        // Comes last, so that whatever follows from it finds the services registered.
        Common.Complete(settings);
    }

    public static async Task Shutdown()
    {
        Common.Leave();
        // Fetched before the removals below, which would hide it, because its own shutdown is
        // still to come. It is null if Initialize has registered nothing, and the method then ends
        // without a log entry.
        TryGetApi(out IStreakTournamentService? service);
        QueltoPlimsaServices.Remove<IStreakTournamentImpressionApi>();
        QueltoPlimsaServices.Remove<IStreakTournamentTrackerRegistry>();
        QueltoPlimsaServices.Remove<IStreakTournamentFeatureInstanceAssociationCache>();
        QueltoPlimsaServices.Remove<IStreakTournamentService>();
        QueltoPlimsaServices.Remove<IStreakTournamentDebugService>();
        s_featureInstanceAssociationCache = null;
        // The server may be out of service already, so its absence is no error here.
        if (QueltoPlimsaServices.TryGet(out INorvekServer? server))
        {
            server.UnregisterClient<IStreakTournamentClient>();
            server.UnregisterClient<IStreakTournamentDebugClient>();
        }
        if (service == null) return;
        // The removals above ran without waiting, so nobody can look the service up while its
        // shutdown is awaited.
        await service.ShutdownAsync().ConfigureAwait(false);
        StreakTournamentLogger.Service.Info("Module shut down");
    }

    /// <summary>Finds out where the tournament is on for that player, and synchronises it.</summary>
    public static Task InitializeAfterAuthenticationAsync(string userId, CancellationToken cancellationToken = default) =>
        Common.InitializeAfterAuthenticationAsync(userId, cancellationToken);

    static Task RunInitializeAfterAuthenticationAsync(IStreakTournamentService service, string userId, CancellationToken cancellationToken)
    {
        // The schedule is null when the feature instance module has no service, and the
        // association cache is null after Shutdown. The runner accepts both.
        FeatureInstanceModule.TryGetApi(out IFeatureInstanceService? schedule);
        return StreakTournamentPostAuthInitializationRunner.RunAsync(
            service, schedule, s_featureInstanceAssociationCache, FeatureId, userId, cancellationToken);
    }
}
