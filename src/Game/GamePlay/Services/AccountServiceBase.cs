using Quelto.Norvek.Storage;

namespace GamePlay.Services;

/// <summary>What accounts have in common as long as there is no cloud storage: the saves stay on this device, and each push succeeds.</summary>
public abstract class AccountServiceBase
{
    protected const string UserIdKey = "norvek.storage.userId";
    const string SyncedKey = "dataSynced";

    public bool IsCloudReady { get; protected set; }

    public event Action? OnCloudReady;

    public Task WaitForStorageServiceAsync(CancellationToken token) => Task.CompletedTask;

    public Task<Dictionary<Type, IStorageObject>> LoadAllCloudDataAsync(Type[] types, CancellationToken token) =>
        Task.FromResult<Dictionary<Type, IStorageObject>>([]);

    public Task<bool> MarkDirtyAsync(IStorageObject data) => Task.FromResult(IsCloudReady);
    public Task<bool> FlushDirtyAsync() => Task.FromResult(IsCloudReady);

    /// <summary>The sequences stay: a number that no cloud has given would win over every other device later.</summary>
    public Task<bool> FlushManyAsync(List<IStorageObject> datas) => Task.FromResult(IsCloudReady);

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

    protected void Announce()
    {
        MessageCenter.Broadcast(MessageConst.UserIdChanged, MessageCenter.NoArgs);
        IsCloudReady = true;
        OnCloudReady?.Invoke();
    }
}
