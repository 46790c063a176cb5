using Quelto.Norvek;
using Quelto.Norvek.Storage;
using NorvekLoginType = Quelto.Norvek.Services.NorvekLoginType;

namespace GamePlay.Services;

/// <summary>
/// An account that lives on this device alone, always signed in. A player who has had a real one goes on with that one's saves. There is no cloud: each push
/// succeeds.
/// </summary>
public sealed class LocalAccountService : AccountServiceBase, IAccountService
{
    public const string LocalUserId = "local";

    public string? UserId { get; private set; }
    public NorvekLoginType PlatformLoginType => NorvekLoginType.Mock;
    public bool IsPlatformLinked => false;

    public Task<bool> AuthenticateAsync(CancellationToken token)
    {
        token.ThrowIfCancellationRequested();
        UserId = Preferences.GetText(PlayerKeys.UserId) is { Length: > 0 } known ? known : LocalUserId;
        MessageCenter.Broadcast(MessageConst.UserIdChanged, MessageCenter.NoArgs);
        SetCloudReady();
        return Task.FromResult(true);
    }

    public bool IsLoginTypeSupported(NorvekLoginType type) => false;
    public Task<bool> IsPlatformLinkedAsync() => Task.FromResult(false);
    public bool HasMetAccountWithoutGame => false;
    public Task<LinkResult> BindAsync(NorvekLoginType type, bool takesIn) => Task.FromResult(LinkResult.Fail);
    public Task<bool> SwitchToPlatformAsync(NorvekLoginType type, Action? onAuthenticated) => Task.FromResult(false);

    public Task WaitForStorageServiceAsync(CancellationToken token) => Task.CompletedTask;

    public Task<Dictionary<Type, IStorageObject>> LoadAllCloudDataAsync(Type[] types, CancellationToken token) =>
        Task.FromResult<Dictionary<Type, IStorageObject>>([]);

    public Task<bool> MarkDirtyAsync(IStorageObject data) => Task.FromResult(IsCloudReady);
    public Task<bool> FlushDirtyAsync() => Task.FromResult(IsCloudReady);

    /// <summary>The sequences stay: a number that no cloud has given would win over every other device later.</summary>
    public Task<bool> FlushManyAsync(List<IStorageObject> datas) => Task.FromResult(IsCloudReady);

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
        string localSaveUserId = Preferences.GetText(PlayerKeys.UserId);
        await LogoutAsync();
        ClearLocalGameData(deleteLocalSaves: true, localSaveUserId);
        return true;
    }
}
