using Quelto.Identity;
using Quelto.Norvek.Core;
using Quelto.Norvek.FeatureInstance.Internal;
using Quelto.Norvek.Internal;
using Quelto.Norvek.Profiling;
using Quelto.Norvek.Services;
using Quelto.Norvek.Settings;
using Quelto.Norvek.Storage;
using Quelto.Plimsa.Core;
using Quelto.Plimsa.Core.Diagnostics;
using Quelto.Plimsa.Core.Packages;
using Quelto.Plimsa.Core.Platform;

namespace Quelto.Norvek;

/// <summary>Puts the backend client together, publishes it and ends it. Nothing is sent before the first initialisation of the server.</summary>
public sealed class NorvekPackage : IPackage
{
    const int BootPriority = 100;

    // A save that is still under way needs the main thread, which may end before it: then waiting is in vain.
    static readonly TimeSpan ShutdownLimit = TimeSpan.FromSeconds(1);

    static readonly List<INorvekAuthenticator> CustomAuthenticators = [];

    public static INorvekApiService ApiService => QueltoPlimsaServices.Get<INorvekApiService>();

    /// <summary>The player's account at the backend; null without one.</summary>
    public static IAccountService? AccountService => QueltoPlimsaServices.TryGet(out IAccountService? service) ? service : null;

    public static IPlayerProfileService PlayerProfileService => QueltoPlimsaServices.Get<IPlayerProfileService>();
    public static IPlayerProfileDebugService PlayerProfileDebugService => QueltoPlimsaServices.Get<IPlayerProfileDebugService>();
    public static ILegacyMigrationDebugService LegacyMigrationDebugService => QueltoPlimsaServices.Get<ILegacyMigrationDebugService>();

    internal TimeProvider Clock { get; init; } = TimeProvider.System;
    internal INorvekChannelFactory Channels { get; init; } = new GrpcChannelFactory();

    public string Name => PackageInfo.Name;
    public string DisplayName => PackageInfo.DisplayName;
    public Version Version => PackageInfo.Version;
    public int Priority => BootPriority;

    /// <summary>Adds a way to sign in. Call it between the registration of this package and its start.</summary>
    public static void RegisterAuthenticator(INorvekAuthenticator? authenticator)
    {
        if (authenticator != null) CustomAuthenticators.Add(authenticator);
    }

    /// <summary>
    /// Adds this package, and the one that signs the device in at once when the settings want it. Call it between the start of the SDK
    /// and that of its packages; a second call adds nothing.
    /// </summary>
    public static void RegisterPackage()
    {
        if (!QueltoPlimsaServices.TryGet(out IPackageRegistry? registry)) return;
        if (!registry.TryGetPackage<NorvekPackage>(out _)) registry.AddPackage(new NorvekPackage());
        if (!registry.TryGetPackage<AutoAuthNorvekPackage>(out _) && NorvekSettings.Load()?.AutoAuth == true) registry.AddPackage(new AutoAuthNorvekPackage());
    }

    public void Initialize()
    {
        NorvekLogger.Server.Info("Initializing");
        QxParamsFactory.SetMainThreadContext(SynchronizationContext.Current);
        INorvekSettings? settings = NorvekSettings.Load();
        SettingsLoadGuard.ThrowIfNull(settings, typeof(NorvekSettingsAsset), "Quelto > Norvek", nameof(NorvekSettings));
        IIdentityService identity = QueltoPlimsaServices.Get<IIdentityService>();
        ITrustedTimeService time = QueltoPlimsaServices.Get<ITrustedTimeService>();
        IConnectivityService connectivity = QueltoPlimsaServices.Get<IConnectivityService>();

        NorvekServer server = new(Channels, time);
        GrpcAccountClient accounts = new();
        GrpcNorvekApiClient calls = new();
        GrpcUpdateCheckClient updates = new();
        GrpcPlayerProfileClient profiles = new();
        GrpcPresenceClient presence = new();
        NorvekTrackerRegistry trackers = new();
        NorvekAuthenticationHandler authentication = new(
            server, settings, identity, QueltoPlimsaServices.Get<IKeychainService>(), trackers, connectivity, [.. CustomAuthenticators])
        {
            Clock = Clock,
        };
        CustomAuthenticators.Clear();
        server.SetSessionProvider(authentication);
        QueltoPlimsaServices.Add(trackers);
        QueltoPlimsaServices.Add<INorvekServer>(server);
        // Whoever wants these lines shouldn't have to turn up the whole log.
        if (settings.EnableTraceLogs) NorvekLogger.Tracking.Verbosity = LogVerbosity.Info;
        NorvekProfiler? profiler = settings.EnableProfiler ? new(QueltoPlimsaServices.Get<IAppLifecycleService>()) : null;
        if (profiler != null) QueltoPlimsaServices.Add(profiler);
        if (profiler != null || settings.EnableTraceLogs) server.AddInterceptor(new GrpcRequestTracker(profiler, settings.EnableTraceLogs));
        server.RegisterClient<IAccountClient>(accounts);
        server.RegisterClient<INorvekApiClient>(calls);
        server.RegisterClient<IUserClient>(new GrpcUserClient());
        server.RegisterClient<IQueltoTuneClient>(new GrpcQueltoTuneClient());
        server.RegisterClient<IUpdateCheckClient>(updates);
        server.RegisterClient<IPlayerProfileClient>(profiles);
        server.RegisterClient<IPresenceClient>(presence);

        NorvekApiService api = new(server, settings, identity, calls, accounts, updates, authentication, trackers, connectivity);
        PlayerProfileService players = new(profiles, settings, Clock);
        QueltoPlimsaServices.Add<IAccountService>(new AccountService(accounts, () => server.UserId));
        QueltoPlimsaServices.Add<INorvekApiService>(api);
        QueltoPlimsaServices.Add<IPlayerProfileService>(players);
        QueltoPlimsaServices.Add<IPlayerProfileDebugService>(players);
        QueltoPlimsaServices.Add<ILegacyMigrationDebugService>(api);
        QueltoPlimsaServices.Add<IPresenceService>(new PresenceService(presence, identity, api, settings, Clock));
        if (settings.EnableFcm)
        {
            NorvekLogger.Fcm.Warn("'Enable FCM' is on in NorvekSettings but QUELTO_NORVEK_FCM is not defined for this build; " +
                "the FCM services are not compiled in");
        }
        FollowPlayer(api, players);
        StorageModule.Initialize();
        if (time is TrustedTimeService clock)
        {
            api.OnPostAuthentication += (_, _) =>
            {
                _ = SyncTimeAsync(api, clock);
                return Task.CompletedTask;
            };
        }
        LiveOpsModules.Initialize(Clock);
    }

    public void Shutdown()
    {
        if (QueltoPlimsaServices.TryGet(out IPresenceService? presence)) presence.Dispose();
        if (QueltoPlimsaServices.TryGet(out INorvekServer? server)) Teardown(server);
    }

    /// <summary>Nobody may see the profile of the player before him.</summary>
    static void FollowPlayer(NorvekApiService api, PlayerProfileService players)
    {
        string? last = null;
        api.OnLogout += () =>
        {
            players.ClearCache();
            return Task.CompletedTask;
        };
        api.OnAuthenticationCompleted += (userId, _) =>
        {
            if (last != null && last != userId) players.ClearCache();
            last = userId;
        };
    }

    /// <summary>
    /// Sets the trusted clock by the server's: from then on nobody gains anything by setting the device's. The live events wait for the first try only.
    /// </summary>
    static async Task SyncTimeAsync(NorvekApiService api, TrustedTimeService clock)
    {
        TaskCompletionSource tried = new(TaskCreationOptions.RunContinuationsAsynchronously);
        SignIns.TimeKnown = tried.Task;
        try { await AskAgain.UntilAnsweredAsync("The server's time", AskAsync); }
        catch (Exception exception) { NorvekLogger.Server.Warn("The server's time is not known: " + exception.Message); }

        async Task<ServerTime> AskAsync(CancellationToken end)
        {
            try
            {
                ServerTime time = await api.GetServerTimeAsync(end);
                clock.Sync(time.EpochSeconds);
                return time;
            }
            finally { tried.TrySetResult(); }
        }
    }

    /// <summary>
    /// Ends the live events, the storage and the server, while nobody waits. Live events and storage both begin before the first await: after it the services
    /// of this process's next start may have taken the place of theirs.
    /// </summary>
    static async void Teardown(INorvekServer server)
    {
        Task liveOps = LiveOpsModules.Shutdown(), storage = StorageModule.Shutdown(liveOps);
        await EndAsync(liveOps, "LiveOps module shutdown failed; continuing storage/server teardown").ConfigureAwait(false);
        await EndAsync(storage, "StorageModule shutdown failed; continuing server teardown").ConfigureAwait(false);
        await EndAsync(server.ShutdownAsync(), "NorvekPackage shutdown failed").ConfigureAwait(false);
    }

    static async Task EndAsync(Task part, string failure)
    {
        try { await part.WaitAsync(ShutdownLimit).ConfigureAwait(false); }
        catch (TimeoutException) when (!part.IsCompleted) { }
        catch (Exception exception)
        {
            foreach (Exception one in part.Exception?.Flatten().InnerExceptions ?? [exception]) NorvekLogger.Server.Exception(one, failure);
        }
    }
}
