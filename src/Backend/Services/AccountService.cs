using Quelto.Norvek.Services;

namespace Quelto.Norvek.Internal;

/// <inheritdoc cref="IAccountService"/>
public sealed class AccountService : IAccountService
{
    readonly IAccountClient _client;

    public AccountService(IAccountClient client)
    {
        ArgumentNullException.ThrowIfNull(client);
        _client = client;
    }

    public bool IsReady => _client.IsReady;

    IAccountClient Client => _client.EnsureReady();

    public Task<Account> GetCurrentAccountAsync(CancellationToken cancellationToken = default) => Client.GetAccountAsync(cancellationToken);

    public Task UpdateDisplayNameAsync(string displayName, CancellationToken cancellationToken = default) =>
        Client.UpdateAccountAsync(displayName, null, cancellationToken);

    public Task UpdateAvatarAsync(string avatarUrl, CancellationToken cancellationToken = default) =>
        Client.UpdateAccountAsync(null, avatarUrl, cancellationToken);

    public async Task<DeleteAccountResult> DeleteCurrentAccountAsync(CancellationToken cancellationToken = default) =>
        await Client.DeleteAccountAsync(cancellationToken);

    public Task<MergeAccountResult> MergeFromAccountAsync(
        string sourceSessionToken, string? overrideToken = null, CancellationToken cancellationToken = default) =>
        Client.MergeAccountAsync(sourceSessionToken, overrideToken, cancellationToken);
}
