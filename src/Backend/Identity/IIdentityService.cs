using Quelto.Norvek.Settings;
using UserAuthProvider;

namespace Quelto.Identity;

/// <summary>The names under which this device is known. For the main thread.</summary>
public interface IIdentityService
{
    /// <summary>By it the backend finds the device's player again: whoever knows it can sign in as him. Null while it can't be read.</summary>
    string? GetStickyId();

    /// <summary>Waits until the sticky id can be read; after so many seconds it is a cancellation.</summary>
    Task<string> GetStickyIdAsync(int timeout, CancellationToken cancellationToken = default);
    bool IsStickyIdReady();

    /// <summary>Made of what the machine itself says it is, as older versions did.</summary>
    string? GetLegacyStickyId();

    /// <summary>Goes with the preferences.</summary>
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
    string? GetCachedUserId();
    bool IsUserAuthenticated();
    IReadOnlyList<string> GetAvailableProviderIds();

    /// <summary>Lets the player sign in at his platform, which may ask him. A platform that isn't there is replaced by the one that is.</summary>
    Task<UserAuthInfoResult> GetUserAuthInfoAsync(AuthProviderType type, CancellationToken cancellationToken = default);
    Task<UserAuthInfoResult> GetUserAuthInfoAsync(CancellationToken cancellationToken = default);

    /// <summary>The same without asking him anything.</summary>
    Task<UserAuthInfoResult> TryRestoreSessionAsync(AuthProviderType type, CancellationToken cancellationToken = default);
}

public static class IdentityServiceExtensions
{
    /// <summary>The name by which the device signs in.</summary>
    public static string? GetDeviceId(this IIdentityService identity, INorvekSettings settings) =>
        settings.UseStickyId ? identity.GetStickyId() : identity.GetNonStickyId();
}
