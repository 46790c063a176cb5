using Quelto.Norvek.Storage;
using Quelto.Norvek;
using NorvekLoginType = Quelto.Norvek.Services.NorvekLoginType;

namespace GamePlay.Services;

/// <summary>An account that lives on this device alone: always signed in, with a cloud that holds nothing and takes everything.</summary>
public sealed class LocalAccountService : IAccountService
{
    const string LocalUserId = "local";
    const string UserIdKey = "norvek.storage.userId";
    const string SyncedKey = "dataSynced";

    public string? UserId { get; private set; }
    public NorvekLoginType PlatformLoginType => NorvekLoginType.Mock;
    public bool IsPlatformLinked => false;
    public bool IsCloudReady { get; private set; }

    public event Action? OnCloudReady;

    public Task<bool> AuthenticateAsync(CancellationToken token)
    {
        token.ThrowIfCancellationRequested();
        UserId = LocalUserId;
        IsCloudReady = true;
        OnCloudReady?.Invoke();
        MessageCenter.Broadcast(MessageConst.UserIdChanged, MessageCenter.NoArgs);
        return Task.FromResult(true);
    }

    public Task WaitForStorageServiceAsync(CancellationToken token) => Task.CompletedTask;

    public Task<Dictionary<Type, IStorageObject>> LoadAllCloudDataAsync(Type[] types, CancellationToken token) =>
        Task.FromResult<Dictionary<Type, IStorageObject>>([]);

    public Task<bool> MarkDirtyAsync(IStorageObject data) => Task.FromResult(IsCloudReady);

    public Task<bool> FlushDirtyAsync() => Task.FromResult(IsCloudReady);

    /// <summary>As with a real cloud, a record that was pushed has the next sequence number.</summary>
    public Task<bool> FlushManyAsync(List<IStorageObject> datas)
    {
        if (!IsCloudReady) return Task.FromResult(false);
        foreach (IStorageObject data in datas) data.Sequence++;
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

    public void ClearLocalGameData(bool deleteLocalSaves, string? localSaveUserId)
    {
        foreach (Type type in GameSaveManager.GetSaveDataTypes()) Preferences.Delete(type.Name);
        Preferences.SetInt(SyncedKey, 1);
        Preferences.Save();
        IsCloudReady = false;
        GameSaveManager.Instance.ResetForAccountSwitch();
        if (deleteLocalSaves)
        {
            string userId = string.IsNullOrEmpty(localSaveUserId) ? Preferences.GetText(UserIdKey) : localSaveUserId;
            if (userId != "") LocalSaveService.DeleteAccountLocal(userId);
            GameSaveManager.ResetProgressBaseline();
        }
        DLog.Log($"DLog 本地存档状态已清除 (deleteLocalSaves={deleteLocalSaves})");
    }
}
