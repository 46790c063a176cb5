namespace Quelto.Norvek.Services;

/// <summary>The game's way to its session at the backend.</summary>
public interface INorvekApiService : INorvekLinkingService
{
    /// <summary>An initialisation or a sign-in has come to an end, good or bad.</summary>
    bool IsInitFinished { get; }
    bool IsInitializing { get; }
    bool IsUserAuthenticated { get; }
    string? AuthToken { get; }
    NorvekInitEventArgs? LastInitResult { get; }

    /// <summary>Null without a session.</summary>
    string? UserId { get; }

    /// <summary>The sign-in that belongs to this platform.</summary>
    NorvekLoginType PlatformLoginType { get; }
    bool IsLoginTypeSupported(NorvekLoginType loginType);
    INorvekAuthenticator? GetAuthenticator(string authenticatorId);
    IReadOnlyList<string> GetAvailableAuthenticatorIds();

    /// <summary>False while the device's own id can't be read.</summary>
    bool AreAuthenticatorsReady { get; }

    /// <summary>
    /// Chooses who is signed in when there is no session to go on with: it needn't be the player to whom the device's id leads. Null signs that one in, and
    /// a failure is tried again as any other.
    /// </summary>
    Func<CancellationToken, Task<Session?>>? SignInInstead { get; set; }

    /// <summary>Signs the device in; a second call joins the first.</summary>
    Task StartAuthentificationForDevice(CancellationToken cancellationToken = default);

    /// <summary>Gives a session of the account behind that token; the player's own session stays. See <see cref="SaveSessionInfo"/>.</summary>
    /// <param name="loginType">How the player signs in.</param>
    /// <param name="platformToken">Null lets the platform ask him.</param>
    /// <param name="cancellationToken">Ends the call.</param>
    Task<Session> AuthenticateWithPlatformAsync(NorvekLoginType loginType, string? platformToken, CancellationToken cancellationToken = default);
    Task<Session> AuthenticateWithPlatformAsync(string? platformToken, CancellationToken cancellationToken = default);
    Task RequestEmailAuthenticationCodeAsync(string email, CancellationToken cancellationToken = default);

    /// <inheritdoc cref="AuthenticateWithPlatformAsync(NorvekLoginType, string?, CancellationToken)"/>
    Task<Session> AuthenticateWithEmailCodeAsync(string email, string? code = null, CancellationToken cancellationToken = default);

    /// <param name="forceUnlinkDevice">The device no longer leads to the account, even if nothing else does.</param>
    /// <param name="suppressAutoAuthUntilExplicitLogin">The next start signs nobody in by itself.</param>
    /// <param name="cancellationToken">Ends the calls to the backend; the logout comes through.</param>
    /// <param name="resetDeviceIdentity">The backend will take this device for a new one.</param>
    Task LogoutAsync(
        bool forceUnlinkDevice, bool suppressAutoAuthUntilExplicitLogin = false, CancellationToken cancellationToken = default, bool resetDeviceIdentity = false);

    /// <summary>Lets everybody forget what the device keeps of the player. The session stays.</summary>
    Task ClearAllLocalDataAsync(CancellationToken cancellationToken = default);
    Task<UnlinkDeviceResult> ForceUnlinkDeviceAsync(CancellationToken cancellationToken = default);
    Task<UnlinkDeviceResult> ForceUnlinkDeviceAsync(string deviceId, CancellationToken cancellationToken = default);

    /// <summary>The next initialisation begins from the start and may take another backend.</summary>
    void Reset();

    /// <summary>Connects and signs the device in. A second call joins the first; after a success it answers at once.</summary>
    Task<NorvekInitEventArgs> InitializeAsync(CancellationToken cancellationToken = default);

    /// <summary>Calls back after each initialisation, and at once when there was one.</summary>
    void SubscribeOnInitCompleted(Action<NorvekInitEventArgs>? callback);
    void UnsubscribeOnInitCompleted(Action<NorvekInitEventArgs>? callback);

    /// <summary>Never fails.</summary>
    Task<bool> IsServerReachableAsync(CancellationToken cancellationToken = default);
    Task<string> GetServerVersionAsync(CancellationToken cancellationToken = default);
    Task<ServerTime> GetServerTimeAsync(CancellationToken cancellationToken = default);

    /// <summary>Makes a session the player's own, also after the next start. Null leaves him without one.</summary>
    void SaveSessionInfo(Session? session);
    Task<UpdateCheckResponse> UpdateCheckAsync(MobilePlatform platform, string currentVersion, CancellationToken cancellationToken = default);
}
