using System.Diagnostics.CodeAnalysis;
using Quelto.Identity;
using Quelto.Norvek.Services;
using Quelto.Norvek.Settings;
using Quelto.Plimsa.Core;
using Quelto.Plimsa.Core.Files;
using Quelto.Plimsa.Core.Platform;

namespace Quelto.Norvek.Storage;

/// <summary>Puts the cloud storage into service and ties it to the player's session.</summary>
public static class StorageModule
{
    static bool _autoSyncOnAuth;
    static StorageAutomaticBackingCoordinator? _automaticBackingCoordinator;

    public static IStorageService Api => QueltoPlimsaServices.Get<IStorageService>();

    /// <summary>The storable classes of this library.</summary>
    public static IStorageTypeRegistry OwnTypes { get; } = new StorageTypeRegistry(
        static () => typeof(StorageModule).Assembly.GetTypes().Where(static type => type.IsDefined(typeof(StorageObjectAttribute), false)).Select(StorageObjectDefinition.Of),
        static () => [], static () => null);

    /// <summary>All storable classes of the application. To be set before the backend's package starts.</summary>
    public static IStorageTypeRegistry Types { get; set; } = OwnTypes;

    static INorvekApiEvents Events => (INorvekApiEvents)QueltoPlimsaServices.Get<INorvekApiService>();

    public static bool TryGetApi([NotNullWhen(true)] out IStorageService? service) => QueltoPlimsaServices.TryGet(out service);

    internal static void Initialize()
    {
        CloudStorageSettings? settings = CloudStorageSettings.Load();
        SettingsLoadGuard.ThrowIfNull(settings, typeof(CloudStorageSettings), "Quelto > Norvek > Storage", nameof(CloudStorageSettings));
        GrpcSyncedStorageClient client = new();
        QueltoPlimsaServices.Get<INorvekServer>().RegisterClient<ISyncedStorageClient>(client);
        StorageTrackerRegistry trackers = new();
        QueltoPlimsaServices.TryGet(out IConnectivityService? connectivity);
        StorageService storage = new(
            QueltoPlimsaServices.Get<INorvekApiService>(), client, QueltoPlimsaServices.Get<IIdentityService>(),
            QueltoPlimsaServices.Get<ICompressedFileSystem>(), Types, settings, trackers, connectivity);
        QueltoPlimsaServices.Add(Types);
        QueltoPlimsaServices.Add<IStorageTrackerRegistry>(trackers);
        QueltoPlimsaServices.Add<IStorageService>(storage);

        Events.OnLogout += OnLogout;
        Events.OnClearLocalData += OnClearLocalDataRequested;
        _autoSyncOnAuth = settings.AutoSyncOnAuth;
        if (_autoSyncOnAuth) Events.OnPostAuthentication += OnPostAuthenticationCompleted;
        else storage.OnSynced += OnFirstSynced;
        _automaticBackingCoordinator = null;
        if (!settings.EnableAutomaticBacking) return;
        _automaticBackingCoordinator = new(storage, settings, QueltoPlimsaServices.Get<IAppLifecycleService>());
        _automaticBackingCoordinator.Start();
    }

    /// <param name="writers">Those who may still be saving. They end first.</param>
    internal static async Task Shutdown(Task writers)
    {
        Events.OnPostAuthentication -= OnPostAuthenticationCompleted;
        Events.OnLogout -= OnLogout;
        Events.OnClearLocalData -= OnClearLocalDataRequested;
        _automaticBackingCoordinator?.Dispose();
        _automaticBackingCoordinator = null;
        if (!TryGetApi(out IStorageService? storage)) return;
        storage.OnSynced -= OnFirstSynced;
        await writers.ConfigureAwait(ConfigureAwaitOptions.SuppressThrowing | ConfigureAwaitOptions.ContinueOnCapturedContext);
        try
        {
            await storage.ShutdownAsync(false);
            (storage as IDisposable)?.Dispose();
        }
        catch (Exception exception) { CloudStorageLogger.Service.Exception(exception, "Shutdown/Dispose failed during StorageModule.Shutdown"); }
        QueltoPlimsaServices.Remove<IStorageService>();
        QueltoPlimsaServices.Remove<IStorageTrackerRegistry>();
        QueltoPlimsaServices.Remove<IStorageTypeRegistry>();
        if (QueltoPlimsaServices.TryGet(out INorvekServer? server)) server.UnregisterClient<ISyncedStorageClient>();
    }

    /// <summary>Whoever has signed in gets the records that are his.</summary>
    static Task OnPostAuthenticationCompleted(string userId, bool recovered)
    {
        _automaticBackingCoordinator?.Start();
        return Api.EnsureSyncedAsync();
    }

    /// <summary>The first synchronisation was left to the application; from now on each sign-in brings one.</summary>
    static void OnFirstSynced()
    {
        Api.OnSynced -= OnFirstSynced;
        Events.OnPostAuthentication -= OnPostAuthenticationCompleted;
        Events.OnPostAuthentication += OnPostAuthenticationCompleted;
    }

    static async Task OnLogout()
    {
        await ClearAsync("logout");
        _automaticBackingCoordinator?.Stop();
    }

    static async Task OnClearLocalDataRequested()
    {
        _automaticBackingCoordinator?.Stop();
        await ClearAsync("ClearAllLocalDataAsync");
        try { await Api.SynchronizeAsync(); }
        catch (Exception exception) { CloudStorageLogger.Service.Exception(exception, "SynchronizeAsync failed during ClearAllLocalDataAsync"); }
        _automaticBackingCoordinator?.Start();
    }

    static async Task ClearAsync(string occasion)
    {
        if (!TryGetApi(out IStorageService? storage)) return;
        try { await storage.ShutdownAsync(true); }
        catch (Exception exception) { CloudStorageLogger.Service.Exception(exception, "ShutdownAsync failed during " + occasion); }
        if (_autoSyncOnAuth) return;
        // The shutdown has removed all receivers, unless it failed.
        storage.OnSynced -= OnFirstSynced;
        storage.OnSynced += OnFirstSynced;
    }
}
