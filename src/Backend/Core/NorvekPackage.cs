using Quelto.Norvek.Core;
using Quelto.Norvek.Internal;
using Quelto.Norvek.Profiling;
using Quelto.Norvek.Services;
using Quelto.Norvek.Settings;
using Quelto.Plimsa.Core;
using Quelto.Plimsa.Core.Packages;
using Quelto.Plimsa.Core.Platform;

namespace Quelto.Norvek;

/// <summary>Puts the backend client together, publishes it and ends it. Nothing is sent before the first initialisation of the server.</summary>
public sealed class NorvekPackage : IPackage
{
    const int BootPriority = 100;

    public static INorvekApiService ApiService => QueltoPlimsaServices.Get<INorvekApiService>();

    /// <summary>The player's account at the backend; null without one.</summary>
    public static IAccountService? AccountService => QueltoPlimsaServices.TryGet(out IAccountService? service) ? service : null;

    public string Name => PackageInfo.Name;
    public string DisplayName => PackageInfo.DisplayName;
    public Version Version => PackageInfo.Version;
    public int Priority => BootPriority;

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

        NorvekServer server = new(new GrpcChannelFactory(), QueltoPlimsaServices.Get<ITrustedTimeService>());
        QueltoPlimsaServices.Add(new NorvekTrackerRegistry());
        QueltoPlimsaServices.Add<INorvekServer>(server);
        if (settings.EnableProfiler || settings.EnableTraceLogs) server.AddInterceptor(new GrpcRequestTracker(null, settings.EnableTraceLogs));
        server.RegisterClient<IAccountClient>(new GrpcAccountClient());
        server.RegisterClient<INorvekApiClient>(new GrpcNorvekApiClient());
        server.RegisterClient<IUserClient>(new GrpcUserClient());
        server.RegisterClient<IQueltoTuneClient>(new GrpcQueltoTuneClient());
        server.RegisterClient<IUpdateCheckClient>(new GrpcUpdateCheckClient());
        server.RegisterClient<IPlayerProfileClient>(new GrpcPlayerProfileClient());
        server.RegisterClient<IPresenceClient>(new GrpcPresenceClient());
        if (settings.EnableFcm)
        {
            NorvekLogger.Fcm.Warn("'Enable FCM' is on in NorvekSettings but QUELTO_NORVEK_FCM is not defined for this build; " +
                "the FCM services are not compiled in");
        }
    }

    public void Shutdown()
    {
        if (QueltoPlimsaServices.TryGet(out INorvekServer? server)) Teardown(server);
    }

    /// <summary>Nobody waits for it.</summary>
    static async void Teardown(INorvekServer server)
    {
        try { await server.ShutdownAsync().ConfigureAwait(false); }
        catch (Exception exception) { NorvekLogger.Server.Exception(exception, "NorvekPackage shutdown failed"); }
    }
}
