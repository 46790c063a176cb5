using Quelto.Identity;
using Quelto.Norvek.Services;
using Quelto.Norvek.Settings;
using Quelto.Plimsa.Core.Extensions;
using Quelto.Plimsa.Core.Platform;

namespace Quelto.Norvek.Internal;

/// <inheritdoc cref="INorvekApiService"/>
public sealed partial class NorvekApiService : INorvekApiService, INorvekApiEvents, ILegacyMigrationDebugService
{
    readonly INorvekServer server;
    readonly INorvekSettings settings;
    readonly IIdentityService identityService;
    readonly INorvekApiClient norvekApiClient;
    readonly IAccountClient accountClient;
    readonly IUpdateCheckClient updateCheckClient;
    readonly NorvekAuthenticationHandler authHandler;
    readonly IConnectivityService? connectivityService;

    public NorvekApiService(
        INorvekServer server, INorvekSettings settings, IIdentityService identityService, INorvekApiClient norvekApiClient, IAccountClient accountClient,
        IUpdateCheckClient updateCheckClient, NorvekAuthenticationHandler authHandler, NorvekTrackerRegistry trackers, IConnectivityService? connectivityService)
    {
        (this.server, this.settings, this.identityService, this.norvekApiClient) = (server, settings, identityService, norvekApiClient);
        (this.accountClient, this.updateCheckClient, this.authHandler, this.connectivityService) = (accountClient, updateCheckClient, authHandler, connectivityService);
        linking = new(server, authHandler.TryGetProviderManager, trackers);
        merging = new(server, authHandler, linking);
        linkOrMerge = new(server, settings, linking, merging);
        authHandler.OnAuthenticationCompleted += OnPlayerKnown;
    }

    public event OnPostAuthenticationDelegate? OnPostAuthentication
    {
        add => authHandler.OnPostAuthentication += value;
        remove => authHandler.OnPostAuthentication -= value;
    }

    public event OnInitFinishedDelegate? OnInitFinished { add => authHandler.OnInitFinished += value; remove => authHandler.OnInitFinished -= value; }

    public event OnAuthenticationCompletedDelegate? OnAuthenticationCompleted
    {
        add => authHandler.OnAuthenticationCompleted += value;
        remove => authHandler.OnAuthenticationCompleted -= value;
    }

    public event OnAuthenticationFailedDelegate? OnAuthenticationFailed
    {
        add => authHandler.OnAuthenticationFailed += value;
        remove => authHandler.OnAuthenticationFailed -= value;
    }

    public event OnLegacyMigrationAttemptedDelegate? OnLegacyMigrationAttempted
    {
        add => authHandler.OnLegacyMigrationAttempted += value;
        remove => authHandler.OnLegacyMigrationAttempted -= value;
    }

    public event OnPreLogoutDelegate? OnPreLogout;
    public event OnLogoutDelegate? OnLogout;
    public event OnClearLocalDataDelegate? OnClearLocalData;

    public bool IsInitFinished => authHandler.IsInitFinished;
    public bool IsInitializing => authHandler.IsInitializing;
    public bool IsUserAuthenticated => authHandler.IsAuthenticated;
    public string? AuthToken => server.AuthToken;
    public NorvekInitEventArgs? LastInitResult => authHandler.LastInitResult;
    public string? UserId => authHandler.UserId;
    public NorvekLoginType PlatformLoginType => NorvekAuthenticationHandler.PlatformLoginType;
    public bool AreAuthenticatorsReady => authHandler.AreAuthenticatorsReady;
    public Func<CancellationToken, Task<Session?>>? SignInInstead { get => authHandler.SignInInstead; set => authHandler.SignInInstead = value; }

    public bool IsLoginTypeSupported(NorvekLoginType loginType) => authHandler.IsLoginTypeSupported(loginType);
    public INorvekAuthenticator? GetAuthenticator(string authenticatorId) => authHandler.GetAuthenticator(authenticatorId);
    public IReadOnlyList<string> GetAvailableAuthenticatorIds() => authHandler.GetAvailableAuthenticatorIds();

    public Task StartAuthentificationForDevice(CancellationToken cancellationToken = default) => authHandler.StartAuthentificationForDevice(cancellationToken);

    public Task<Session> AuthenticateWithPlatformAsync(NorvekLoginType loginType, string? platformToken, CancellationToken cancellationToken = default) =>
        authHandler.AuthenticateWithPlatformAsync(loginType, platformToken, cancellationToken);

    public Task<Session> AuthenticateWithPlatformAsync(string? platformToken, CancellationToken cancellationToken = default) =>
        AuthenticateWithPlatformAsync(PlatformLoginType, platformToken, cancellationToken);

    public Task<NorvekInitEventArgs> InitializeAsync(CancellationToken cancellationToken = default) => authHandler.InitializeAsync(cancellationToken);
    public void SubscribeOnInitCompleted(Action<NorvekInitEventArgs>? callback) => authHandler.SubscribeOnInitCompleted(callback);
    public void UnsubscribeOnInitCompleted(Action<NorvekInitEventArgs>? callback) => authHandler.OnInitCompleted -= callback;
    public void SaveSessionInfo(Session? session) => authHandler.SaveSessionInfo(session);

    public void Reset()
    {
        authHandler.Reset();
        server.PrepareForReinitialization();
        ForgetPlayer();
    }

    public async Task<bool> IsServerReachableAsync(CancellationToken cancellationToken = default)
    {
        if (connectivityService is { CurrentState: not NetworkState.Connected and var state })
        {
            NorvekLogger.Server.Debug($"IsServerReachableAsync short-circuited: connectivity is {state} (Echo skipped).");
            return false;
        }
        try { return await Ready(norvekApiClient).EchoAsync(cancellationToken) != null; }
        catch (Exception) { return false; }
    }

    public Task<string> GetServerVersionAsync(CancellationToken cancellationToken = default) => Ready(norvekApiClient).GetVersionAsync(cancellationToken);
    public Task<ServerTime> GetServerTimeAsync(CancellationToken cancellationToken = default) => Ready(norvekApiClient).GetServerTimeAsync(cancellationToken);

    public Task<UpdateCheckResponse> UpdateCheckAsync(MobilePlatform platform, string currentVersion, CancellationToken cancellationToken = default) =>
        Ready(updateCheckClient).UpdateCheck(platform, currentVersion, cancellationToken);

    public async Task ClearAllLocalDataAsync(CancellationToken cancellationToken = default)
    {
        cancellationToken.ThrowIfCancellationRequested();
        await OnClearLocalData.InvokeAllAsync();
    }

    static T Ready<T>(T client) where T : INorvekClient =>
        client.IsReady ? client : throw new InvalidOperationException(typeof(T).Name + " is not initialized.");
}
