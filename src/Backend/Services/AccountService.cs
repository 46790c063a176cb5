using Quelto.Norvek.Services;

namespace Quelto.Norvek.Internal;

/// <inheritdoc cref="IAccountService"/>
public sealed class AccountService : IAccountService
{
    readonly IAccountClient _client;
    readonly Func<string?>? _currentUserId;

    public AccountService(IAccountClient client, Func<string?>? currentUserId = null)
    {
        ArgumentNullException.ThrowIfNull(client);
        (_client, _currentUserId) = (client, currentUserId);
    }

    public bool IsReady => _client.IsReady;

    IAccountClient Client => _client.EnsureReady();

    public Task<Account> GetCurrentAccountAsync(CancellationToken cancellationToken = default) => Client.GetAccountAsync(cancellationToken);

    public Task UpdateDisplayNameAsync(string displayName, CancellationToken cancellationToken = default) =>
        Client.UpdateAccountAsync(displayName, null, cancellationToken);

    public Task UpdateAvatarAsync(string avatarUrl, CancellationToken cancellationToken = default) =>
        Client.UpdateAccountAsync(null, avatarUrl, cancellationToken);

    public async Task<DeleteAccountResult> DeleteCurrentAccountAsync(CancellationToken cancellationToken = default)
    {
        string? userId = _currentUserId?.Invoke();
        DeleteAccountResult result = await Client.DeleteAccountAsync(cancellationToken);
        if (result.Success && StickyIdDeviceMigrator.ClearPendingUnlinkForDeletedAccount(userId))
        {
            NorvekLogger.Auth.Info(
                "Account deleted: the pending legacy sticky-id unlink scoped to it was dropped (the account no longer exists).");
        }
        return result;
    }

    public Task<MergeAccountResult> MergeFromAccountAsync(
        string sourceSessionToken, string? overrideToken = null, CancellationToken cancellationToken = default) =>
        Client.MergeAccountAsync(sourceSessionToken, overrideToken, cancellationToken);
}
