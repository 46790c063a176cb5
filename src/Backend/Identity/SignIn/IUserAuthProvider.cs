namespace UserAuthProvider;

/// <summary>Whom a platform may vouch through. The names are also the providers' ids.</summary>
public enum AuthProviderType { None, Google, GoogleSignIn, Apple, AppleGameCenter, Mock }

/// <summary>A player as his platform knows him.</summary>
/// <param name="Token">By it the backend can ask the platform about him. It is a secret, and often good for one call only.</param>
public sealed record UserAuthInfo(string UserId, string? Token);

/// <summary>A player who doesn't want to sign in is a failure, too; none of them throws.</summary>
public sealed class UserAuthInfoResult
{
    UserAuthInfoResult() { }

    public bool Success => UserAuthInfo != null;
    public UserAuthInfo? UserAuthInfo { get; private init; }
    public string? Error { get; private init; }

    public static UserAuthInfoResult Succeeded(UserAuthInfo info) => new() { UserAuthInfo = info };
    public static UserAuthInfoResult Failed(string error) => new() { Error = error };
}

/// <summary>A platform's own sign-in.</summary>
public interface IUserAuthProvider
{
    string ProviderId { get; }
    bool IsAuthenticated { get; }

    /// <summary>Shows the platform's sign-in when it is needed.</summary>
    Task<UserAuthInfoResult> AuthenticateAsync(CancellationToken cancellationToken = default);

    /// <summary>Only for a player who is signed in there already. He sees nothing of it.</summary>
    Task<UserAuthInfoResult> TryRestoreSessionAsync(CancellationToken cancellationToken = default) => Task.FromResult(
        IsAuthenticated && GetCachedUserAuthInfo() is { } info ? UserAuthInfoResult.Succeeded(info) : UserAuthInfoResult.Failed("No session to restore."));
    UserAuthInfo? GetCachedUserAuthInfo();
    string? GetCachedUserId() => GetCachedUserAuthInfo()?.UserId;
    string? GetCachedToken() => GetCachedUserAuthInfo()?.Token;
    void ClearCache() { }
}

/// <summary>Stands in where the platform has no sign-in.</summary>
public sealed class NullUserAuthProvider : IUserAuthProvider
{
    public string ProviderId => nameof(AuthProviderType.None);
    public bool IsAuthenticated => false;
    public Task<UserAuthInfoResult> AuthenticateAsync(CancellationToken cancellationToken = default) =>
        Task.FromResult(UserAuthInfoResult.Failed("User authentication is not available on this platform."));
    public UserAuthInfo? GetCachedUserAuthInfo() => null;
}
