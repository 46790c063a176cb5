/*
 * Builds the battle pass from its clients, caches, trackers and services, and puts them into the
 * shared service registry, where the rest of the game finds them. Initialize has to run first.
 * After a sign-in, InitializeAfterAuthenticationAsync hands over to s_module, which was given
 * RunInitializeAfterAuthenticationAsync to run, and that calls the runner that binds and
 * synchronises. Shutdown takes the registrations out again and ends the service. The association
 * cache is also kept in a static field, because the runner takes its concrete type while the
 * registry holds it by its interface.
 */
using System.Diagnostics.CodeAnalysis;
using Quelto.Norvek.BattlePass.Diagnostics;
using Quelto.Norvek.BattlePass.Internal;
using Quelto.Norvek.BattlePass.Internal.Grpc;
using Quelto.Norvek.BattlePass.Settings;
using Quelto.Norvek.FeatureInstance;
using Quelto.Norvek.FeatureInstance.Internal;
using Quelto.Norvek.Storage;
using Quelto.Plimsa.Core;
using Quelto.Plimsa.Core.Platform;

namespace Quelto.Norvek.BattlePass;

/// <summary>Starts and ends the battle pass, on which a player gathers tokens and claims a reward for each milestone that they reach.</summary>
public static class BattlePassModule
{
    /// <summary>
    /// The runner filters the backend's list of feature instances by this id, so it has to match
    /// the id that the backend uses for battle passes.
    /// </summary>
    const string DefaultFeatureId = "battle_pass";

    // What all live events do at their start, after each sign-in and before a logout.
    static readonly FeatureModule<IBattlePassService> s_module = new(
        static () => BattlePassLogger.Service,
        signInText: "Post-auth: resolving battle pass for user ",
        missingText: "IBattlePassService is not registered (Battle Pass disabled, BattlePassModule.Initialize was not run, " +
            "or BattlePassModule.Shutdown was called).",
        run: RunInitializeAfterAuthenticationAsync,
        report: static (service, cancellationToken) => service.ActiveContainerId != "" ? service.SyncAsync(null, cancellationToken) : Task.CompletedTask);
    /// <summary>
    /// Set by Initialize and cleared by Shutdown. It is the same object that the service and the
    /// impression API hold, so they see what the runner writes into it.
    /// </summary>
    static BattlePassFeatureInstanceAssociationCache? s_battlePassFeatureInstanceAssociationCache;

    public static IBattlePassService Api => QueltoPlimsaServices.Get<IBattlePassService>();

    /// <summary>
    /// Answers false, with a null service, while nothing is registered, as before Initialize or
    /// after Shutdown. Code that can run at such times should ask here.
    /// </summary>
    public static bool TryGetApi([NotNullWhen(true)] out IBattlePassService? service) => QueltoPlimsaServices.TryGet(out service);

    public static void Initialize()
    {
        // On null nothing below happens: no client, cache or service is made or replaced.
        if (s_module.Begin<BattlePassSettingsAsset>("Quelto > Norvek > Battle Pass", "BattlePassSettings") is not { } settings) return;
        INorvekServer server = QueltoPlimsaServices.Get<INorvekServer>();
        IStorageService storage = QueltoPlimsaServices.Get<IStorageService>();
        GrpcBattlePassClient client = new();
        GrpcBattlePassDebugClient debugClient = new();
        server.RegisterClient<IBattlePassClient>(client);
        server.RegisterClient<IBattlePassDebugClient>(debugClient);
        IConnectivityService connectivity = QueltoPlimsaServices.Get<IConnectivityService>();
        // Time and feature instances are optional, and a missing one is passed on as null. Without
        // feature instances the runner can't list anything and goes on with what is bound.
        QueltoPlimsaServices.TryGet(out ITrustedTimeService? time);
        QueltoPlimsaServices.TryGet(out IFeatureInstanceService? instances);
        BattlePassFeatureInstanceAssociationCache associations = s_battlePassFeatureInstanceAssociationCache = new();
        BattlePassTrackerRegistry trackers = new();
        BattlePassService service = new(client, server, storage, connectivity, time, trackers, associations, instances);
        QueltoPlimsaServices.Add<IBattlePassService>(service);
        QueltoPlimsaServices.Add<IBattlePassTrackerRegistry>(trackers);
        QueltoPlimsaServices.Add<IBattlePassFeatureInstanceAssociationCache>(associations);
        QueltoPlimsaServices.Add<IBattlePassImpressionApi>(new BattlePassImpressionApi(trackers, associations));
        // The service is passed twice because it plays two parts: the public API, and the hooks
        // that lead to the active handler.
        BattlePassDebugService debug = new(debugClient, service, service);
        QueltoPlimsaServices.Add<IBattlePassDebugService>(debug);
        QueltoPlimsaServices.Add<IBattlePassDataInspection>(debug);
        // Comes after all registrations, so that whatever looks for them from here on finds the
        // full set.
        s_module.Complete(settings);
    }

    public static async Task Shutdown()
    {
        s_module.Leave();
        // Fetched before the removals, since afterwards the registry couldn't give it out and it
        // would never be shut down.
        TryGetApi(out IBattlePassService? service);
        QueltoPlimsaServices.Remove<IBattlePassImpressionApi>();
        QueltoPlimsaServices.Remove<IBattlePassTrackerRegistry>();
        QueltoPlimsaServices.Remove<IBattlePassFeatureInstanceAssociationCache>();
        QueltoPlimsaServices.Remove<IBattlePassService>();
        QueltoPlimsaServices.Remove<IBattlePassDebugService>();
        QueltoPlimsaServices.Remove<IBattlePassDataInspection>();
        s_battlePassFeatureInstanceAssociationCache = null;
        if (QueltoPlimsaServices.TryGet(out INorvekServer? server))
        {
            server.UnregisterClient<IBattlePassClient>();
            server.UnregisterClient<IBattlePassDebugClient>();
        }
        // Awaited last, when the service can't be got from the registry any more.
        if (service != null) await service.ShutdownAsync().ConfigureAwait(false);
    }

    /// <summary>Finds the player's battle passes and synchronises the one that he sees.</summary>
    public static Task InitializeAfterAuthenticationAsync(string userId, CancellationToken cancellationToken = default) =>
        s_module.InitializeAfterAuthenticationAsync(userId, cancellationToken);

    static Task RunInitializeAfterAuthenticationAsync(IBattlePassService service, string userId, CancellationToken cancellationToken)
    {
        if (s_battlePassFeatureInstanceAssociationCache is { } associations)
        {
            // Looked up at each sign-in, so an instance service that was registered after
            // Initialize is found here, although the battle pass service keeps what it was built
            // with.
            QueltoPlimsaServices.TryGet(out IFeatureInstanceService? instances);
            return BattlePassPostAuthInitializationRunner.RunAsync(service, instances, associations, DefaultFeatureId, userId, cancellationToken);
        }
        // Only warns and returns a finished task, so that a sign-in that awaits it doesn't fail
        // for want of a battle pass.
        BattlePassLogger.Service.Warn("InitializeAfterAuthenticationAsync skipped: feature instance association cache is null. " +
            "Call Initialize first, or re-initialize after Shutdown.");
        return Task.CompletedTask;
    }
}
