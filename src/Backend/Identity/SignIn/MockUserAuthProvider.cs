using System.Globalization;
using Quelto.Identity;

namespace UserAuthProvider.Mock;

/// <summary>Vouches for a player whom it invents.</summary>
public sealed class MockUserAuthProvider(bool simulateFailure = false, int authDelayMs = 100) : IUserAuthProvider
{
    const string LOG_TAG = "[MockUserAuthProvider]";

    UserAuthInfo? _cached;
    bool _simulateFailure = simulateFailure;
    int _authDelayMs = authDelayMs, _isAuthenticating;

    public string ProviderId => nameof(AuthProviderType.Mock);
    public bool IsAuthenticated => _cached is { UserId.Length: > 0, Token.Length: > 0 };

    public void SetSimulateFailure(bool simulateFailure) => _simulateFailure = simulateFailure;
    public void SetAuthDelay(int delayMs) => _authDelayMs = delayMs;
    public void SetAuthInfo(string userId, string token) => _cached = new(userId, token);
    public UserAuthInfo? GetCachedUserAuthInfo() => _cached;

    public async Task<UserAuthInfoResult> AuthenticateAsync(CancellationToken cancellationToken = default)
    {
        if (IsAuthenticated) return UserAuthInfoResult.Succeeded(_cached!);
        if (Interlocked.CompareExchange(ref _isAuthenticating, 1, 0) == 1) return UserAuthInfoResult.Failed("Authentication already in progress.");
        try
        {
            if (_authDelayMs > 0) await Task.Delay(_authDelayMs, cancellationToken);
            if (cancellationToken.IsCancellationRequested) return UserAuthInfoResult.Failed("Authentication was cancelled.");
            if (_simulateFailure) return UserAuthInfoResult.Failed("Simulated authentication failure.");
            _cached = new($"MOCK-USER-{Guid.NewGuid()}", string.Create(CultureInfo.InvariantCulture, $"mock_token_{Environment.MachineName}_{DateTime.UtcNow.Ticks}"));
            IdentityLogger.Auth.Info($"{LOG_TAG} Authentication successful. User ID: {_cached.UserId}");
            return UserAuthInfoResult.Succeeded(_cached);
        }
        finally { _isAuthenticating = 0; }
    }

    public void ClearCache() => (_cached, _isAuthenticating) = (null, 0);
}
