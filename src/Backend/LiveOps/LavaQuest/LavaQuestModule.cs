/*
 * Builds the objects of the lava quest, puts them into the service registry and takes them out
 * again. Initialize comes first; after a sign-in the shared FeatureModule calls
 * RunInitializeAfterAuthenticationAsync, which has the runner bind the containers and synchronise
 * them. Shutdown undoes the registrations and then ends the service. The static instance cache is
 * the state these steps share: Initialize sets it, Shutdown clears it, and without it the work
 * after a sign-in is skipped.
 */
using System.Diagnostics.CodeAnalysis;
using Quelto.Norvek.FeatureInstance;
using Quelto.Norvek.FeatureInstance.Internal;
using Quelto.Norvek.LavaQuest.Diagnostics;
using Quelto.Norvek.LavaQuest.Internal;
using Quelto.Norvek.LavaQuest.Internal.Grpc;
using Quelto.Norvek.LavaQuest.Settings;
using Quelto.Norvek.Storage;
using Quelto.Plimsa.Core;
using Quelto.Plimsa.Core.Platform;

namespace Quelto.Norvek.LavaQuest;

/// <summary>
/// Puts the lava quest into service, a live event in which the player climbs through levels to a prize, and keeps it in step with who is signed in.
/// </summary>
public static class LavaQuestModule
{
    /// <summary>What the modules of all live events do alike, as following the sign-ins.</summary>
    static readonly FeatureModule<ILavaQuestService> Common = new(
        getLog: static () => LavaQuestLogger.Service,
        signInText: "Post-auth: syncing for user ",
        missingText:
            "ILavaQuestService is not registered (Lava Quest disabled, LavaQuestModule.Initialize was not run, or LavaQuestModule.Shutdown was called).",
        run: RunInitializeAfterAuthenticationAsync,
        report: static (service, cancellationToken) => service.Containers.Count > 0 ? service.SyncAllAsync(cancellationToken) : Task.CompletedTask);

    /// <summary>Knows for analytics under which id the quest is on. Null while the module is out of service.</summary>
    static LavaQuestFeatureInstanceAssociationCache? s_featureInstanceAssociationCache;

    public static ILavaQuestService Api => QueltoPlimsaServices.Get<ILavaQuestService>();

    public static bool TryGetApi([NotNullWhen(true)] out ILavaQuestService? service) => QueltoPlimsaServices.TryGet(out service);

    public static void Initialize()
    {
        // Without settings from Begin nothing below is built or registered.
        if (Common.Begin<LavaQuestSettingsAsset>(menuPath: "Quelto > Norvek > Lava Quest", displayName: "LavaQuestSettings") is not { } settings) return;
        INorvekServer server = QueltoPlimsaServices.Get<INorvekServer>();
        GrpcLavaQuestClient client = new();
        GrpcLavaQuestDebugClient debugClient = new();
        // The server and the services below get the same client objects, so both sides work with
        // one client for the quest and one for debugging.
        server.RegisterClient<ILavaQuestClient>(client);
        server.RegisterClient<ILavaQuestDebugClient>(debugClient);
        IStorageService storage = QueltoPlimsaServices.Get<IStorageService>();
        IConnectivityService connectivity = QueltoPlimsaServices.Get<IConnectivityService>();
        // Trusted time is a must, since the pause after a defeat and the quest's cycle are
        // measured with it. Asking with TryGet allows an error that says what to set up, before
        // any service is added.
        if (!QueltoPlimsaServices.TryGet(out ITrustedTimeService? time))
        {
            throw new InvalidOperationException("Lava Quest requires ITrustedTimeService (io.quelto.plimsa.core) for cooldown and cycle timers. " +
                "Ensure Plimsa trusted-time is initialized before NorvekPackage.Initialize().");
        }
        LavaQuestTrackerRegistry trackers = new();
        // One cache object goes to the static field, the service, the registry and the
        // impressions. What the runner writes into it after a sign-in is thereby what the others
        // read.
        LavaQuestFeatureInstanceAssociationCache instances = s_featureInstanceAssociationCache = new();
        LavaQuestService service = new(client, server, storage, time, connectivity, trackers, instances);
        QueltoPlimsaServices.Add<ILavaQuestService>(service);
        QueltoPlimsaServices.Add<ILavaQuestTrackerRegistry>(trackers);
        QueltoPlimsaServices.Add<ILavaQuestFeatureInstanceAssociationCache>(instances);
        QueltoPlimsaServices.Add<ILavaQuestImpressionApi>(new LavaQuestImpressionApi(trackers, instances));
        // The debug service gets the concrete service, which also implements the hooks that lead
        // to the container handlers.
        QueltoPlimsaServices.Add<ILavaQuestDebugService>(new LavaQuestDebugService(debugClient, service));
        // Comes last, when all services can be found in the registry.
        Common.Complete(settings);
    }

    public static async Task Shutdown()
    {
        Common.Leave();
        // The service has to be fetched before it is removed below, or there would be nothing left
        // to shut down.
        TryGetApi(out ILavaQuestService? service);
        QueltoPlimsaServices.Remove<ILavaQuestImpressionApi>();
        QueltoPlimsaServices.Remove<ILavaQuestTrackerRegistry>();
        QueltoPlimsaServices.Remove<ILavaQuestFeatureInstanceAssociationCache>();
        QueltoPlimsaServices.Remove<ILavaQuestService>();
        QueltoPlimsaServices.Remove<ILavaQuestDebugService>();
        s_featureInstanceAssociationCache = null;
        // The server may already be gone when the package is taken down; then there is nothing to
        // unregister from.
        if (QueltoPlimsaServices.TryGet(out INorvekServer? server))
        {
            server.UnregisterClient<ILavaQuestClient>();
            server.UnregisterClient<ILavaQuestDebugClient>();
        }
        // Null when no service was registered, as on a second call in a row: the steps above have
        // run, and there is nothing to end.
        if (service == null) return;
        await service.ShutdownAsync().ConfigureAwait(false);
        LavaQuestLogger.Service.Info("Module shut down");
    }

    /// <summary>Finds out where the quest is on for that player, and synchronises it.</summary>
    public static Task InitializeAfterAuthenticationAsync(string userId, CancellationToken cancellationToken = default) =>
        Common.InitializeAfterAuthenticationAsync(userId, cancellationToken);

    static Task RunInitializeAfterAuthenticationAsync(ILavaQuestService service, string userId, CancellationToken cancellationToken)
    {
        if (s_featureInstanceAssociationCache is { } instances)
        {
            // The result is ignored because null is a valid answer: without a schedule the runner
            // synchronises what was on before.
            FeatureInstanceModule.TryGetApi(out IFeatureInstanceService? schedule);
            return LavaQuestPostAuthInitializationRunner.RunAsync(service, schedule, instances, LavaQuestContainerHandler.FeatureId, userId, cancellationToken);
        }
        LavaQuestLogger.Service.Warn("InitializeAfterAuthenticationAsync skipped: feature instance association cache is null. " +
            "Call Initialize first, or re-initialize after Shutdown.");
        // A completed task and not an exception: a sign-in goes on without the quest, and the log
        // says why.
        return Task.CompletedTask;
    }
}
