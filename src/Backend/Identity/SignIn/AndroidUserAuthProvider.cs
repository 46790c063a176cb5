using Quelto.Identity;
using Quelto.Plimsa.Core.Diagnostics;

namespace UserAuthProvider.Android;

/// <summary>Signs the player in with the platform's games service.</summary>
public sealed class AndroidUserAuthProvider : IUserAuthProvider
{
    const string LOG_TAG = "[AndroidUserAuthProvider]";
    const string NoSession = "No Google Play Games session to restore.";

    readonly IPlayGames _platform;
    string? _cachedUserId;
    bool _isInitialized, _credentialsCleared;
    int _isAuthenticating;

    public AndroidUserAuthProvider(IPlayGames platform)
    {
        _platform = platform;
        Activate();
    }

    public string ProviderId => nameof(AuthProviderType.Google);
    public bool IsAuthenticated => !_credentialsCleared && _isInitialized && _platform.IsAuthenticated;

    /// <summary>How long the platform may take for each answer.</summary>
    public TimeSpan AuthTimeout { get; init; } = TimeSpan.FromSeconds(30);

    static LogCategory Log => IdentityLogger.Auth;

    public Task<UserAuthInfoResult> AuthenticateAsync(CancellationToken cancellationToken = default) => Activate()
        ? AloneAsync(true, cancellationToken)
        : Task.FromResult(UserAuthInfoResult.Failed("Google Play Games is not initialized."));

    public Task<UserAuthInfoResult> TryRestoreSessionAsync(CancellationToken cancellationToken = default) => Activate() && IsAuthenticated
        ? AloneAsync(false, cancellationToken)
        : Task.FromResult(UserAuthInfoResult.Failed(NoSession));

    /// <summary>Without the code: that is used up.</summary>
    public UserAuthInfo? GetCachedUserAuthInfo() => _cachedUserId == null ? null : new(_cachedUserId, null);

    /// <summary>The platform may still know the player; here he has to sign in anew.</summary>
    public void ClearCache() => (_cachedUserId, _credentialsCleared, _isAuthenticating) = (null, true, 0);

    bool Activate()
    {
        if (_isInitialized) return true;
        try { _platform.Activate(); }
        catch (Exception exception)
        {
            Log.Error($"{LOG_TAG} Failed to initialize Play Games: {exception.Message}");
            return false;
        }
        Log.Info(LOG_TAG + " Play Games initialized successfully");
        return _isInitialized = true;
    }

    async Task<UserAuthInfoResult> AloneAsync(bool maySignIn, CancellationToken token)
    {
        if (Interlocked.CompareExchange(ref _isAuthenticating, 1, 0) == 1) return UserAuthInfoResult.Failed("Authentication already in progress.");
        try
        {
            if (maySignIn && !IsAuthenticated && await SignInAsync(token) is not SignInStatus.Success and var status)
                return UserAuthInfoResult.Failed($"Google Play Games authentication {(status == SignInStatus.Canceled ? "was cancelled" : "failed")}.");
            if (_platform.UserId is not { Length: > 0 } userId)
                return UserAuthInfoResult.Failed(maySignIn ? "Failed to retrieve user ID from Google Play Games." : NoSession);
            string? code = await InTimeAsync(_platform.RequestServerSideAccessAsync(), token);
            if (string.IsNullOrEmpty(code)) return UserAuthInfoResult.Failed("Failed to retrieve server token from Google Play Games.");
            (_cachedUserId, _credentialsCleared) = (userId, false);
            return UserAuthInfoResult.Succeeded(new(userId, code));
        }
        finally { _isAuthenticating = 0; }
    }

    /// <summary>Null when the platform takes too long.</summary>
    async Task<SignInStatus?> SignInAsync(CancellationToken token)
    {
        SignInStatus? status = await InTimeAsync(Ask(), token);
        Log.Info($"{LOG_TAG} ManuallyAuthenticate status={status} at {DateTime.UtcNow:O}");
        if (status == SignInStatus.InternalError) Log.Error($"{LOG_TAG} Sign-in failed with status: {status}");
        return status;

        async Task<SignInStatus?> Ask() => await _platform.ManuallyAuthenticateAsync();
    }

    /// <summary>The platform's answer, or null when it takes too long or nobody wants it any more.</summary>
    async Task<T?> InTimeAsync<T>(Task<T?> answer, CancellationToken token) =>
        await Task.WhenAny(answer, Task.Delay(AuthTimeout, token)) == answer ? await answer : default;
}
