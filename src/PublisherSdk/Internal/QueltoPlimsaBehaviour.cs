using Engine;
using Quelto.Plimsa.Ads;
using Quelto.Plimsa.Analytics;
using Quelto.Plimsa.Core;
using Quelto.Plimsa.Core.Diagnostics;
using Quelto.Plimsa.Core.Files;
using Quelto.Plimsa.Core.Packages;
using Quelto.Plimsa.Core.Platform;
using Quelto.Plimsa.Internal.Analytics;
using Quelto.Plimsa.Internal.Tune;
using Quelto.Plimsa.Purchases;
using Quelto.ZIF;
using Quelto.ZIF.ContextSDK;

namespace Quelto.Plimsa.Internal;

/// <summary>What the SDK knows about the player when it is ready.</summary>
public sealed record QueltoPlimsaInitCallbackResult(
    bool AdsConsentGranted, bool AnalyticsConsentGranted, bool IsEmbargoCountry, bool IsAnalyticsEnforcementEnabled, string CountryCode);

/// <summary>Starts the SDK and its services. It ends with the engine's host, and leaves nothing behind for the next one.</summary>
public static class QueltoPlimsaBehaviour
{
    /// <summary>The document with the settings for this player.</summary>
    const string PlayerSettings = "PublisherSettings";

    static readonly List<Action<QueltoPlimsaInitCallbackResult>> Waiting = [];
    static QueltoPlimsaInitCallbackResult? result;

    internal static bool IsReady => result != null;

    /// <summary>Call it once at the start of the program, before packages are added.</summary>
    public static void Start(PublisherOptions options)
    {
        App.Quitting += Stop;
        MainThreadExecutor.Init();
        SettingsLoader.Resources = options.Resources;
        (PlatformUtils.BundleId, PlatformUtils.InstallMode) = (options.BundleId, options.IsDeveloper ? AppInstallMode.DeveloperBuild : AppInstallMode.Unknown);
        AddServices(options);
        AnalyticsStorageHelper.Own.NoteLaunch();
        // The session begins now, whether or not somebody ever asks for it.
        _ = AnalyticsSessionManager.Instance;
        ZifContextSDKConfiguration.DefaultLicenseKey = options.ContextLicenseKey;
        QpParamsBridge.Add(DeviceParams.Get);
        QueltoTuneManager.Load(options.Resources(PlayerSettings) ?? "{}");
        if (options.HasStore) QueltoPlimsaServices.Add(new TestStore());
        if (options.HasAdverts) QueltoPlimsaServices.Add(new AdsModule(new LocalZifPlugin()));
        AdjustWrapper.OnInitialized();
        result = new(
            PrivacyManager.HasAdsConsent, PrivacyManager.HasAnalyticsConsent, IsEmbargoCountry: false, IsAnalyticsEnforcementEnabled: false, CountryCode: "");
        foreach (Action<QueltoPlimsaInitCallbackResult> callback in Waiting) callback(result);
        Waiting.Clear();
    }

    internal static void Subscribe(Action<QueltoPlimsaInitCallbackResult> callback)
    {
        if (result == null) Waiting.Add(callback);
        else callback(result);
    }

    static void AddServices(PublisherOptions options)
    {
        QueltoPlimsaServices.Add<IDiagnosticsService>(new DiagnosticsService(QueltoSettings.Load() ?? new(), options.IsDeveloper));
        QueltoPlimsaServices.Add<IAppLifecycleService>(AppLifecycleService.Create());
        QueltoPlimsaServices.Add<ITrustedTimeService>(new TrustedTimeService());
        KeychainService keychain = new(App.DataFolder);
        QueltoPlimsaServices.Add<IKeychainService>(keychain);
        QueltoPlimsaServices.Add<ICompressedFileSystem>(new CompressedFileSystem(keychain));
        ConnectivityService connectivity = new(options.IsOnline);
        QueltoPlimsaServices.Add<IConnectivityService>(connectivity);
        connectivity.StartMonitoring();
        QueltoPlimsaServices.Add<IPackageRegistry>(new PackageRegistry());
    }

    static void Stop()
    {
        if (QueltoPlimsaServices.TryGet(out IPackageRegistry? packages)) packages.Shutdown();
        // These two listen to the system and to the engine's log. Clearing alone wouldn't end that.
        QueltoPlimsaServices.Remove<IConnectivityService>();
        QueltoPlimsaServices.Remove<IDiagnosticsService>();
        QueltoPlimsaServices.Clear();
        SettingsLoader.Reset();
        QpParamsBridge.Reset();
        QueltoTuneManager.Load("{}");
        AnalyticsStorageHelper.Reset();
        AnalyticsSessionManager.Reset();
        AnalyticsUserIdHelper.Reset();
        AnalyticsManager.Reset();
        AdjustWrapper.Reset();
        ZifSdk.Reset();
        result = null;
    }
}
