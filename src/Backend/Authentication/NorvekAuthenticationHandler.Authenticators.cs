/*
 * Hands out the authenticators through a provider manager that is built on first demand and then
 * kept, because building it needs a readable device id. The queries about authenticators go
 * through TryGetProviderManager, which gives null as long as the id can't be had. Callers then
 * fall back to what the platform supports in general, answer null, or throw.
 */
using Quelto.Identity;
using Quelto.Norvek.Internal.Authenticators;
using Quelto.Norvek.Services;

namespace Quelto.Norvek.Internal;

// The ways to sign in. They need the device's id, so they are made when it can be read.
public sealed partial class NorvekAuthenticationHandler
{
    readonly Lock _providerManagerLock = new();
    NorvekAuthProviderManager? _providerManager;
    bool _providerManagerNotReadyLogged;

    public static NorvekLoginType PlatformLoginType => NorvekAuthenticatorBuilder.GetPlatformLoginType();

    public bool AreAuthenticatorsReady => TryGetProviderManager() != null;

    /// <summary>
    /// Without a manager the platform's general answer is given, so this can be asked before the
    /// device id is readable.
    /// </summary>
    public bool IsLoginTypeSupported(NorvekLoginType loginType) =>
        TryGetProviderManager()?.IsSupported(loginType) ?? NorvekAuthProviderManager.IsLoginTypeSupportedForPlatform(loginType);

    public IReadOnlyList<string> GetAvailableAuthenticatorIds() =>
        TryGetProviderManager()?.GetAvailableAuthenticatorIds ?? NorvekAuthProviderManager.AvailableAuthenticatorIdsForPlatform(_customAuthenticators);

    public INorvekAuthenticator? GetAuthenticator(string authenticatorId) => TryGetProviderManager()?.GetAuthenticator(authenticatorId);
    public INorvekAuthenticator? GetAuthenticator(NorvekLoginType loginType) => TryGetProviderManager()?.GetAuthenticator(loginType);

    /// <summary>Gives the session of a platform's account. It isn't the player's before somebody saves it.</summary>
    /// <param name="loginType">How the player signs in.</param>
    /// <param name="platformToken">Null lets the platform ask him.</param>
    /// <param name="cancellationToken">Ends the call.</param>
    public Task<Session> AuthenticateWithPlatformAsync(NorvekLoginType loginType, string? platformToken, CancellationToken cancellationToken = default) =>
        AuthenticateWithPlatformAsyncFromAuthInfo(new() { Token = platformToken, LoginType = loginType }, cancellationToken);

    public async Task<Session> AuthenticateWithPlatformAsyncFromAuthInfo(NorvekAuthenticatorInfo info, CancellationToken cancellationToken = default)
    {
        // A manager that can't be built yet and a login type without an authenticator both end in
        // this exception.
        INorvekAuthenticator authenticator = GetAuthenticator(info.LoginType)
            ?? throw new InvalidOperationException($"Authenticator for {info.LoginType} is not available.");
        return await authenticator.AuthenticateAsync(GetApiClient(), info, cancellationToken);
    }

    internal NorvekAuthProviderManager? TryGetProviderManager()
    {
        // The lock keeps two callers from building two managers, and guards the flag that WarnOnce
        // reads and sets.
        lock (_providerManagerLock)
        {
            if (_providerManager != null) return _providerManager;
            // Readiness is checked before the id is asked for, so with sticky ids on, an
            // unreadable store ends the attempt here.
            if (_settings.UseStickyId && !_identityService.IsStickyIdReady()) return WarnOnce("the device id store is not readable");
            if (string.IsNullOrEmpty(_identityService.GetDeviceId(_settings))) return WarnOnce("the device id is not available yet");
            try { _providerManager = new(_settings, _identityService, _customAuthenticators); }
            catch (MissingDeviceIdException exception) { return WarnOnce(exception.Message); }
            _providerManagerNotReadyLogged = false;
            return _providerManager;
        }
    }

    /// <summary>
    /// Gives null so that a caller can log and return in one statement. Only the first reason is
    /// logged: if the store is unreadable at first and the id is missing later, the second stays
    /// silent. Call it with the lock held.
    /// </summary>
    NorvekAuthProviderManager? WarnOnce(string reason)
    {
        if (!_providerManagerNotReadyLogged) Log.Warn($"Authenticators not available yet: {reason}. Login-UI queries answer 'not supported' until it clears.");
        _providerManagerNotReadyLogged = true;
        return null;
    }
}
