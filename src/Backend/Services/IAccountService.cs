namespace Quelto.Norvek.Services;

/// <summary>The player's account at the backend. Without a session the calls fail.</summary>
public interface IAccountService
{
    bool IsReady { get; }
    Task<Account> GetCurrentAccountAsync(CancellationToken cancellationToken = default);
    Task UpdateDisplayNameAsync(string displayName, CancellationToken cancellationToken = default);
    Task UpdateAvatarAsync(string avatarUrl, CancellationToken cancellationToken = default);
    Task<DeleteAccountResult> DeleteCurrentAccountAsync(CancellationToken cancellationToken = default);

    /// <summary>Puts another account into the player's own. With an override token it goes into the account of that session instead.</summary>
    Task<MergeAccountResult> MergeFromAccountAsync(string sourceSessionToken, string? overrideToken = null, CancellationToken cancellationToken = default);
}
