using Quelto.Norvek;
using NorvekLoginType = Quelto.Norvek.Services.NorvekLoginType;

namespace GamePlay.Services;

/// <summary>An account that lives on this device alone, always signed in. A player who has had a real one goes on with that one's saves.</summary>
public sealed class LocalAccountService : AccountServiceBase, IAccountService
{
    public const string LocalUserId = "local";

    public string? UserId { get; private set; }
    public NorvekLoginType PlatformLoginType => NorvekLoginType.Mock;
    public bool IsPlatformLinked => false;

    public Task<bool> AuthenticateAsync(CancellationToken token)
    {
        token.ThrowIfCancellationRequested();
        UserId = Preferences.GetText(UserIdKey) is { Length: > 0 } known ? known : LocalUserId;
        Announce();
        return Task.FromResult(true);
    }

    public bool IsLoginTypeSupported(NorvekLoginType type) => false;
    public Task<bool> IsPlatformLinkedAsync() => Task.FromResult(false);
    public Task<LinkResult> BindAsync(NorvekLoginType type) => Task.FromResult(LinkResult.Fail);
    public Task<bool> SwitchToPlatformAsync(NorvekLoginType type, Action? onAuthenticated) => Task.FromResult(false);

    public Task LogoutAsync()
    {
        IsCloudReady = false;
        UserId = null;
        return Task.CompletedTask;
    }

    /// <summary>The saves go with <see cref="UnbindAllAndLogoutAsync"/>, which follows.</summary>
    public Task<bool> DeleteAccountAsync() => Task.FromResult(true);

    public async Task<bool> UnbindAllAndLogoutAsync(bool allowOrphan, bool resetDeviceIdentity)
    {
        // There is no other way to sign in that could bring this account back.
        if (!allowOrphan) return false;
        string localSaveUserId = Preferences.GetText(UserIdKey);
        await LogoutAsync();
        ClearLocalGameData(true, localSaveUserId);
        return true;
    }
}
