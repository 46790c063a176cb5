using System.Globalization;
using Grpc.Core;
using Quelto.Norvek.Services;
using Quelto.Plimsa.Core.Extensions;
using Quelto.Plimsa.Core.Utils;

namespace Quelto.Norvek.Internal;

// The session in force and its tokens, which wait in the keychain for the next start.
public sealed partial class NorvekAuthenticationHandler
{
    const string TokenKey = "norvek.token", RefreshTokenKey = "norvek.refresh_token", TokenCreatedAtKey = "norvek.token_created_at";
    const int TokenExpirationDays = 60;

    Session? _session;
    bool _lastAuthRecovered;

    public string? UserId => _session?.UserId;
    public string? AuthToken => _session?.Token;
    public string? RefreshToken => _session?.RefreshToken;
    public bool IsAuthenticated => !string.IsNullOrEmpty(AuthToken);

    public void SaveSessionInfo(Session? session)
    {
        if (session != null) NorvekAutoAuthSuppress.SetSuppressed(false);
        ReplaceSession(session);
        if (session != null) TellOfSessionAsync().Forget();
    }

    /// <summary>Puts another session in force, or none, without telling anybody.</summary>
    internal void ReplaceSession(Session? session)
    {
        _session = session;
        string now = Clock.GetUtcNow().UtcDateTime.ToBinary().ToString(CultureInfo.InvariantCulture);
        _keychainService.SetStrings((RefreshTokenKey, session?.RefreshToken ?? ""), (TokenCreatedAtKey, now), (TokenKey, session?.Token ?? ""));
    }

    public void Logout(bool resetDeviceIdentity = false)
    {
        _session = null;
        ClearStoredTokens();
        _legacyMigration.NoteLogout();
        _identityService.ClearInstallationId();
        if (resetDeviceIdentity)
        {
            _identityService.ResetStickyId();
            lock (_providerManagerLock) _providerManager = null;
            _legacyMigration.NoteLogout();
            Log.Info("Device identity reset: sticky id rotated and authenticators rebuilt");
        }
        Log.Info("User logged out, tokens and installation id cleared");
        Reset();
    }

    internal INorvekApiClient GetApiClient() => _server.IsInitialized
        ? _server.GetClient<INorvekApiClient>()
        : throw new InvalidOperationException("Norvek server is not initialized.");

    async Task InitSessionAsync() => await GetApiClient().OnSessionInitAsync();

    /// <summary>Whoever goes over to another account at once may have ended the session before the backend hears that it has begun.</summary>
    async Task TellOfSessionAsync()
    {
        try { await InitSessionAsync(); }
        catch (RpcException refused) when (refused.StatusCode == StatusCode.Unauthenticated) { Log.Info("The session had ended before it was announced"); }
    }

    /// <summary>
    /// Null when no session is stored, or the backend refuses it. Refused tokens stay until another session takes their place: it refuses them also for the
    /// sake of a wrong server key, and then nobody else gets in either. All other failures say nothing about the tokens, so they are thrown: the account may be
    /// one to which this device doesn't lead, and its own would take that one's place.
    /// </summary>
    async Task<Session?> TryRefreshStoredSessionAsync(CancellationToken token)
    {
        string refreshToken = _keychainService.GetString(RefreshTokenKey);
        if (refreshToken == "" || _keychainService.GetString(TokenKey) == "") return null;
        if (AreTokensExpired())
        {
            Log.Info("Tokens have expired, clearing stored tokens");
            ClearStoredTokens();
            return null;
        }
        try
        {
            Session session = await GetApiClient().SessionRefreshAsync(refreshToken, token);
            Log.Info("Session refreshed for user: " + session.UserId);
            return session;
        }
        catch (RpcException refused) when (refused.StatusCode == StatusCode.Unauthenticated)
        {
            Log.Warn($"Stored refresh token was rejected ({refused.Status.Detail}); falling back to device authentication.");
            return null;
        }
    }

    /// <summary>Whether the backend knows a session no more. On a bad line it is asked again; false when it never answers.</summary>
    internal async Task<bool> IsSessionRefusedAsync(string? refreshToken, CancellationToken token)
    {
        if (string.IsNullOrEmpty(refreshToken)) return false;
        BackOff backOff = NewBackOff();
        do
        {
            try
            {
                await GetApiClient().SessionRefreshAsync(refreshToken, token);
                return false;
            }
            catch (RpcException refused) when (refused.StatusCode == StatusCode.Unauthenticated) { return true; }
            catch (Exception exception) when (!GrpcCallCancellation.IsCancellation(exception)) { Log.Warn("Can't ask for a session: " + exception.Message); }
        }
        while (await backOff.TryDelayAsync(token));
        return false;
    }

    bool AreTokensExpired()
    {
        if (!long.TryParse(_keychainService.GetString(TokenCreatedAtKey), CultureInfo.InvariantCulture, out long stored)) return true;
        try { return DateTime.FromBinary(stored).AddDays(TokenExpirationDays) < Clock.GetUtcNow().UtcDateTime; }
        catch (ArgumentException) { return true; }
    }

    void ClearStoredTokens() => _keychainService.SetStrings((TokenKey, null), (RefreshTokenKey, null), (TokenCreatedAtKey, null));

    /// <summary>The player goes on with another account; everybody hears of it as after a sign-in.</summary>
    internal Task AdoptAsync(Session session, CancellationToken token)
    {
        _authStartedAt = Clock.GetTimestamp();
        return ProcessAuthenticationResult(session, false, _era, token);
    }

    /// <summary>Makes a session the player's, and tells everybody once it is sure that his version may play.</summary>
    /// <param name="session">What a sign-in has given.</param>
    /// <param name="recovered">The session goes on from an earlier start: he is no new player.</param>
    /// <param name="era">In which the sign-in began.</param>
    /// <param name="token">Ends it.</param>
    /// <param name="runGate">Whether it hasn't been asked yet if this version may play.</param>
    /// <param name="previous">Who was signed in before; null for whoever is it now.</param>
    async Task ProcessAuthenticationResult(Session session, bool recovered, int era, CancellationToken token, bool runGate = true, string? previous = null)
    {
        string? userId = session.UserId;
        if (string.IsNullOrEmpty(previous)) previous = UserId;
        SaveSessionInfo(session);
        NorvekLoginType loginType = PlatformLoginType;
        _trackerRegistry.NotifyAuthSuccess(loginType, (int)Clock.GetElapsedTime(_authStartedAt).TotalMilliseconds, userId!, !recovered);
        _trackerRegistry.NotifyNorvekUserIdReceived(userId!, loginType, !recovered);
        if (!string.IsNullOrEmpty(previous) && previous != userId)
        {
            Log.Info($"UserId changed from {previous} to {userId}, clearing installation id");
            _identityService.ClearInstallationId();
        }
        SetInitFinished();
        _lastAuthRecovered = recovered;
        if (runGate) await RunPostAuthGateAsync(token);
        ThrowIfOver(era);
        await NotifyPostAuthenticationAsync(recovered, era);
    }

    async Task NotifyPostAuthenticationAsync(bool recovered, int era)
    {
        string userId = UserId ?? "";
        try { await OnPostAuthentication.InvokeAllAsync(userId, recovered); }
        catch (Exception exception) { Log.Exception(exception, "Failed to invoke OnPostAuthentication"); }
        ThrowIfOver(era);
        Log.Info($"Auth completed for user: {userId}, recovered: {recovered})");
        TellEach(OnAuthenticationCompleted, receiver => receiver(userId, recovered), nameof(OnAuthenticationCompleted));
    }
}
