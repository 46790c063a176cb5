using Quelto.Norvek.Settings;
using UserAuthProvider;

namespace Quelto.Identity;

/// <summary>The names under which this device is known. For the main thread.</summary>
public interface IIdentityService
{
    /// <summary>
    /// The device's lasting id, by which the backend finds its player again: whoever knows it can sign in as him. Null while it can't be read.
    /// </summary>
    string? GetStickyId();

    /// <summary>Waits until the sticky id can be read; after so many seconds it is a cancellation.</summary>
    Task<string> GetStickyIdAsync(int timeout, CancellationToken cancellationToken = default);
    bool IsStickyIdReady();

    /// <summary>The id that older versions made of what the machine says about itself.</summary>
    string? GetLegacyStickyId();

    /// <summary>An id that is gone when the preferences are.</summary>
    string GetNonStickyId();

    /// <summary>What analytics call this device.</summary>
    string GetQueltoId();

    /// <summary>Tells two installations of one player apart. Another player gets another one, so nobody may keep it.</summary>
    string GetInstallationId();
    void ClearInstallationId();

    /// <summary>Forgets all names of this device.</summary>
    void ResetLocalData();
    void ResetStickyId();

    /// <summary>The player as his platform knows him; null before he has signed in there.</summary>
    UserAuthInfo? GetCachedUserAuthInfo();

    string? GetCachedUserId() => GetCachedUserAuthInfo()?.UserId;
    string? GetCachedToken() => GetCachedUserAuthInfo()?.Token;
    bool IsUserAuthenticated();

    /// <summary>Lets the player sign in at his platform, which may ask him.</summary>
    Task<UserAuthInfoResult> GetUserAuthInfoAsync(CancellationToken cancellationToken = default);

    /// <summary>Signs the player in at his platform without asking him anything.</summary>
    Task<UserAuthInfoResult> TryRestoreSessionAsync(CancellationToken cancellationToken = default);

    /// <summary>The player's name at his platform, or else the device's.</summary>
    string? GetUserIdOrStickyId();

    /// <inheritdoc cref="GetUserIdOrStickyId"/>
    Task<string> GetUserIdOrStickyIdAsync();

    /// <summary>With a platform of the caller's choice. One that isn't there is replaced by the one that is.</summary>
    Task<UserAuthInfoResult> GetUserAuthInfoAsync(string providerId, CancellationToken cancellationToken = default);

    Task<UserAuthInfoResult> TryRestoreSessionAsync(string providerId, CancellationToken cancellationToken = default);
    Task<UserAuthInfoResult> GetUserAuthInfoAsync(AuthProviderType type, CancellationToken cancellationToken = default) =>
        GetUserAuthInfoAsync(type.ToString(), cancellationToken);

    IUserAuthProvider? GetUserAuthProvider(string providerId);
    IUserAuthProvider? GetUserAuthProvider(AuthProviderType type) => GetUserAuthProvider(type.ToString());
    IReadOnlyList<string> GetAvailableProviderIds();

    /// <summary>Without those that the application has added under names of its own.</summary>
    IReadOnlyList<AuthProviderType> GetAvailableProviderTypes();
}

public static class IdentityServiceExtensions
{
    /// <summary>The name by which the device signs in.</summary>
    public static string? GetDeviceId(this IIdentityService identity, INorvekSettings settings) =>
        settings.UseStickyId ? identity.GetStickyId() : identity.GetNonStickyId();

    /// <summary>The one by which it did so in older versions, if there is such a one.</summary>
    public static string? GetLegacyDeviceId(this IIdentityService identity, INorvekSettings settings) =>
        settings.UseStickyId ? identity.GetLegacyStickyId() : null;
}
