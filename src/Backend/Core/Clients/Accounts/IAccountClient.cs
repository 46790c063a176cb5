namespace Quelto.Norvek;

/// <summary>Reads and changes the player's account, and links ways to sign in. A link that another account has fails with AlreadyExists.</summary>
public interface IAccountClient : INorvekClient, IInitializable
{
    /// <param name="sessionToken">Of another account than the one that is signed in.</param>
    Task<Account> GetAccountAsync(CancellationToken cancellationToken = default, string? sessionToken = null);

    /// <summary>Null leaves a value as it is.</summary>
    Task UpdateAccountAsync(string? displayName, string? avatarUrl, CancellationToken cancellationToken = default);

    /// <summary>Puts another account into the one that is signed in. With an override token it goes into the account of that session instead.</summary>
    Task<MergeAccountResult> MergeAccountAsync(string fromAccountSessionToken, string? overrideToken, CancellationToken cancellationToken = default);
    Task<DeleteAccountResult> DeleteAccountAsync(CancellationToken cancellationToken = default);
    Task LinkAppleAsync(string token, CancellationToken cancellationToken = default);
    Task LinkGameCenterAsync(AccountGameCenter account, CancellationToken cancellationToken = default);
    Task LinkDeviceAsync(string deviceId, CancellationToken cancellationToken = default);
    Task LinkEmailAsync(string email, string password, CancellationToken cancellationToken = default);
    Task LinkFacebookAsync(string token, CancellationToken cancellationToken = default);
    Task LinkGoogleAsync(string token, CancellationToken cancellationToken = default);
    Task LinkGoogleWithCodeAsync(string code, CancellationToken cancellationToken = default);
    Task LinkEmailRequestCodeAsync(string email, CancellationToken cancellationToken = default);
    Task LinkEmailVerifyCodeAsync(string email, string code, CancellationToken cancellationToken = default);
    Task UnlinkAppleAsync(CancellationToken cancellationToken = default);
    Task UnlinkGameCenterAsync(CancellationToken cancellationToken = default);

    /// <param name="force">Also when nobody can sign in afterwards.</param>
    Task<UnlinkDeviceResult> UnlinkDeviceAsync(string deviceId, bool force, CancellationToken cancellationToken = default);
    Task UnlinkEmailAsync(CancellationToken cancellationToken = default);
    Task UnlinkFacebookAsync(CancellationToken cancellationToken = default);
    Task UnlinkGoogleAsync(CancellationToken cancellationToken = default);
}
