using UserAuthProvider;

namespace Quelto.Identity;

// The player as his platform knows him.
public sealed partial class IdentityService
{
    const int StickyIdTimeoutSeconds = 10;

    IUserAuthProvider Primary => _selector.GetPrimaryProvider();

    public UserAuthInfo? GetCachedUserAuthInfo() => Primary.GetCachedUserAuthInfo();
    public bool IsUserAuthenticated() => Primary.IsAuthenticated;
    public Task<UserAuthInfoResult> GetUserAuthInfoAsync(CancellationToken cancellationToken = default) => Primary.AuthenticateAsync(cancellationToken);
    public Task<UserAuthInfoResult> TryRestoreSessionAsync(CancellationToken cancellationToken = default) => Primary.TryRestoreSessionAsync(cancellationToken);

    public string? GetUserIdOrStickyId() => Primary.GetCachedUserId() is { Length: > 0 } userId ? userId : GetStickyId();

    public async Task<string> GetUserIdOrStickyIdAsync() =>
        Primary.GetCachedUserId() is { Length: > 0 } known ? known
        : (await Primary.AuthenticateAsync()).UserAuthInfo?.UserId is { Length: > 0 } userId ? userId
        : await GetStickyIdAsync(StickyIdTimeoutSeconds);

    public Task<UserAuthInfoResult> GetUserAuthInfoAsync(string providerId, CancellationToken cancellationToken = default) =>
        FindProvider(providerId).AuthenticateAsync(cancellationToken);

    public Task<UserAuthInfoResult> TryRestoreSessionAsync(string providerId, CancellationToken cancellationToken = default) =>
        FindProvider(providerId).TryRestoreSessionAsync(cancellationToken);

    public IUserAuthProvider? GetUserAuthProvider(string providerId) => _selector.GetProvider(providerId);
    public IReadOnlyList<string> GetAvailableProviderIds() => [.. _selector.GetAllProviders().Select(static provider => provider.ProviderId)];

    public IReadOnlyList<AuthProviderType> GetAvailableProviderTypes() =>
    [
        .. GetAvailableProviderIds().Select(static id => Enum.TryParse(id, out AuthProviderType type) ? type : AuthProviderType.None)
            .Where(static type => type != AuthProviderType.None),
    ];

    IUserAuthProvider FindProvider(string providerId)
    {
        if (GetUserAuthProvider(providerId) is { } provider) return provider;
        IdentityLogger.Auth.Warn($"Requested provider '{providerId}' is not available. Falling back to primary provider '{Primary.ProviderId}'.");
        return Primary;
    }
}
