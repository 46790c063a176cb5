using UserAuthProvider;

namespace Quelto.Identity;

// The player as his platform knows him.
public sealed partial class IdentityService
{
    IUserAuthProvider Primary => _selector.GetPrimaryProvider();

    public string? GetCachedUserId() => Primary.GetCachedUserId();
    public bool IsUserAuthenticated() => Primary.IsAuthenticated;
    public IReadOnlyList<string> GetAvailableProviderIds() => [.. _selector.GetAllProviders().Select(static provider => provider.ProviderId)];

    public Task<UserAuthInfoResult> GetUserAuthInfoAsync(CancellationToken cancellationToken = default) => Primary.AuthenticateAsync(cancellationToken);

    public Task<UserAuthInfoResult> GetUserAuthInfoAsync(AuthProviderType type, CancellationToken cancellationToken = default) =>
        FindProvider(type).AuthenticateAsync(cancellationToken);

    public Task<UserAuthInfoResult> TryRestoreSessionAsync(AuthProviderType type, CancellationToken cancellationToken = default) =>
        FindProvider(type).TryRestoreSessionAsync(cancellationToken);

    IUserAuthProvider FindProvider(AuthProviderType type)
    {
        if (_selector.GetProvider(type.ToString()) is { } provider) return provider;
        IdentityLogger.Auth.Warn($"Requested provider '{type}' is not available. Falling back to primary provider '{Primary.ProviderId}'.");
        return Primary;
    }
}
